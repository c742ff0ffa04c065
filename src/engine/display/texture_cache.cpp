/*
 * Finds packaged images by name, works out how each is divided into frames, and hands out pictures
 * and sheets that share one texture. The named requests all go through load, which looks in
 * loaded_ first and otherwise combines the image's size with the frame table beside it. The map
 * holds weak pointers, so a texture lives only as long as its users. Pictures from files and
 * bitmaps bypass the map.
 */
#include "engine/display/texture_cache.hpp"

#include "base/log.hpp"
#include "engine/display/gpu/texture.hpp"
#include "engine/system/files.hpp"

#include <nlohmann/json.hpp>

namespace bm {

namespace {

/// The frame table beside an image. Without one, the density is 1 and there are no frames.
TextureLayout readFrameTable(const Files& files, std::string_view image) {
    TextureLayout layout;
    const auto text = files.read(Folder::Resources, std::string(image.substr(0, image.rfind('.'))) + ".json");
    if (!text) return layout;

    // Malformed JSON throws here, as does a row below without its position or size; neither is
    // caught in this class.
    const auto table = nlohmann::json::parse(*text);
    layout.density = table.value("density", 1.0);
    for (const auto& row : table.value("frames", nlohmann::json::array())) {
        const PixelRect part{row.at("x"), row.at("y"), row.at("w"), row.at("h")};
        const PixelSize full{std::max(1, row.value("sourceW", part.width)),
                             std::max(1, row.value("sourceH", part.height))};
        // Taken before the push, the number of frames so far is the index of this one.
        if (row.contains("name")) layout.indexOfName[row.at("name")] = static_cast<int>(layout.frames.size());
        layout.frames.push_back({part, full, row.value("offsetX", 0), row.value("offsetY", 0)});
    }
    return layout;
}

// Cells are at least one pixel, or the loops would not advance. Incomplete cells at the right and
// bottom are left out: 100 by 50 pixels in cells of 30 by 25 give three columns and two rows.
std::vector<TextureFrame> cutIntoGrid(PixelSize image, Vec2 cell) {
    const int width = std::max(1, static_cast<int>(std::lround(cell.x)));
    const int height = std::max(1, static_cast<int>(std::lround(cell.y)));
    std::vector<TextureFrame> frames;
    for (int y = 0; y + height <= image.height; y += height)
        for (int x = 0; x + width <= image.width; x += width)
            frames.push_back(TextureFrame::untrimmed({x, y, width, height}));
    return frames;
}

} // namespace

Picture TextureCache::picture(std::string_view name) {
    return Picture(load(name, Layout::Whole));
}

Picture TextureCache::repeatingPicture(std::string_view name) {
    return Picture(load(name, Layout::Repeating));
}

Sheet TextureCache::sheet(std::string_view name) {
    return Sheet(load(name, Layout::Table));
}

Sheet TextureCache::gridSheet(std::string_view name, Vec2 frameSize) {
    return Sheet(load(name, Layout::Grid, frameSize));
}

Picture TextureCache::fromFile(const std::string& path) {
    const auto bitmap = Bitmap::load(path);
    return bitmap ? fromBitmap(*bitmap) : Picture();
}

Picture TextureCache::fromBitmap(const Bitmap& bitmap, double density) {
    return bitmap.empty() ? Picture() : Picture(std::make_shared<Texture>(atlas_, bitmap, density));
}

void TextureCache::rewrite(const Picture& picture, const Bitmap& bitmap) {
    if (picture && !bitmap.empty()) picture.texture()->rewrite(bitmap);
}

std::size_t TextureCache::memoryUsed() const {
    return atlas_->memoryUsed();
}

std::size_t TextureCache::pageMemory() const {
    return atlas_->pageMemory();
}

std::shared_ptr<Texture> TextureCache::load(std::string_view name, Layout kind, Vec2 frameSize) {
    // The kind is part of the key, because the same image has another layout as a picture than as
    // a sheet. An entry stays empty when the image is missing, so the next request looks again.
    std::weak_ptr<Texture>& entry = loaded_[fmt::format("{}#{}", name, static_cast<int>(kind))];
    if (auto texture = entry.lock()) return texture;

    std::string path = files_.resourcePath(name);
    const auto size = Bitmap::measure(path);
    if (!size) {
        logLine("warning: could not find image {}", name);
        return nullptr;
    }

    TextureLayout layout = readFrameTable(files_, name);
    layout.repeats = kind == Layout::Repeating;
    layout.isPackedSheet = kind == Layout::Table;
    if (kind == Layout::Grid)
        layout.frames = cutIntoGrid(*size, frameSize * layout.density);
    else if (kind != Layout::Table)
        layout.frames = {TextureFrame::untrimmed({0, 0, size->width, size->height})};

    auto texture = std::make_shared<Texture>(atlas_, std::move(layout), std::move(path));
    entry = texture;
    return texture;
}

} // namespace bm
