#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"
#include "engine/render/gl/Card.h"

namespace engine {
class Camera;
}

namespace engine::gl {

// The picture that the sun has of what a camera sees: whatever is not in it lies in the shade.
class ShadowMap {
 public:
  static constexpr int kSide = 2048;

  // The way into the picture, for what the camera sees nearby. It moves in steps, so that the picture holds for a
  // while.
  static Matrix Fit(const Camera& camera, const Quaternion& sun);

  void Clear();
  // A part of the other one; the whole is 1 by 1.
  void Copy(ShadowMap& other, const Rect& part);
  // Draws into the picture in between.
  void Begin();
  void End();
  GLuint Picture() { return texture_.Get(); }

 private:
  GLuint Surface();

  Name texture_ = TextureName(), framebuffer_ = Framebuffer();
};

}  // namespace engine::gl
