#include "view/render/ground_buffer.hpp"

#include "base/log.hpp"
#include "city/world/pieces.hpp"
#include "engine/display/texture_cache.hpp"

namespace bm {

namespace {

constexpr Vec2 frameSize{200, 100};

} // namespace

Picture GroundBuffer::getExit(int groundType, int roadPiece) {
    if (!roadExits.contains(roadPiece) && !highwayExits.contains(roadPiece)) return {};
    return sheetsOf(groundType).exits.frame(roadPiece - roadExits.first + 1);
}

void GroundBuffer::debug() const {
    constexpr int megabytesEach = 4;
    const auto painted =
        std::count_if(sheets_.begin() + 1, sheets_.end(), [](const Sheets& one) { return one.isLoaded; });
    logLine("grounds in ground buffer = {}\tusing {}mb", painted, painted * megabytesEach);
}

const GroundBuffer::Sheets& GroundBuffer::sheetsOf(int groundType) {
    const int type = std::clamp(groundType, 0, maxGroundTextures);
    Sheets& sheets = sheets_[static_cast<std::size_t>(type)];
    if (!sheets.isLoaded) {
        sheets = {.isLoaded = true,
                  .ground = textures_.gridSheet(fmt::format("images/assets/textures/{}.png", type), frameSize),
                  .exits =
                      textures_.gridSheet(fmt::format("images/assets/textures/tunnelexits{}.png", type), frameSize)};
    }
    return sheets;
}

} // namespace bm
