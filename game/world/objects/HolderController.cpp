/*
 * Keeps three things in step: the placement data, the scene object and the marked cells. Loading
 * ends in Show(), OnPlace() then positions the holder and marks the cells, and OnUnplace() and
 * OnFree() undo this. The cells are recorded twice, as a rectangle in `marked_` and as the
 * holder's own marks. The rectangle outlives the holder, so that a thing can be freed and loaded
 * again without losing its cells. A list of all controllers with marked cells lets neighbours
 * restore cells they shared.
 */
#include "game/world/objects/HolderController.h"

#include "game/foundation/LayerDef.h"
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/buildings/BuildingController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/ModelHolder.h"
#include "game/world/play/Occupants.h"

#include <algorithm>
#include <utility>
#include <vector>

// All controllers whose things take up cells.
static std::vector<HolderController*>& Keepers() {
  // Never deleted, so that controllers destroyed while the process exits can still take themselves
  // out of it.
  static auto& keepers = *new std::vector<HolderController*>;
  return keepers;
}

HolderController::~HolderController() { std::erase(Keepers(), this); }

engine::SceneObject* HolderController::GetSceneObject() const { return Holder() ? Holder()->object : nullptr; }

void HolderController::EnsureModelLoaded() {
  if (Holder()) Holder()->EnsureModelLoaded();
}

void HolderController::ApplyLuminance(float pointLightValue, float glowValue) {
  if (Holder()) Holder()->ApplyLuminance(pointLightValue, glowValue);
}

void HolderController::OnChangeOverlayRenderMode(bool on) {
  if (Holder()) Holder()->SetOverlayRenderMode(on);
}

void HolderController::Show(std::int32_t refID) {
  GOHelper::GetOrAddComponent<Identity>(Holder()->object)->Set(ControllerID, refID);
  // The cells stayed marked while there was no scene object.
  if (marked_) Holder()->gridOccupied = true;
  Loaded = true;
}

void HolderController::Rebuild() {
  auto selection = std::dynamic_pointer_cast<UIStatePlaceOutdoorSelect>(UIManager::Instance().GetUIStateBase());
  auto selected = selection ? selection->targetCtrl.lock() : nullptr;
  if (!selected || selected->ID() != ID()) {
    TakeDown();
    Spawn();
    return;
  }
  // Skips OnUnplace() here, so the cells, `Placed` and `_isGrabbing` survive the change. The
  // selection must then be given the new scene object, because OnFree() has destroyed the one it
  // held.
  OnFree();
  OnLoad();
  UpdatePhysics(_isGrabbing);
  SetTargetObject(GetSceneObject());
  selection->ChangeCompleteTarget(GetSceneObject());
}

void HolderController::Remove() {
  // Must come first: OnUnplace() keeps the cells as long as the thing is grabbed.
  _isGrabbing = false;
  Despawn();
  OnUnsetGridOccupant();
}

float HolderController::GroundHeight() const {
  return MathFunctions::GetRaycastHeightByLogicPos(Placement.GetLogicPos(), LayerDef::maskForGround);
}

void HolderController::Put(FieldObject& thing, engine::Vector2 logicPos, float height) const {
  thing.isOutdoor = Placement.IsOutdoor;
  thing.SetPosition(logicPos);
  thing.SetHeight(height);
  thing.SetDirection(Placement.Direction);
  thing.ForceUpdatePhysics();
}

void HolderController::UpdatePhysics(bool floatingInPlaceMode) {
  if (!Holder() || !IsInCurrentWorld()) return;
  _isGrabbing = floatingInPlaceMode;
  Holder()->useGravity = fallsToGround_ && !_isGrabbing;
  // With the ground at 1, a grabbed thing floats at 1.5 over `PlacePos`, and a released one stands
  // at 1 on its logical position.
  float ground = std::max(GroundHeight(), MinimumHeight);
  _isGrabbing ? Put(*Holder(), Placement.PlacePos, ground + FloatingHeight)
              : Put(*Holder(), Placement.GetLogicPos(), ground);
}

void HolderController::OnSetGridOccupant() {
  GridSystem& grid = GridSystem::Instance();
  // A thing marked before gives up its old rectangle and is already in the list; only a new one is
  // added, so no controller is listed twice. Just the rectangle is remembered, so
  // `Placement.IsOutdoor` must not change while cells are marked.
  marked_ ? grid.UnsetOccupied(Placement.IsOutdoor, *marked_, occupant_) : Keepers().push_back(this);
  marked_ = Placement.GetGridRect();
  grid.SetOccupied(Placement.IsOutdoor, *marked_, occupant_);
  if (Holder()) Holder()->SetGridOccupied();
}

void HolderController::OnUnsetGridOccupant() {
  if (Holder()) Holder()->UnsetGridOccupied();
  // Emptied before the neighbours are asked, so that this thing cannot mark its cells again, and a
  // second call ends here.
  auto freed = std::exchange(marked_, std::nullopt);
  if (!freed) return;
  std::erase(Keepers(), this);
  GridSystem::Instance().UnsetOccupied(Placement.IsOutdoor, *freed, occupant_);
  // Cells that this thing shared with its neighbours are marked again. Only a house that has grown shares cells, with
  // neighbours of any kind.
  if (occupant_ == GridOccupants::Building) {
    for (HolderController* neighbour : Keepers()) neighbour->KeepCells(*freed);
  } else {
    for (const auto& [id, building] : BuildingManager::Instance().Ctrls) building->KeepCells(*freed);
  }
}

void HolderController::KeepCells(const GridRect& freed) {
  if (!marked_ || !marked_->IsIntersect(freed)) return;
  // Marks the whole rectangle again, not only the part that overlaps.
  GridSystem::Instance().SetOccupied(Placement.IsOutdoor, *marked_, occupant_);
  if (Holder()) Holder()->SetGridOccupied();
}

void HolderController::OnPlace() {
  UpdatePhysics(false);
  if (Holder()) SetTargetObject(Holder()->object);
  if (!IsPreview() && !Placed) {
    OnSetGridOccupant();
    Placed = true;
  }
  // Comes last, because timers that are due run when the object becomes active, and may rebuild it.
  if (Holder()) Holder()->object->SetActive(true);
}

void HolderController::OnUnplace() {
  if (Holder()) {
    Occupants::PutRidersOff(Holder()->GetTraitPropActionPoint());
    Holder()->object->SetActive(false);
  }
  // While the player drags the thing, hiding it leaves `Placed` set and the cells marked.
  if (!Placed || _isGrabbing) return;
  OnUnsetGridOccupant();
  Placed = false;
}

void HolderController::OnFree() {
  OutdoorGridObjectController::OnFree();
  if (ModelHolder* holder = Holder()) {
    // From here on Holder() returns nullptr, so code reached while the holder is being freed
    // cannot use it through this controller.
    ForgetHolder();
    holder->OnFreeResource();
    holder->object->SetActive(false);  // or searches would find it beside its successor
    holder->object->Destroy();
  }
  Loaded = false;
}
