/// Effects and the GL programs made of them.
///
/// An effect is the file "shaders/<name>.frag"; "shaders/effect_frame.glsl" says what it can use.
#pragma once

#include <array>
#include <map>
#include <string>
#include <vector>

namespace bm {

class Files;

inline constexpr int maxEffectParameters = 8;
inline constexpr int maxMasks = 2;

using EffectValues = std::array<float, maxEffectParameters>;

struct Effect {
    std::string name;
    std::string source;
    std::vector<std::string> parameters;
    EffectValues defaults{};

    /// Throws for a parameter that the effect lacks.
    std::size_t slotOf(std::string_view parameter) const;
};

struct Program {
    unsigned id = 0;
    int toClip = -1;
    int time = -1;
    int maskFromPixel = -1;
    int maskBox = -1;
    int maskLayer = -1;
};

class Shaders {
public:
    explicit Shaders(const Files& files) : files_(files) {}
    ~Shaders();

    /// Read on first use. Throws if there is no such file.
    const Effect& effect(std::string_view name);
    /// Compiled on first use. Without an effect, the plain program.
    const Program& program(const Effect* effect, int maskCount);

private:
    std::string read(std::string_view file) const;

    const Files& files_;
    std::map<std::string, Effect, std::less<>> effects_;
    std::map<std::pair<const Effect*, int>, Program> programs_;
};

} // namespace bm
