/// The pixels behind pictures and sheets. They are decoded and uploaded when first drawn.
#pragma once

#include "engine/display/gpu/atlas.hpp"

#include <string_view>
#include <unordered_map>

namespace bm {

struct TextureFrame {
    PixelRect part; ///< of the image
    PixelSize full; ///< before its transparent border was trimmed
    int offsetX = 0;
    int offsetY = 0;

    static TextureFrame untrimmed(const PixelRect& part) { return {part, {part.width, part.height}}; }
    /// Where the stored pixels lie in the full frame, from 0 to 1.
    Rect stored() const {
        const double width = full.width;
        const double height = full.height;
        return {offsetX / width, offsetY / height, (offsetX + part.width) / width, (offsetY + part.height) / height};
    }
};

struct TextureLayout {
    double density = 1;
    std::vector<TextureFrame> frames;
    std::unordered_map<std::string, int> indexOfName;
    bool repeats = false;
};

class Texture {
public:
    Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path);
    Texture(std::shared_ptr<Atlas> atlas, Bitmap bitmap, double density);
    /// Around a texture that is drawn into.
    Texture(Atlas::Lease target, double density);

    const TextureLayout& layout() const { return layout_; }
    const TextureFrame& frame(int index) const { return layout_.frames[index]; }
    /// Its texture is null if the file could not be decoded.
    const Region& region(int index) {
        if (leases_.empty()) upload();
        return leases_[index].region();
    }
    /// Whether the frame is more solid than clear at a point given from 0 to 1.
    bool isSolidAt(int index, Vec2 point);
    void rewrite(Bitmap bitmap);

private:
    void upload();
    Bitmap takePixels();
    void noteSolidity(const Bitmap& bitmap);

    std::shared_ptr<Atlas> atlas_;
    TextureLayout layout_;
    std::string path_;
    Bitmap waitingPixels_;
    std::vector<Atlas::Lease> leases_;
    std::vector<bool> solidity_; ///< one bit for every two by two pixels
    int solidityWidth_ = 0;
};

} // namespace bm
