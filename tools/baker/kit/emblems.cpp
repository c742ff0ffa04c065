/*
 * Turns a named glyph of an icon font into solid relief. The name is looked up in a text file of
 * code points, the glyph is rasterised into a square grid of coverage, and each horizontal run of
 * inked cells becomes one extruded block. Both source files are read on first use and then kept
 * for the whole run.
 */
#include "kit/emblems.hpp"

#include "core/files.hpp"
#include <stb_truetype.h>
#include <stdexcept>

namespace bm::baker {
namespace {

constexpr const char* fontPath = "/usr/share/fonts/truetype/material-design-icons-iconfont/MaterialIcons-Regular.ttf";
constexpr const char* namesPath = "/usr/share/fonts-material-design-icons-iconfont/scss/_variables.scss";

int codePointOf(std::string_view name) {
    static const std::string names = readFile(namesPath);
    // The quotes and the colon belong to the key, so a name that is only part of a longer one does
    // not match.
    const std::string key = "\"" + std::string(name) + "\": ";
    const auto found = names.find(key);
    if (found == names.npos) throw std::runtime_error("no emblem named " + key + "see " + namesPath);
    return std::stoi(names.substr(found + key.size(), 8), nullptr, 16);
}

/// The glyph's coverage, row by row from the top, in a square of `cells`.
std::vector<unsigned char> rasterise(std::string_view name, int cells) {
    // The font info keeps pointing into these bytes, so they must outlive it.
    static const std::string fontFile = readFile(fontPath);
    const int codePoint = codePointOf(name);
    stbtt_fontinfo font;
    stbtt_InitFont(&font, reinterpret_cast<const unsigned char*>(fontFile.data()), 0);
    const float scale = stbtt_ScaleForMappingEmToPixels(&font, cells);
    int left = 0, top = 0, right = 0, bottom = 0;
    stbtt_GetCodepointBitmapBox(&font, codePoint, scale, scale, &left, &top, &right, &bottom);
    // Cut to the grid, so that a glyph larger than its em square cannot write outside `coverage`.
    const int width = std::min(cells, right - left), height = std::min(cells, bottom - top);
    std::vector<unsigned char> coverage(cells * cells);
    // Starts at the cell that centres the glyph. A 40 by 40 glyph in 48 cells starts at row 4,
    // column 4, which is index 196.
    stbtt_MakeCodepointBitmap(&font, &coverage[(cells - height) / 2 * cells + (cells - width) / 2], width, height,
                              cells, scale, scale, codePoint);
    return coverage;
}

} // namespace

void emblem(Model& model, std::string_view name, Vec3 centre, double size, const Material& material, double relief) {
    // Thirty cells a metre within limits: size 1 would give 30 and gets 48, size 4 gets 120.
    const int cells = std::clamp(static_cast<int>(size * 30), 48, 240);
    const auto coverage = rasterise(name, cells);
    // The column is tested first, because a run may reach the end of its row.
    const auto isInked = [&](int row, int column) { return column < cells && coverage[row * cells + column] > 110; };
    const double cell = size / cells;
    for (int row = 0; row < cells; ++row) {
        for (int column = 0; column < cells; ++column) {
            const int start = column;
            while (isInked(row, column)) ++column;
            // After a run, `column` stands on a blank cell or past the row, so the loop's own step
            // skips nothing inked.
            if (column == start) continue;
            // Row 0 is the top, so z falls as the row grows; `row + 1` gives the lower edge of the
            // cell.
            const Vec3 corner = centre + Vec3{start * cell - size / 2, 0, size / 2 - (row + 1) * cell};
            extrude(model, outlineOf({corner.x, corner.y, (column - start) * cell, relief, corner.z}), up * cell,
                    material, material);
        }
    }
}

void groundEmblem(Model& model, std::string_view name, Vec3 centre, double size, const Material& material) {
    const auto frame = model.rolled(centre, 90);
    emblem(model, name, {}, size, material, 0.019);
}

} // namespace bm::baker
