/// The game's way to its two files: loading them, keeping damaged ones, and saving without waiting for the disk.
#pragma once

#include "city/storage/save_pair.hpp"
#include "engine/system/signal.hpp"

#include <functional>
#include <future>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

class EventLoop;
struct Gates;

enum class FileState {
    Sound,
    Missing,
    Unreadable, ///< It is there, and may well be sound.
    Damaged,    ///< It was read, and does not decode.
};

template <class Record>
struct Loaded {
    std::optional<Record> record; ///< Only of a sound file.
    FileState state = FileState::Missing;
};

/// One pair at a time is written on another thread, which is given its own copy and hands back only the outcome.
/// While `Gates::savesBlocked` is set no save is taken on, and no file is moved.
class SaveFiles {
public:
    SaveFiles(Files&, EventLoop&, const Gates&, std::string_view passPhrase);
    /// Waits for the saves that were taken on.
    ~SaveFiles();

    /// The file, once every save is written, as a `Record`, which is anything with a `parse`.
    template <class Record>
    Loaded<Record> load(std::string_view name) {
        Loaded<Record> loaded;
        loaded.state = read(name, [&](std::string_view json) {
            loaded.record = Record::parse(json);
            return loaded.record.has_value();
        });
        return loaded;
    }

    /// Returns at once, unless the game is suspended. Of the pairs that wait for the disk only the newest is written.
    void save(CityRecords);
    /// Waits until the newest pair is on the disk, and gives it another try if it had been refused.
    SaveFailure finishSaving();

    /// Each says whether it could. The second also keeps a copy of the map, and passes over a file that is missing.
    bool setMapAside();
    bool setConfigAside();

    /// At the first failure, and then once a minute for as long as the disk refuses the newest pair.
    Signal<void(const std::string& warning)> failed;

private:
    using Decoder = std::function<bool(std::string_view json)>;

    FileState read(std::string_view name, const Decoder& decode);
    FileState tryToRead(std::string_view name, const Decoder& decode) const;
    bool isMissing(std::string_view name) const;
    bool moveAside(std::string_view name, const std::string& ending);
    bool copyAside(std::string_view name, const std::string& ending);

    void startWrite();
    void endWrite();
    void waitForWrites();
    void tryAgain();

    Files& files_;
    EventLoop& loop_;
    const Gates& gates_;
    const SavePair pair_;

    /// The newest records, until they are known to be on the disk. The way home from a visit must not load an older
    /// map.
    std::optional<CityRecords> unwritten_;
    std::future<SaveFailure> write_;
    bool isWriteOutdated_ = false; ///< `unwritten_` came after `write_` began.
    SaveFailure failure_;          ///< Of the last write.
    Task nextTry_;
    Scope scope_;
};

} // namespace bm
