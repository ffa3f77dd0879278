/*
 * Builds the frame as a flat sheet of three by three patches and sets the render queue of its
 * material.
 */
#include "game/world/grid/FocusGrid.h"

#include "engine/render/materials/Material.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/scene/Declare.h"

static const engine::Declares<FocusGrid> declaredFocusGrid("FocusGrid");

void FocusGrid::Awake() {
  GridMesh::Awake();
  // Holds until GenerateMesh sets the queue it is given.
  if (auto material = OwnMaterial()) material->SetRenderQueue(2000);
}

void FocusGrid::GenerateMesh(float width, float height, int renderQueue) {
  // A width of 2 gives -1, -0.4, 0.4 and 1, and a wider frame stretches the middle column alone.
  const float xs[] = {-width / 2, -width / 2 + SliceWidth, width / 2 - SliceWidth, width / 2};
  const float zs[] = {-height / 2, -height / 2 + SliceHeight, height / 2 - SliceHeight, height / 2};
  const float us[] = {0, uvSliceWidth, 1 - uvSliceWidth, 1}, vs[] = {0, uvSliceHeight, 1 - uvSliceHeight, 1};
  engine::MeshData shape;
  AddSheet(shape, 3, 3, [&](int column, int row) { return Corner{{xs[column], 0, zs[row]}, {us[column], vs[row]}}; });
  Show(std::move(shape));
  if (auto material = OwnMaterial()) material->SetRenderQueue(renderQueue);
}
