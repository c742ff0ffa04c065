/*
 * Creates GL objects together with the functions that delete them, and turns GL's error flag into
 * exceptions. Each maker asks the current context for an id and hands it to a GlObject along with
 * the matching deleter.
 */
#include "engine/display/gpu/gl_object.hpp"

#include <GLES3/gl3.h>
#include <fmt/core.h>

#include <new>
#include <stdexcept>

namespace bm {

namespace {

#ifdef NDEBUG
constexpr bool isStrict = false;
#else
constexpr bool isStrict = true;
#endif

GLuint generate(void (*generator)(GLsizei, GLuint*)) {
    GLuint id = 0;
    generator(1, &id);
    return id;
}

// GL deletes arrays of ids, while a GlObject stores a function of one id. With the deleter as a
// template argument, this is a plain function pointer that carries no state.
template <void (*deleter)(GLsizei, const GLuint*)>
void deleteOne(GLuint id) {
    deleter(1, &id);
}

} // namespace

// clang-format off
GlObject GlObject::texture()              { return {generate(glGenTextures), deleteOne<glDeleteTextures>}; }
GlObject GlObject::buffer()               { return {generate(glGenBuffers), deleteOne<glDeleteBuffers>}; }
GlObject GlObject::vertexArray()          { return {generate(glGenVertexArrays), deleteOne<glDeleteVertexArrays>}; }
GlObject GlObject::framebuffer()          { return {generate(glGenFramebuffers), deleteOne<glDeleteFramebuffers>}; }
GlObject GlObject::shader(unsigned stage) { return {glCreateShader(stage), glDeleteShader}; }
GlObject GlObject::program()              { return {glCreateProgram(), glDeleteProgram}; }
// clang-format on

void checkGl() {
    // Reading the flag also clears it, so a release build drops errors other than a lack of memory
    // here.
    const GLenum error = glGetError();
    if (error == GL_OUT_OF_MEMORY) throw std::bad_alloc();
    if (isStrict && error != GL_NO_ERROR) throw std::logic_error(fmt::format("GL error {:#06x}", error));
}

} // namespace bm
