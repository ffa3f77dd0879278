/*
 * Puts one piece of furniture into the room as a holder object with a model, a position and marks
 * in the indoor grid. Spawn() loads and places the piece, and Despawn() undoes both. `Data` says
 * where the piece belongs, `Placement` turns that into cells, and `marked_` remembers what was
 * written to the grid. `Object` stays null if no holder could be made, so the methods test it
 * before they use it.
 */
#include "game/world/rooms/FurnitureController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/Occupants.h"
#include "game/world/rooms/FurnitureManager.h"
#include "schema/design/Furniture.h"
#include "schema/wire/Common.h"

#include <algorithm>

FurnitureController::FurnitureController(std::shared_ptr<FurnitureData> data) {
  SetData(std::move(data));
  Placement = PlacementData(false, Data->GridPos, Data->Direction, 0);
  Placement.SetOriginHeight(Data->PlaceHeight);
  // A design without an area takes up 1 x 1 cells, and one without a pivot has offset 0, 0.
  const auto& area = Data->FurnitureRef->Area();
  const auto& pivot = Data->FurnitureRef->PivotOffset();
  Placement.SetSizeOffset(area ? static_cast<int>(area->X()) : 1, area ? static_cast<int>(area->Y()) : 1,
                          pivot ? pivot->X() : 0, pivot ? pivot->Y() : 0);
}

// Reads the ID before the move, which leaves `data` empty. The model and the marks stay as they
// are until the piece is placed again.
void FurnitureController::SetData(std::shared_ptr<FurnitureData> data) {
  SetID(data->FurnitureID);
  Data = std::move(data);
}

FurniturePlacement FurnitureController::PlacementType() const {
  return static_cast<FurniturePlacement>(Data->FurnitureRef->Placement());
}

void FurnitureController::Spawn() {
  OnLoad();
  OnPlace();
}

// The marks must go before OnFree(), which clears `Object`, because RemoveIndoorPlaceGrid() also
// tells the object that its cells are free.
void FurnitureController::Despawn() {
  OnUnplace();
  RemoveIndoorPlaceGrid();
  OnFree();
  EndGuards();
}

// OnUnplace() resets `Placed`. Without that, OnPlace() would return early and the marks would stay
// on the old cells.
void FurnitureController::Relocate(GridPos localGridPos) {
  OnUnplace();
  Placement.SetGridPos(localGridPos);
  OnPlace();
}

void FurnitureController::OnLoad() {
  engine::SceneObject* holder =
      ResourceHelper::CreateFurniture(-1, 0, "+Prop", GameManager::Scene->IndoorPropGroup.Get());
  if (!holder) return;
  const Kivra::Blueprint::Furniture& design = *Data->FurnitureRef;
  Object = GOHelper::GetOrAddComponent<FurnitureObject>(holder);
  Object->SetResourceInfo(design.BundleNumber(), design.ID(), design.Name());
  GOHelper::GetOrAddComponent<Identity>(holder)->Set(ControllerID, design.ID());
  Loaded = true;
}

void FurnitureController::OnPlace() {
  UpdatePlacePhysics(false, Data->PlaceHeight);
  if (Object) Object->object->SetActive(true);
  // The piece being placed has number 0: it is shown but marks no cells. `Placed` keeps a second
  // call from marking again.
  if (ID().No() == 0 || Placed) return;
  Placed = true;
  SetIndoorPlaceGrid();
}

// Leaves the marks in the grid. The next SetIndoorPlaceGrid() or RemoveIndoorPlaceGrid() takes
// them away with the help of `marked_`.
void FurnitureController::OnUnplace() {
  if (Object) {
    // Riders get off while the object is still active.
    Occupants::PutRidersOff(Object->GetTraitPropActionPoint());
    Object->object->SetActive(false);
  }
  Placed = false;
}

void FurnitureController::OnFree() {
  // `Object` is already null while the holder is being destroyed, and a second call finds nothing
  // to destroy.
  if (auto holder = std::exchange(Object, nullptr)) {
    holder->OnFreeResource();
    holder->object->Destroy();
  }
  Loaded = false;
}

void FurnitureController::UpdatePlacePhysics(bool floatingInPlaceMode, float floatingHeight) {
  if (!Object) return;
  Object->isOutdoor = Placement.IsOutdoor;
  Object->SetPosition(floatingInPlaceMode ? Placement.PlacePos : Placement.GetLogicPos());
  Object->SetHeight(floatingHeight);
  Object->useGravity = false;
  Object->SetDirection(Placement.Direction);
  Object->ForceUpdatePhysics();
}

void FurnitureController::SetIndoorPlaceGrid() {
  if (DataManager::Instance().IsOutdoor()) return;
  // Takes away the earlier marks first, so that a piece that has moved does not occupy two places.
  RemoveIndoorPlaceGrid();
  if (Object) Object->SetGridOccupied();
  marked_ = Marked{ID(), Placement.GetGridRect(), Data->PlaceHeight};
  GridSystem::Instance().SetIndoorPlaceGridAttr(ID(), marked_->cells, Data->ObjHeight(), marked_->height,
                                                Data->FurnitureRef->Placement());
}

void FurnitureController::RemoveIndoorPlaceGrid() {
  // Uses the remembered ID, cells and height, because `Placement` and `Data` may have changed
  // since. `marked_` is emptied even outdoors, where the grid is left alone.
  auto marked = std::exchange(marked_, std::nullopt);
  if (!marked || DataManager::Instance().IsOutdoor()) return;
  if (Object) Object->UnsetGridOccupied();
  GridSystem::Instance().RemoveIndoorPlaceGridAttr(marked->id, marked->cells, Data->ObjHeight(), marked->height,
                                                   Data->FurnitureRef->Placement());
}

// Looks through the cells under a table. A piece that covers two of these cells turns up twice but
// is added once. With the table at height 0, a piece at height 1 is carried, while one at height 0
// or one that hangs is not.
std::vector<std::shared_ptr<FurnitureController>> FurnitureController::FindLoadedCtrls() const {
  std::vector<std::shared_ptr<FurnitureController>> carried;
  if (PlacementType() != FurniturePlacement::Table) return carried;
  for (const GridIndoorPlace& cell : GridSystem::Instance().FindIncludeGrids(Placement.GetGridRect())) {
    for (const GridObjectAttribute& slot : cell.gridObjAttibute) {
      auto piece = FurnitureManager::Instance().Ctrls.Find(slot.propId);
      if (!piece || slot.propId == ID() || std::ranges::count(carried, piece)) continue;
      if (!Hangs(piece->PlacementType()) && piece->Data->PlaceHeight > Data->PlaceHeight) carried.push_back(piece);
    }
  }
  return carried;
}

bool FurnitureController::IsLoadedCtrlMyself() const { return Data->PlaceHeight > 0; }

void FurnitureController::EnsureModelLoaded() {
  if (Object) Object->EnsureModelLoaded();
}

void FurnitureController::OnChangeOverlayRenderMode(bool overlayOn) {
  if (Object) Object->SetOverlayRenderMode(overlayOn);
}
