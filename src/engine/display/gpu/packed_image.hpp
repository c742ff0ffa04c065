/// An image cut into its frames and made ready for texture memory.
#pragma once

#include "engine/display/gpu/atlas.hpp"

#include <string>
#include <unordered_map>
#include <vector>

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
    bool isPackedSheet = false;
};

/// Where an image is more solid than clear.
struct Solidity {
    static Solidity of(const Bitmap& bitmap);

    std::vector<bool> bits; ///< one for every two by two pixels
    int width = 0;
};

/// All the work on an image that can be done before it meets GL.
struct PackedImage {
    static PackedImage of(const Bitmap& bitmap, const TextureLayout& layout);
    /// A file that cannot be decoded gives empty parcels.
    static PackedImage ofFile(const std::string& path, const TextureLayout& layout);

    std::vector<Parcel> parcels; ///< one for each frame
    Solidity solidity;
};

} // namespace bm
