#pragma once

#include "engine/math/Bounds.h"
#include "game/characters/camera/CameraSetting.h"

#include <span>

namespace engine {
class OcclusionBuffer;
}
class CameraController;

// Finds a direction from which somebody can be seen, and from which nothing near the camera, such as a roof, a lamp or
// a head, fills the picture.
class ClearView {
 public:
  // Returns the framing with the first of the yaws at which the view is clear. If there is none and mayGoNearer is
  // true, tries them again from nearer. If no view is clear, returns the best one.
  CameraSetting Choose(std::span<const float> yaws) const;

  const CameraController& controller;
  CameraSetting framing;  // the values of disabled options are used, too
  engine::Vector3 point;  // the point that the camera looks at
  float reach = 0;        // how far from `point` the people in the picture stand
  engine::Vector3 seen;   // the middle of what must not be hidden; `radius` is its size
  float radius = 0;
  engine::Rect free;  // the part of the picture that no window covers
  bool mayGoNearer = false;

 private:
  // Returns how much the view is blocked. More than 1 is too much. A result above `limit` need not be exact.
  float Blocked(const CameraSetting& from, engine::OcclusionBuffer& occluders, float limit) const;
};
