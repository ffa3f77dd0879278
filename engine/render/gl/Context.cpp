/*
 * Opens and closes the graphics context and manages the objects and shader programs that live in
 * it. Begin gives each context a new number; objects and programs note the number under which they
 * were made, so those from a closed context can be told apart. Names are only made while a context
 * is current, and nothing is deleted in a context that did not make it.
 */
#include "engine/render/gl/Context.h"

#include "engine/platform/device/Device.h"
#include "engine/platform/log/Log.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <fmt/format.h>

#include <algorithm>
#include <stdexcept>
#include <utility>

#ifdef __GLIBC__
#include <malloc.h>
#endif

namespace engine::gl {
namespace {

bool isReady = false;
int number = 0;
int samples = 0;
// The off-screen context and its display; a window has its own. The display is kept until the process ends.
EGLDisplay display = EGL_NO_DISPLAY;
EGLContext context = EGL_NO_CONTEXT;

// Called when a context is opened. The software driver allocates and frees tens of megabytes each frame; giving them
// back to the system in between would take longer than drawing.
void KeepFreedMemory() {
#ifdef __GLIBC__
  // Blocks below 32 MiB come from the heap instead of separate mappings, and the heap keeps up to
  // 128 MiB free at its top before it shrinks.
  mallopt(M_MMAP_THRESHOLD, 32 << 20);
  mallopt(M_TRIM_THRESHOLD, 128 << 20);
#endif
}

void Begin() {
  KeepFreedMemory();
  isReady = true;
  number++;
  glGetIntegerv(GL_MAX_SAMPLES, &samples);
  // Uses four samples at most, even if the driver offers more.
  samples = std::min(samples, 4);
  GLint major = 0, minor = 0;
  glGetIntegerv(GL_MAJOR_VERSION, &major);
  glGetIntegerv(GL_MINOR_VERSION, &minor);
  auto description = Device::Describe();
  description.GraphicsDevice = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  // Version 3.2 becomes 32.
  description.ShaderLevel = major * 10 + minor;
  Device::SetDescription(std::move(description));
}

bool MakeContext() {
  // The extension may be missing; then the default display is used below.
  auto getDisplay = reinterpret_cast<PFNEGLGETPLATFORMDISPLAYEXTPROC>(eglGetProcAddress("eglGetPlatformDisplayEXT"));
  if (getDisplay && display == EGL_NO_DISPLAY)
    display = getDisplay(EGL_PLATFORM_SURFACELESS_MESA, EGL_DEFAULT_DISPLAY, nullptr);
  if (display == EGL_NO_DISPLAY) display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
  if (!eglInitialize(display, nullptr, nullptr) || !eglBindAPI(EGL_OPENGL_ES_API)) return false;
  const EGLint wanted[] = {EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_NONE};
  EGLConfig config;
  EGLint count = 0;
  if (!eglChooseConfig(display, wanted, &config, 1, &count) || count == 0) return false;
  const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
  context = eglCreateContext(display, config, EGL_NO_CONTEXT, version);
  // There is no surface to draw to, so pictures must go to framebuffer objects.
  return context != EGL_NO_CONTEXT && eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, context);
}

void RemoveContext() {
  if (context == EGL_NO_CONTEXT) return;
  // Released first, because EGL puts off destroying a context that is still current.
  eglMakeCurrent(display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
  eglDestroyContext(display, std::exchange(context, EGL_NO_CONTEXT));
}

}  // namespace

bool IsReady() { return isReady; }
// Returns 0 while closed, which no opened context has, as the count starts at 1.
int ContextId() { return isReady ? number : 0; }
int Samples() { return samples; }

bool OpenOffScreen() {
  if (isReady) return true;
  // A failure is remembered, so later calls neither try again nor repeat the warning.
  static bool hasFailed = false;
  if (hasFailed) return false;
  if (!MakeContext()) {
    // The error is read before RemoveContext, whose own EGL calls would overwrite it.
    LogWarning("This machine cannot draw without a window: EGL error {:#x}", eglGetError());
    RemoveContext();
    hasFailed = true;
    return false;
  }
  Begin();
  return true;
}

void UseCurrentContext() {
  Close();
  Begin();
}

void Close() {
  isReady = false;
  RemoveContext();
}

// Leaves 0 in `other`, so that only one of the two deletes the name.
Object::Object(Object&& other) noexcept
    : make_(other.make_), delete_(other.delete_), name_(std::exchange(other.name_, 0)), context_(other.context_) {}

// Swaps, so the old name is deleted along with `other`. The functions that make and delete are not
// swapped: both objects must be of the same kind.
Object& Object::operator=(Object&& other) noexcept {
  std::swap(name_, other.name_);
  std::swap(context_, other.context_);
  return *this;
}

// Makes the name on first use, and again if the old one no longer exists.
GLuint Object::Get() {
  if (!Exists()) {
    make_(1, &name_);
    context_ = ContextId();
  }
  return name_;
}

void Object::Reset() {
  // After a change of context the same number may belong to another object, so a stale name is
  // just forgotten.
  if (Exists()) delete_(1, &name_);
  name_ = 0;
}

namespace {

GLuint Compile(GLenum kind, std::string_view source, std::string_view defines) {
  GLuint shader = glCreateShader(kind);
  std::string whole = Program::Text(kind, source, defines);
  const char* text = whole.c_str();
  glShaderSource(shader, 1, &text, nullptr);
  glCompileShader(shader);
  GLint isCompiled = 0;
  glGetShaderiv(shader, GL_COMPILE_STATUS, &isCompiled);
  if (isCompiled) return shader;
  char reason[2000] = "";
  glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
  throw std::logic_error(fmt::format("A shader does not compile: {}", reason));
}

}  // namespace

// The version must come first in GLSL, so the defines follow it. `link` becomes `out` in the
// vertex shader and `in` in the fragment shader, so one declaration serves both.
std::string Program::Text(GLenum shader, std::string_view source, std::string_view defines) {
  return fmt::format("#version 300 es\nprecision highp float;\nprecision highp sampler2DShadow;\n{}{}{}", defines,
                     shader == GL_VERTEX_SHADER ? "#define VERTEX\n#define link out\n" : "#define link in\n", source);
}

Program::Program(std::string_view source, const std::string& defines, std::initializer_list<const char*> inputs)
    : name_(glCreateProgram()), context_(ContextId()) {
  GLuint vertex = Compile(GL_VERTEX_SHADER, source, defines);
  GLuint fragment = Compile(GL_FRAGMENT_SHADER, source, defines);
  glAttachShader(name_, vertex);
  glAttachShader(name_, fragment);
  GLuint place = 0;
  // Inputs get the places 0, 1, 2 and so on in the order of the list, which must match the
  // attribute numbers used for drawing. Bindings only take effect at linking, so they come before
  // it.
  for (const char* input : inputs) glBindAttribLocation(name_, place++, input);
  glLinkProgram(name_);
  // The shaders remain attached; OpenGL frees them together with the program.
  glDeleteShader(vertex);
  glDeleteShader(fragment);
  GLint isLinked = 0;
  glGetProgramiv(name_, GL_LINK_STATUS, &isLinked);
  if (isLinked) return;
  char reason[2000] = "";
  glGetProgramInfoLog(name_, sizeof reason, nullptr, reason);
  throw std::logic_error(fmt::format("A shader does not link: {}", reason));
}

Program::~Program() {
  // Skipped if the program's context is gone, since its name could now mean another program.
  if (context_ == ContextId()) glDeleteProgram(name_);
}

GLint Program::operator[](const char* uniform) const {
  auto found = uniforms_.find(std::string_view(uniform));
  // Asks the driver once per name. A missing uniform's -1 is kept as well, and OpenGL ignores
  // values set at -1.
  if (found == uniforms_.end()) found = uniforms_.emplace(uniform, glGetUniformLocation(name_, uniform)).first;
  return found->second;
}

}  // namespace engine::gl
