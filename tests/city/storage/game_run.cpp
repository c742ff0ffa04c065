#include "game_run.hpp"
#include "support/test_gates.hpp"

namespace bm {
namespace {

FakeDevice deviceWithId(std::string id) {
    FakeDevice device;
    device.info.deviceId = std::move(id);
    device.online = false;
    return device;
}

} // namespace

Task UnsteadyHttp::request(Owner owner, HttpRequest request, Callback callback) {
    return http.request(owner, std::move(request), [this, owner, callback](const HttpResponse& response) {
        const HttpResponse answer = losesAnswer() ? HttpResponse{} : response;
        if (answerDelayMs == 0) return callback(answer);
        loop.after(owner, answerDelayMs, [callback, answer] { callback(answer); });
    });
}

GameRun::GameRun(const TempDir& documents, const test::LocalServer* server, std::string deviceId)
    : files(foldersWithin(documents.path())), device(deviceWithId(std::move(deviceId))),
      online({stats, loop, server ? static_cast<Http&>(line) : web, device, settings}, services, language) {
    settings.serverBaseUrl = server ? server->serverBaseUrl() : "https://city.test/";
    storage.attach(scope, *this);
    online.link.listener.attach(scope, *this);
}

GameRun::~GameRun() {
    EXPECT_EQ(loop.errorCount(), 0);
}

GameRun& GameRun::start() {
    TestGates::set(stats.gates.gotData, false);
    storage.getData();
    runUntil([this] { return stats.gates.gotData; });
    storage.getMyMap();
    waitForMap();
    return *this;
}

void GameRun::runFrames(int count) {
    for (int i = 0; i < count; ++i) {
        realWeb.waitForAnswers();
        clock.advance(EventLoop::frameMs);
        loop.runFrame();
    }
}

void GameRun::runUntil(const std::function<bool()>& done) {
    for (int frame = 0; frame < 60 * EventLoop::framesPerSecond && !done(); ++frame) runFrames();
    EXPECT_TRUE(done());
}

void GameRun::waitForMap() {
    runUntil([this] { return stats.gates.loaded; });
}

void GameRun::develop(int level, std::string_view building) {
    stats.tutorial.firstLoad = false;
    stats.progress.level = level;
    stats.progress.xp = level * 1000;
    stats.progress.timePlayed = 60;
    stats.totals.residential = 5;
    putBuilding(city, markedTile, catalogue.at(building));
    ++stats.counters.totalBuildingsBuilt;
}

void GameRun::playOn(int levels) {
    const double xp = stats.progress.xp;
    develop(stats.progress.level + levels, "r2");
    stats.progress.xp = xp + levels * 1000;
    stats.counters.totalBuildingsBuilt += 10 * levels;
}

void GameRun::takeOver(const std::string& cityId) {
    storage.syncToExistingMap(cityId, LinkChannel::Email);
    runUntil([&] { return stats.identity.deviceID == cityId; });
    waitForMap();
}

void GameRun::resetCity() {
    storage.resetMyMap(ResetMode::Hard, {.grid = generateNewMap(Landscape::Island, 10, random)});
    waitForMap();
}

void GameRun::saveAndUpload() {
    bool isDone = false;
    storage.saveMap(saveAndUploadNow, scope, [&] { isDone = true; });
    runUntil([&] { return isDone; });
}

std::string GameRun::mapText() const {
    MapEncoder encoder;
    encoder.encodeColumns(city, maxTilesX);
    return encoder.takeText();
}

std::string GameRun::file(std::string_view name) const {
    return files.read(Folder::Documents, name).value_or("");
}

std::string GameRun::decrypted(std::string_view name) const {
    return SaveCipher(settings.passPhrase).decrypt(file(name)).value_or("");
}

void GameRun::writeFile(std::string_view name, std::string_view bytes) {
    EXPECT_TRUE(files.write(Folder::Documents, name, bytes));
}

void GameRun::mapReady(MapArrival) {
    storage.putMapInPlay();
}

} // namespace bm
