#pragma once

#include "engine/math/Bounds.h"
#include "engine/platform/formats/Image.h"
#include "engine/render/gl/Card.h"

#include <memory>

namespace engine {
class RenderTexture;
}

namespace engine::gl {

// Draws into a picture: first with smooth edges, on a surface of its own with several samples a pixel, and after Smooth
// is over straight into the picture.
class Target {
 public:
  // Whatever is drawn from now on goes there, in one piece until Finish.
  void Begin(std::shared_ptr<RenderTexture> picture, bool isSmooth);
  // What comes needs no smooth edges: the interface, whose edges are the pixels'.
  void EndSmooth();
  void Finish() { EndSmooth(); }
  // Draws there again, after something else was drawn elsewhere.
  void Bind();
  const std::shared_ptr<RenderTexture>& Picture() const { return picture_; }

 private:
  void Prepare(int width, int height);

  std::shared_ptr<RenderTexture> picture_;
  bool isSmooth_ = false;
  int width_ = 0, height_ = 0;
  Name smooth_ = Framebuffer(), smoothColor_ = Renderbuffer(), smoothDepth_ = Renderbuffer();
  Name plain_ = Framebuffer(), plainDepth_ = Renderbuffer();
};

// Whatever is drawn from now on goes straight into the picture, without depth.
void DrawInto(const RenderTexture& picture);
// A part of a picture, in pixels from its lower left corner.
Image ReadPicture(const RenderTexture& picture, const Rect& part);
// To the window that is open.
void ShowPicture(const RenderTexture& picture, int windowWidth, int windowHeight);

}  // namespace engine::gl
