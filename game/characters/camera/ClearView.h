#pragma once

#include "engine/math/Bounds.h"
#include "game/characters/camera/CameraSetting.h"

#include <span>

namespace engine {
class Sketch;
}
class CameraController;

// Looks for a place from which somebody is seen, and nothing near the lens fills the picture: no roof, no lamp, no
// head.
class ClearView {
 public:
  // The framing with the first of the yaws that is good; from nearer, when there is none and the view may do that; or
  // else the best of them.
  CameraSetting Choose(std::span<const float> yaws) const;

  const CameraController& controller;
  CameraSetting framing;  // with all its options
  engine::Vector3 point;  // the one that the camera looks at
  float reach = 0;        // how far those who are shown stand from it
  engine::Vector3 seen;   // what must not be hidden, with the radius
  float radius = 0;
  engine::Rect free;  // the part of the picture that no window covers
  bool mayGoNearer = false;

 private:
  // More than 1 is too much. What is worse than that limit need not be known exactly.
  float Blocked(const CameraSetting& from, engine::Sketch& sketch, float limit) const;
};
