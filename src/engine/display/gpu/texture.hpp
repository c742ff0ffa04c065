/// The pixels behind pictures and sheets. They are decoded and uploaded when first drawn, unless preloaded.
#pragma once

#include "engine/display/gpu/packed_image.hpp"

#include <memory>
#include <string>
#include <vector>

namespace bm {

class Decoders;
class Decoding;

class Texture : public std::enable_shared_from_this<Texture> {
public:
    Texture(std::shared_ptr<Atlas> atlas, TextureLayout layout, std::string path);
    Texture(std::shared_ptr<Atlas> atlas, const Bitmap& bitmap, double density);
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
    void rewrite(const Bitmap& bitmap);

    /// Has it decoded ahead of the rest, and lets the window do without it until then.
    void hurry();
    /// Whether the window is to leave it out of this frame rather than wait.
    bool isLate() { return !isUploaded() && putOff(); }

    // For the atlas and its preloader.
    Atlas& atlas() const { return *atlas_; }
    bool hasFile() const { return !path_.empty(); }
    /// Hands the file to the decoders, unless there is no need.
    void beginDecoding(Decoders& decoders);
    bool isDecoding() const;
    bool isUploaded() const { return !leases_.empty(); }
    /// Does nothing the second time. Waits for a decoding that is under way.
    void upload();
    /// Leaves texture memory, until it is next drawn.
    void unload();

private:
    bool putOff();
    PackedImage takePixels();

    std::shared_ptr<Atlas> atlas_;
    TextureLayout layout_;
    std::string path_;
    TrimmedBitmap pixels_; ///< of a picture without a file
    std::vector<Atlas::Lease> leases_;
    Solidity solidity_;
    std::shared_ptr<Decoding> decoding_;
    bool isHurried_ = false;
    bool wasTaken_ = false; ///< What has been on the screen is not left out while it comes back.
};

} // namespace bm
