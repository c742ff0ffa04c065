#include "server/form.hpp"

#include "server/text.hpp"

#include <fmt/format.h>

#include <charconv>
#include <cmath>
#include <cstddef>
#include <system_error>

namespace bm::server {
namespace {

constexpr std::size_t maxFields = 100;
constexpr std::size_t maxTextBytes = 512;
constexpr double largestNumber = 9e18;

std::string decode(std::string_view encoded) {
    std::string text;
    text.reserve(encoded.size());
    const char* const end = encoded.data() + encoded.size();
    for (const char* next = encoded.data(); next != end; ++next) {
        unsigned char byte = 0;
        if (*next == '%' && end - next > 2 && std::from_chars(next + 1, next + 3, byte, 16).ptr == next + 3) {
            text += static_cast<char>(byte);
            next += 2;
        } else {
            text += *next == '+' ? ' ' : *next;
        }
    }
    return text;
}

} // namespace

Form::Form(std::string_view encoded) {
    while (!encoded.empty()) {
        const std::string_view piece = takeUntil(encoded, '&');
        if (const std::size_t equals = piece.find('='); equals != piece.npos) {
            fields_[decode(piece.substr(0, equals))] = decode(piece.substr(equals + 1));
        }
        if (fields_.size() > maxFields) throw Refusal(Status::TooLarge, "too many fields");
    }
}

bool Form::has(const std::string& name) const {
    return fields_.contains(name);
}

const std::string& Form::optionalText(const std::string& name) const {
    static const std::string none;
    return has(name) ? fields_.at(name) : none;
}

const std::string& Form::longText(const std::string& name) const {
    if (!has(name)) throw Refusal(Status::BadRequest, fmt::format("\"{}\" is missing", name));
    return fields_.at(name);
}

const std::string& Form::text(const std::string& name) const {
    const std::string& value = longText(name);
    if (value.size() > maxTextBytes) throw Refusal(Status::TooLarge, fmt::format("\"{}\" is too long", name));
    return value;
}

std::int64_t Form::number(const std::string& name) const {
    const std::string& digits = text(name);
    const char* const end = digits.data() + digits.size();
    double value = 0;
    const auto [stop, error] = std::from_chars(digits.data(), end, value);
    if (error != std::errc() || stop != end || !(std::abs(value) <= largestNumber)) throw malformed(name);
    return static_cast<std::int64_t>(std::floor(value));
}

const std::string& Form::cityId(const std::string& name) const {
    const std::string& id = text(name);
    if (!isCityId(id)) throw malformed(name);
    return id;
}

Refusal malformed(std::string_view field) {
    return {Status::BadRequest, fmt::format("\"{}\" is malformed", field)};
}

} // namespace bm::server
