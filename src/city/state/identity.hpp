/// Which city this is, and how it is known to the city server and to other players.
#pragma once

#include "city/state/name_list.hpp"

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace bm {

/// This build's number, to compare with that of a saved city.
double runningVersion();

/// 1 to 64 ASCII letters, digits, "-" and "_". Nothing else may go into a header or a list of friends.
bool isValidCityId(std::string_view id);

struct Identity {
    /// The city id: at first the device's identifier, later whatever id a restored city carries.
    std::string deviceID;
    std::string startDeviceID;
    std::string cityName;
    std::string firstInstall;  ///< Date and time, as text.
    double startVersion = 0;   ///< The build that the city was started with.
    double currentVersion = 0; ///< The build that wrote the configuration which was loaded.

    int resetCount = 0;
    std::string resetLog;
    int lowMemoryCount = 0;
    int resumeCount = 0; ///< In this run.

    /// Cities started with an early build get no bonus buildings.
    bool earnsBonusBuildings() const { return startVersion >= 1.04; }
};

struct Account {
    static constexpr std::string_view noId = "0";

    std::string email; ///< The verified address that the city is linked to, or empty.
    std::string gpId{noId};
    std::string appleId{noId};
    std::string fbId{noId};
    bool hasInternetSave = false; ///< An upload of the whole city has been answered.

    bool appRated = false;
    int appRatedValue = 0; ///< Stars, 0 to 5.

    NameList notificationsCollected; ///< Ids, in decimal.
    std::int64_t lastNotificationID = 0;
};

struct Social {
    NameList friends; ///< City ids.
    std::int64_t myViews = 0;
    std::int64_t myLikes = 0;

    // Not saved.
    double cityRating = 0;
    std::optional<int> myRank; ///< The place in the last leaderboard; 501 when outside it.
};

} // namespace bm
