#pragma once

#include "engine/math/Bounds.h"
#include "engine/math/Color.h"
#include "engine/scene/Component.h"
#include "game/foundation/grid/GridRect.h"

#include <functional>
#include <memory>

class Grid;
namespace engine {
class Material;
struct MeshData;
}  // namespace engine

// Shows cells to the player, with a mesh that it makes itself for the renderer of its object.
class GridMesh : public engine::Component {
 public:
  void Awake() override;
  void SetColor(const engine::Color& color);

 protected:
  struct Corner {
    engine::Vector3 position;
    engine::Vector2 uv;
  };

  // So many squares, their corners row by row. Seen from above they face up when columns run along x and rows along z.
  static void AddSheet(engine::MeshData& shape, int columns, int rows,
                       const std::function<Corner(int column, int row)>& cornerAt, bool turnedOver = false);
  // A square for each cell of the rectangle, and the texture once on each.
  static void AddPlane(engine::MeshData& shape, const GridRect& rect, float height, bool turnedOver = false);
  void Show(engine::MeshData shape);
  void ShowPlane(const GridRect& rect, float height);
  // Those cells of an area of the current world that pass the test; the texture covers two by two.
  void ShowRegion(const engine::Rect& area, const std::function<bool(const Grid&)>& isShown);
  // The same for all of that world.
  void ShowRegion(const std::function<bool(const Grid&)>& isShown);
  // Nothing when there is no renderer, or it has none.
  std::shared_ptr<engine::Material> OwnMaterial() const;
};
