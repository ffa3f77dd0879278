/*
 * Places a find on its single grid cell and keeps its scene object in step with that. A derived
 * class creates the object and calls Show(); OnPlace() and OnUnplace() then show or hide it and
 * take or release the cell, with Placed recording whether the cell is held.
 */
#include "game/world/finds/FindController.h"

#include "engine/math/Random.h"
#include "game/foundation/LayerDef.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/GOHelper.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/objects/FieldObject.h"
#include "schema/design/Building.h"

FindController::FindController(const InstanceID& id, GridPos cell, GridOccupants occupant)
    : OutdoorGridObjectController(id), occupant_(occupant) {
  Placement = PlacementData(true, cell, Kivra::Blueprint::Direction::South, 0);
  Placement.SetSizeOffset(1, 1, 0, 0);
}

engine::SceneObject* FindController::GetSceneObject() const { return Visual() ? Visual()->object : nullptr; }

void FindController::Show(std::int32_t refID) {
  GOHelper::GetOrAddComponent<Identity>(GetSceneObject())->Set(ControllerID, refID);
  Loaded = true;
}

// A grabbed object follows PlacePos, floats above the ground and has no gravity. Otherwise it
// rests on its cell, and each such call turns it to a new random angle.
void FindController::UpdatePhysics(bool floatingInPlaceMode) {
  FieldObject* visual = Visual();
  if (!visual || !IsInCurrentWorld()) return;
  _isGrabbing = floatingInPlaceMode;
  float ground = MathFunctions::GetRaycastHeightByLogicPos(Placement.GetLogicPos(), LayerDef::maskForGroundHeight);
  visual->isOutdoor = Placement.IsOutdoor;
  visual->useGravity = !_isGrabbing;
  visual->SetPosition(_isGrabbing ? Placement.PlacePos : Placement.GetLogicPos());
  visual->SetHeight(_isGrabbing ? ground + FloatingHeight : ground);
  if (!_isGrabbing) visual->SetAngle(static_cast<float>(engine::RandomRange(0, 360)));
  visual->ForceUpdatePhysics();
}

void FindController::OnSetGridOccupant() {
  GridSystem::Instance().SetOccupied(Placement.IsOutdoor, Placement.GetGridRect(), occupant_);
}

void FindController::OnUnsetGridOccupant() {
  GridSystem::Instance().UnsetOccupied(Placement.IsOutdoor, Placement.GetGridRect(), occupant_);
}

void FindController::OnPlace() {
  UpdatePhysics(false);
  if (Visual()) GetSceneObject()->SetActive(true);
  // An id with number 0 is shown but takes no cell, and a find already placed does not take its
  // cell twice.
  if (ID().No() == 0 || Placed) return;
  OnSetGridOccupant();
  Placed = true;
}

void FindController::OnUnplace() {
  if (Visual()) GetSceneObject()->SetActive(false);
  // While grabbed, the find is hidden but keeps its cell and Placed.
  if (!Placed || _isGrabbing) return;
  OnUnsetGridOccupant();
  Placed = false;
}

void FindController::OnFree() {
  OutdoorGridObjectController::OnFree();
  // The object must be destroyed before ForgetVisual(), since GetSceneObject() finds it through
  // Visual().
  if (engine::SceneObject* shown = GetSceneObject()) shown->Destroy();
  ForgetVisual();
  Loaded = false;
}
