// The committed pictures of the map are what the game will ask for.
#include <fmt/core.h>
#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <stb_image.h>

#include <fstream>
#include <map>
#include <regex>
#include <string>
#include <utility>
#include <vector>

namespace bm {
namespace {

using Size = std::pair<int, int>;
using Names = std::vector<std::string>;

const std::string resources = BRINDLEMARK_RESOURCES, assets = resources + "/images/assets/";

/// (0, 0) if there is no such picture.
Size sizeOf(const std::string& name) {
    Size size;
    stbi_info((assets + name + ".png").c_str(), &size.first, &size.second, nullptr);
    return size;
}

nlohmann::json framesOf(const std::string& sheet) {
    return nlohmann::json::parse(std::ifstream(assets + sheet + ".json")).at("frames");
}

Size untrimmedSize(const nlohmann::json& frame) {
    return {frame.value("sourceW", frame.value("w", 0)), frame.value("sourceH", frame.value("h", 0))};
}

/// The pattern filled in with 1 to `count`.
Names numbered(const std::string& pattern, int count) {
    Names names;
    for (int i = 1; i <= count; ++i) names.push_back(fmt::format(fmt::runtime(pattern), i));
    return names;
}

Names joined(const std::vector<Names>& lists) {
    Names all;
    for (const Names& list : lists) all.insert(all.end(), list.begin(), list.end());
    return all;
}

Names turns(const std::string& name, int kinds, int headings = 16) {
    std::vector<Names> lists;
    for (const std::string& kind : numbered(name + "_{}", kinds)) lists.push_back(numbered(kind + "_{}", headings));
    return joined(lists);
}

Names shores() {
    Names names = numbered("{}", 48);
    std::erase_if(names, [](const std::string& name) { return name == "32" || name == "41"; });
    return names;
}

TEST(MapArt, PicturesAndGridSheetsHaveTheirSizes) {
    std::map<std::string, Size> expected{
        {"animations/trafficlights", {400, 250}}, {"animations/turbine", {910, 510}},
        {"animations/landinglights", {300, 150}}, {"cloud", {432, 432}},
        {"textures/waternormalmap", {512, 256}},  {"textures/watertile", {220, 110}},
        {"textures/waterglint", {480, 270}},      {"../lightningstrike", {256, 720}},
    };
    for (int ground = 0; ground <= 9; ++ground) {
        expected[fmt::format("textures/{}", ground)] = {1000, 1000};
        expected[fmt::format("textures/tunnelexits{}", ground)] = {800, 200};
    }
    for (const std::string edge : {"north", "west", "east", "south", "left", "up", "right", "down"})
        expected["textures/" + edge] = {208, 108};
    for (const auto& [name, size] : expected) EXPECT_EQ(sizeOf(name), size) << name;
}

TEST(MapArt, PackedSheetsHoldTheirFramesInOrder) {
    const std::map<std::string, Names> sheets{
        {"textures/roads", numbered("{}", 161)},
        {"textures/paths", numbered("{}", 37)},
        {"textures/railway", numbered("{}", 33)},
        {"textures/railwaytunnels", numbered("{}a", 33)},
        {"textures/subway", numbered("{}a", 29)},
        {"textures/foam", shores()},
        {"textures/bridges", joined({numbered("s{}", 39), numbered("d{}", 39), numbered("p{}", 14)})},
        {"textures/tunnels", joined({numbered("s{}", 7), numbered("d{}", 7), {"d6s5", "d5s6"}})},
        {"textures/citymaproads", numbered("{}", 161)},
        {"textures/citymaprailway", numbered("{}", 33)},
        {"textures/citymappaths", numbered("{}", 37)},
        {"cars", turns("car", 33)},
        {"trains", turns("train", 8)},
        {"boats", joined({turns("yacht", 5), turns("ship", 1), numbered("ship_3_{}", 16), numbered("ship_4_{}", 16)})},
        {"planes", joined({turns("plane", 1),
                           turns("landingplane", 12, 4),
                           turns("drone", 5),
                           {"balloon1", "balloon3", "m65", "m66", "m67"}})},
        {"animations/people", numbered("{}", 880)},
    };
    for (const auto& [sheet, expected] : sheets) {
        const auto [width, height] = sizeOf(sheet);
        Names names;
        for (const auto& frame : framesOf(sheet)) {
            names.push_back(frame.at("name"));
            const int x = frame.at("x"), y = frame.at("y"), wide = frame.at("w"), high = frame.at("h");
            EXPECT_TRUE(wide > 1 && high > 1 && x + wide <= width && y + high <= height) << sheet << " " << frame;
        }
        EXPECT_EQ(names, expected) << sheet;
    }
}

TEST(MapArt, RoadPiecesThatCardsStretchAreOneTile) {
    const auto frames = framesOf("textures/roads");
    std::vector<int> pieces{7, 8, 9, 10, 91, 92, 93, 94, 95, 96, 97, 98};
    for (const auto& row : nlohmann::json::parse(std::ifstream(resources + "/data/buildings.json")))
        if (row.contains("roadPiece")) pieces.push_back(row.at("roadPiece"));
    for (const int piece : pieces) EXPECT_EQ(untrimmedSize(frames.at(piece - 1)), Size(200, 100)) << piece;
}

/// The pictures that a row is drawn with: flags share a pole, and stands and gates their empty picture.
Names picturesOf(const std::string& code) {
    if (code.starts_with("df")) return {"df1"};
    if (code.starts_with("rw")) {
        const int number = std::stoi(code.substr(2));
        if (number >= 55 && number <= 80) return {number < 68 ? "rw55" : "rw68"};
    }
    if (std::regex_match(code, std::regex("m26|m6[567]|up1[23]"))) return {code, code + "full"};
    return {code};
}

TEST(MapArt, EveryCatalogueRowHasAPictureOfItsSize) {
    std::map<std::string, Size> trees;
    for (const auto& frame : framesOf("day/trees")) trees[frame.at("name")] = untrimmedSize(frame);
    for (const auto& row : nlohmann::json::parse(std::ifstream(resources + "/data/buildings.json"))) {
        const Size expected{2 * row.at("width").get<int>(), 2 * row.at("height").get<int>()};
        for (const std::string& picture : picturesOf(row.at("name")))
            EXPECT_EQ(picture.starts_with('t') ? trees[picture] : sizeOf("day/" + picture), expected) << row.at("name");
    }
}

} // namespace
} // namespace bm
