/*
 * Joins many images into one, for use as a sheet or for looking at. A sheet is either a plain grid
 * of equal cells or, when the layout has no columns, a tight packing whose JSON table tells where
 * each frame went. Contact sheets go another way: every picture gets a caption, the cards are
 * broken into rows, and the page is sized only once all rows are known.
 */
#include "core/packing.hpp"

#include <fmt/format.h>
#include <fmt/ranges.h>
#include <stb_rect_pack.h>

#include <cstddef>
#include <stdexcept>

#pragma GCC diagnostic ignored "-Wunused-function"
#include <stb_easy_font.h>

namespace bm::baker {
namespace {

/// Empty pixels between packed frames, so that filtering never mixes two.
constexpr int gutter = 4;
constexpr int largestSheet = 4096;

// Expects at least one frame, and all frames as large as the first, whose size sets the cells.
Image gridOf(const std::vector<NamedImage>& frames, int columns) {
    const int width = frames.front().image.width, height = frames.front().image.height, count = frames.size();
    // The division rounds up, so ten frames in four columns take three rows.
    Image sheet(columns * width, (count + columns - 1) / columns * height);
    for (int i = 0; i < count; ++i) sheet.draw(frames[i].image, i % columns * width, i / columns * height);
    return sheet;
}

/// Places the rectangles in the narrowest sheet that is no higher than wide, and returns that sheet, empty.
Image placeAll(std::vector<stbrp_rect>& places) {
    for (int side = 256; side <= largestSheet; side += 128) {
        // As many nodes as the sheet is wide let the packer work at full pixel precision. They
        // must outlive the context, which points into them.
        std::vector<stbrp_node> nodes(side);
        stbrp_context context;
        // The target is one gutter short of the sheet, which leaves the strip at the right edge
        // empty.
        stbrp_init_target(&context, side - gutter, side - gutter, nodes.data(), side);
        // A failed attempt is simply repeated with a wider sheet, as the packer writes all
        // positions anew.
        if (!stbrp_pack_rects(&context, places.data(), places.size())) continue;
        int bottom = 0;
        for (const stbrp_rect& place : places) bottom = std::max(bottom, place.y + place.h);
        return Image(side, bottom + gutter);
    }
    throw std::runtime_error("the frames do not fit in one sheet");
}

PackedSheet packTightly(const std::vector<NamedImage>& frames, const SheetRecipe::Layout& layout) {
    std::vector<Region> kept;
    std::vector<stbrp_rect> places;
    for (const auto& [name, image] : frames) {
        // The region also remembers how far the trimmed part lay from the corner of the full
        // image, which the table passes on as the offset.
        kept.push_back(layout.isTrimmed ? image.visibleRegion() : Region{0, 0, image.width, image.height});
        places.push_back({.w = kept.back().width + gutter, .h = kept.back().height + gutter});
    }
    Image sheet = placeAll(places);
    std::vector<std::string> entries;
    for (std::size_t i = 0; i < frames.size(); ++i) {
        const auto& [name, image] = frames[i];
        // Each rectangle was enlarged by one gutter, and the frame sits at its far corner. The gap
        // therefore lies to the left and above, and placeAll() adds the one at the right and
        // bottom.
        const int x = places[i].x + gutter, y = places[i].y + gutter;
        sheet.draw(image.cropped(kept[i]), x, y);
        const std::string trim = fmt::format(R"(, "sourceW": {}, "sourceH": {}, "offsetX": {}, "offsetY": {})",
                                             image.width, image.height, kept[i].x, kept[i].y);
        entries.push_back(fmt::format(R"({{"name": "{}", "x": {}, "y": {}, "w": {}, "h": {}{}}})", name, x, y,
                                      kept[i].width, kept[i].height, layout.isTrimmed ? trim : ""));
    }
    return {sheet,
            fmt::format("{{\"density\": {}, \"frames\": [\n{}\n]}}\n", layout.density, fmt::join(entries, ",\n"))};
}

Image label(std::string text) {
    struct Vertex {
        float x, y, z;
        std::uint32_t colour;
    };
    // Room for 16 strokes of four corners per character. The vertex layout has to match the 16
    // bytes that the font writer fills in for each corner.
    std::vector<Vertex> vertices(text.size() * 64);
    const int strokes =
        stb_easy_font_print(0, 0, text.data(), nullptr, vertices.data(), vertices.size() * sizeof(Vertex));
    constexpr int zoom = 2;
    // The extra pixel keeps the width above zero for an empty text.
    Image image(zoom * stb_easy_font_width(text.data()) + 1, zoom * 10);
    for (int i = 0; i < strokes; ++i) {
        // Corners 0 and 2 of a stroke are its upper left and lower right, enough to draw it as a
        // filled white rectangle.
        const Vertex &first = vertices[4 * i], &opposite = vertices[4 * i + 2];
        image.draw(Image(zoom * (opposite.x - first.x), zoom * (opposite.y - first.y), {255, 255, 255, 255}),
                   zoom * first.x, zoom * first.y);
    }
    return image;
}

Image captioned(const NamedImage& picture, double scale) {
    const Image& full = picture.image;
    // Rounding up keeps even a tiny picture at least one pixel wide and high.
    const Image shown = scale == 1 ? full : full.resized(std::ceil(full.width * scale), std::ceil(full.height * scale));
    const Image caption = label(picture.name);
    Image card(shown.width + gutter, shown.height + caption.height + gutter);
    card.draw(shown, 0, 0);
    // A name wider than its picture starts at the left edge, so that its beginning stays in view.
    card.draw(caption, std::max(0, (shown.width - caption.width) / 2), shown.height);
    return card;
}

} // namespace

PackedSheet pack(const std::vector<NamedImage>& frames, const SheetRecipe::Layout& layout) {
    if (layout.columns == 0) return packTightly(frames, layout);
    // A grid of density 1 needs no table, since its cells follow from the order of the frames.
    return {gridOf(frames, layout.columns),
            layout.density == 1 ? "" : fmt::format("{{\"density\": {}}}\n", layout.density)};
}

Image contactSheet(const std::vector<NamedImage>& pictures, double scale) {
    constexpr int pageWidth = 1640;
    struct Row {
        std::vector<Image> cards;
        int width = 0, height = 0;
    };
    std::vector<Row> rows(1);
    for (const NamedImage& picture : pictures) {
        Image card = captioned(picture, scale);
        // Cards 800, 800 and 100 wide make two rows, because 1700 exceeds the page. A first card
        // that is too wide leaves an empty row of no height behind.
        if (rows.back().width + card.width > pageWidth) rows.emplace_back();
        Row& row = rows.back();
        row.width += card.width;
        row.height = std::max(row.height, card.height);
        row.cards.push_back(std::move(card));
    }
    // Starting from 1 gives a valid page even without pictures.
    int width = 1, height = 1;
    for (const Row& row : rows) {
        width = std::max(width, row.width);
        height += row.height;
    }
    Image page(width, height, {96, 132, 78, 255});
    int bottom = 0;
    for (const Row& row : rows) {
        bottom += row.height;
        int left = 0;
        for (const Image& card : row.cards) {
            // Cards stand on the lower edge of their row, which puts all its captions at one
            // level.
            page.draw(card, left, bottom - card.height);
            left += card.width;
        }
    }
    return page;
}

} // namespace bm::baker
