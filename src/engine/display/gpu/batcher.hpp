/// Gathers a frame's triangles, and draws them in as few calls as their order allows.
#pragma once

#include "engine/display/display.hpp"
#include "engine/display/gpu/atlas.hpp"
#include "engine/display/gpu/shaders.hpp"
#include "engine/display/transform.hpp"

namespace bm {

struct Vertex {
    float x, y; ///< pixels of the target
    float u, v; ///< in the texture; under an effect, 0 to 1 over the image
    float layer;
    Pixel color;
};

/// What an effect knows of its image. It travels with each vertex, so that like effects share a call.
struct EffectInputs {
    std::array<float, 4> toTexture; ///< the texture coordinates of the image's corner, and their extent
    std::array<float, 4> stored;    ///< the part of the image that has pixels
    std::array<float, 2> texelSize;
    EffectValues values;
};

/// The clip and the masks of a part of the display list.
struct Stencil {
    struct MaskLayer {
        Region region;
        Transform fromPixel; ///< to 0..1 over the mask's stored pixels
    };

    Rect clip; ///< pixels of the target
    std::array<MaskLayer, maxMasks> masks{};
    int maskCount = 0;
};

/// All that cannot change within a draw call.
struct Material {
    const GpuTexture* texture = nullptr;
    const Effect* effect = nullptr;
    BlendMode blend = BlendMode::Normal;
    int stencil = 0;

    bool operator==(const Material&) const = default;
};

struct RenderTarget {
    PixelSize size;
    const GpuTexture* texture = nullptr; ///< null for the window
    std::optional<Color> background;     ///< absent to keep what is there
};

class Batcher {
public:
    explicit Batcher(Shaders& shaders);
    ~Batcher();

    /// Starts afresh, with stencil 0 open over the whole target.
    void begin(PixelSize size);
    int addStencil(const Stencil& stencil);
    const Stencil& stencil(int index) const { return stencils_[index]; }

    /// Opens a mesh. The corners of its triangles count from its own first vertex.
    void beginMesh(const Material& material, const EffectInputs* inputs);
    void addVertex(const Vertex& vertex) {
        mesh_->vertices.elements.push_back(vertex);
        if (inputs_) effectInputs_.elements.push_back(*inputs_);
    }
    void addTriangle(std::uint32_t a, std::uint32_t b, std::uint32_t c) {
        for (const std::uint32_t corner : {a, b, c}) indices_.elements.push_back(firstVertex_ + corner);
    }
    void addQuad(std::uint32_t a, std::uint32_t b, std::uint32_t c, std::uint32_t d) {
        addTriangle(a, b, c);
        addTriangle(a, c, d);
    }

    void submit(const RenderTarget& target, double seconds, DrawStats& stats);
    Bitmap readBack(const GpuTexture& texture) const;

private:
    /// A GL buffer and what is to go into it. It only ever grows, so that a frame allocates nothing.
    template <typename Element>
    struct Buffer {
        void upload(unsigned kind);

        std::vector<Element> elements;
        unsigned id = 0;
        std::size_t capacity = 0;
    };
    struct Stream {
        Buffer<Vertex> vertices;
        unsigned array = 0;
    };
    struct Call {
        Material material;
        std::size_t firstIndex;
    };

    void describe(Stream& stream);
    void bindTarget(const GpuTexture* texture) const;
    void uploadStreams();
    void apply(const Material& material, const RenderTarget& target, double seconds);

    Shaders& shaders_;
    Stream plain_;
    Stream withEffect_;
    Buffer<EffectInputs> effectInputs_;
    Buffer<std::uint32_t> indices_;
    std::vector<Call> calls_;
    std::vector<Stencil> stencils_;
    Stream* mesh_ = &plain_;
    const EffectInputs* inputs_ = nullptr;
    std::uint32_t firstVertex_ = 0;
    unsigned framebuffer_ = 0;
};

} // namespace bm
