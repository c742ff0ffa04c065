/*
 * Turns one frame's meshes into GL draw calls. Vertices and indices pile up in plain vectors while
 * beginMesh either joins a mesh to the last call or opens a new one. The order to keep is begin,
 * then stencils and meshes, then compile, then submit, which uploads the vectors and draws the
 * calls in the order they were opened. Vertices with and without effect inputs live in separate
 * streams, but both share one index buffer, so a call is just a run of indices.
 */
#include "engine/display/gpu/batcher.hpp"

#include <GLES3/gl3.h>

#include <algorithm>
#include <bit>
#include <cstddef>

namespace bm {

namespace {

/// GL takes an offset into a buffer in the guise of a pointer.
const void* inBuffer(std::size_t offset) {
    return std::bit_cast<const void*>(offset);
}

// Records into the vertex array that is bound, and reads from the GL_ARRAY_BUFFER bound at this
// moment, so both must be bound first. Bytes are normalised, so a colour byte of 255 reaches the
// shader as 1.0.
void describeAttribute(GLuint location, int count, GLenum type, std::size_t stride, std::size_t offset) {
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride),
                          inBuffer(offset));
}

// The source factor of one means colours must come already multiplied by their alpha. Add and
// Screen leave the target's alpha as it was. Screen of 0.5 over 0.5 gives 0.5 + 0.5 * (1 - 0.5) =
// 0.75.
void applyBlend(BlendMode mode) {
    switch (mode) {
    case BlendMode::Normal: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case BlendMode::Add: return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    case BlendMode::Screen: return glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_COLOR, GL_ZERO, GL_ONE);
    }
}

// Edges are rounded, not the width and height, so clips that share an edge meet without gap or
// overlap. The scissor counts from the bottom row: in a window 600 high, a clip from y 100 to 250
// starts at 600 - 250 = 350 and is 150 high, while in a texture it starts at 100.
void applyClip(const Rect& clip, const RenderTarget& target) {
    const auto whole = [](double pixels) { return static_cast<int>(std::lround(pixels)); };
    const int top = whole(clip.yMin);
    const int bottom = whole(clip.yMax);
    glScissor(whole(clip.xMin), target.texture ? top : target.size.height - bottom, whole(clip.xMax) - whole(clip.xMin),
              bottom - top);
}

void applyMasks(const Stencil& stencil, const Program& program) {
    std::vector<float> matrices, boxes;
    for (int i = 0; i < stencil.maskCount; ++i) {
        const auto& [region, map] = stencil.masks[i];
        for (double value : {map.xAxis.x, map.xAxis.y, map.yAxis.x, map.yAxis.y, map.origin.x, map.origin.y})
            matrices.push_back(static_cast<float>(value));
        for (double value : {region.uv.xMin, region.uv.yMin, region.uv.width(), region.uv.height()})
            boxes.push_back(static_cast<float>(value));
    }
    // Each matrix is three columns of two floats, x axis, y axis and origin, which is the order
    // they were pushed in.
    glUniformMatrix3x2fv(program.maskFromPixel, stencil.maskCount, GL_FALSE, matrices.data());
    glUniform4fv(program.maskBox, stencil.maskCount, boxes.data());
}

/// The texture units during one submission: the masks', then the images'.
class Units {
public:
    // Skips a texture that its unit already holds. This holds good just while nothing else binds
    // textures, hence a fresh Units for each submission.
    void bind(int unit, const GpuTexture* texture) {
        if (std::exchange(bound_[unit], texture) == texture) return;
        glActiveTexture(GL_TEXTURE0 + unit);
        glBindTexture(GL_TEXTURE_2D, texture->object.id());
        ++bindCount;
    }

    int bindCount = 0;

private:
    std::array<const GpuTexture*, maxMasks + maxImages> bound_{};
};

} // namespace

template <typename Element>
void Batcher::Buffer<Element>::upload(unsigned kind) {
    const auto bytes = [](std::size_t count) { return static_cast<GLsizeiptr>(count * sizeof(Element)); };
    glBindBuffer(kind, object.id());
    // Capacity counts elements, not bytes. The buffer takes the vector's capacity rather than its
    // size, so it is allocated anew no more often than the vector grows.
    if (capacity < elements.size()) {
        capacity = 0; // if it is refused
        glBufferData(kind, bytes(elements.capacity()), nullptr, GL_STREAM_DRAW);
        checkGl();
        capacity = elements.capacity();
    }
    // GL refuses to map a range of no bytes, and a frame without effects leaves two of the buffers
    // empty.
    if (elements.empty()) return;
    // The card may still be reading the last frame's, so its driver is free to give the buffer other memory.
    constexpr GLbitfield access = GL_MAP_WRITE_BIT | GL_MAP_INVALIDATE_BUFFER_BIT;
    if (void* memory = glMapBufferRange(kind, 0, bytes(elements.size()), access)) {
        std::ranges::copy(elements, static_cast<Element*>(memory));
        glUnmapBuffer(kind);
    }
    checkGl();
}

Batcher::Batcher(Shaders& shaders) : shaders_(shaders) {
    describe(plain_);
    describe(withEffect_);

    // The vertex array of withEffect_ is still bound from the describe call just above, so
    // attributes 3 to 7 are added to that one alone. Describing plain_ last would put them in the
    // wrong array.
    glBindBuffer(GL_ARRAY_BUFFER, effectInputs_.object.id());
    describeAttribute(3, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, toTexture));
    describeAttribute(4, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, stored));
    describeAttribute(5, 2, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, texelSize));
    describeAttribute(6, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, values));
    describeAttribute(7, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, values) + 4 * sizeof(float));
}

// The vertex array remembers the index buffer too, so it has to be bound first. Later uploads may
// resize the buffers, but keep their names, so this description stays valid.
void Batcher::describe(const Stream& stream) const {
    glBindVertexArray(stream.array.id());
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.object.id());
    glBindBuffer(GL_ARRAY_BUFFER, stream.vertices.object.id());
    describeAttribute(0, 2, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, x));
    describeAttribute(1, 3, GL_FLOAT, sizeof(Vertex), offsetof(Vertex, u));
    describeAttribute(2, 4, GL_UNSIGNED_BYTE, sizeof(Vertex), offsetof(Vertex, color));
}

void Batcher::begin(PixelSize size) {
    plain_.vertices.elements.clear();
    withEffect_.vertices.elements.clear();
    effectInputs_.elements.clear();
    indices_.elements.clear();
    calls_.clear();
    stencils_.assign(1, {.clip = {0, 0, 1.0 * size.width, 1.0 * size.height}});
}

int Batcher::addStencil(const Stencil& stencil) {
    stencils_.push_back(stencil);
    return static_cast<int>(stencils_.size()) - 1;
}

// Without a value the caller must open a new call. A page can join other pages until maxImages is
// reached; any other kind of texture shares a call just with meshes of that same texture.
std::optional<int> Batcher::Call::admit(const GpuTexture& texture) {
    for (int i = 0; i < imageCount; ++i)
        if (images[i] == &texture) return i;
    // Software GL would compile the shader again for every new mixture of unlike textures.
    const bool arePages = texture.kind == GpuTexture::Kind::Page && images[0]->kind == GpuTexture::Kind::Page;
    if (!arePages || imageCount == maxImages) return std::nullopt;
    images[imageCount] = &texture;
    return imageCount++;
}

// Inputs must be given exactly when the material has an effect, since apply picks the vertex array
// by the effect. They are kept by pointer and copied at each addVertex, so they must outlive the
// mesh. Only the last call is tried, because joining an earlier one would change what is painted
// over what. If the stream already holds 8 vertices, corners 0, 1, 2 are stored as 8, 9, 10.
int Batcher::beginMesh(const GpuTexture& texture, const Material& material, const EffectInputs* inputs) {
    mesh_ = inputs ? &withEffect_ : &plain_;
    inputs_ = inputs;
    firstVertex_ = static_cast<std::uint32_t>(mesh_->vertices.elements.size());

    if (!calls_.empty() && calls_.back().material == material) {
        if (const auto image = calls_.back().admit(texture)) return *image;
    }
    calls_.push_back({material, indices_.elements.size()});
    calls_.back().images.fill(&texture); // Even a sampler that is not used must have a texture like the others.
    return 0;
}

// Waits until the meshes are gathered, because a call's image count, which helps to choose its
// program, can grow until then. Submit relies on each program found here.
bool Batcher::compile() {
    for (Call& call : calls_) {
        call.program =
            shaders_.program(call.material.effect, stencils_[call.material.stencil].maskCount, call.imageCount > 1);
        if (!call.program) return false;
    }
    return true;
}

void Batcher::submit(const RenderTarget& target, double seconds, DrawStats& stats) {
    const GlObject framebuffer = target.texture ? target.texture->bindAsFramebuffer() : GlObject();
    glViewport(0, 0, target.size.width, target.size.height);
    // Clearing obeys the scissor, so a clip left from an earlier draw would keep part of the
    // target from being cleared.
    glDisable(GL_SCISSOR_TEST);
    if (target.background) {
        const Pixel clear = Pixel::of(*target.background);
        glClearColor(clear.r / 255.0F, clear.g / 255.0F, clear.b / 255.0F, clear.a / 255.0F);
        glClear(GL_COLOR_BUFFER_BIT);
    }
    glEnable(GL_SCISSOR_TEST);
    glEnable(GL_BLEND);
    uploadStreams();

    stats.drawCalls = static_cast<int>(calls_.size());
    stats.triangles = static_cast<int>(indices_.elements.size() / 3);
    Units units;
    for (std::size_t i = 0; i < calls_.size(); ++i) {
        const Call& call = calls_[i];
        const Stencil& stencil = stencils_[call.material.stencil];
        for (int mask = 0; mask < stencil.maskCount; ++mask) units.bind(mask, stencil.masks[mask].region.texture);
        for (int image = 0; image < (call.imageCount > 1 ? maxImages : 1); ++image)
            units.bind(maxMasks + image, call.images[image]);
        apply(call, target, seconds);
        // A call stores no end; it runs to the start of the next. With calls starting at 0 and 36
        // and 60 indices in all, the first draws 36 and the second 24, from byte 36 * 4 = 144.
        const std::size_t end = i + 1 < calls_.size() ? calls_[i + 1].firstIndex : indices_.elements.size();
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - call.firstIndex), GL_UNSIGNED_INT,
                       inBuffer(call.firstIndex * sizeof(std::uint32_t)));
    }
    stats.textureBinds = units.bindCount;
    checkGl();
}

void Batcher::uploadStreams() {
    plain_.vertices.upload(GL_ARRAY_BUFFER);
    withEffect_.vertices.upload(GL_ARRAY_BUFFER);
    effectInputs_.upload(GL_ARRAY_BUFFER);
    indices_.upload(GL_ELEMENT_ARRAY_BUFFER);
}

void Batcher::apply(const Call& call, const RenderTarget& target, double seconds) const {
    const Material& material = call.material;
    const Stencil& stencil = stencils_[material.stencil];
    const Program& program = *call.program;
    // Uniforms go to the program in use, so this comes before they are set.
    glUseProgram(program.object.id());
    glBindVertexArray((material.effect ? withEffect_ : plain_).array.id());

    // A texture's first row is its top, but the window's is its bottom.
    const float down = target.texture ? 1 : -1;
    // Two scales, then two shifts, from pixels to clip space. In a window 600 high, y = 0 becomes
    // 1 and y = 600 becomes -1; in a texture the signs are reversed.
    glUniform4f(program.toClip, 2.0F / static_cast<float>(target.size.width),
                2 * down / static_cast<float>(target.size.height), -1, -down);
    glUniform1f(program.time, static_cast<float>(seconds));
    applyBlend(material.blend);
    applyClip(stencil.clip, target);
    if (stencil.maskCount > 0) applyMasks(stencil, program);
}

} // namespace bm
