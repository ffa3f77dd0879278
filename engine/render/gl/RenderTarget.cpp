/*
 * Directs drawing into a RenderTexture and reads or shows the result. RenderTarget::Begin attaches
 * the picture to a plain framebuffer and, for smooth edges, sends drawing to a multisampled one of
 * the same size; until EndSmooth copies the colours over, the picture lacks what was drawn. The
 * free functions use framebuffers of their own, so after DrawInto or ShowPicture a call of
 * RenderTarget::Bind is needed to go on drawing into its picture.
 */
#include "engine/render/gl/RenderTarget.h"

#include "engine/render/gl/TextureOnCard.h"
#include "engine/render/materials/Texture.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine::gl {
namespace {

void Storage(Object& buffer, GLenum format, int samples, int width, int height) {
  glBindRenderbuffer(GL_RENDERBUFFER, buffer.Get());
  glRenderbufferStorageMultisample(GL_RENDERBUFFER, samples, format, width, height);
}

// Storage must come first: it binds the buffer, and a name that was never bound cannot be
// attached.
void Attach(GLenum where, Object& buffer) {
  glFramebufferRenderbuffer(GL_FRAMEBUFFER, where, GL_RENDERBUFFER, buffer.Get());
}

void BindForReading(const RenderTexture& picture) {
  static Object& reader = *new Object(Framebuffer());
  GLuint texture = TextureOnCard::Of(picture);
  glBindFramebuffer(GL_READ_FRAMEBUFFER, reader.Get());
  glFramebufferTexture2D(GL_READ_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
}

}  // namespace

void RenderTarget::Prepare(int width, int height) {
  if (width_ == width && height_ == height && plain_.Exists() && (!isSmooth_ || smooth_.Exists())) return;
  width_ = width;
  height_ = height;
  // Also done when not smoothing, so that a smooth framebuffer of the old size is not taken for a
  // fitting one. After 100 pixels smooth and 200 plain, a smooth Begin at 200 finds none and
  // builds it anew.
  smooth_.Reset();
  if (isSmooth_) {
    Storage(smoothColor_, GL_RGBA8, Samples(), width, height);
    Storage(smoothDepth_, GL_DEPTH_COMPONENT24, Samples(), width, height);
    glBindFramebuffer(GL_FRAMEBUFFER, smooth_.Get());
    Attach(GL_COLOR_ATTACHMENT0, smoothColor_);
    Attach(GL_DEPTH_ATTACHMENT, smoothDepth_);
  }
  Storage(plainDepth_, GL_DEPTH_COMPONENT24, 0, width, height);
  glBindFramebuffer(GL_FRAMEBUFFER, plain_.Get());
  Attach(GL_DEPTH_ATTACHMENT, plainDepth_);
}

void RenderTarget::Begin(std::shared_ptr<RenderTexture> picture, bool isSmooth) {
  picture_ = std::move(picture);
  // Must be set before Prepare and Bind, which both read it.
  isSmooth_ = isSmooth && Samples() > 1;
  GLuint texture = TextureOnCard::Of(*picture_);
  Prepare(picture_->Width, picture_->Height);
  glBindFramebuffer(GL_FRAMEBUFFER, plain_.Get());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  Bind();
}

void RenderTarget::Bind() { glBindFramebuffer(GL_FRAMEBUFFER, isSmooth_ ? smooth_.Get() : plain_.Get()); }

// Does nothing the second time, so Finish does not copy the old samples over what was drawn since.
// Only colours are copied; the plain framebuffer's depth buffer does not receive the depths.
void RenderTarget::EndSmooth() {
  if (!isSmooth_) return;
  isSmooth_ = false;
  glBindFramebuffer(GL_READ_FRAMEBUFFER, smooth_.Get());
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, plain_.Get());
  glBlitFramebuffer(0, 0, width_, height_, 0, 0, width_, height_, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  Bind();
}

void DrawInto(const RenderTexture& picture) {
  static Object& framebuffer = *new Object(Framebuffer());
  GLuint texture = TextureOnCard::Of(picture);
  glBindFramebuffer(GL_FRAMEBUFFER, framebuffer.Get());
  glFramebufferTexture2D(GL_FRAMEBUFFER, GL_COLOR_ATTACHMENT0, GL_TEXTURE_2D, texture, 0);
  glDisable(GL_SCISSOR_TEST);
  glViewport(0, 0, picture.Width, picture.Height);
}

// The part is cut at the upper and right borders: in a picture 100 wide, x = 90 with width 20
// gives 10 columns. An empty part returns before OpenGL is called.
Image ReadPicture(const RenderTexture& picture, const Rect& part) {
  int left = std::clamp(static_cast<int>(part.x), 0, picture.Width);
  int bottom = std::clamp(static_cast<int>(part.y), 0, picture.Height);
  int width = std::clamp(static_cast<int>(part.width), 0, picture.Width - left);
  int height = std::clamp(static_cast<int>(part.height), 0, picture.Height - bottom);
  Image image{width, height, std::vector<std::uint8_t>(static_cast<std::size_t>(width) * height * 4)};
  if (image.Pixels.empty()) return image;
  BindForReading(picture);
  glPixelStorei(GL_PACK_ALIGNMENT, 1);
  glReadPixels(left, bottom, width, height, GL_RGBA, GL_UNSIGNED_BYTE, image.Pixels.data());
  std::size_t row = static_cast<std::size_t>(width) * 4;
  // OpenGL delivers the bottom row first, but the image starts at the top. With 5 rows, 0 and 4
  // and then 1 and 3 change places; row 2 stays.
  for (int y = 0; y < height / 2; y++) {
    std::swap_ranges(&image.Pixels[y * row], &image.Pixels[y * row] + row, &image.Pixels[(height - 1 - y) * row]);
  }
  return image;
}

void ShowPicture(const RenderTexture& picture, int windowWidth, int windowHeight) {
  BindForReading(picture);
  glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
  glBlitFramebuffer(0, 0, picture.Width, picture.Height, 0, 0, windowWidth, windowHeight, GL_COLOR_BUFFER_BIT,
                    GL_LINEAR);
}

}  // namespace engine::gl
