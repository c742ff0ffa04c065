/*
 * Keeps the pictures of buildings by name, each loaded on first request by getTexture, either
 * composed or read from a file. Names queued by queuePrewarm are fetched a few per frame by
 * tickBindQueue, so that they are ready before they are needed. releaseTextures thins the records
 * out, and destroy empties both records and queue.
 */
#include "view/render/texture_buffer.hpp"

#include "base/log.hpp"
#include "city/world/city.hpp"
#include "engine/display/display.hpp"
#include "engine/system/event_loop.hpp"
#include "view/render/composed_pictures.hpp"
#include "view/render/map_art.hpp"

namespace bm {

namespace {

constexpr int maxBindsPerFrame = 12;
constexpr double bindBudgetMs = 3;

} // namespace

std::string getBuildingPNGName(std::string_view name) {
    const bool hasMovingParts = name == balloonPortName || isBuildingALaunchPad(name) || isBuildingATurbine(name);
    return std::string(name) + (hasMovingParts ? "full" : "");
}

Picture TextureBuffer::getTexture(std::string_view name) {
    // Trees come from the icons and get no record here.
    if (isBuildingATree(name)) return art_.icon(name);
    std::string key(name);
    auto found = records_.find(key);
    if (found == records_.end()) found = records_.emplace(std::move(key), load(name)).first;
    return found->second.texture;
}

std::string TextureBuffer::pickVariant(const BuildingSpec& kind) {
    return kind.isCarpark() ? kind.name + std::to_string(art_.city.random.between(1, carParkVariants)) : kind.name;
}

void TextureBuffer::releaseTextures() {
    std::erase_if(records_, [&city = art_.city](const auto& entry) {
        // Composed pictures are kept even when no such building stands, which spares composing
        // them again.
        const BuildingSpec* kind = city.catalogue.getBuilding(entry.first);
        const bool isNeeded = kind && (kind->isPadlock() || city.map.buildingsPlaced[*kind] > 0);
        return !isNeeded && !entry.second.isComposed;
    });
}

void TextureBuffer::destroy() {
    records_.clear();
    bindQueue_.clear();
}

void TextureBuffer::queuePrewarm(const BuildingSpec& kind) {
    if (!kind.isCarpark()) return bindQueue_.push_back(kind.name);
    // Composing waits for the graphics card, which would show as a stutter in the middle of a drag.
    for (int variant = 1; variant <= carParkVariants; ++variant)
        bindQueue_.push_back(kind.name + std::to_string(variant));
}

void TextureBuffer::tickBindQueue() {
    const EventLoop& loop = art_.display.loop();
    const double deadline = loop.nowMs() + bindBudgetMs;
    // The time is checked before each picture, so a slow one can overrun the 3 ms but nothing more
    // is started after it.
    for (int i = 0; i < maxBindsPerFrame && !bindQueue_.empty() && loop.nowMs() <= deadline; ++i) {
        getTexture(bindQueue_.front()).preload();
        bindQueue_.pop_front();
        if (bindQueue_.empty()) logLine("warmup finished");
    }
}

void TextureBuffer::debug() const {
    std::int64_t bytes = 0;
    for (const auto& [name, record] : records_) {
        // Cuts off the suffix that getBuildingPNGName adds, as the catalogue is asked for the
        // plain name. Without the suffix the whole name is used.
        if (const BuildingSpec* kind = art_.city.catalogue.getBuilding(name.substr(0, name.find("full")))) {
            bytes += kind->vram();
        }
    }
    logLine("buildings in texture buffer = {}, using {}mb", records_.size(), bytes >> 20);
}

TextureBuffer::Record TextureBuffer::load(std::string_view name) {
    if (const auto composed = composePicture(art_, name)) return {*composed, true};
    return {art_.display.textures().picture(fmt::format("images/assets/day/{}.png", name))};
}

} // namespace bm
