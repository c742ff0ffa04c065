/// The device identifier, kept in a file of its own among the documents.
#pragma once

#include <cstdint>
#include <functional>
#include <string>

namespace bm {

class Files;

/// 64 unpredictable bits from the system.
std::uint64_t systemRandomBits();

/// The stored identifier; on a first run, 32 new hexadecimal digits, which are stored. A damaged file is set aside.
/// Throws `CannotUseFolder` when the file cannot be read or written.
std::string loadOrMakeDeviceId(Files& files, const std::function<std::uint64_t()>& randomBits = systemRandomBits);

} // namespace bm
