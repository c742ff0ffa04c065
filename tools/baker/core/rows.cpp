/*
 * Reads footprints from the building catalogue and brings its heights into line with the baked
 * pictures. Heights are first gathered by name from the tree table and the picture files, then
 * written into the catalogue's text, which is edited in place so that its layout and the order of
 * its fields survive.
 */
#include "core/rows.hpp"

#include "core/files.hpp"

#include <nlohmann/json.hpp>
#include <stb_image.h>

#include <stdexcept>

namespace bm::baker {
namespace {

std::string cataloguePath(const std::string& resources) {
    return resources + "/data/buildings.json";
}

std::map<std::string, int> pictureHeights(const std::string& resources) {
    std::map<std::string, int> pixels;
    // A missing or empty tree table is no error; its frames are just not measured.
    if (const std::string trees = readFile(resources + "/images/assets/day/trees.json"); !trees.empty()) {
        const auto table = nlohmann::json::parse(trees);
        for (const auto& frame : table.at("frames"))
            pixels[frame.at("name")] = frame.value("sourceH", frame.value("h", 0));
    }
    for (const auto& [code, tiles] : readFootprints(resources)) {
        int width = 0, height = 0;
        // Reads only the size, without decoding the picture. Codes without a readable picture get
        // no entry.
        if (stbi_info((resources + "/" + picturePath(code)).c_str(), &width, &height, nullptr)) pixels[code] = height;
    }
    return pixels;
}

} // namespace

std::string picturePath(const std::string& code) {
    return "images/assets/day/" + code + ".png";
}

std::map<std::string, int> readFootprints(const std::string& resources) {
    std::map<std::string, int> footprints;
    const std::string text = readFile(cataloguePath(resources));
    if (text.empty()) throw std::runtime_error("could not read " + cataloguePath(resources));
    // The catalogue counts 100 units to a tile, so a width of 200 gives 2.
    for (const auto& row : nlohmann::json::parse(text)) footprints[row.at("name")] = row.at("width").get<int>() / 100;
    return footprints;
}

void writeHeights(const std::string& resources) {
    const auto heights = pictureHeights(resources);
    std::string text = readFile(cataloguePath(resources));
    std::string unbaked;
    // Rows are flat objects, so each runs from one brace to the next.
    for (auto start = text.find('{'); start != text.npos; start = text.find('{', start + 1)) {
        const auto row = nlohmann::json::parse(text.substr(start, text.find('}', start) - start + 1));
        const auto measured = heights.find(row.at("name"));
        if (measured == heights.end()) {
            if (!row.contains("height")) unbaked += " " + row.at("name").get<std::string>();
            continue;
        }
        // The new field goes right behind the value of `width`, with a 0 that the replacement
        // below needs as digits to find.
        if (!row.contains("height"))
            text.insert(text.find_first_of(",}", text.find("\"width\"", start)), ", \"height\": 0");
        const auto digits = text.find_first_of("0123456789", text.find("\"height\"", start));
        // Stored heights are half the picture's pixels, rounded down: 241 becomes 120.
        text.replace(digits, text.find_first_not_of("0123456789", digits) - digits,
                     std::to_string(measured->second / 2));
    }
    // Written before the error is raised, so the rows that could be measured keep their new
    // heights.
    writeFile(cataloguePath(resources), text);
    if (!unbaked.empty())
        throw std::runtime_error("these have neither a height nor a picture; bake them first:" + unbaked);
}

} // namespace bm::baker
