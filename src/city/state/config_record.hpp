/// The saved form of `GameStats`: one JSON object, kept in the file "config" and uploaded to the city server.
#pragma once

#include "city/state/game_stats.hpp"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

class Clock;
struct DeviceFacts;

/// What a record says about the device that wrote it.
struct RecordOrigin {
    std::string device; ///< The model.
    std::string country;
};

RecordOrigin originOf(const DeviceFacts&);

std::string writeConfigRecord(const GameStats&, const RecordOrigin&, const Clock&);

/// What stands in for missing keys, where that is not the same for every player.
struct ConfigDefaults {
    std::int64_t deviceTime = 0;
    std::string language = "en";
};

/// A record that was read from a file or a reply. Any key may be missing or hold nonsense.
class ConfigRecord {
public:
    /// Nothing unless the text is a JSON object.
    static std::optional<ConfigRecord> parse(std::string_view json);

    /// A look at single keys, for deciding whether to apply the record.
    std::optional<double> number(std::string_view key) const;
    std::optional<std::string> text(std::string_view key) const;

    /// Whether the record can stand for a city: it has experience, and its city id, if any, is well formed.
    bool describesCity() const;

    /// Replaces everything that is saved, except the city id. Missing keys take their defaults, and numbers are held
    /// to their ranges. A city without a name is left with an empty one.
    void applyTo(GameStats&, const ConfigDefaults&) const;

private:
    struct Document;
    std::shared_ptr<const Document> document_;
};

} // namespace bm
