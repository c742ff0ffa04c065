/// The fields of a query or a form body, checked as they are read.
#pragma once

#include "server/refusal.hpp"

#include <cstdint>
#include <map>
#include <string>
#include <string_view>

namespace bm::server {

/// Every reader throws a `Refusal` for a field that is missing or is not what was asked for.
class Form {
public:
    /// Decodes "name=value&name=value". Empty pieces and pieces without a "=" are passed over.
    explicit Form(std::string_view encoded);

    bool has(const std::string& name) const;

    /// A text of any length, empty when the field is missing.
    const std::string& optionalText(const std::string& name) const;

    /// A text of any length.
    const std::string& longText(const std::string& name) const;

    /// A name, a key or the like: a few hundred bytes at most.
    const std::string& text(const std::string& name) const;

    /// A decimal number, rounded down.
    std::int64_t number(const std::string& name) const;

    const std::string& cityId(const std::string& name) const;

private:
    std::map<std::string, std::string> fields_;
};

/// The refusal of a field that came, but is not what the script takes.
Refusal malformed(std::string_view field);

} // namespace bm::server
