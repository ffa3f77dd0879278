/*
 * Builds meshes out of cell squares and puts them into the mesh filter of the same object. Awake()
 * has to run first, because Show() refills the mesh made there and does nothing without it. Planes
 * and other sheets are appended to one shape by AddSheet(), while ShowRegion() asks the GridSystem
 * for cells and builds a shape with shared corners. Cells are centred on whole coordinates, so
 * their corners lie half a unit off.
 */
#include "game/world/grid/meshes/GridMesh.h"

#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/world/grid/CellWalk.h"
#include "game/world/grid/GridSystem.h"

void GridMesh::Awake() {
  // Each object gets a mesh of its own: Show() replaces the data in place, which would alter every
  // other user of a shared mesh.
  if (auto* filter = GetComponent<engine::MeshFilter>()) filter->mesh = std::make_shared<engine::Mesh>();
}

std::shared_ptr<engine::Material> GridMesh::OwnMaterial() const {
  auto* renderer = GetComponent<engine::Renderer>();
  return renderer ? renderer->Material() : nullptr;
}

void GridMesh::SetColor(const engine::Color& color) {
  if (auto material = OwnMaterial()) material->Set("_Color", color);
}

void GridMesh::Show(engine::MeshData shape) {
  auto* filter = GetComponent<engine::MeshFilter>();
  if (filter && filter->mesh) filter->mesh->SetData(std::move(shape));
}

void GridMesh::AddSheet(engine::MeshData& shape, int columns, int rows, const std::function<Corner(int, int)>& cornerAt,
                        bool turnedOver) {
  // The shape may already hold other sheets, so the indices of this one start after their corners.
  const auto first = static_cast<int>(shape.positions.size());
  // The bounds are inclusive: a sheet of 2 by 1 squares has 3 by 2 corners. The index arithmetic
  // below relies on their row by row order.
  ForEachCell({0, columns, 0, rows}, [&](int column, int row) {
    Corner corner = cornerAt(column, row);
    shape.positions.push_back(corner.position);
    shape.uvs.push_back(corner.uv);
  });
  // Makes sure that there is one list of triangles, and keeps what earlier sheets put into it.
  shape.triangles.resize(1);
  ForEachCell({0, columns - 1, 0, rows - 1}, [&](int column, int row) {
    // With two columns and first = 0, the square at column 1, row 1 has corner 4, beside 5, above
    // 7 and opposite 8.
    int corner = first + row * (columns + 1) + column, beside = corner + 1, above = corner + columns + 1;
    int opposite = above + 1;
    // Swapping these two reverses the winding of both triangles, and with it the side from which
    // they are seen.
    if (turnedOver) std::swap(beside, above);
    shape.triangles[0].insert(shape.triangles[0].end(), {corner, above, beside, above, opposite, beside});
  });
}

void GridMesh::AddPlane(engine::MeshData& shape, const GridRect& rect, float height, bool turnedOver) {
  auto cornerAt = [&](int column, int row) {
    // A cell at x = 3 reaches from 2.5 to 3.5.
    return Corner{{static_cast<float>(rect.xMin + column) - 0.5f, height, static_cast<float>(rect.yMin + row) - 0.5f},
                  {static_cast<float>(column), static_cast<float>(row)}};
  };
  AddSheet(shape, rect.sizeX(), rect.sizeY(), cornerAt, turnedOver);
}

void GridMesh::ShowPlane(const GridRect& rect, float height) {
  engine::MeshData shape;
  AddPlane(shape, rect, height);
  Show(std::move(shape));
}

void GridMesh::ShowRegion(const std::function<bool(const Grid&)>& isShown) {
  ShowRegion(GridSystem::Instance().GetDimension(DataManager::Instance().IsOutdoor()), isShown);
}

void GridMesh::ShowRegion(const engine::Rect& area, const std::function<bool(const Grid&)>& isShown) {
  const bool outdoor = DataManager::Instance().IsOutdoor();
  const int columns = static_cast<int>(area.width), rows = static_cast<int>(area.height), stride = columns + 1;
  // If the area's size is odd, its x and y lie half a cell before the first cell.
  const GridPos origin(static_cast<int>(area.x), static_cast<int>(area.y));

  std::vector<int> corners;  // of the triangles, as indices of the area's corners
  ForEachCell({0, columns - 1, 0, rows - 1}, [&](int column, int row) {
    const Grid* cell = GridSystem::Instance().GetGrid(outdoor, origin.gridX + column, origin.gridY + row);
    // The area may include places without a cell, which are left as holes.
    if (!cell || !isShown(*cell)) return;
    int corner = row * stride + column;
    corners.insert(corners.end(),
                   {corner, corner + stride, corner + 1, corner + 1, corner + stride, corner + stride + 1});
  });

  // Cells share their corners. Corners that no shown cell has are left out.
  constexpr int kUnused = -1;
  std::vector<int> vertexOf(static_cast<std::size_t>(stride) * (rows + 1), kUnused);
  // Any value but kUnused will do here: it flags the corner as used, and the next loop replaces it
  // with the real vertex number.
  for (int corner : corners) vertexOf[corner] = 0;
  engine::MeshData shape;
  ForEachCell({0, columns, 0, rows}, [&](int column, int row) {
    int& vertex = vertexOf[row * stride + column];
    if (vertex == kUnused) return;
    // Numbers the used corners without gaps. In an area of 2 by 1 cells where just the right one
    // is shown, the corners 1, 2, 4 and 5 become the vertices 0, 1, 2 and 3.
    vertex = static_cast<int>(shape.positions.size());
    shape.positions.emplace_back(static_cast<float>(origin.gridX + column) - 0.5f, 0,
                                 static_cast<float>(origin.gridY + row) - 0.5f);
    shape.uvs.push_back(engine::Vector2{static_cast<float>(column), static_cast<float>(row)} * 0.5f);
  });
  shape.normals.assign(shape.positions.size(), engine::Vector3::Up());
  // Has to wait until all vertices are numbered, since a triangle also refers to corners in the
  // row after its own.
  for (int& corner : corners) corner = vertexOf[corner];
  shape.triangles.push_back(std::move(corners));
  Show(std::move(shape));
}
