#include "engine/system/device_id.hpp"

#include "base/text.hpp"
#include "engine/system/aside_files.hpp"
#include "engine/system/files.hpp"

#include <fmt/core.h>
#include <unistd.h>

#include <stdexcept>

namespace bm {
namespace {

constexpr std::string_view fileName = "device-id";

bool isDeviceId(std::string_view text) {
    return text.size() == 32 && text.find_first_not_of("0123456789abcdef") == std::string_view::npos;
}

} // namespace

std::uint64_t systemRandomBits() {
    std::uint64_t bits = 0;
    if (::getentropy(&bits, sizeof bits) != 0) throw std::runtime_error("the system gives no random numbers");
    return bits;
}

std::string loadOrMakeDeviceId(Files& files, const std::function<std::uint64_t()>& randomBits) {
    const std::string path = files.path(Folder::Documents, fileName);
    if (files.find(Folder::Documents, fileName) != FilePresence::Missing) {
        // The identifier is the key to the server's copy of the city, so a passing fault must not replace it.
        const std::optional<std::string> stored = files.read(Folder::Documents, fileName);
        if (!stored) throw CannotUseFolder("cannot read " + path);
        if (isDeviceId(trimmedView(*stored))) return trim(*stored);

        const std::optional<std::string> ending = asideEnding(files, {fileName});
        if (!ending) throw CannotUseFolder(fmt::format("cannot set the damaged {} aside", path));
        const FileResult moved = files.rename(Folder::Documents, fileName, std::string(fileName) + *ending);
        if (!moved) throw CannotUseFolder(fmt::format("cannot set the damaged {} aside: {}", path, moved.reason()));
    }
    const std::uint64_t firstHalf = randomBits();
    std::string id = fmt::format("{:016x}{:016x}", firstHalf, randomBits());
    const FileResult written = files.replace(Folder::Documents, fileName, id + '\n');
    if (!written) throw CannotUseFolder(fmt::format("cannot write {}: {}", path, written.reason()));
    return id;
}

} // namespace bm
