/// The MD5 digest, which stored files and the server's protocol rest on. It protects nothing.
#pragma once

#include <string>
#include <string_view>

namespace bm {

/// 32 lower-case hexadecimal digits.
std::string md5Hex(std::string_view text);

} // namespace bm
