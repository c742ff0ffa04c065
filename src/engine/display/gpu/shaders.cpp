#include "engine/display/gpu/shaders.hpp"

#include "engine/system/files.hpp"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <algorithm>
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
        if (!(words >> keyword >> type >> name >> equals >> value) || keyword != "parameter") continue;
        effect.defaults.at(effect.parameters.size()) = value;
        effect.parameters.push_back(name);
    }
}

std::string parameterLoader(const Effect& effect) {
    std::string code = "void loadParameters() {";
    for (std::size_t i = 0; i < effect.parameters.size(); ++i)
        code += fmt::format(" {} = vValues{}[{}];", effect.parameters[i], i / 4, i % 4);
    return code + " }\n";
}

void attachShader(GLuint program, GLenum stage, const std::string& source, std::string_view name) {
    const GLuint shader = glCreateShader(stage);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint compiled = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &compiled);
    std::array<char, 1024> complaint{};
    glGetShaderInfoLog(shader, complaint.size(), nullptr, complaint.data());
    glAttachShader(program, shader);
    glDeleteShader(shader);
    if (!compiled) throw std::runtime_error(fmt::format("shader \"{}\": {}", name, complaint.data()));
}

} // namespace

std::size_t Effect::slotOf(std::string_view parameter) const {
    const auto found = std::find(parameters.begin(), parameters.end(), parameter);
    if (found == parameters.end())
        throw std::runtime_error(fmt::format("effect \"{}\" has no parameter \"{}\"", name, parameter));
    return static_cast<std::size_t>(found - parameters.begin());
}

Shaders::~Shaders() {
    for (const auto& [key, program] : programs_) glDeleteProgram(program.id);
}

const Effect& Shaders::effect(std::string_view name) {
    if (const auto found = effects_.find(name); found != effects_.end()) return found->second;
    Effect effect{std::string(name), read(fmt::format("{}.frag", name))};
    readParameters(effect);
    return effects_.emplace(name, std::move(effect)).first->second;
}

const Program& Shaders::program(const Effect* effect, int maskCount) {
    if (const auto found = programs_.find({effect, maskCount}); found != programs_.end()) return found->second;

    const std::string_view name = effect ? std::string_view(effect->name) : "plain";
    const std::string header =
        fmt::format("#version 300 es\n#define MASKS {}\n#define EFFECT {}\n", maskCount, effect ? 1 : 0);
    std::string fragment = header + read("draw.glsl");
    if (effect) fragment += read("effect_frame.glsl") + "#line 1\n" + effect->source + parameterLoader(*effect);

    const GLuint id = glCreateProgram();
    attachShader(id, GL_VERTEX_SHADER, header + read("draw.vert"), name);
    attachShader(id, GL_FRAGMENT_SHADER, fragment, name);
    glLinkProgram(id);
    GLint linked = 0;
    glGetProgramiv(id, GL_LINK_STATUS, &linked);
    if (!linked) throw std::runtime_error(fmt::format("shader \"{}\" does not link", name));

    const auto uniform = [id](const char* uniformName) { return glGetUniformLocation(id, uniformName); };
    glUseProgram(id);
    glUniform1i(uniform("uMask0"), 1);
    glUniform1i(uniform("uMask1"), 2);
    return programs_[{effect, maskCount}] = {id,
                                             uniform("uToClip"),
                                             uniform("uTime"),
                                             uniform("uMaskFromPixel"),
                                             uniform("uMaskBox"),
                                             uniform("uMaskLayer")};
}

std::string Shaders::read(std::string_view file) const {
    if (auto text = files_.read(Folder::Resources, fmt::format("shaders/{}", file))) return *text;
    throw std::runtime_error(fmt::format("could not find shader {}", file));
}

} // namespace bm
