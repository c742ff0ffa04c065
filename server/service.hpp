/// The table of scripts, and the running of one: who is asking, one at a time, all or nothing.
#pragma once

#include "server/city_server.hpp"
#include "server/scripts/scripts.hpp"

#include <mutex>
#include <span>
#include <string>
#include <string_view>

namespace bm::server {

enum class Method { Get, Post };
enum class Reply { Text, Json };

struct Script {
    std::string_view name;
    Method method;
    Reply reply;
    std::string (*run)(const Call&);
    bool isAnonymous = false;
};

std::span<const Script> scripts();

/// The headers "device" and "hash".
struct Credentials {
    std::string device;
    std::string hash;
};

class Service {
public:
    explicit Service(const Options& options);

    /// The body of the reply; throws a `Refusal` otherwise. May be called from any thread.
    std::string answer(const Script& script, const Credentials& credentials, const Form& form);

private:
    Options options_;
    std::mutex mutex_;
    Database database_;
    Verifier verifier_;
};

} // namespace bm::server
