#pragma once

#include "game/world/grid/meshes/GridMesh.h"

// Meshes that the edit mode shows on the cells that a prop would take. The rectangles are cells of the town or the
// room.

// A mesh with one colour where the prop may stand and another where it may not. Its child "Collider" can take touches.
class PlacementMesh : public GridMesh {
 public:
  void Awake() override;

  engine::Color validColor, invalidColor;
  bool isPlaceable = false;

 protected:
  void SetVerdict(const engine::Color& color, bool placeable);
  void SetVerdict(bool placeable, bool useCollider);

 private:
  engine::Ref<engine::SceneObject> gridCollider;
};

// A flat mesh. Outdoors it is drawn over everything else.
class PlacementGrid final : public PlacementMesh {
 public:
  void Awake() override;
  void SetArea(const GridRect& rect, float height) { ShowPlane(rect, height); }
  void SetArea(const GridRect& rect, float height, const engine::Color& color, bool isPossible);
  void SetArea(const GridRect& rect, float height, bool placeable, bool useCollider);
};

// A box for a piece of furniture, which reaches from `height` up by `depth`.
class PlacementCubeGrid : public PlacementMesh {
 public:
  void SetArea(const GridRect& rect, float depth, float height);
  void SetArea(const GridRect& rect, float depth, float height, const engine::Color& color, bool isPossible);
  void SetArea(const GridRect& rect, float depth, float height, bool placeable, bool useCollider);
};

class PlacementHeightGrid final : public PlacementCubeGrid {};

// Shows the free place that the game suggests.
class RecommendGrid final : public GridMesh {
 public:
  void SetRecommendArea(const GridRect& rect, float height);
  void SetArea(const GridRect& rect, float height) { ShowPlane(rect, height); }
  bool IsInRectByPos(float x, float y) const { return placeRect.IsInRectPos({x, y}); }
  float GetOriginHeight() const { return originHeight; }

  engine::Color recommendColor;

 private:
  GridRect placeRect;
  float originHeight = 0;
};
