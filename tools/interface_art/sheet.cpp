#include "sheet.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <stb_rect_pack.h>

#include <algorithm>
#include <cstddef>
#include <filesystem>
#include <fstream>
#include <ostream>
#include <stdexcept>

namespace bm::art {
namespace {

constexpr int sheetWidth = 2048;
constexpr int tallestSheet = 4096;
/// Clear pixels on every side of a frame, so that a shrunken frame picks up nothing of its neighbours.
constexpr int margin = 4;

std::vector<stbrp_rect> pack(const Sheet& sheet) {
    std::vector<stbrp_rect> places;
    for (const Sheet::Frame& frame : sheet.frames()) {
        stbrp_rect& place = places.emplace_back();
        place.w = frame.canvas.pixelWidth() + 2 * margin;
        place.h = frame.canvas.pixelHeight() + 2 * margin;
    }
    stbrp_context packer;
    std::vector<stbrp_node> nodes(sheetWidth);
    stbrp_init_target(&packer, sheetWidth, tallestSheet, nodes.data(), sheetWidth);
    if (!stbrp_pack_rects(&packer, places.data(), static_cast<int>(places.size())))
        throw std::runtime_error("the frames do not fit on one sheet");
    return places;
}

} // namespace

Canvas& Sheet::add(std::string name, Size size) {
    return frames_.emplace_back(Frame{std::move(name), Canvas(size, density_)}).canvas;
}

void Output::write(const std::string& name, const Canvas& picture) const {
    writeFiles(name, picture, fmt::format(R"({{"density": {}}})", picture.pixelWidth() / picture.size().width));
}

void Output::writePacked(const std::string& name, const Sheet& sheet) const {
    const std::vector<stbrp_rect> places = pack(sheet);
    Size extent;
    for (const stbrp_rect& place : places)
        extent = {std::max<double>(extent.width, place.x + place.w),
                  std::max<double>(extent.height, place.y + place.h)};

    Canvas picture(extent, 1);
    std::vector<std::string> rows;
    for (std::size_t i = 0; i < places.size(); ++i) {
        const auto& [frameName, canvas] = sheet.frames()[i];
        const stbrp_rect& place = places[i];
        const Size pixels{1.0 * canvas.pixelWidth(), 1.0 * canvas.pixelHeight()};
        picture.place(canvas, {place.x + (place.w - extent.width) / 2, place.y + (place.h - extent.height) / 2},
                      pixels);
        rows.push_back(fmt::format(R"({{"name": "{}", "x": {}, "y": {}, "w": {}, "h": {}}})", frameName,
                                   place.x + margin, place.y + margin, pixels.width, pixels.height));
    }
    writeFiles(name, picture,
               fmt::format("{{\"density\": {}, \"frames\": [\n{}\n]}}", sheet.density(), fmt::join(rows, ",\n")));
}

void Output::writeGrid(const std::string& name, const Sheet& sheet, int columns) const {
    const int count = static_cast<int>(sheet.frames().size());
    const int rows = (count + columns - 1) / columns;
    const Size cell = sheet.frames().front().canvas.size();
    Canvas picture({cell.width * columns, cell.height * rows}, sheet.density());
    for (int i = 0; i < count; ++i) {
        const Point centre{(i % columns - (columns - 1) / 2.0) * cell.width,
                           (i / columns - (rows - 1) / 2.0) * cell.height};
        picture.place(sheet.frames()[i].canvas, centre, cell);
    }
    write(name, picture);
}

void Output::writeFiles(const std::string& name, const Canvas& picture, const std::string& table) const {
    const std::string stem = folder_ + '/' + name;
    std::filesystem::create_directories(std::filesystem::path(stem).parent_path());
    picture.save(stem + ".png");
    if (!(std::ofstream(stem + ".json") << table << std::endl))
        throw std::runtime_error("cannot write " + stem + ".json");
}

} // namespace bm::art
