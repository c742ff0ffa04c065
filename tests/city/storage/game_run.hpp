/// One run of the game without a window, on real files. Several runs in a row share one documents folder.
#pragma once

#include "city/online/online.hpp"
#include "city/simulation/simulation.hpp"
#include "city/storage/city_storage.hpp"
#include "city/storage/map_record.hpp"
#include "city/storage/save_cipher.hpp"
#include "city/world/building_edits.hpp"
#include "city/world/city.hpp"
#include "engine/system/curl_http.hpp"
#include "support/local_server.hpp"
#include "support/test_system.hpp"

#include <gmock/gmock.h>

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace bm {

/// A line that may break between a request and its answer.
struct UnsteadyHttp : Http {
    UnsteadyHttp(Http& http, EventLoop& loop) : http(http), loop(loop) {}

    Task request(Owner owner, HttpRequest request, Callback callback) override;
    bool busy() const override { return http.busy(); }

    Http& http;
    EventLoop& loop;
    std::function<bool()> losesAnswer = [] { return false; };
    double answerDelayMs = 0;
};

struct GameRun : StorageListener, OnlineListener {
    /// A tile of the start land, where tests leave a building to know the map by.
    static constexpr TilePos markedTile{92, 92};

    /// With a server the requests are real. Without one the device is offline, and a test may script `web`.
    explicit GameRun(const TempDir& documents, const test::LocalServer* server = nullptr,
                     std::string deviceId = "mine");
    ~GameRun() override;

    /// Goes through start-up until the map can be played.
    GameRun& start();
    void runFrames(int count = 1);
    void runUntil(const std::function<bool()>& done);
    void waitForMap();

    /// Ends the tutorial, and leaves a city of that level with the building on `markedTile`.
    void develop(int level, std::string_view building);
    /// So many levels more, with the experience for them.
    void playOn(int levels);
    /// Gives up the city for another on the server, up to play there.
    void takeOver(const std::string& cityId);
    /// A hard reset, up to play on the new map.
    void resetCity();
    /// Saves at once, and waits for the upload's answer.
    void saveAndUpload();

    std::string_view mark() const { return city.map[markedTile].building.name(); }
    std::string mapText() const;
    /// The bytes on disk; empty when there is no such file.
    std::string file(std::string_view name) const;
    std::string decrypted(std::string_view name) const;
    void writeFile(std::string_view name, std::string_view bytes);

    void showSaveIcon(SaveIcon icon) override { saveIcon = icon; }
    void showNoCityWarning(bool) override { ++noCityWarnings; }
    void showSaveFailure() override { ++saveFailures; }
    void showUnreadableSaveNotice() override { ++unreadableSaveNotices; }
    void showOldVersionNotice() override { ++oldVersionNotices; }
    void showNewerSaveNotice(std::string_view, std::string_view, int) override { ++newerSaveNotices; }
    void takeoverFailed() override { ++failedTakeovers; }
    void mapReady(MapArrival) override;
    void msgbox(std::string_view title, std::string_view) override { messageBoxes.emplace_back(title); }

    VirtualClock clock;
    EventLoop loop{clock};
    FaultyFiles files;
    ScriptedHttp web{loop};
    CurlHttp realWeb{loop};
    UnsteadyHttp line{realWeb, loop};
    FakeDevice device;
    OutsideServices services;
    Settings settings = loadSettings(files);
    Language language;
    Random random;
    Catalogue catalogue = loadCatalogue(files);
    GameStats stats;
    City city{catalogue, stats, language, random};
    Simulation simulation{city, loop};
    Online online;
    CityStorage storage{city, simulation, online, files, language};
    Scope scope;

    SaveIcon saveIcon = SaveIcon::None;
    int saveFailures = 0;
    int noCityWarnings = 0;
    int unreadableSaveNotices = 0;
    int oldVersionNotices = 0;
    int newerSaveNotices = 0;
    int failedTakeovers = 0;
    std::vector<std::string> messageBoxes;
};

} // namespace bm
