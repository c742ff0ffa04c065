/// How a request is turned away.
#pragma once

#include <stdexcept>
#include <string>

namespace bm::server {

enum class Status { BadRequest = 400, Forbidden = 403, NotFound = 404, TooLarge = 413, ServerError = 500 };

/// Thrown to answer with a status and one line of reason. Whatever the request had stored is undone.
struct Refusal : std::runtime_error {
    Refusal(Status status, const std::string& reason) : std::runtime_error(reason), status(status) {}

    Status status;
};

} // namespace bm::server
