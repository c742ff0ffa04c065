#include "engine/display/gpu/batcher.hpp"

#include <GLES3/gl3.h>

#include <bit>
#include <cstddef>

namespace bm {

namespace {

/// GL takes an offset into a buffer in the guise of a pointer.
const void* inBuffer(std::size_t offset) {
    return std::bit_cast<const void*>(offset);
}

void describeAttribute(GLuint location, int count, GLenum type, std::size_t stride, std::size_t offset) {
    glEnableVertexAttribArray(location);
    glVertexAttribPointer(location, count, type, type == GL_UNSIGNED_BYTE, static_cast<GLsizei>(stride),
                          inBuffer(offset));
}

void applyBlend(BlendMode mode) {
    switch (mode) {
    case BlendMode::Normal: return glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    case BlendMode::Add: return glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE);
    case BlendMode::Screen: return glBlendFuncSeparate(GL_ONE, GL_ONE_MINUS_SRC_COLOR, GL_ZERO, GL_ONE);
    }
}

void applyClip(const Rect& clip, const RenderTarget& target) {
    const auto whole = [](double pixels) { return static_cast<int>(std::lround(pixels)); };
    const int top = whole(clip.yMin);
    const int bottom = whole(clip.yMax);
    glScissor(whole(clip.xMin), target.texture ? top : target.size.height - bottom, whole(clip.xMax) - whole(clip.xMin),
              bottom - top);
}

void applyMasks(const Stencil& stencil, const Program& program) {
    std::vector<float> matrices, boxes, layers;
    for (int i = 0; i < stencil.maskCount; ++i) {
        const auto& [region, map] = stencil.masks[i];
        for (double value : {map.xAxis.x, map.xAxis.y, map.yAxis.x, map.yAxis.y, map.origin.x, map.origin.y})
            matrices.push_back(static_cast<float>(value));
        for (double value : {region.uv.xMin, region.uv.yMin, region.uv.width(), region.uv.height()})
            boxes.push_back(static_cast<float>(value));
        layers.push_back(region.layer);
        glActiveTexture(GL_TEXTURE1 + i);
        glBindTexture(GL_TEXTURE_2D_ARRAY, region.texture->id);
    }
    glActiveTexture(GL_TEXTURE0);
    glUniformMatrix3x2fv(program.maskFromPixel, stencil.maskCount, GL_FALSE, matrices.data());
    glUniform4fv(program.maskBox, stencil.maskCount, boxes.data());
    glUniform1fv(program.maskLayer, stencil.maskCount, layers.data());
}

} // namespace

template <typename Element>
void Batcher::Buffer<Element>::upload(unsigned kind) {
    const auto bytes = [](std::size_t count) { return static_cast<GLsizeiptr>(count * sizeof(Element)); };
    glBindBuffer(kind, id);
    if (capacity < elements.size()) {
        capacity = elements.capacity();
        glBufferData(kind, bytes(capacity), nullptr, GL_DYNAMIC_DRAW);
    }
    if (!elements.empty()) glBufferSubData(kind, 0, bytes(elements.size()), elements.data());
}

Batcher::Batcher(Shaders& shaders) : shaders_(shaders) {
    glGenFramebuffers(1, &framebuffer_);
    glGenBuffers(1, &indices_.id);
    glGenBuffers(1, &effectInputs_.id);
    describe(plain_);
    describe(withEffect_);

    glBindBuffer(GL_ARRAY_BUFFER, effectInputs_.id);
    describeAttribute(3, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, toTexture));
    describeAttribute(4, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, stored));
    describeAttribute(5, 2, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, texelSize));
    describeAttribute(6, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, values));
    describeAttribute(7, 4, GL_FLOAT, sizeof(EffectInputs), offsetof(EffectInputs, values) + 4 * sizeof(float));
}

Batcher::~Batcher() {
    for (GLuint buffer : {plain_.vertices.id, withEffect_.vertices.id, effectInputs_.id, indices_.id})
        glDeleteBuffers(1, &buffer);
    for (GLuint array : {plain_.array, withEffect_.array}) glDeleteVertexArrays(1, &array);
    glDeleteFramebuffers(1, &framebuffer_);
}

void Batcher::describe(Stream& stream) {
    glGenVertexArrays(1, &stream.array);
    glGenBuffers(1, &stream.vertices.id);
    glBindVertexArray(stream.array);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.id);
    glBindBuffer(GL_ARRAY_BUFFER, stream.vertices.id);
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

void Batcher::beginMesh(const Material& material, const EffectInputs* inputs) {
    if (calls_.empty() || calls_.back().material != material) calls_.push_back({material, indices_.elements.size()});
    mesh_ = inputs ? &withEffect_ : &plain_;
    inputs_ = inputs;
    firstVertex_ = static_cast<std::uint32_t>(mesh_->vertices.elements.size());
}

void Batcher::submit(const RenderTarget& target, double seconds, DrawStats& stats) {
    bindTarget(target.texture);
    glViewport(0, 0, target.size.width, target.size.height);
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
    stats.textureBinds = 0;
    const GpuTexture* bound = nullptr;
    for (std::size_t i = 0; i < calls_.size(); ++i) {
        const Call& call = calls_[i];
        if (std::exchange(bound, call.material.texture) != call.material.texture) {
            glBindTexture(GL_TEXTURE_2D_ARRAY, bound->id);
            ++stats.textureBinds;
        }
        apply(call.material, target, seconds);
        const std::size_t end = i + 1 < calls_.size() ? calls_[i + 1].firstIndex : indices_.elements.size();
        glDrawElements(GL_TRIANGLES, static_cast<GLsizei>(end - call.firstIndex), GL_UNSIGNED_INT,
                       inBuffer(call.firstIndex * sizeof(std::uint32_t)));
    }
}

Bitmap Batcher::readBack(const GpuTexture& texture) const {
    Bitmap bitmap(texture.size);
    bindTarget(&texture);
    glReadPixels(0, 0, bitmap.width(), bitmap.height(), GL_RGBA, GL_UNSIGNED_BYTE, bitmap.row(0));
    return bitmap;
}

void Batcher::bindTarget(const GpuTexture* texture) const {
    glBindFramebuffer(GL_FRAMEBUFFER, texture ? framebuffer_ : 0);
    if (texture) glFramebufferTextureLayer(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, texture->id, 0, 0);
}

void Batcher::uploadStreams() {
    plain_.vertices.upload(GL_ARRAY_BUFFER);
    withEffect_.vertices.upload(GL_ARRAY_BUFFER);
    effectInputs_.upload(GL_ARRAY_BUFFER);
    indices_.upload(GL_ELEMENT_ARRAY_BUFFER);
}

void Batcher::apply(const Material& material, const RenderTarget& target, double seconds) {
    const Stencil& stencil = stencils_[material.stencil];
    const Program& program = shaders_.program(material.effect, stencil.maskCount);
    glUseProgram(program.id);
    glBindVertexArray(material.effect ? withEffect_.array : plain_.array);

    // A texture's first row is its top, but the window's is its bottom.
    const float down = target.texture ? 1 : -1;
    glUniform4f(program.toClip, 2.0F / static_cast<float>(target.size.width),
                2 * down / static_cast<float>(target.size.height), -1, -down);
    glUniform1f(program.time, static_cast<float>(seconds));
    applyBlend(material.blend);
    applyClip(stencil.clip, target);
    if (stencil.maskCount > 0) applyMasks(stencil, program);
}

} // namespace bm
