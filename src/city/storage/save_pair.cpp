#include "city/storage/save_pair.hpp"

#include "city/state/config_record.hpp"
#include "engine/system/files.hpp"

#include <fmt/core.h>

namespace bm {
namespace {

std::string temporaryName(std::string_view name) {
    return std::string(name) + "tmp";
}

} // namespace

SaveFailure SavePair::replace(const CityRecords& records) const {
    const bool hasMap = !records.map.empty();
    SaveFailure failure = finishRenaming();
    if (!failure && hasMap) failure = writeTemporary(mapFile, records.map);
    if (!failure) failure = writeTemporary(configFile, records.config);
    if (!failure && hasMap) failure = putInPlace(mapFile);
    if (!failure) failure = putInPlace(configFile);
    return failure;
}

SaveFailure SavePair::finishRenaming() const {
    const std::optional<bool> isDue = isHalfRenamed();
    if (!isDue) return "cannot find out how the last save ended";
    return *isDue ? putInPlace(configFile) : std::nullopt;
}

std::optional<std::string> SavePair::currentName(std::string_view name) const {
    if (name != configFile) return std::string(name);
    const std::optional<bool> isTemporary = isHalfRenamed();
    if (!isTemporary) return std::nullopt;
    return *isTemporary ? temporaryName(name) : std::string(name);
}

/// The map's temporary file is made first, and only its rename takes it away.
std::optional<bool> SavePair::isHalfRenamed() const {
    const std::string config = temporaryName(configFile);
    const FilePresence mapFound = files_.find(Folder::Documents, temporaryName(mapFile));
    const FilePresence configFound = files_.find(Folder::Documents, config);
    if (mapFound == FilePresence::Present || configFound == FilePresence::Missing) return false;
    if (mapFound == FilePresence::Unknown || configFound == FilePresence::Unknown) return std::nullopt;
    const std::optional<std::string> fileText = files_.read(Folder::Documents, config);
    const bool isDamaged = fileText && !ConfigRecord::parse(decrypt(*fileText).value_or(""));
    return !isDamaged;
}

SaveFailure SavePair::writeTemporary(std::string_view name, std::string_view record) const {
    const std::optional<std::string> fileText = cipher_.encrypt(record);
    if (!fileText) return fmt::format("encryption failed for {}", name);
    const FileResult written = files_.write(Folder::Documents, temporaryName(name), *fileText);
    if (!written) return fmt::format("cannot write temp file - {}", written.reason());
    return std::nullopt;
}

SaveFailure SavePair::putInPlace(std::string_view name) const {
    const FileResult renamed = files_.rename(Folder::Documents, temporaryName(name), name);
    if (!renamed) return fmt::format("rename failed - {}", renamed.reason());
    return std::nullopt;
}

} // namespace bm
