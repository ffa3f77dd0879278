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

// Shows cells to the player, with a mesh that it creates for the renderer of its object.
class GridMesh : public engine::Component {
 public:
  void Awake() override;
  void SetColor(const engine::Color& color);

 protected:
  struct Corner {
    engine::Vector3 position;
    engine::Vector2 uv;
  };

  // Adds a sheet of squares, and calls cornerAt for their corners, row by row. If columns run along x and rows along z,
  // the sheet faces up, or down with turnedOver.
  static void AddSheet(engine::MeshData& shape, int columns, int rows,
                       const std::function<Corner(int column, int row)>& cornerAt, bool turnedOver = false);
  // AddPlane() adds a square for each cell of the rectangle, each with the whole texture.
  static void AddPlane(engine::MeshData& shape, const GridRect& rect, float height, bool turnedOver = false);
  void Show(engine::MeshData shape);
  void ShowPlane(const GridRect& rect, float height);
  // Shows those cells of the area for which isShown returns true: cells of the room while the player is indoors, else
  // of the town. The texture covers two by two cells.
  void ShowRegion(const engine::Rect& area, const std::function<bool(const Grid&)>& isShown);
  // Like the function above, but for all cells of the room or the town.
  void ShowRegion(const std::function<bool(const Grid&)>& isShown);
  // Returns nullptr if there is no renderer or it has no material.
  std::shared_ptr<engine::Material> OwnMaterial() const;
};
