/// The two encrypted files among the player's documents. They are only ever replaced together, so that what was paid
/// for in the one is always built in the other.
#pragma once

#include "city/storage/save_cipher.hpp"
#include "engine/system/signal.hpp"

namespace bm {

class EventLoop;
class Files;
struct Gates;

inline constexpr std::string_view configFile = "config";
inline constexpr std::string_view mapFile = "data";

/// The contents of the two files, from one moment of play.
struct CityRecords {
    std::string config;
    std::string map;
};

/// A save writes the map and then the configuration whole under temporary names, and renames them in the same order.
/// Up to the first rename the old pair holds; from then on the new one does, and the next load or save makes the second
/// rename if it is still due. Nothing is written while `Gates::savesBlocked` is set.
class SaveFiles {
public:
    SaveFiles(Files& files, EventLoop& loop, const Gates& gates, std::string_view passPhrase)
        : files_(files), loop_(loop), gates_(gates), cipher_(passPhrase) {}

    bool exists(std::string_view name) const;

    /// The file as a `Record`, which is anything with a `parse`. Nothing when it is missing or three tries fail.
    template <class Record>
    std::optional<Record> load(std::string_view name) {
        constexpr int attempts = 3;
        finishWrite();
        finishRenaming();
        for (int i = 0; i < attempts; ++i) {
            const std::optional<std::string> json = newestText(name);
            if (auto record = json ? Record::parse(*json) : std::nullopt) return record;
        }
        return std::nullopt;
    }

    /// Takes four frames. This and `saveImmediate` drop a `save` that is still under way.
    void save(CityRecords);
    /// Says whether both files are now on disk.
    bool saveImmediate(CityRecords);

    /// Each keeps the file under its name + ".bad", and says whether it could.
    bool setAside(std::string_view name);
    bool keepCopy(std::string_view name);

    /// Why a `saveImmediate` failed.
    Signal<void(const std::string& warning)> warned;

private:
    struct Write {
        enum class Step { Encrypt, WriteMap, WriteConfig, Rename, Done, Failed };

        CityRecords plain;
        CityRecords encrypted;
        bool isImmediate = false;
        Step step = Step::Encrypt;

        bool isOver() const { return step == Step::Done || step == Step::Failed; }
    };

    std::optional<std::string> newestText(std::string_view name) const;
    std::optional<std::string> decrypted(std::string_view name) const;
    bool isHalfRenamed() const;
    bool finishRenaming();

    void advance(Write&);
    bool takeStep(Write&);
    bool encrypt(Write&);
    bool writeTemporary(const Write&, std::string_view name, std::string_view fileText);
    bool putInPlace(const Write&, std::string_view name);
    bool fail(const Write&, const std::string& warning);
    void finishWrite();
    void cancelWrite();

    Files& files_;
    EventLoop& loop_;
    const Gates& gates_;
    SaveCipher cipher_;
    std::optional<Write> pending_;
    /// The map of the last save, if the disk refused it. The way home from a visit must not load an older one.
    std::optional<std::string> unwrittenMap_;
    Scope pendingScope_;
};

} // namespace bm
