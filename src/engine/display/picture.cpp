/*
 * Reads sizes, frames and names from the layout of the shared texture, and asks for pixels to be
 * decoded early. Callers count a sheet's frames from 1, the texture from 0. Without a texture,
 * sizes and counts are zero and the requests do nothing.
 */
#include "engine/display/picture.hpp"

#include "engine/display/gpu/texture.hpp"

namespace bm {

Vec2 Picture::size() const {
    if (!texture_) return {};
    const PixelSize full = texture_->frame(index_).full;
    return Vec2{1.0 * full.width, 1.0 * full.height} / texture_->layout().density;
}

void Picture::preload() const {
    if (!texture_ || texture_->isUploaded() || texture_->atlas().isShort()) return;
    Atlas& atlas = texture_->atlas();
    // Pixels that are in memory already would only lie about while they waited for their turn.
    texture_->hasFile() ? atlas.preloader.add(texture_) : atlas.withRoom([this] { texture_->upload(); });
}

void Picture::preloadNow() const {
    if (texture_) texture_->hurry();
}

int Sheet::frameCount() const {
    return texture_ ? static_cast<int>(texture_->layout().frames.size()) : 0;
}

Picture Sheet::frame(int number) const {
    // Number 1 becomes index 0. The 0 that numberOf gives for an unknown name ends up as the empty
    // picture.
    return number >= 1 && number <= frameCount() ? Picture(texture_, number - 1) : Picture();
}

int Sheet::numberOf(std::string_view name) const {
    if (!texture_) return 0;
    const auto& names = texture_->layout().indexOfName;
    const auto found = names.find(std::string(name));
    return found == names.end() ? 0 : found->second + 1;
}

} // namespace bm
