/*
 * Shows a field pet at the place of its house and tells the house about changes. OnLoad makes the
 * model, OnPlace positions and shows it, OnUnplace hides it, and OnFree destroys it. UpdatePhysics
 * takes the position from Placement, both for a standing pet and for one that is being carried.
 */
#include "game/characters/pets/FieldPetController.h"

#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetModels.h"
#include "game/data/pets/FieldPetData.h"
#include "game/foundation/LayerDef.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Pet.h"

#include <algorithm>

namespace {

// Houses are found by the number of the pet's id, cut to 32 bits. Callers test the result, so a
// pet without a house is passed over.
std::shared_ptr<PetHouseController> HouseOfPet(const InstanceID& pet) {
  return PetHouseManager::Instance().Ctrls.Find(static_cast<std::int32_t>(pet.No()));
}

}  // namespace

FieldPetController::FieldPetController(std::shared_ptr<FieldPetData> data)
    : OutdoorGridObjectController(data->InstanceID), Data(std::move(data)) {
  // Reads from Data because the parameter has already been moved from.
  Placement = PetHouseController::PlacementOf(*Data->PetHouseData);
}

void FieldPetController::OnLoad() {
  Object = PetModels::Make<FieldPetObject>(*this, Data->PetRef, false);
  Loaded = true;
}

void FieldPetController::OnPlace() {
  // Comes before SetActive, so the pet does not appear at its former place first.
  UpdatePhysics(false);
  if (!Object) return;
  Object->SetStateIdle();
  Object->object->SetActive(true);
  SetTargetObject(Object->object);
}

void FieldPetController::OnUnplace() {
  if (Object) Object->object->SetActive(false);
}

void FieldPetController::OnFree() {
  OutdoorGridObjectController::OnFree();
  PetModels::Destroy(std::exchange(Object, nullptr).Get());
  Loaded = false;
}

void FieldPetController::UpdatePhysics(bool floatingInPlaceMode) {
  if (!Object || !IsInCurrentWorld()) return;
  _isGrabbing = floatingInPlaceMode;
  float ground = MathFunctions::GetRaycastHeightByLogicPos(
      Placement.GetLogicPos(), _isGrabbing ? LayerDef::maskForGround : LayerDef::maskForMountableCollision);
  Object->isOutdoor = true;
  // Gravity is off while the pet is carried, or it would be pulled down from its floating height.
  Object->useGravity = !_isGrabbing;
  Object->SetPosition(_isGrabbing ? Placement.PlacePos : Placement.GetLogicPos());
  // With a ground at 1, a minimum of 0 and a floating height of 2, a standing pet would be at 1
  // and a carried one at 3.
  Object->SetHeight(std::max(ground, MinimumHeight) + (_isGrabbing ? FloatingHeight : 0));
  Object->SetDirection(Data->Dir);
  Object->ForceUpdatePhysics();
  Object->UpdateFX();
}

void FieldPetController::OnChangeOverlayRenderMode(bool on) {
  if (Object) Object->SetOverlayRenderMode(on);
}

void FieldPetController::ChangePetObject() {
  // The model is made from PetRef in OnLoad, so a changed PetRef shows only after a new Spawn.
  TakeDown();
  Spawn();
}

void FieldPetController::ChangeFieldPetState() {
  if (Object) Object->UpdateFX();
  if (auto house = HouseOfPet(ID())) house->ChangeFieldPetHouseState();
}

void FieldPetController::ShowPetSign(bool active) {
  if (auto house = HouseOfPet(ID())) house->ShowPetSign(active);
}

bool FieldPetController::IsPossibleFeed() const { return Data->CanGrow() && Data->CanFeed(); }
// Reaching the limit is enough: if 100 is needed, 99 is too little and 100 will do.
bool FieldPetController::IsPossibleLevelUp() const { return Data->CanGrow() && Data->Exp >= Data->PetRef->Exp(); }
bool FieldPetController::IsPossibleAction() const { return Data->IsCollectPossible() || Data->IsProductTimeSkip(); }
