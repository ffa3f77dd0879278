#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Matrix.h"
#include "engine/render/gl/Context.h"

namespace engine {
class Camera;
}

namespace engine::gl {

// The shadow map: a picture of the part of the scene that a camera sees, from the sun's direction. Whatever is hidden
// in this picture lies in the shade.
class ShadowMap {
 public:
  static constexpr int kSide = 2048;

  // Returns the matrix from the world into the map, for the nearby part of the camera's view. It changes in steps, so
  // that a map can be kept for a while.
  static Matrix Fit(const Camera& camera, const Quaternion& sun);

  void Clear();
  // Copies a part of another map. The coordinates of `part` go from 0 to 1 across the map.
  void Copy(ShadowMap& other, const Rect& part);
  // Everything that is drawn between Begin and End goes into the map.
  void Begin();
  void End();
  GLuint Picture() { return texture_.Get(); }

 private:
  GLuint Surface();

  Object texture_ = TextureObject(), framebuffer_ = Framebuffer();
};

}  // namespace engine::gl
