/// How much memory the game takes, and whether that grows with use. Each benchmark needs a process of its own, and
/// those of growth are run with GALLIUM_NOOP=0, so that the driver and its textures count too.
#include "city/online/replies.hpp"
#include "city/storage/map_record.hpp"
#include "support/metropolis.hpp"
#include "timed_game.hpp"
#include "view/overlays/shared/city_visit.hpp"
#include "view/ui/scenes/overlay.hpp"
#include "view/ui/scenes/screens.hpp"

#include <algorithm>
#include <fstream>
#include <malloc.h>
#include <random>
#include <unistd.h>

namespace bm {
namespace {

constexpr TilePos sights[] = {metropolis::downtown, metropolis::harbour, metropolis::airport, metropolis::suburb};

/// What has been allocated and not freed. Unlike the resident size, it does not swing with the allocator's moods.
double heapMiB() {
    const auto heap = mallinfo2();
    return static_cast<double>(heap.uordblks + heap.hblkhd) / (1 << 20);
}

/// Without the code of the program and its libraries, most of which is the GL driver's.
double residentMiB() {
    double mappedPages = 0;
    double residentPages = 0;
    double filePages = 0;
    std::ifstream("/proc/self/statm") >> mappedPages >> residentPages >> filePages;
    return (residentPages - filePages) * static_cast<double>(sysconf(_SC_PAGESIZE)) / (1 << 20);
}

/// Reading the frame back makes the driver draw it. It would otherwise heap up frames that are never shown.
void drawToTheEnd(TimedGame& game) {
    game.display.draw();
    game.display.captureScreen(0.1);
}

/// Growth counts from the end of a few rounds that fill the pools and caches. The atlas has a page more at one time and
/// a page less at another, so what counts of it is what the pictures occupy.
void reportGrowth(benchmark::State& state, TimedGame& game, int rounds, const std::function<void()>& round) {
    constexpr int warmingRounds = 5;
    const auto play = [&](int count) {
        for (int i = 0; i < count; ++i) {
            round();
            game.scriptedHttp.requests.clear();
        }
    };
    const TextureCache& cache = game.display.textures();
    const auto textureMiB = [&] { return static_cast<double>(cache.memoryUsed()) / (1 << 20); };
    const auto besidePages = [&](double mib) { return mib - static_cast<double>(cache.pageMemory()) / (1 << 20); };
    // The decoders return free memory to the system now and then, and one reading must not have the luck of it.
    const auto settledMiB = [&] {
        malloc_trim(0);
        return besidePages(residentMiB());
    };

    play(warmingRounds);
    const double heap = besidePages(heapMiB());
    const double resident = settledMiB();
    const double textures = textureMiB();
    for (auto iteration : state) play(rounds);
    state.counters["heap_growth_mib"] = besidePages(heapMiB()) - heap;
    state.counters["resident_growth_mib"] = settledMiB() - resident;
    state.counters["texture_growth_mib"] = textureMiB() - textures;
}

/// Returns the most draw calls that a frame took.
int lookAtEveryCorner(TimedGame& game) {
    constexpr int stride = 20;
    int mostCalls = 0;
    game.scene().camera.setZoom(minZoom);
    for (const TilePos at : mapTiles) {
        if (at.x % stride != stride / 2 || at.y % stride != stride / 2) continue;
        game.scene().camera.centreOn(at);
        game.runFrame();
        game.display.draw();
        mostCalls = std::max(mostCalls, game.display.stats().drawCalls);
    }
    return mostCalls;
}

/// A driver that draws nothing keeps no textures.
void ownMemory(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    for (auto iteration : state) lookAtEveryCorner(game);
    state.counters["resident_mib"] = residentMiB();
}
BENCHMARK(ownMemory)->Apply(once);

/// As after a long session: every kind of building is loaded, and neighbours on the map are strangers in the atlas.
void scatteredPages(benchmark::State& state) {
    TimedGame game;
    TextureBuffer& buffer = game.game().art.textureBuffer;
    game.until([&] { return game.stats().gates.gotData; }, "the saved game");
    std::vector<Picture> pictures;
    for (const BuildingSpec& kind : game.game().catalogue.buildings()) pictures.push_back(buffer.getTexture(kind.name));
    std::ranges::shuffle(pictures, std::minstd_rand());
    for (const Picture& picture : pictures)
        game.display.capture(game.display.offstage().addImage(picture), Rect::around({}, {1, 1}), 1);

    game.settleIn();
    for (auto iteration : state) state.counters["draw_calls"] = lookAtEveryCorner(game);
    state.counters["texture_mib"] = static_cast<double>(game.display.textures().memoryUsed() >> 20);
}
BENCHMARK(scatteredPages)->Apply(once);

/// A minute is a look at each sight, with a frame drawn now and then.
void anHourOfPlay(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    reportGrowth(state, game, 60, [&] {
        for (const TilePos sight : sights) {
            game.scene().camera.centreOn(sight);
            game.wait(60'000.0 / std::size(sights));
            drawToTheEnd(game);
        }
    });
}
BENCHMARK(anHourOfPlay)->Apply(once);

/// The host is a second metropolis; each visit ends with the way home.
void fiftyVisits(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    MapEncoder encoder;
    encoder.encodeColumns(game.game().city, maxTilesX);
    game.scriptedHttp.reply("getmap.php", encoder.takeText());
    game.device.online = true;
    game.game().online.link.testConnection();

    const Gates& gates = game.stats().gates;
    const auto arrive = [&](bool isHome) {
        game.until([&] { return gates.loaded && gates.myMap == isHome && game.scene().isIdle(); }, "the city");
        game.wait(1500);
        drawToTheEnd(game);
    };
    reportGrowth(state, game, 50, [&] {
        game.open(screens::CityInfo{});
        Scene* list = game.game().ui.scenes.getScene(screens::CityInfo::name);
        visitCity(dynamic_cast<Overlay&>(*list), {.deviceID = "host", .name = "Host", .level = 130});
        arrive(false);
        game.tapNamed("goHome");
        arrive(true);
    });
}
BENCHMARK(fiftyVisits)->Apply(once);

void aHundredCatalogues(benchmark::State& state) {
    TimedGame game;
    game.settleIn();
    reportGrowth(state, game, 100, [&] {
        game.open(screens::AddBuilding{});
        drawToTheEnd(game);
        game.closeOverlay();
    });
}
BENCHMARK(aHundredCatalogues)->Apply(once);

} // namespace
} // namespace bm
