#pragma once

#include "game/world/grid/meshes/GridMesh.h"

// The frame on the ground around what is selected. Its corners keep their size, and what lies between them stretches.
class FocusGrid final : public GridMesh {
 public:
  static constexpr float SliceWidth = 0.6f, SliceHeight = 0.6f;      // of the border, in the world
  static constexpr float uvSliceWidth = 0.2f, uvSliceHeight = 0.2f;  // and in the texture

  void Awake() override;
  // A frame of so many cells, around the object's place.
  void GenerateMesh(float width, float height, int renderQueue);
};
