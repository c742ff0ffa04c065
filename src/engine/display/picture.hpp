/// Pictures and sheets of pictures. Both are cheap to copy, and share their pixels until the last copy goes.
#pragma once

#include "base/vec2.hpp"
#include "engine/display/bitmap.hpp"

#include <memory>
#include <string_view>
#include <utility>

namespace bm {

class Texture;

/// A whole image or one frame of a sheet. An empty picture draws nothing.
class Picture {
public:
    Picture() = default;
    explicit Picture(std::shared_ptr<Texture> texture, int index = 0) : texture_(std::move(texture)), index_(index) {}

    explicit operator bool() const { return texture_ != nullptr; }
    bool operator==(const Picture&) const = default;

    /// The natural size in units: pixels divided by the sheet's density.
    Vec2 size() const;
    /// Pixels are decoded when they are first drawn; this has it done beforehand, on another thread.
    void preload() const;
    /// For one of many new pictures that are about to be shown. The window does without it until it is decoded.
    void preloadNow() const;

    Texture* texture() const { return texture_.get(); }
    int index() const { return index_; }

private:
    std::shared_ptr<Texture> texture_;
    int index_ = 0;
};

class Sheet {
public:
    Sheet() = default;
    explicit Sheet(std::shared_ptr<Texture> texture) : texture_(std::move(texture)) {}

    explicit operator bool() const { return texture_ != nullptr; }
    int frameCount() const;
    void preload() const { frame(1).preload(); }
    /// Frames count from 1. A frame that the sheet lacks is the empty picture.
    Picture frame(int number) const;
    Picture frame(std::string_view name) const { return frame(numberOf(name)); }
    /// 0 for a name that the sheet lacks.
    int numberOf(std::string_view name) const;

private:
    std::shared_ptr<Texture> texture_;
};

} // namespace bm
