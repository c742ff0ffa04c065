/*
 * Reads effects from the resource folder, and builds and caches GL programs from them. An effect's
 * source is scanned for parameters once; a program is then compiled for each combination of
 * effect, mask count and single or many images that is asked for. The programs are keyed by the
 * effect's address, so effects must come from the cache here. A failed effect is marked and a
 * complaint kept, while a failed plain program ends in an exception.
 */
#include "engine/display/gpu/shaders.hpp"

#include "base/text.hpp"
#include "engine/display/cannot_draw.hpp"
#include "engine/system/files.hpp"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <algorithm>
#include <numeric>
#include <sstream>

namespace bm {

namespace {

/// Finds the lines "parameter float <name> = <default>;".
void readParameters(Effect& effect) {
    std::istringstream lines(effect.source);
    for (std::string line; std::getline(lines, line);) {
        std::istringstream words(line);
        std::string keyword, type, name, equals;
        float value = 0;
        // Words are split at white space, so "=" needs a space on both sides. The number ends
        // before the semicolon: "= 0.5;" gives 0.5.
        if (!(words >> keyword >> type >> name >> equals >> value) || keyword != "parameter") continue;
        // Throws std::out_of_range for a parameter beyond maxEffectParameters, before its name is
        // added.
        effect.defaults.at(effect.parameters.size()) = value;
        effect.parameters.push_back(name);
    }
}

// Writes the shader function that copies the values into the effect's named parameters. They
// travel in groups of four, so slot 5 is read from vValues1[1].
std::string parameterLoader(const Effect& effect) {
    std::string code = "void loadParameters() {";
    for (std::size_t i = 0; i < effect.parameters.size(); ++i)
        code += fmt::format(" {} = vValues{}[{}];", effect.parameters[i], i / 4, i % 4);
    return code + " }\n";
}

/// Throws the driver's complaint as one line, unless the shader or program has the status.
void require(const GlObject& object, GLenum status, decltype(glGetShaderiv) getStatus,
             decltype(glGetShaderInfoLog) getLog) {
    GLint isSound = 0;
    getStatus(object.id(), status, &isSound);
    if (isSound) return;
    std::array<char, 1024> log{};
    getLog(object.id(), log.size(), nullptr, log.data());
    throw std::runtime_error(replaceAll(trimmedView(log.data()), "\n", "; "));
}

// The shader object is released on return, but GL keeps an attached shader until its program lets
// go of it.
void attachShader(const GlObject& program, GLenum stage, const std::string& source) {
    const GlObject shader = GlObject::shader(stage);
    const char* text = source.c_str();
    glShaderSource(shader.id(), 1, &text, nullptr);
    glCompileShader(shader.id());
    require(shader, GL_COMPILE_STATUS, glGetShaderiv, glGetShaderInfoLog);
    glAttachShader(program.id(), shader.id());
}

/// Mesa's software driver runs every branch of a shader, and so would sample all the images for each pixel. But it
/// shades one triangle at a time, so unlike a graphics card it can be trusted with an index into the samplers.
bool shouldIndexSamplers() {
    const auto text = [](GLenum name) { return std::string_view(reinterpret_cast<const char*>(glGetString(name))); };
    return text(GL_RENDERER).starts_with("llvmpipe") && text(GL_VERSION).starts_with("OpenGL ES 3.2");
}

} // namespace

std::size_t Effect::slotOf(std::string_view parameter) const {
    const auto found = std::find(parameters.begin(), parameters.end(), parameter);
    if (found == parameters.end())
        throw std::runtime_error(fmt::format("effect \"{}\" has no parameter \"{}\"", name, parameter));
    return static_cast<std::size_t>(found - parameters.begin());
}

// Asks GL for its renderer, so a context must be current by now.
Shaders::Shaders(const Files& files) : files_(files), indexesSamplers_(shouldIndexSamplers()) {}

// A std::map does not move its entries, so the reference stays good while others are added. A file
// that cannot be read throws before anything is stored.
const Effect& Shaders::effect(std::string_view name) {
    if (const auto found = effects_.find(name); found != effects_.end()) return found->second;
    Effect effect{std::string(name), read(fmt::format("{}.frag", name))};
    readParameters(effect);
    return effects_.emplace(name, std::move(effect)).first->second;
}

const Program* Shaders::program(const Effect* effect, int maskCount, bool hasManyImages) {
    const std::tuple key{effect, maskCount, hasManyImages};
    if (const auto found = programs_.find(key); found != programs_.end()) return &found->second;
    try {
        // Stored only if the build succeeds. Besides a compile or link error, a missing shader
        // file also arrives in the handler below.
        return &programs_.emplace(key, build(effect, maskCount, hasManyImages ? maxImages : 1)).first->second;
    } catch (const std::runtime_error& error) {
        if (!effect) throw CannotDraw(fmt::format("the game's shader does not compile ({})", error.what()));
        // The effect came in as const, so the cached entry is looked up by name to mark it.
        effects_.at(effect->name).isBroken = true;
        complaints_.push_back(fmt::format("the effect \"{}\" does not compile ({})", effect->name, error.what()));
        return nullptr;
    }
}

Program Shaders::build(const Effect* effect, int maskCount, int imageCount) const {
    const bool isIndexed = indexesSamplers_ && imageCount > 1;
    // GLSL wants the version on the first line, so this header goes before everything else, in
    // both stages. Sampler indexing asks for version 320; the rest make do with 300.
    const std::string header =
        fmt::format("#version {} es\n#define IMAGES {}\n#define INDEXED {:d}\n#define MASKS {}\n#define EFFECT {:d}\n",
                    isIndexed ? 320 : 300, imageCount, isIndexed, maskCount, effect != nullptr);
    std::string fragment = header + read("draw.glsl");
    // Line numbers in the driver's complaints restart at the effect's own first line. The frame
    // file must end with a line break, or the directive would not stand on its own line.
    if (effect) fragment += read("effect_frame.glsl") + "#line 1\n" + effect->source + parameterLoader(*effect);

    GlObject program = GlObject::program();
    attachShader(program, GL_VERTEX_SHADER, header + read("draw.vert"));
    attachShader(program, GL_FRAGMENT_SHADER, fragment);
    glLinkProgram(program.id());
    require(program, GL_LINK_STATUS, glGetProgramiv, glGetProgramInfoLog);

    // The id is captured by value, because the return statement moves the program away before it
    // looks up the last uniforms.
    const auto uniform = [id = program.id()](const char* name) { return glGetUniformLocation(id, name); };
    std::array<GLint, maxImages> units{};
    // Masks hold units 0 and 1, so image i reads unit 2 + i, up to unit 15 for the fourteenth.
    std::iota(units.begin(), units.end(), maxMasks);
    // Sampler units are set on the program in use, and they stay with it, so once is enough.
    glUseProgram(program.id());
    glUniform1i(uniform("uMask0"), 0);
    glUniform1i(uniform("uMask1"), 1);
    glUniform1iv(uniform("uImages"), imageCount, units.data());
    return {std::move(program), uniform("uToClip"), uniform("uTime"), uniform("uMaskFromPixel"), uniform("uMaskBox")};
}

std::string Shaders::read(std::string_view file) const {
    if (auto text = files_.read(Folder::Resources, fmt::format("shaders/{}", file))) return *text;
    throw std::runtime_error(fmt::format("could not find shader {}", file));
}

} // namespace bm
