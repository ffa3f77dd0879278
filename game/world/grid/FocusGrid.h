#pragma once

#include "engine/scene/Component.h"

// The frame on the ground around what is selected. (The beginning of it: it has no mesh yet.)
class FocusGrid final : public engine::Component {
 public:
  // A frame of so many cells, around the object's place.
  void GenerateMesh(float width, float height, int renderQueue);
};
