/*
 * Builds, places and shapes a single tile of a path, fence or waterway. OnLoad() copies the tile
 * from a template, OnPlace() positions it and marks its cells on the grid, and SetFloorAttr() asks
 * the grid which shape and direction fit the neighbours. Marks therefore have to be set before
 * neighbours are joined. The marked cells are remembered in marked_, apart from the placement,
 * which can move on while the player drags the tile.
 */
#include "game/world/decorations/FloorTileController.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/shapes/MeshFilter.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/ArtifactData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/decorations/Decorations.h"
#include "game/world/decorations/FloorTileObject.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Artifact.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"

#include <algorithm>
#include <iterator>
#include <stdexcept>

namespace {

using Kivra::Blueprint::ArtifactType;

// One row for each supported type. findVariant points to the grid function that returns the number
// of the shape and sets the direction through its reference parameter.
constexpr struct TileKind {
  ArtifactType type;
  const char* objectName;
  GridOccupants occupant;
  float height;  // of the tile's collider, which receives touches
  int (GridSystem::*findVariant)(bool, int, int, GridSystem::Direction&, int);
} kTileKinds[] = {
    {ArtifactType::FloorTile, "+FT", GridOccupants::FloorTile, 0.2f, &GridSystem::CheckNearFloorGrid},
    {ArtifactType::Fence, "+FC", GridOccupants::Fence, 1, &GridSystem::CheckNearFenceGrid},
    {ArtifactType::Waterway, "+FW", GridOccupants::WaterWay, 0.2f, &GridSystem::CheckNearWaterGrid},
};

const TileKind& TileKindOf(const ArtifactData& tile) {
  auto* kind = std::ranges::find(kTileKinds, tile.ArtifactRef->Type(), &TileKind::type);
  // Types without a row throw, so a design of another type must not reach this controller.
  if (kind == std::end(kTileKinds)) throw std::runtime_error("Unknown artifact type");
  return *kind;
}

FloorTileObject::Mesh TileShapeOf(const engine::SceneObject* part) {
  auto* filter = part ? part->GetComponent<engine::MeshFilter>() : nullptr;
  return filter ? filter->mesh : nullptr;
}

}  // namespace

FloorTileController::FloorTileController(std::shared_ptr<ArtifactData> data,
                                         std::shared_ptr<engine::Template> tileTemplate)
    : template_(std::move(tileTemplate)) {
  SetData(std::move(data));
  Placement = Decorations::PlacementOf(*Data);
}

void FloorTileController::SetData(std::shared_ptr<ArtifactData> data) {
  Data = std::move(data);
  SetID({IdentifierType::FieldDeco, Data->ArtifactID});
  // When a preview becomes a real decoration its tile exists already, and needs the new number. In
  // the constructor there is no tile yet, and OnLoad() does this later.
  if (floorTileObject) ShowIdentity();
}

// Sets the identity directly instead of watching the number: a town has thousands of tiles, and only SetData() changes
// a tile's number.
void FloorTileController::ShowIdentity() {
  GOHelper::GetOrAddComponent<Identity>(floorTileObject->object)->Set(ID(), Data->ArtifactRef->ID());
}

engine::SceneObject* FloorTileController::GetSceneObject() const {
  return floorTileObject ? floorTileObject->object : nullptr;
}

bool FloorTileController::IsFence() const { return Data->ArtifactRef->Type() == ArtifactType::Fence; }

void FloorTileController::OnLoad() {
  const TileKind& kind = TileKindOf(*Data);
  const engine::SceneObject* original = template_ ? template_->Root().FirstChild() : nullptr;
  // Without a template or a tile in it, Loaded stays false and floorTileObject stays null, which
  // the other methods check for.
  if (!original) return;

  auto* tile = engine::SceneObject::Instantiate(*original, GameManager::Scene->OutdoorPropGroup.Get());
  tile->SetName(kind.objectName);
  tile->SetLayer(LayerDef::touchable);
  tile->AddComponent<TraitTouchable>();
  tile->AddComponent<engine::BoxCollider>()->SetSize({1, kind.height, 1});
  floorTileObject = tile->AddComponent<FloorTileObject>();
  ShowIdentity();
  Loaded = true;
}

void FloorTileController::OnFree() {
  OutdoorGridObjectController::OnFree();
  // Clears the member before destroying the object, so that nothing reaches the tile through it
  // any more.
  if (floorTileObject) std::exchange(floorTileObject, nullptr)->object->Destroy();
  Loaded = false;
}

void FloorTileController::OnPlace() {
  UpdatePhysics(false);
  if (floorTileObject) floorTileObject->object->SetActive(true);
  SetTargetObject(GetSceneObject());
  // A preview takes no cells. Placed stays false for it, so a later OnPlace() with a real number
  // still marks them.
  if (ID().No() != Decorations::kPreview && !Placed) {
    OnSetGridOccupant();
    Placed = true;
  }
  // Only fences pick their shape here. Paths and waterways keep theirs until SetFloorAttr() is
  // called from outside.
  if (IsFence()) SetFloorAttr();
}

void FloorTileController::OnUnplace() {
  if (floorTileObject) floorTileObject->object->SetActive(false);
  // A tile in the player's hand keeps its marks and its Placed state while it is hidden.
  if (!Placed || _isGrabbing) return;
  OnUnsetGridOccupant();
  Placed = false;
}

void FloorTileController::Remove() {
  // Clearing the flag first keeps OnUnplace() from leaving early. The last call frees cells that
  // are still marked, and does nothing if marked_ is already empty.
  _isGrabbing = false;
  Despawn();
  OnUnsetGridOccupant();
}

void FloorTileController::UpdatePhysics(bool floatingInPlaceMode) {
  if (!floorTileObject || !IsInCurrentWorld()) return;
  _isGrabbing = floatingInPlaceMode;
  float ground = MathFunctions::GetRaycastHeightByLogicPos(Placement.GetLogicPos(), LayerDef::maskForGround);
  floorTileObject->isOutdoor = Placement.IsOutdoor;
  floorTileObject->useGravity = false;
  floorTileObject->SetPosition(_isGrabbing ? Placement.PlacePos : Placement.GetLogicPos());
  // Ground below MinimumHeight counts as MinimumHeight. A grabbed tile hovers FloatingHeight above
  // that level.
  floorTileObject->SetHeight(std::max(ground, MinimumHeight) + (_isGrabbing ? FloatingHeight : 0));
  floorTileObject->SetDirection(Placement.Direction);
  floorTileObject->ForceUpdatePhysics();
}

void FloorTileController::OnSetGridOccupant() {
  if (ID().No() == Decorations::kPreview) return;
  // marked_ holds a single rectangle, so the old cells must be freed before it is overwritten, or
  // they would stay taken.
  OnUnsetGridOccupant();
  marked_ = Placement.GetGridRect();
  GridSystem::Instance().SetOccupied(Placement.IsOutdoor, *marked_, TileKindOf(*Data).occupant);
}

void FloorTileController::OnUnsetGridOccupant() {
  if (marked_) GridSystem::Instance().UnsetOccupied(Placement.IsOutdoor, *marked_, TileKindOf(*Data).occupant);
  marked_.reset();
}

void FloorTileController::OnChangeOverlayRenderMode(bool on) {
  if (floorTileObject) floorTileObject->SetOverlayRenderMode(on);
}

void FloorTileController::SetFloorAttr() {
  if (!floorTileObject) return;
  const TileKind& kind = TileKindOf(*Data);
  auto direction = Kivra::Blueprint::Direction::South;
  int variant = (GridSystem::Instance().*kind.findVariant)(true, Placement.GridPos.gridX, Placement.GridPos.gridY,
                                                           direction, Placement.AreaSize->Width());
  // Builds the two-digit name of the shape: 7 gives "07" and 12 gives "12". The array has no
  // terminating zero, so its length is passed along with it.
  const char name[] = {static_cast<char>('0' + variant / 10), static_cast<char>('0' + variant % 10)};
  // template_ is not null here, because OnLoad() creates floorTileObject only from a template.
  const engine::SceneObject* shape = template_->Root().Find({name, std::size(name)});
  if (!shape) return;
  // A waterway has two meshes: its own and that of its first child, the water.
  if (kind.type == ArtifactType::Waterway) {
    floorTileObject->SetFloorIndexChild(variant, direction, TileShapeOf(shape), TileShapeOf(shape->FirstChild()));
  } else {
    floorTileObject->SetFloorIndex(variant, direction, TileShapeOf(shape));
  }
}

void FloorTileController::SetTopDirection(float angle) {
  engine::SceneObject* post = floorTileObject && IsFence() ? floorTileObject->object->Find("post") : nullptr;
  if (post) post->Rotate({0, angle, 0});
}
