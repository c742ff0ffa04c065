/// Loads pictures and sheets by name. Asking twice gives the same pixels for as long as somebody still holds them.
#pragma once

#include "engine/display/picture.hpp"

#include <cstddef>
#include <memory>
#include <string>
#include <string_view>
#include <unordered_map>
#include <utility>

namespace bm {

class Atlas;
class Files;

class TextureCache {
public:
    TextureCache(const Files& files, std::shared_ptr<Atlas> atlas) : files_(files), atlas_(std::move(atlas)) {}

    /// A packaged image such as "images/logo.png". Empty, with a line in the log, if there is none.
    Picture picture(std::string_view name);
    /// The same, for use as a repeating fill.
    Picture repeatingPicture(std::string_view name);
    /// A packed sheet; its frame table lies beside it, with the ending ".json".
    Sheet sheet(std::string_view name);
    /// A sheet of equal frames, numbered row by row. `frameSize` is a frame's natural size.
    Sheet gridSheet(std::string_view name, Vec2 frameSize);

    /// An image that is not packaged, such as a download. It is read at once and not cached.
    Picture fromFile(const std::string& path);
    /// `density` is the number of pixels to a unit.
    Picture fromBitmap(const Bitmap& bitmap, double density = 1);
    /// Replaces the pixels of a picture made by `fromBitmap` with others of the same size, wherever it is shown.
    static void rewrite(const Picture& picture, const Bitmap& bitmap);

    /// The bytes of texture memory that pictures occupy.
    std::size_t memoryUsed() const;
    /// The bytes of the pages that they share, which are taken whole.
    std::size_t pageMemory() const;

private:
    enum class Layout { Whole, Repeating, Table, Grid };

    std::shared_ptr<Texture> load(std::string_view name, Layout layout, Vec2 frameSize = {});

    const Files& files_;
    std::shared_ptr<Atlas> atlas_;
    std::unordered_map<std::string, std::weak_ptr<Texture>> loaded_;
};

} // namespace bm
