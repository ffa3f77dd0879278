/*
 * Shows a rectangle of cells as a flat sheet or a box, and colours it by whether a prop may stand
 * there. The SetArea() variants with a verdict first build the mesh and then call SetVerdict(),
 * which sets the colour, stores isPlaceable and can fit a collider to the mesh. RecommendGrid goes
 * without a verdict and remembers its rectangle and height for later questions.
 */
#include "game/world/grid/meshes/PlacementGrids.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/world/helpers/GOHelper.h"

static const engine::Declares<PlacementMesh> declaredPlacementMesh("PlacementMesh", [](auto& type) {
  type.Field("validColor", &PlacementMesh::validColor);
  type.Field("invalidColor", &PlacementMesh::invalidColor);
});
static const engine::Declares<PlacementGrid, PlacementMesh> declaredPlacementGrid("PlacementGrid");
static const engine::Declares<PlacementCubeGrid, PlacementMesh> declaredPlacementCubeGrid("PlacementCubeGrid");
static const engine::Declares<PlacementHeightGrid, PlacementCubeGrid> declaredPlacementHeightGrid(
    "PlacementHeightGrid");
static const engine::Declares<RecommendGrid> declaredRecommendGrid("RecommendGrid", [](auto& type) {
  type.Field("recommendColor", &RecommendGrid::recommendColor);
});

void PlacementMesh::Awake() {
  GridMesh::Awake();
  gridCollider = object->Find("Collider");
  // Stays off until SetVerdict() is called with useCollider and has a mesh to fit it to.
  if (gridCollider) gridCollider->SetActive(false);
}

void PlacementMesh::SetVerdict(const engine::Color& color, bool placeable) {
  SetColor(color);
  isPlaceable = placeable;
}

void PlacementMesh::SetVerdict(bool placeable, bool useCollider) {
  SetVerdict(placeable ? validColor : invalidColor, placeable);
  // The child and its BoxCollider are optional. Without them the colour and the verdict still
  // apply, and only the fitting is skipped.
  auto* box = useCollider && gridCollider ? gridCollider->GetComponent<engine::BoxCollider>() : nullptr;
  auto* renderer = GetComponent<engine::Renderer>();
  if (!box || !renderer) return;
  gridCollider->SetActive(true);
  // These are the bounds of what is shown now, so the area must be set before the verdict, or the
  // box would fit the previous rectangle.
  engine::Bounds shown = renderer->WorldBounds();
  box->SetSize(shown.Size());
  box->SetCenter(shown.center);
}

void PlacementGrid::Awake() {
  PlacementMesh::Awake();
  // This list is not kept after Awake(), so the class never takes the overlay back.
  GOHelper::LiftedObjects forGood;
  if (DataManager::Instance().IsOutdoor()) GOHelper::EnableOverlayRendering(object, forGood);
}

void PlacementGrid::SetArea(const GridRect& rect, float height, const engine::Color& color, bool isPossible) {
  SetArea(rect, height);
  SetVerdict(color, isPossible);
}

void PlacementGrid::SetArea(const GridRect& rect, float height, bool placeable, bool useCollider) {
  SetArea(rect, height);
  SetVerdict(placeable, useCollider);
}

// Builds the six sides of the box as separate sheets in one shape. Each is turned so that it faces
// outwards, which is why opposite sides differ in turnedOver.
void PlacementCubeGrid::SetArea(const GridRect& rect, float depth, float height) {
  engine::MeshData shape;
  AddPlane(shape, rect, height, true);
  AddPlane(shape, rect, height + depth);
  auto addWall = [&](int x, int y, const engine::Vector3& along, int length, bool turnedOver) {
    engine::Vector3 foot{static_cast<float>(x) - 0.5f, height, static_cast<float>(y) - 0.5f};
    auto cornerAt = [&](int step, int level) {
      // A wall is one square high, so level is 0 at the foot and 1 at the top edge, at height +
      // depth.
      engine::Vector2 uv{static_cast<float>(step), static_cast<float>(level)};
      return Corner{foot + along * uv.x + engine::Vector3::Up() * (depth * uv.y), uv};
    };
    AddSheet(shape, length, 1, cornerAt, turnedOver);
  };
  addWall(rect.xMin, rect.yMin, engine::Vector3::Right(), rect.sizeX(), false);
  // The rectangle includes yMax, so the far wall starts at the next cell: with yMin 2 and yMax 4,
  // the two walls stand at 1.5 and 4.5.
  addWall(rect.xMin, rect.yMax + 1, engine::Vector3::Right(), rect.sizeX(), true);
  addWall(rect.xMin, rect.yMin, engine::Vector3::Forward(), rect.sizeY(), true);
  addWall(rect.xMax + 1, rect.yMin, engine::Vector3::Forward(), rect.sizeY(), false);
  Show(std::move(shape));
}

void PlacementCubeGrid::SetArea(const GridRect& rect, float depth, float height, const engine::Color& color,
                                bool isPossible) {
  SetArea(rect, depth, height);
  SetVerdict(color, isPossible);
}

void PlacementCubeGrid::SetArea(const GridRect& rect, float depth, float height, bool placeable, bool useCollider) {
  SetArea(rect, depth, height);
  SetVerdict(placeable, useCollider);
}

void RecommendGrid::SetRecommendArea(const GridRect& rect, float height) {
  // Kept so that IsInRectByPos() and GetOriginHeight() answer for the very place that is shown.
  placeRect = rect;
  originHeight = height;
  SetArea(rect, height);
  SetColor(recommendColor);
}
