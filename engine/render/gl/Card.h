#pragma once

#include <GLES3/gl3.h>

#include <cstdint>
#include <initializer_list>
#include <map>
#include <memory>
#include <string>
#include <string_view>

// The graphics card as the renderer sees it. Everything in this folder is for engine/render only, and for the main
// thread.
namespace engine::gl {

// Whether there is a card to draw with. Its number is another one each time that one is opened: what was made before is
// then gone.
bool IsReady();
int Number();
// Prepares drawing without a window. False when that is impossible here.
bool OpenOffScreen();
// Takes over the context that a window has made current.
void UseCurrentContext();
void Close();
// How many samples smooth an edge; 0 when the driver smooths none.
int Samples();

// A buffer, texture or framebuffer on the card, deleted with this. It is empty again after the card was closed.
class Name {
 public:
  using Make = void (*)(GLsizei, GLuint*);
  using Delete = void (*)(GLsizei, const GLuint*);
  constexpr Name(Make make, Delete remove) : make_(make), delete_(remove) {}
  ~Name() { Reset(); }
  Name(Name&& other) noexcept;
  Name& operator=(Name&& other) noexcept;
  // Made when it is first asked for.
  GLuint Get();
  bool Exists() const { return name_ && card_ == Number(); }
  void Reset();

 private:
  Make make_;
  Delete delete_;
  GLuint name_ = 0;
  int card_ = 0;
};
inline Name Buffer() {
  return {[](GLsizei n, GLuint* x) { glGenBuffers(n, x); }, [](GLsizei n, const GLuint* x) { glDeleteBuffers(n, x); }};
}
inline Name VertexArray() {
  return {[](GLsizei n, GLuint* x) { glGenVertexArrays(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteVertexArrays(n, x); }};
}
inline Name TextureName() {
  return {[](GLsizei n, GLuint* x) { glGenTextures(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteTextures(n, x); }};
}
inline Name Framebuffer() {
  return {[](GLsizei n, GLuint* x) { glGenFramebuffers(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteFramebuffers(n, x); }};
}
inline Name Renderbuffer() {
  return {[](GLsizei n, GLuint* x) { glGenRenderbuffers(n, x); },
          [](GLsizei n, const GLuint* x) { glDeleteRenderbuffers(n, x); }};
}

// A program of the card. The source holds both shaders: what stands between "#ifdef VERTEX" and its end is the first.
class Program {
 public:
  // What the card is given for one of them, GL_VERTEX_SHADER or GL_FRAGMENT_SHADER.
  static std::string Text(GLenum shader, std::string_view source, std::string_view defines);

  // Throws std::logic_error when it does not compile.
  Program(std::string_view source, const std::string& defines, std::initializer_list<const char*> inputs);
  ~Program();
  Program(const Program&) = delete;
  void Use() const { glUseProgram(name_); }
  // -1 when the program does not read it.
  GLint operator[](const char* uniform) const;

 private:
  GLuint name_;
  int card_;
  mutable std::map<std::string, GLint, std::less<>> uniforms_;
};

}  // namespace engine::gl
