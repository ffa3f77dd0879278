/*
 * Lets the player drag a covering or partition through a house, shows whether it fits and finds
 * the slot it belongs to. Hold builds the model and fills posData, so kind and targetRefId must be
 * set before it. Touches and turns change posData, and UpdatePos then checks the cell and moves
 * the model and its box. While a finger drags, the position is free; Snap brings it back to a
 * cell. FindSlot turns the result into a slot number, and SendReplace sends the slots the caller
 * has chosen.
 */
#include "game/interaction/placement/indoor/UIStateHoldCovering.h"

#include "engine/physics/BoxCollider.h"
#include "engine/render/renderers/Renderer.h"
#include "game/core/pools/PooledObjects.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceModeButtons.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/grid/meshes/PlacementGrids.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInterior.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "game/world/traits/TraitTouchable.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Interior.h"

namespace {

// The walls in the order in which their slots are numbered, and the direction in which wallpaper on them faces.
constexpr struct {
  const char* path;
  Kivra::Blueprint::Direction facing;
} kRoomWalls[] = {{"Indoor/left_wall", Kivra::Blueprint::Direction::East},
                  {"Indoor/front_wall", Kivra::Blueprint::Direction::South},
                  {"Indoor/right_wall", Kivra::Blueprint::Direction::West}};

// Returns the number of the slot that is nearest to `point`, or 0 if none is near. A slot's name is its number.
int NearestSlot(const engine::SceneObject* group, engine::Vector2 point) {
  int slotNo = 0;
  // Also the limit for "near": a slot at a distance of 10 or more is not taken. With slots at 0.4
  // and 1.2 the first sets nearest to 0.4 and the second is skipped. At equal distances the
  // earlier slot wins.
  float nearest = 10;
  for (const engine::SceneObject* slot = group ? group->FirstChild() : nullptr; slot; slot = slot->NextSibling()) {
    const auto* box = slot->GetComponent<engine::BoxCollider>();
    // A slot's origin need not be its middle, so the centre of its box is added if it has one.
    engine::Vector3 middle = slot->LocalPosition() + (box ? box->Center() : engine::Vector3());
    float distance = (MathFunctions::GetLogicPosByPhysicPos(middle) - point).Length();
    if (distance >= nearest) continue;
    nearest = distance;
    slotNo = GUIUtil::NumberOf(*slot, slotNo);
  }
  return slotNo;
}

// Builds the wire records for all three kinds of slot, which share the same two setters. The slot
// number is narrowed to 16 bits.
template <class Record, class Slots>
std::vector<std::shared_ptr<Record>> SlotRecords(const Slots& slots) {
  std::vector<std::shared_ptr<Record>> records;
  for (const auto& slot : slots) {
    records.push_back(std::make_shared<Record>());
    records.back()->SetSlotNo(static_cast<std::int16_t>(slot.slotNo));
    records.back()->SetFurnitureRef(slot.furnitureRef);
  }
  return records;
}

}  // namespace

std::shared_ptr<HouseInteriorController> UIStateHoldCovering::Room() {
  return InteriorManager::Instance().Find<HouseInteriorController>();
}

void UIStateHoldCovering::Enter() {
  UIStateEditRoom::Enter();
  WidgetManager::Instance().Show(FurnitureOnOffButton::kID);
}

// DropModel has to come before the base class leaves, because it still hides the box that the base
// class destroys. All furniture is shown again, whatever was hidden in the meantime.
void UIStateHoldCovering::Leave() {
  WidgetManager::Instance().Hide(FurnitureOnOffButton::kID);
  DropModel();
  FurnitureManager::Instance().ShowAllFurniture();
  UIStateEditRoom::Leave();
}

// A partition is shown as its own model. Floor coverings and wallpaper are materials, so they are
// shown on a sample mesh. Returns nullptr if the design or the sample is missing.
engine::SceneObject* UIStateHoldCovering::MakeModel() const {
  auto design = Designs().Furniture->Item(targetRefId);
  if (!design) return nullptr;
  if (IsPartition())
    return ResourceHelper::CreateFurniture(design->BundleNumber(), design->ID(), design->Name(), nullptr);
  bool isFloor = kind == IdentifierType::Linoleum;
  engine::SceneObject* sample =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, isFloor ? "UI_Room_linoleum01" : "UI_Room_wallpaper01", nullptr);
  if (!sample) return nullptr;
  // Flattens the wallpaper sample to a tenth of its depth.
  if (!isFloor) sample->SetLocalScale({1, 1, 0.1f});
  // If the material cannot be loaded, the sample is still returned, with the look it came with.
  if (auto material = HouseInterior::LoadCovering(design->BundleNumber(), design->Name())) {
    for (auto* renderer : sample->GetComponentsInChildren<engine::MeshRenderer>())
      renderer->sharedMaterials = {material};
  }
  return sample;
}

// Lets go of an earlier model first. If no new one can be made, nothing is held, the box stays
// hidden and posData is unchanged.
void UIStateHoldCovering::Hold(GridPos cell, Direction direction) {
  DropModel();
  targetObj = MakeModel();
  if (!targetObj) return;
  GOHelper::GetOrAddComponent<TraitTouchable>(targetObj.Get());
  touchExcludes = {targetObj};
  if (placementCubeGrid) {
    placementCubeGrid->object->SetActive(true);
    touchExcludes.push_back(placementCubeGrid->object);
  }
  // Must follow the filling of touchExcludes, and DropModel likewise applies the settings after
  // clearing the list.
  ApplyTouchParams();
  posData = PlacementData(false, cell, direction, 0);
  posData.SetSizeOffset(1, 1, 0, 0);
  Snap();
}

// targetObj is emptied before the model is destroyed, so a second call, as from Leave after the
// thing was dropped, finds nothing to destroy.
void UIStateHoldCovering::DropModel() {
  if (auto model = std::exchange(targetObj, nullptr)) {
    model->SetActive(false);
    model->Destroy();
  }
  if (placementCubeGrid) placementCubeGrid->object->SetActive(false);
  touchExcludes.clear();
  isPlaceable = false;
  ApplyTouchParams();
}

void UIStateHoldCovering::UpdatePos() {
  // Comes before the cell and direction are read, because it can change both.
  if (kind == IdentifierType::WallPaper) SnapToWall();
  GridSystem& grid = GridSystem::Instance();
  auto [x, y] = posData.GridPos;
  Direction facing = posData.Direction;
  isPlaceable = IsPartition() ? grid.IsIndoorPartitionGrid(x, y, facing) : grid.IsMovable(false, x, y);

  // Partitions and wallpaper stand on the edge of their cell, so they only slide along that edge.
  engine::Vector2 cell = MathFunctions::GetLogicPosByGridPos(posData.GridPos), at = posData.PlacePos;
  float boxHeight = 0.5f;
  if (IsPartition()) {
    boxHeight = 1;
    at = facing == Direction::East ? engine::Vector2(cell.x - 0.5f, at.y) : engine::Vector2(at.x, cell.y + 0.5f);
  } else if (kind == IdentifierType::WallPaper) {
    boxHeight = 3;
    at = facing == Direction::West   ? engine::Vector2(cell.x - 0.3f, at.y)
         : facing == Direction::East ? engine::Vector2(cell.x + 0.3f, at.y)
                                     : engine::Vector2(at.x, cell.y - 0.3f);
  }
  targetObj->SetPosition(MathFunctions::GetWorldPhysicPosByLogicPos(at, 0));
  targetObj->SetAngles({0, MathFunctions::GetAngleFromDirection(facing), 0});
  if (!placementCubeGrid) return;
  placementCubeGrid->SetArea(posData.GetGridRect(), boxHeight, 0, isPlaceable, true);
  Vector3 nudge = facing == Direction::East ? Vector3(0.1f, 0, 0) : Vector3(0, 0, 0.1f);
  // Only a partition that already has a number gets its box shifted. In the other cases the
  // position is set to zero, so that an earlier shift does not remain.
  placementCubeGrid->object->SetLocalPosition(IsPartition() && targetInstance.No() != 0 ? nudge : Vector3());
}

// Ends the free position of a drag. Wallpaper must be on its wall before the cell is copied to the
// place position, or it would be drawn at the cell it had before.
void UIStateHoldCovering::Snap() {
  if (kind == IdentifierType::WallPaper) SnapToWall();
  posData.SetGridPosToPlacePos();
  UpdatePos();
}

// Passes on isPlaceable as UpdatePos last set it, so call this after Snap.
void UIStateHoldCovering::ShowBar() const {
  ShowMoveIndoor(IsPartition(), false, isPlaceable, false, targetInstance.No() != 0, kind == IdentifierType::Linoleum,
                 kind == IdentifierType::WallPaper, IsPartition());
}

// While a request is open, the thing must stay at the place that was sent.
void UIStateHoldCovering::Settle() {
  if (isWaiting_) return;
  Snap();
  ShowBar();
}

InputResult UIStateHoldCovering::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  // FollowTouch runs even while waiting, but Aim does not, so posData stays unchanged until the
  // answer is there.
  if (FollowTouch(screenPos) && !isWaiting_ && Aim(posData, ray, LayerDef::maskForPlaceHang)) UpdatePos();
  return InputResult::Override;
}

void UIStateHoldCovering::UpdateDir() {
  if (!targetObj || isWaiting_) return;
  // Two directions are enough for a partition: it stands on either the one or the other edge of
  // its cell.
  posData.SetDirection(posData.Direction == Direction::East ? Direction::South : Direction::East);
  Snap();
  ShowBar();
}

// Finds the slot by distance, in a way that depends on kind. Returns 0 as well if the current
// interior is not a house or has no scene object.
int UIStateHoldCovering::FindSlot() const {
  const engine::SceneObject* room = Room() ? Room()->GetSceneObject() : nullptr;
  if (!room) return 0;
  if (kind == IdentifierType::Linoleum) return NearestSlot(room->Find("Indoor/floor"), posData.PlacePos);
  if (IsPartition()) {
    // Starts from the cell, not the dragged position, and goes 0.3 towards the edge the partition
    // stands on. That brings the slot on this edge nearer than one on the cell's other edge.
    engine::Vector2 toEdge =
        posData.Direction == Direction::East ? engine::Vector2(-0.3f, 0) : engine::Vector2(0, 0.3f);
    return NearestSlot(room->Find("Indoor/partition"), MathFunctions::GetLogicPosByGridPos(posData.GridPos) + toEdge);
  }
  // Wallpaper slots are counted on from wall to wall. If the left wall has 4 slots, slot 2 of the
  // front wall is 4 + 2 = 6. Walls with another facing are not searched and just add to the count,
  // so kRoomWalls must keep its order.
  int before = 0;
  for (const auto& wall : kRoomWalls) {
    const engine::SceneObject* group = room->Find(wall.path);
    if (int slotNo = wall.facing == posData.Direction ? NearestSlot(group, posData.PlacePos) : 0)
      return before + slotNo;
    if (group) before += group->ChildCount();
  }
  return 0;
}

// Picks the request by kind and calls ackHandler, if there is one, when the request is released.
// It does not set isWaiting_, so the calling state must do that to keep the thing still meanwhile.
void UIStateHoldCovering::SendReplace(const std::vector<Laid>& slots, GOAction<>::Pointer ackHandler) const {
  auto request = IsPartition() ? NetworkHelper::SendPartitionReplace(SlotRecords<Kivra::Partition>(slots), {})
                 : kind == IdentifierType::Linoleum
                     ? NetworkHelper::SendLinoleumReplace(SlotRecords<Kivra::Linoleum>(slots), {})
                     : NetworkHelper::SendWallpaperReplace(SlotRecords<Kivra::WallPaper>(slots), {});
  if (ackHandler) request->Releasing(NetworkHelper::Guard([ackHandler] { ackHandler->Do(); }));
}
