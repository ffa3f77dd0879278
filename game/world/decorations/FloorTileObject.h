#pragma once

#include "game/world/objects/OverlayObject.h"

#include <memory>

namespace engine {
class Mesh;
}

// The scene object of a piece of a path, a fence or a waterway. It has no separate model, and changes its mesh to join
// its neighbours.
class FloorTileObject final : public OverlayObject {
 public:
  using Mesh = std::shared_ptr<engine::Mesh>;

  // Set the shape of the tile; variant 0 changes nothing. `childMesh` is the water of a waterway.
  void SetFloorIndex(int variant, Kivra::Blueprint::Direction direction, Mesh mesh);
  void SetFloorIndexChild(int variant, Kivra::Blueprint::Direction direction, Mesh mesh, Mesh childMesh);

  void OnEnterOverlayRenderMode() override;
};
