/// The two encrypted files among the player's documents. Each is written under another name and then renamed over the
/// old one, so that at any moment the disk holds either the old version or the new.
#pragma once

#include "city/storage/save_cipher.hpp"
#include "engine/system/signal.hpp"

namespace bm {

class EventLoop;
class Files;
struct Gates;

inline constexpr std::string_view configFile = "config";
inline constexpr std::string_view mapFile = "data";

/// Nothing is written while `Gates::savesBlocked` is set.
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
        for (int i = 0; i < attempts && exists(name); ++i) {
            const std::optional<std::string> json = read(name);
            if (auto record = json ? Record::parse(*json) : std::nullopt) return record;
        }
        return std::nullopt;
    }

    /// Encrypts, writes and renames in three frames. It replaces any earlier `save` that is still under way.
    void save(std::string_view name, std::string json);
    /// Says whether the file is now on disk.
    bool saveImmediate(std::string_view name, std::string json);
    /// Drops a `save` that is under way.
    void cancelWrite();

    void remove(std::string_view name);

    /// Each keeps the file under its name + ".bad", and says whether it could.
    bool setAside(std::string_view name);
    bool keepCopy(std::string_view name);

    /// Why a `saveImmediate` failed.
    Signal<void(const std::string& warning)> warned;

private:
    struct Write {
        enum class Step { Encrypt, Write, Rename, Done, Failed };

        std::string name;
        std::string text;
        bool isImmediate = false;
        Step step = Step::Encrypt;

        bool isOver() const { return step == Step::Done || step == Step::Failed; }
    };

    std::optional<std::string> read(std::string_view name) const;
    void advance(Write&);
    void fail(Write&, const std::string& warning);
    void finishWrite();

    Files& files_;
    EventLoop& loop_;
    const Gates& gates_;
    SaveCipher cipher_;
    std::optional<Write> pending_;
    Scope pendingScope_;
};

} // namespace bm
