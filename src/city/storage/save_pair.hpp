/// The two encrypted files among the player's documents. They are only ever replaced together, so that what was paid
/// for in the one is always built in the other.
#pragma once

#include "city/storage/save_cipher.hpp"

#include <optional>
#include <string>
#include <string_view>

namespace bm {

class Files;

inline constexpr std::string_view configFile = "config";
inline constexpr std::string_view mapFile = "data";

/// The contents of the two files, from one moment of play.
struct CityRecords {
    std::string config;
    std::string map; ///< Empty when the map on the disk is still the one that goes with the configuration.
};

/// What went wrong with a save, in the system's words; nothing when all went well.
using SaveFailure = std::optional<std::string>;

/// A save writes the map and then the configuration whole under temporary names, and renames them in the same order.
/// Up to the first rename the old pair holds; from then on the new one does, and the second rename can be made later.
/// This knows nothing of the running game, so any one thread may use it.
class SavePair {
public:
    SavePair(Files& files, std::string_view passPhrase) : files_(files), cipher_(passPhrase) {}

    /// Returns once both files are flushed to the disk.
    SaveFailure replace(const CityRecords&) const;
    /// Makes the second rename of an earlier save, if that is still due.
    SaveFailure finishRenaming() const;

    /// The name under which the file lies at present. Nothing when the disk does not say.
    std::optional<std::string> currentName(std::string_view name) const;
    std::optional<std::string> decrypt(std::string_view fileText) const { return cipher_.decrypt(fileText); }

private:
    std::optional<bool> isHalfRenamed() const;
    SaveFailure writeTemporary(std::string_view name, std::string_view record) const;
    SaveFailure putInPlace(std::string_view name) const;

    Files& files_;
    SaveCipher cipher_;
};

} // namespace bm
