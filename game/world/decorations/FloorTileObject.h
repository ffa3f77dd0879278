#pragma once

#include "game/world/objects/OverlayObject.h"

#include <memory>

namespace engine {
class Mesh;
}

// A piece of a path, a fence or a waterway. It is its own model, and changes its shape to join its neighbours.
class FloorTileObject final : public OverlayObject {
 public:
  using Mesh = std::shared_ptr<engine::Mesh>;

  // Variant 0 is none, and changes nothing. A waterway has its water in a child.
  void SetFloorIndex(int variant, Kivra::Blueprint::Direction direction, Mesh mesh);
  void SetFloorIndexChild(int variant, Kivra::Blueprint::Direction direction, Mesh mesh, Mesh childMesh);

  void OnEnterOverlayRenderMode() override;
};
