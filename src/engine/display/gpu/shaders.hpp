/// Effects and the GL programs made of them.
///
/// An effect is the file "shaders/<name>.frag"; "shaders/effect_frame.glsl" says what it can use.
#pragma once

#include "engine/display/gpu/gl_object.hpp"

#include <array>
#include <cstddef>
#include <functional>
#include <map>
#include <string>
#include <string_view>
#include <tuple>
#include <utility>
#include <vector>

namespace bm {

class Files;

inline constexpr int maxEffectParameters = 8;
inline constexpr int maxMasks = 2;
/// The textures of one draw call. With the masks they take the sixteen units that every device has.
inline constexpr int maxImages = 14;

using EffectValues = std::array<float, maxEffectParameters>;

struct Effect {
    std::string name;
    std::string source;
    std::vector<std::string> parameters;
    EffectValues defaults{};
    bool isBroken = false; ///< it did not compile, and what has it is drawn plain

    /// Throws for a parameter that the effect lacks.
    std::size_t slotOf(std::string_view parameter) const;
};

struct Program {
    GlObject object;
    int toClip = -1;
    int time = -1;
    int maskFromPixel = -1;
    int maskBox = -1;
};

class Shaders {
public:
    explicit Shaders(const Files& files);

    /// Read on first use. Throws if there is no such file.
    const Effect& effect(std::string_view name);
    /// Compiled on first use. Without an effect, the plain program, whose failure throws `CannotDraw`.
    /// Null if the effect turns out to be broken.
    const Program* program(const Effect* effect, int maskCount, bool hasManyImages);
    /// A line for each effect that has been found broken since the last call.
    std::vector<std::string> takeComplaints() { return std::exchange(complaints_, {}); }

private:
    Program build(const Effect* effect, int maskCount, int imageCount) const;
    std::string read(std::string_view file) const;

    const Files& files_;
    bool indexesSamplers_;
    std::map<std::string, Effect, std::less<>> effects_;
    std::map<std::tuple<const Effect*, int, bool>, Program> programs_;
    std::vector<std::string> complaints_;
};

} // namespace bm
