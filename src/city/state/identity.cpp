#include "city/state/identity.hpp"

#include "base/constants.hpp"
#include "base/numbers.hpp"

#include <cstddef>

namespace bm {

double runningVersion() {
    return parseNumber(buildNumber).value();
}

bool isValidCityId(std::string_view id) {
    constexpr std::size_t longest = 64;
    constexpr std::string_view allowed = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789-_";
    return !id.empty() && id.size() <= longest && id.find_first_not_of(allowed) == std::string_view::npos;
}

} // namespace bm
