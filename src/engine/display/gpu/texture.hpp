/// The pixels behind pictures and sheets. They are decoded and uploaded when first drawn, unless preloaded.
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

/// Where an image is more solid than clear.
struct Solidity {
    static Solidity of(const Bitmap& bitmap);

    std::vector<bool> bits; ///< one for every two by two pixels
    int width = 0;
};

/// All the work on an image that can be done before it meets GL.
struct PackedImage {
    static PackedImage of(const Bitmap& bitmap, const TextureLayout& layout);

    std::vector<Parcel> parcels; ///< one for each frame
    Solidity solidity;
};

class Texture {
public:
    Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path);
    Texture(std::shared_ptr<Atlas> atlas, Bitmap bitmap, double density);
    /// Around a texture that is drawn into.
    Texture(Atlas::Lease target, double density);
    ~Texture();

    const TextureLayout& layout() const { return layout_; }
    const TextureFrame& frame(int index) const { return layout_.frames[index]; }
    /// Its texture is null if the file could not be decoded.
    const Region& region(int index) {
        if (!isUploaded()) upload();
        return leases_[index].region();
    }
    /// Whether the frame is more solid than clear at a point given from 0 to 1.
    bool isSolidAt(int index, Vec2 point);
    void rewrite(Bitmap bitmap);

    // For the preloader.
    Atlas& atlas() const { return *atlas_; }
    /// Begins to decode and pack the file on another thread, unless there is no need.
    void beginDecoding();
    bool isDecoding() const;
    bool isUploaded() const { return !leases_.empty(); }
    /// Does nothing the second time. Waits for a decoding that is under way.
    void upload();

private:
    struct Decoding;

    PackedImage takePixels();

    std::shared_ptr<Atlas> atlas_;
    TextureLayout layout_;
    std::string path_;
    Bitmap waitingPixels_;
    std::vector<Atlas::Lease> leases_;
    Solidity solidity_;
    std::unique_ptr<Decoding> decoding_;
};

} // namespace bm
