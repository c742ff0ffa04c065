/// The copy of a city that the city server keeps, and the server's clock.
#pragma once

#include "city/online/server_link.hpp"

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>

namespace bm {

class CloudCopy {
public:
    using OnText = std::function<void(ServerReply)>;

    /// The server keeps only a summary of a city below this level, unless it has been reset.
    static constexpr int firstLevelKept = 10;

    explicit CloudCopy(ServerLink& link) : link_(link) {}

    /// Sets the game time from the server's clock when that answers. Until then the device's counts at the launch, and
    /// the game's own after it. `onDone` is told of a failure too, but only while online.
    void getTime(Owner, std::function<void()> onDone = {});

    /// The texts of a city's two records. These are asked for even while offline.
    void fetchConfig(Owner, const std::string& cityId, OnText);
    void fetchMap(Owner, const std::string& cityId, OnText);

    /// Sends the city's summary, with the two records if the server keeps them.
    void upload(Owner, std::string_view configRecord, std::string_view mapRecord,
                std::function<void(bool isStored)> onDone);
    /// An upload failed, or could not be begun. The player hears of the first since the last success.
    void noteFailure();

    /// Tells the server that this city is given up for another.
    void linkGames(const std::string& cityIdTakenOver);
    /// Takes that back: a city that some device has given up is played on, and the server answers for it again.
    void takeUp(Owner, const std::string& cityId, OnText onAnswer);

    void getLastUpdated(Owner, OnText);
    void updateScore();

private:
    ServerCall recordCall(std::string_view script, const std::string& cityId) const;
    void setGameTime(std::int64_t seconds);

    ServerLink& link_;
    bool isFailureTold_ = false;
};

} // namespace bm
