#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>

// The OpenGL context and the objects in it. Everything in this folder is for engine/render only, and for the main
// thread.
namespace engine::gl {

// IsReady tells whether a context is open for drawing. ContextId changes each time one is opened: buffers and textures
// that were made before are gone then.
bool IsReady();
int ContextId();
// Opens a context for drawing without a window. Returns false if this machine cannot do that.
bool OpenOffScreen();
// Draws from now on with the context that a window has made current.
void UseCurrentContext();
void Close();
// Returns how many samples a pixel can have, at most 4. Edges can be smoothed if that is more than 1.
int Samples();

// Owns an OpenGL object, such as a buffer or a texture, and deletes it in the destructor. After the context was closed,
// it owns none.
class Object {
 public:
  using Make = void (*)(GLsizei, GLuint*);
  using Delete = void (*)(GLsizei, const GLuint*);
  constexpr Object(Make make, Delete remove) : make_(make), delete_(remove) {}
  ~Object() { Reset(); }
  Object(Object&& other) noexcept;
  Object& operator=(Object&& other) noexcept;
  // Returns the OpenGL name. The first call creates the object.
  GLuint Get();
  bool Exists() const { return name_ && context_ == ContextId(); }
  void Reset();

 private:
  Make make_;
  Delete delete_;
  GLuint name_ = 0;
  int context_ = 0;
};
inline Object Buffer() {
  return {[](GLsizei n, GLuint* x) { glGenBuffers(n, x); }, [](GLsizei n, const GLuint* x) { glDeleteBuffers(n, x); }};
}
inline Object VertexArray() {
  return {[](GLsizei n, GLuint* x) { glGenVertexArrays(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteVertexArrays(n, x); }};
}
inline Object TextureObject() {
  return {[](GLsizei n, GLuint* x) { glGenTextures(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteTextures(n, x); }};
}
inline Object Framebuffer() {
  return {[](GLsizei n, GLuint* x) { glGenFramebuffers(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteFramebuffers(n, x); }};
}
inline Object Renderbuffer() {
  return {[](GLsizei n, GLuint* x) { glGenRenderbuffers(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteRenderbuffers(n, x); }};
}

// A shader program. `source` contains both shaders; VERTEX is defined only while the vertex shader is compiled.
class Program {
 public:
  // Returns the complete text of one shader; `shader` is GL_VERTEX_SHADER or GL_FRAGMENT_SHADER.
  static std::string Text(GLenum shader, std::string_view source, std::string_view defines);

  // Throws std::logic_error if the source does not compile.
  Program(std::string_view source, const std::string& defines, std::initializer_list<const char*> inputs);
  ~Program();
  Program(const Program&) = delete;
  void Use() const { glUseProgram(name_); }
  // Returns the location of a uniform; -1 if the program does not use it.
  GLint operator[](const char* uniform) const;

 private:
  GLuint name_;
  int context_;
  mutable std::map<std::string, GLint, std::less<>> uniforms_;
};

}  // namespace engine::gl
