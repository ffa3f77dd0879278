#pragma once

#include "engine/math/Bounds.h"
#include "engine/platform/formats/Image.h"
#include "engine/render/gl/Context.h"

#include <memory>

namespace engine {
class RenderTexture;
}

namespace engine::gl {

// Draws into a picture. For smooth edges, drawing begins on a separate surface with several samples for each pixel;
// after EndSmooth it goes directly into the picture.
class RenderTarget {
 public:
  // Everything that is drawn between Begin and Finish goes into `picture`.
  void Begin(std::shared_ptr<RenderTexture> picture, bool isSmooth);
  // Goes on drawing without smoothing, for example the interface: its edges lie on pixel borders and need none.
  void EndSmooth();
  void Finish() { EndSmooth(); }
  // Continues drawing into this picture, after something was drawn into another.
  void Bind();
  const std::shared_ptr<RenderTexture>& Picture() const { return picture_; }

 private:
  void Prepare(int width, int height);

  std::shared_ptr<RenderTexture> picture_;
  bool isSmooth_ = false;
  int width_ = 0, height_ = 0;
  Object smooth_ = Framebuffer(), smoothColor_ = Renderbuffer(), smoothDepth_ = Renderbuffer();
  Object plain_ = Framebuffer(), plainDepth_ = Renderbuffer();
};

// Everything that is drawn from now on goes directly into the picture, without a depth test.
void DrawInto(const RenderTexture& picture);
// Returns a part of a picture, in pixels from its lower left corner.
Image ReadPicture(const RenderTexture& picture, const Rect& part);
// Copies the picture to the open window.
void ShowPicture(const RenderTexture& picture, int windowWidth, int windowHeight);

}  // namespace engine::gl
