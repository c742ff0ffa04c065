/// Reads emitter files, once each, and paints the built-in particle shapes.
#pragma once

#include "engine/display/emitter.hpp"

#include <functional>
#include <map>
#include <string>
#include <string_view>

namespace bm {

class Files;
class TextureCache;

class EmitterFiles {
public:
    EmitterFiles(const Files& files, TextureCache& textures) : files_(files), textures_(textures) {}

    /// Throws if the file is missing, or holds a key that no emitter has.
    const EmitterSettings& load(std::string_view file);

private:
    Picture picture(const std::string& name);

    const Files& files_;
    TextureCache& textures_;
    std::map<std::string, EmitterSettings, std::less<>> loaded_;
    std::map<std::string, Picture> shapes_;
};

} // namespace bm
