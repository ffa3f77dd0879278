#pragma once

#include "game/world/grid/meshes/GridMesh.h"

// The frame on the ground around something selected. Its corners keep their size, and the parts between them stretch.
class FocusGrid final : public GridMesh {
 public:
  static constexpr float SliceWidth = 0.6f, SliceHeight = 0.6f;      // of the border, in metres
  static constexpr float uvSliceWidth = 0.2f, uvSliceHeight = 0.2f;  // of the border, in the texture

  void Awake() override;
  // Makes a frame of `width` by `height` cells around the object's position.
  void GenerateMesh(float width, float height, int renderQueue);
};
