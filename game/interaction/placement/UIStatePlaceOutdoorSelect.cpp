/*
 * Lets the player pick up an existing object, drag it and put it down. SelectPlaceTarget() finds
 * the object of targetInstance, frees its cells and holds it; touches then move it, and Settle()
 * aligns it with the cells. SetPlaceProp() sends the move and makes the new place the origin,
 * whereas ResetPlaceProp() returns the object to its origin. Both end in LetGo(), after which
 * targetCtrl is empty, the sign that nothing is held. placeButtonMode decides whether the state
 * then ends or waits for the next tap.
 */
#include "game/interaction/placement/UIStatePlaceOutdoorSelect.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/input/InputManager.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/data/DataManager.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/rooms/PlaceModeButtons.h"
#include "game/world/decorations/FloorTileController.h"
#include "game/world/decorations/FloorTileManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/PropFXManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FactoryController.h"
#include "schema/design/Artifact.h"
#include "schema/wire/Common.h"

namespace {

constexpr std::string_view kExitPlaceButton = ExitPlaceModeButton::kID;

// Hides or removes the animals and other creatures of an object that is picked up, and a pet's sign.
void SendInhabitantsAway(GridObjectController& thing) {
  if (auto* ranch = dynamic_cast<RanchController*>(&thing)) {
    ranch->HideLivestocks();
    ranch->RemoveCreatureCtrl();
  }
  if (auto* factory = dynamic_cast<FactoryController*>(&thing)) factory->RemoveCreatureCtrl();
  if (auto* facility = dynamic_cast<FacilityController*>(&thing)) facility->RemoveCreatureCtrl();
  if (auto* pet = dynamic_cast<FieldPetController*>(&thing)) pet->ShowPetSign(false);
}

}  // namespace

UIStatePlaceOutdoorSelect::UIStatePlaceOutdoorSelect(Identity* targetIdentity, bool placeButton)
    : UIStatePlaceOutdoorBase(UIState::PlaceOutdoorSelect) {
  placeButtonMode = placeButton;
  if (!targetIdentity) return;
  targetInstance = targetIdentity->ID();
  targetRefId = targetIdentity->refID;
}

void UIStatePlaceOutdoorSelect::Enter() {
  UIStatePlaceOutdoorBase::Enter();
  AvatarManager& avatars = AvatarManager::Instance();
  avatars.ReleaseAllProps(DataManager::Instance().GetWorldScene().InteriorID);
  if (auto* camera = PlayerCamera::Find()) camera->CheckCameraStateAtTownScene(avatars.GetPlayerCharacter());
  ClearScreen();
  if (placeButtonMode) WidgetManager::Instance().Show(kExitPlaceButton);

  ShowEstates();
  // With the place button nothing is held at first; the player's first tap picks an object.
  if (!placeButtonMode) SelectPlaceTarget();
  PropFXManager::Instance().Pause();
  ShowMovingProps(true);
}

void UIStatePlaceOutdoorSelect::Leave() {
  // An object still held goes back to its origin. After SetPlaceProp() nothing is held any more,
  // so a finished move is not undone here.
  ResetPlaceProp();
  WidgetManager::Instance().Hide(kExitPlaceButton);
  WidgetManager::Instance().Hide("Finger Widget");
  ShowMovingProps(false);
  UIStatePlaceOutdoorBase::Leave();
}

void UIStatePlaceOutdoorSelect::SelectPlaceTarget() {
  if (WidgetManager::Instance().CheckNFLPastDue()) return;
  UIManager::Instance().DeselectObject();
  auto find = OutdoorKind::Of(targetInstance.Type()).Find;
  OutdoorKind::Thing thing = find ? find(targetInstance) : OutdoorKind::Thing();
  // Kinds without a Find function, and objects that are not found, end here with targetCtrl
  // unchanged. Callers therefore test targetCtrl afterwards.
  if (!thing.Ctrl) return;

  auto* tile = dynamic_cast<FloorTileController*>(thing.Ctrl.get());
  isFenceTile = tile && tile->Data->ArtifactRef->Type() == Kivra::Blueprint::ArtifactType::Fence;
  // A tile is either a fence or a floor tile, never both. Only the floor tile is passed to Hold()
  // as flat, so a fence can still be turned.
  isFloorTile = tile && !isFenceTile;
  SendInhabitantsAway(*thing.Ctrl);
  Hold(thing, isFloorTile);
  // Follows Hold(), which sets the controllers that Held() returns. The cells must be free before
  // the object is moved, or it would be in its own way when shifted by less than its size.
  for (const auto& held : Held()) held->UnsetGridOccupant();
  SnapTo(posData.GridPos);
}

// The object always fits exactly as it stood when it was picked up.
bool UIStatePlaceOutdoorSelect::Fits(const GridRect& rect) {
  // Both must match. On its old cell but turned, the object has to pass the normal test.
  bool isBack = posData.GridPos == posData.OriginPos && posData.Direction == posData.OriginDir;
  return isBack || UIStatePlaceOutdoorBase::Fits(rect);
}

void UIStatePlaceOutdoorSelect::ChangeCompleteTarget(engine::SceneObject*) {
  auto target = targetCtrl.lock();
  if (!target) return;
  targetInstance = target->ID();
  // Saved because SelectPlaceTarget() ends with SnapTo(), which aligns the position with the cell.
  // Putting it back keeps the object from jumping in the middle of a drag.
  engine::Vector2 underFinger = target->Placement.PlacePos;
  SelectPlaceTarget();
  posData.SetPlacePos(underFinger);
  ShowHeld();
}

void UIStatePlaceOutdoorSelect::ShowButtons() const {
  if (!targetCtrl.expired())
    ShowMoveOutdoor(isRotatable, isPlaceable, isFloorTile || isFenceTile, true, false, posData.Element);
}

InputResult UIStatePlaceOutdoorSelect::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3& screenPos) {
  BeginTouch(screenPos);
  if (dragWorld) {
    touchBeginObj = InputManager::Instance().selectedObject;
  } else if (isPlaceable) {
    for (const auto& held : Held()) held->UnsetGridOccupant();
  }
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoorSelect::OnTouchMove(const Ray& ray, const Vector3& screenPos) {
  if (FollowTouch(screenPos)) {
    needUpdate = true;
    GlideUnder(ray);
  }
  // Without a remembered object, OnTouchEnd() cannot take this touch for a tap.
  if (!noHitObject) touchBeginObj = nullptr;
  return InputResult::Override;
}

InputResult UIStatePlaceOutdoorSelect::OnTouchEnd(const Ray& ray, const Vector3&) {
  engine::SceneObject* released = InputManager::Instance().GetRaycastHitObject(ray);
  bool holds = !targetCtrl.expired();
  // The null test matters: if neither the beginning nor the end of the touch hit an object, the
  // two would be equal and pass for a tap.
  if (released && released == touchBeginObj.Get()) {
    auto* tapped = released->GetComponent<Identity>();
    if (tapped && IsPlaceSupportID(tapped->ID())) SwitchTo(*tapped);
  } else if (!dragWorld) {
    if (!holds) SelectPlaceTarget();
    Settle();
  } else if (noHitObject && !released && holds) {
    // A touch that ends where no object is brings the held object to that place.
    GlideUnder(ray);
    ShowButtons();  // updates the OK button for the new position
  }
  touchBeginObj = nullptr;
  EndTouch();

  // If the object of a long press could not be picked up, there is no button to end the state with.
  if (!placeButtonMode && targetCtrl.expired()) UIManager::Instance().ChangeToBasicState();
  return InputResult::Override;
}

void UIStatePlaceOutdoorSelect::Settle() {
  if (targetCtrl.expired()) return;
  // GlideUnder() leaves the object between cells, so it is aligned once the finger lifts.
  SnapTo(posData.GridPos);
  ShowButtons();
}

void UIStatePlaceOutdoorSelect::SwitchTo(const Identity& other) {
  // Finishes the move of the object held so far. This has to happen before targetInstance changes,
  // because SetPlaceProp() takes the kind and number for its order from there.
  if (other.ID() != targetInstance) SetPlaceProp();
  targetInstance = other.ID();
  targetRefId = other.refID;
  SelectPlaceTarget();
  ShowButtons();
}

void UIStatePlaceOutdoorSelect::UpdateDir() {
  auto target = targetCtrl.lock();
  if (!target) return;
  if (auto fence = isFenceTile ? std::dynamic_pointer_cast<FloorTileController>(target) : nullptr) {
    // A fence tile turns where it stands: its direction and angle change, but not its cell, so the
    // fit is not tested again.
    posData.SetDirection(PlaceHelper::Turn(posData.Direction));
    fence->Placement.SetDirection(posData.Direction);
    fence->SetTopDirection(MathFunctions::GetAngleFromDirection(posData.Direction));
  } else {
    TurnAboutPivot();
  }
  ShowButtons();
}

void UIStatePlaceOutdoorSelect::OkPlace() {
  SetPlaceProp();
  if (!placeButtonMode) UIManager::Instance().ChangeToBasicState();
}

void UIStatePlaceOutdoorSelect::CancelPlace() {
  ResetPlaceProp();
  if (!placeButtonMode) UIManager::Instance().ChangeToBasicState();
}

void UIStatePlaceOutdoorSelect::ExitMode() {
  ResetPlaceProp();
  UIStatePlaceOutdoorBase::ExitMode();
}

void UIStatePlaceOutdoorSelect::SetPlaceProp() {
  auto target = targetCtrl.lock();
  // OK on a place that does not fit works like a cancel, and the object returns to its origin.
  if (!target || !isPlaceable) return ResetPlaceProp();

  PlayPlaceFx(posData.AreaSize ? posData.AreaSize->Width() : 0);
  if (auto move = OutdoorKind::Of(targetInstance.Type()).Move) {
    // The order has no Next, so nothing here waits for the answer.
    move({.No = targetInstance.No(), .Pos = posData.GetGrPosbyGrid(), .Dir = posData.Direction});
  }
  for (const auto& held : Held()) {
    held->UpdatePhysics(false);
    held->SetGridOccupant();
    // Makes this place the one that a later reset returns to. An object moved from (4, 4) to (9,
    // 6) and confirmed goes back to (9, 6) if its next move is cancelled.
    held->Placement.SetOrigin(posData.GridPos, posData.Direction, 0);
  }
  LetGo();
}

void UIStatePlaceOutdoorSelect::ResetPlaceProp() {
  if (auto target = targetCtrl.lock()) {
    PlacementData& placement = target->Placement;
    placement.SetElement(placement.OriginElement);
    for (const auto& held : Held()) {
      // A follower gets the origin of the held object, not its own, just as ShowHeld() gives both
      // the same cell.
      held->Placement.SetGridPos(placement.OriginPos);
      held->Placement.SetDirection(placement.OriginDir);
      held->UpdatePhysics(false);
      held->SetGridOccupant();
    }
    if (auto* tile = dynamic_cast<FloorTileController*>(target.get())) {
      FloorTileManager::Instance().ChangeFloorGrid(tile->Data->ArtifactRef->Type());
    }
    // Brings back what SendInhabitantsAway() has hidden.
    if (auto* ranch = dynamic_cast<RanchController*>(target.get())) ranch->ShowLivestocks();
    if (auto* pet = dynamic_cast<FieldPetController*>(target.get())) pet->ShowPetSign(true);
  }
  LetGo();
}

void UIStatePlaceOutdoorSelect::LetGo() {
  if (auto target = targetCtrl.lock()) {
    target->UpdateElement(false);
    target->HideCreateElement();
  }
  // Comes before the two resets, because Lower() reaches the objects through these controllers to
  // end their overlay drawing.
  Lower();
  targetCtrl.reset();
  followCtrl.reset();
  noHitObject = false;
  HidePlacementGrid();
  HideMoveSupport();
}
