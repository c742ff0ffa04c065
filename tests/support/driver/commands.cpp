#include "support/driver/commands.hpp"

#include "app/desktop.hpp"
#include "base/text.hpp"
#include "city/state/config_record.hpp"
#include "city/world/tile_record.hpp"
#include "engine/system/json.hpp"
#include "support/driver/driver.hpp"

#include <exception>
#include <map>

namespace bm {
namespace {

/// One command being carried out: what is left of its line, and its answer so far.
struct Call {
    Driver& driver;
    Monkey& monkey;
    std::string_view rest;
    Json answer = {{"ok", true}};

    std::string_view word() {
        const std::string_view first = rest.substr(0, rest.find_first_of(" \t"));
        rest = trimmedView(rest.substr(first.size()));
        return first;
    }

    /// The rest of the line, without the quotes that may be around it.
    std::string_view text() {
        const std::string_view all = std::exchange(rest, {});
        if (all.empty()) throw std::runtime_error("a text is missing");
        const bool isQuoted = all.size() >= 2 && all.starts_with('"') && all.ends_with('"');
        return isQuoted ? all.substr(1, all.size() - 2) : all;
    }

    double number() { return required(parseNumber(word()), "a number"); }
    int whole() { return required(parseInt(word()), "a whole number"); }
    Vec2 point() { return {number(), number()}; }
    TilePos tile() { return {whole(), whole()}; }

    template <typename T>
    static T required(std::optional<T> value, const std::string& what) {
        if (!value) throw std::runtime_error("expected " + what);
        return *value;
    }
};

void tap(Call& call) {
    if (call.rest.starts_with('"')) return call.driver.tapText(call.text());
    if (call.rest.starts_with('#')) return call.driver.tapNamed(call.text().substr(1));
    call.driver.tap(call.point());
}

template <TouchPhase phase>
void touch(Call& call) {
    const int finger = call.whole();
    call.driver.touch(finger, phase, call.point());
}

void drag(Call& call) {
    const Vec2 from = call.point();
    const Vec2 to = call.point();
    call.driver.drag(from, to, call.number());
}

void wheel(Call& call) {
    const Vec2 at = call.point();
    call.driver.wheel(at, call.number());
}

Json listOf(const std::vector<SeenObject>& objects, const char* key) {
    Json list = Json::array();
    for (const auto& [text, bounds] : objects) {
        list.push_back({{key, text},
                        {"x", roundToDecimals(bounds.xMin, 1)},
                        {"y", roundToDecimals(bounds.yMin, 1)},
                        {"w", roundToDecimals(bounds.width(), 1)},
                        {"h", roundToDecimals(bounds.height(), 1)}});
    }
    return list;
}

void screen(Call& call) {
    const ScreenContents contents = call.driver.screen();
    call.answer["overlay"] = call.driver.game().overlayName();
    call.answer["texts"] = listOf(contents.texts, "text");
    call.answer["targets"] = listOf(contents.targets, "name");
}

/// "" without a tool, else such as "bulldoze" or "road5".
std::string uiModeText(const UiMode& mode) {
    constexpr EnumArray<Tool, const char*> names{"",      "building", "move",   "road",      "overpass",
                                                 "path",  "railway",  "subway", "water",     "texture",
                                                 "trees", "bulldoze", "delete", "warehouse", "heatmap"};
    const bool hasPiece = mode.network() || mode.tool == Tool::Texture;
    return names[mode.tool] + (hasPiece ? std::to_string(mode.piece) : "");
}

void state(Call& call) {
    const Game& game = call.driver.game();
    const RecordOrigin origin = originOf(call.driver.device.facts());
    call.answer["config"] = parseJson(writeConfigRecord(game.gameStats, origin, call.driver.clock)).value();
    call.answer["loaded"] = bool{game.gameStats.gates.loaded};
    call.answer["myMap"] = bool{game.gameStats.gates.myMap};
    call.answer["uiMode"] = uiModeText(game.city.screen.uiMode);
    call.answer["zoom"] = game.mapProjection().zoom;
    call.answer["errors"] = call.driver.loop.errorCount();
}

void tile(Call& call) {
    const TilePos at = call.tile();
    if (!isOnGrid(at)) throw std::runtime_error("there is no such tile");
    call.answer["record"] = tileRecord(call.driver.game().city.map[at]);
}

void monkey(Call& call) {
    const std::vector<std::string> reports = call.monkey.play(call.whole());
    if (!reports.empty()) throw std::runtime_error(join(reports, "\n"));
}

const std::map<std::string_view, void (*)(Call&)> commands = {
    {"wait", [](Call& call) { call.driver.wait(call.number()); }},
    {"until", [](Call& call) { call.driver.until(call.text()); }},
    {"city", [](Call& call) { call.driver.enterCity(); }},
    {"tap", tap},
    {"tap-tile", [](Call& call) { call.driver.tapTile(call.tile()); }},
    {"down", touch<TouchPhase::Began>},
    {"move", touch<TouchPhase::Moved>},
    {"up", touch<TouchPhase::Ended>},
    {"drag", drag},
    {"wheel", wheel},
    {"key", [](Call& call) { call.driver.key(call.text()); }},
    {"type", [](Call& call) { call.driver.type(call.text()); }},
    {"suspend", [](Call& call) { call.driver.suspend(); }},
    {"resume", [](Call& call) { call.driver.resume(); }},
    {"sleep", [](Call& call) { call.driver.sleep(call.number()); }},
    {"resize", [](Call& call) { call.driver.resize(parsePixelSize(call.word())); }},
    {"close", [](Call& call) { call.driver.close(); }},
    {"screen", screen},
    {"state", state},
    {"tile", tile},
    {"shot", [](Call& call) { call.driver.shot(std::string(call.text())); }},
    {"monkey", monkey},
};

} // namespace

std::string Commands::run(std::string_view line) {
    try {
        Call call{driver_, monkey_, trimmedView(line)};
        const std::string name(call.word());
        const auto command = commands.find(name);
        if (command == commands.end()) throw std::runtime_error("there is no command \"" + name + "\"");
        command->second(call);
        return jsonText(call.answer);
    } catch (const std::exception& error) {
        return jsonText({{"ok", false}, {"error", error.what()}});
    }
}

} // namespace bm
