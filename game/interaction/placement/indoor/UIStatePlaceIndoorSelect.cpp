/*
 * Moves furniture that already stands in the house, with everything on it, or puts a piece away.
 * SelectPlaceTarget() finds the piece by targetInstance and holds it. SetPlaceProp() then makes
 * the new places final, ResetPlaceProp() restores those remembered in Placement, and
 * RetrievalProp() takes the piece out of the room. They empty the player's hand through Release(),
 * so a null targetCtrl means that nothing is held. EndTurn() leaves the state unless it was opened
 * with its button.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelect.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/FurnitureData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/foundation/LayerDef.h"
#include "game/net/requests/HouseRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/wire/Common.h"
#include "schema/wire/Interior.h"

UIStatePlaceIndoorSelect::UIStatePlaceIndoorSelect(Identity* targetIdentity, bool placeButton, bool modeChange)
    : UIStateHoldFurniture(UIState::PlaceIndoorSelect), modeChange(modeChange) {
  if (targetIdentity) targetInstance = targetIdentity->ID();
  placeButtonMode = placeButton;
}

void UIStatePlaceIndoorSelect::Enter() {
  UIStateHoldFurniture::Enter();
  EnterMoveMode(false, modeChange);
  // Only after a long press is there already a piece to pick up. In the other modes the player
  // taps one first.
  if (!placeButtonMode && !modeChange) SelectPlaceTarget();
}

void UIStatePlaceIndoorSelect::Leave() {
  // After a confirmed move nothing is held any more, so this undoes only an unconfirmed one.
  ResetPlaceProp();
  LeaveMoveMode();
  UIStateHoldFurniture::Leave();
}

void UIStatePlaceIndoorSelect::SelectPlaceTarget() {
  UIManager::Instance().DeselectObject();
  auto piece = FurnitureManager::Instance().Ctrls.Find(targetInstance);
  // A piece on a wall starts at the height at which it already hangs.
  if (piece) Hold(piece, piece->Data->PlaceHeight);
}

InputResult UIStatePlaceIndoorSelect::OnTouchEnd(const Ray& ray, const Vector3&) {
  if (engine::SceneObject* tapped = TappedObject(ray)) {
    auto* identity = tapped->GetComponent<Identity>();
    if (identity && identity->ID().Type() == IdentifierType::Furniture) {
      // The piece held so far is settled before Hold() replaces it. Otherwise it would stay where
      // it was dragged, without a request to the server.
      SetPlaceProp();
      targetInstance = identity->ID();
      SelectPlaceTarget();
      if (targetObj) ShowBar();
    }
  } else if (targetObj && (!dragWorld || (noHitObject && Aim(posData, ray, LayerDef::maskForGround)))) {
    Settle();
  }
  EndTouch();
  // If the piece could not be picked up after a long press, there is no button to end this state with.
  if (!targetCtrl && !modeChange) EndTurn();
  return InputResult::Override;
}

// Leaves the held pieces in their new places, without waiting for the server's answer. If they do not fit there, they
// go back.
void UIStatePlaceIndoorSelect::SetPlaceProp() {
  if (!isPlaceable || !targetObj) return ResetPlaceProp();
  PlayPlaceFx(posData.AreaSize->Width());
  // Kept in a local, because setting down the held piece changes its data before the pieces on it
  // are handled.
  const float heightBefore = targetCtrl->Data->PlaceHeight;
  auto setDown = [&](const Piece& piece) {
    GridPos cell = piece->Placement.GridPos;
    // Each carried piece keeps its distance to the held one. If a table at height 0 moves to
    // checkHeight 0.2, a lamp on it at 0.8 gets 0.2 + (0.8 - 0) = 1.0.
    auto pos = PositionOf(cell, checkHeight + (piece->Data->PlaceHeight - heightBefore));
    Direction direction = piece->Placement.Direction;
    NetworkHelper::SendDecoItemMove(piece->ID().No(), pos, direction);
    piece->Data->SetPos(*pos, direction);
    piece->Relocate(cell);
    // The new place becomes the origin, to which ResetPlaceProp() returns the piece after a later,
    // cancelled move.
    piece->Placement.SetOrigin(cell, direction, 0);
    piece->Placement.SetOriginHeight(piece->Data->PlaceHeight);
  };
  setDown(targetCtrl);
  for (const Piece& carried : loadableCtrls) setDown(carried);
  // Has to come after the loop, because it clears targetCtrl and loadableCtrls.
  Release();
}

void UIStatePlaceIndoorSelect::ResetPlaceProp() {
  if (!targetCtrl) return;
  auto putBack = [](const Piece& piece) {
    if (!piece->Loaded) return;
    piece->Placement.SetGridPos(piece->Placement.OriginPos);
    piece->Placement.SetDirection(piece->Placement.OriginDir);
    piece->UpdatePlacePhysics(false, piece->Placement.OriginHeight);
    piece->SetIndoorPlaceGrid();
  };
  putBack(targetCtrl);
  for (const Piece& carried : loadableCtrls) putBack(carried);
  Release();
}

void UIStatePlaceIndoorSelect::Release() {
  LetGo();
  HideMoveSupport();
  ShowGrids(false);
  targetCtrl = nullptr;
  loadableCtrls.clear();
}

void UIStatePlaceIndoorSelect::EndTurn() const {
  if (!placeButtonMode) UIManager::Instance().ChangeToBasicState();
}

void UIStatePlaceIndoorSelect::OkPlace() {
  SetPlaceProp();
  EndTurn();
}

void UIStatePlaceIndoorSelect::CancelPlace() {
  ResetPlaceProp();
  EndTurn();
}

// Called when the request to store a piece has ended. If the piece is still in the room, it is shown there again.
static void RespawnIfStillInRoom(InstanceID id) {
  FurnitureManager& furniture = FurnitureManager::Instance();
  auto room = InteriorManager::Instance().Find<HouseInteriorController>();
  // There is nothing to restore if no house interior is found or the piece already has a
  // controller.
  if (!room || furniture.Ctrls.Find(id)) return;
  for (const auto& item : room->Data->DecoList) {
    if (item->ItemNo() != id.No()) continue;
    // If the player already holds a new piece, Spawn() would turn it into the stored one, so the new piece is dropped
    // first.
    if (furniture.Ctrls.Find({id.Type()})) UIManager::Instance().ChangeToBasicState();
    furniture.Spawn(*item);
    return;
  }
}

void UIStatePlaceIndoorSelect::RetrievalProp() {
  // A piece that carries others cannot be put away.
  if (!targetCtrl || !loadableCtrls.empty()) return;
  auto prosperity = Me().Prosperity;
  // The ID is copied because targetInstance is zeroed below, before the answer. The callback does
  // without `this`, since EndTurn() may have ended the state by then.
  auto onAnswer = [prosperity, id = targetInstance] {
    RespawnIfStillInRoom(id);
    ShowHouseTooltip(prosperity);
  };
  NetworkHelper::SendDecoItemRemove(targetInstance.No(), {})->Releasing(NetworkHelper::Guard(onAnswer));
  Release();
  // The model disappears at once, and the callback above brings it back if the room's data still
  // lists it. Release() goes first, while the piece still exists to lose its highlighting.
  FurnitureManager::Instance().Despawn(targetInstance);
  targetInstance.id = 0;
  EndTurn();
}
