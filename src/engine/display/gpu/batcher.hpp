/// Gathers a frame's triangles, and draws them in as few calls as their order allows.
#pragma once

#include "engine/display/display.hpp"
#include "engine/display/gpu/atlas.hpp"
#include "engine/display/gpu/shaders.hpp"
#include "engine/display/transform.hpp"

#include <array>
#include <cstddef>
#include <cstdint>
#include <optional>
#include <vector>

namespace bm {

struct Vertex {
    float x, y;  ///< pixels of the target
    float u, v;  ///< in the texture; under an effect, 0 to 1 over the image
    float image; ///< which of its call's textures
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

    /// Starts afresh, with stencil 0 open over the whole target.
    void begin(PixelSize size);
    int addStencil(const Stencil& stencil);
    const Stencil& stencil(int index) const { return stencils_[index]; }

    /// Opens a mesh, and returns the `image` of its vertices. The corners of its triangles count from its own first.
    int beginMesh(const GpuTexture& texture, const Material& material, const EffectInputs* inputs);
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

    /// Finds each call its program. False if an effect turns out to be broken: the frame must then be gathered anew.
    bool compile();
    void submit(const RenderTarget& target, double seconds, DrawStats& stats);

private:
    /// A GL buffer and what is to go into it. It only ever grows, so that a frame allocates nothing.
    template <typename Element>
    struct Buffer {
        void upload(unsigned kind);

        std::vector<Element> elements;
        GlObject object = GlObject::buffer();
        std::size_t capacity = 0;
    };
    struct Stream {
        Buffer<Vertex> vertices;
        GlObject array = GlObject::vertexArray();
    };
    struct Call {
        /// The texture's place among the images, if it has one or can be given one.
        std::optional<int> admit(const GpuTexture& texture);

        Material material;
        std::size_t firstIndex = 0;
        std::array<const GpuTexture*, maxImages> images{};
        int imageCount = 1;
        const Program* program = nullptr;
    };

    void describe(const Stream& stream) const;
    void uploadStreams();
    void apply(const Call& call, const RenderTarget& target, double seconds) const;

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
};

} // namespace bm
