/// The MD5 digest, which names a city to the server and makes the key of the saves. It protects nothing.
#pragma once

#include <string>
#include <string_view>

namespace bm {

/// 32 lower-case hexadecimal digits.
std::string md5Hex(std::string_view text);

} // namespace bm
