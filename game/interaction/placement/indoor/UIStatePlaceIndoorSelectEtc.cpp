/*
 * Moves wallpaper, floor coverings and partitions between numbered slots, or takes them out.
 * OnTouchEnd() stores slot, design and type of the tapped piece in targetInstance, targetRefId and
 * kind, and they stay valid after Release(), which only drops the model. Then Redraw() rebuilds
 * the room from its data, or SendReplace() asks the server for a change. A held partition is
 * missing from the room's data until Release() returns it, while a held covering is blanked only
 * in the room.
 */
#include "game/interaction/placement/indoor/UIStatePlaceIndoorSelectEtc.h"

#include "engine/scene/Guarded.h"
#include "engine/scene/SceneObject.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFurnitureData.h"
#include "game/data/town/buildings/HouseInteriorData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/net/requests/HouseRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/rooms/HouseInteriorController.h"
#include "schema/design/Building.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"
#include "schema/wire/Interior.h"

#include <cmath>

UIStatePlaceIndoorSelectEtc::UIStatePlaceIndoorSelectEtc(bool placeButton)
    : UIStateHoldCovering(UIState::PlaceIndoorSelect) {
  placeButtonMode = placeButton;
}

void UIStatePlaceIndoorSelectEtc::Enter() {
  UIStateHoldCovering::Enter();
  EnterMoveMode(true, true);
  if (auto room = Room()) {
    // Leave() reverses both calls, after a piece that is still held has been redrawn.
    room->ReleaseLinoleumWallpaper();
    room->DisableWarp();
  }
}

void UIStatePlaceIndoorSelectEtc::Leave() {
  if (targetObj) {
    // The order matters for a partition: Release() puts it back into the data from which Redraw()
    // draws.
    Release();
    Redraw(kind);
  }
  LeaveMoveMode();
  if (auto room = Room()) {
    room->CombineLinoleumWallpaper();
    room->EnableWarp();
  }
  UIStateHoldCovering::Leave();
}

InputResult UIStatePlaceIndoorSelectEtc::OnTouchEnd(const Ray& ray, const Vector3&) {
  if (engine::SceneObject* tapped = TappedObject(ray)) {
    // SetPlaceProp() may destroy the tapped object, so its numbers are read first.
    auto* identity = tapped->GetComponent<Identity>();
    InstanceID id = identity ? identity->ID() : InstanceID::InvalidID;
    std::int32_t refID = identity ? identity->refID : 0;
    SetPlaceProp();
    // Overwritten only now, because SetPlaceProp() needs the slot, design and type of the piece
    // held before.
    targetInstance = id;
    targetRefId = refID;
    kind = id.Type();
    if (IsPartition()) PickUpPartition();
    if (kind == IdentifierType::WallPaper || kind == IdentifierType::Linoleum) PickUpCovering(ray);
  }
  if (targetObj) Settle();
  EndTouch();
  return InputResult::Override;
}

void UIStatePlaceIndoorSelectEtc::PickUpPartition() {
  auto room = Room();
  const engine::SceneObject* laid = room ? room->FindPartitionBySlot(OldSlot()) : nullptr;
  // If no partition is found in this slot, nothing is held and the room stays unchanged.
  if (!laid) return;
  UIManager::Instance().DeselectObject();
  Direction facing = MathFunctions::GetDirectionFromAngle(laid->Parent()->LocalAngles().y);
  bool runsAlongZ = facing == Direction::West || facing == Direction::East;
  Vector3 at = laid->Parent()->LocalPosition();
  room->Data->RemoveParitionSlot(static_cast<std::int16_t>(OldSlot()));
  // Direction and position were read above, because `laid` may not outlive this call.
  room->RemovePartitionBySlot(OldSlot());
  // x is rounded up in both cases, z only for a partition along z. From (1.5, 2.5) such a piece
  // gets cell (2, 3), one across it (2, 2).
  Hold({static_cast<int>(std::ceil(at.x)), static_cast<int>(runsAlongZ ? std::ceil(at.z) : std::floor(at.z))},
       runsAlongZ ? Direction::East : Direction::South);
}

// Picks up the covering under the finger. The house's own covering stays, because it lies under all others.
void UIStatePlaceIndoorSelectEtc::PickUpCovering(const Ray& ray) {
  auto room = Room();
  auto point = PlaceHelper::FindGroundPoint(ray, LayerDef::maskForPlaceHang, touchExcludes);
  // A covering also stays where it is if the player's furniture has no item of its design.
  if (!room || !point || Me().Furniture->FindItemByRefID(targetRefId) == 0) return;
  bool isFloor = kind == IdentifierType::Linoleum;
  if (targetRefId == (isFloor ? room->Data->HouseRef->LinoleumID() : room->Data->HouseRef->WallPaperID())) return;
  UIManager::Instance().DeselectObject();
  // This empties the slot in the room but not in room->Data, so a later Redraw() shows the
  // covering again.
  isFloor ? room->SetLinoleumBySlot(OldSlot(), 0) : room->SetWallpaperBySlot(OldSlot(), 0);
  Hold(MathFunctions::GetGridPosByPhysicPos(*point), Direction::South);
}

void UIStatePlaceIndoorSelectEtc::Release() {
  DropModel();
  HideMoveSupport();
  // Only partitions were taken out of the data when picked up, so only they have to be added
  // again.
  if (!IsPartition() || !Room()) return;
  auto partition = std::make_shared<Kivra::Partition>();
  partition->SetSlotNo(static_cast<std::int16_t>(OldSlot()));
  partition->SetFurnitureRef(targetRefId);
  Room()->Data->AddParitions({partition});
}

void UIStatePlaceIndoorSelectEtc::Redraw(IdentifierType slots) {
  auto room = Room();
  // The answer that triggers a redraw may arrive when the house interior is gone.
  if (!room) return;
  if (slots == IdentifierType::Partition) room->SetPartition(room->Data->PartitionList);
  if (slots == IdentifierType::Linoleum) room->SetLinoleum(room->Data->LinoleumList);
  if (slots == IdentifierType::WallPaper) room->SetWallpaper(room->Data->WallpaperList);
}

// Returns a callback that redraws the slots after the server's answer, so that a refused piece is in its old slot
// again.
GOAction<>::Pointer UIStatePlaceIndoorSelectEtc::RedrawOnAnswer() const {
  // The kind is copied, since the player may hold a piece of another kind when the answer arrives.
  return GOAction<>::New()->OnAlways([slots = kind] { Redraw(slots); });
}

void UIStatePlaceIndoorSelectEtc::SetPlaceProp() {
  if (!targetObj) return;
  int slotNo = isPlaceable ? FindSlot() : 0;
  // Without a free slot the piece returns to its old one.
  if (slotNo == 0) return ResetPlaceProp();
  Release();
  // Back in its old slot a piece needs no request. Otherwise both changes go out together: moving
  // design 12 from slot 4 to slot 9 sends {9, 12} and {4, 0}, where 0 empties a slot.
  slotNo == OldSlot() ? Redraw(kind) : SendReplace({{slotNo, targetRefId}, {OldSlot(), 0}}, RedrawOnAnswer());
}

void UIStatePlaceIndoorSelectEtc::ResetPlaceProp() {
  if (!targetObj) return;
  Release();
  Redraw(kind);
  if (IsPartition()) SendReplace({{OldSlot(), targetRefId}}, nullptr);
}

void UIStatePlaceIndoorSelectEtc::OkPlace() {
  SetPlaceProp();
  if (!placeButtonMode) UIManager::Instance().ChangeToBasicState();
}

void UIStatePlaceIndoorSelectEtc::CancelPlace() {
  ResetPlaceProp();
  if (!placeButtonMode) UIManager::Instance().ChangeToBasicState();
}

void UIStatePlaceIndoorSelectEtc::RetrievalProp() {
  if (!targetObj) return;
  Release();
  // After Release() the data still has the piece in its slot, so if the server refuses, the redraw
  // shows it again.
  SendReplace({{OldSlot(), 0}}, RedrawOnAnswer());
}

void UIStatePlaceIndoorSelectEtc::RetrievalAllProp() {
  if (!targetObj) return;
  auto texts = BlueprintExtensions::L10N(Designs().Furniture->Item(targetRefId));
  std::string question = StringUtil::GetUIString("RemoveProp_Artifact_Msg") + (texts ? texts->ExtName() : "");
  // The player answers later, when the piece may already have been put down. Both callbacks
  // therefore check targetObj again.
  auto remove = [this] {
    if (targetObj) RemoveAllOfDesign();
  };
  auto keep = [this] {
    if (targetObj) ShowBar();
  };
  AskPlayer::YesOrNo(question, engine::Guarded(this, remove), engine::Guarded(this, keep));
}

void UIStatePlaceIndoorSelectEtc::RemoveAllOfDesign() {
  Release();
  auto send = IsPartition()                      ? NetworkHelper::SendPartitionRemoveByRef
              : kind == IdentifierType::Linoleum ? NetworkHelper::SendLinoleumRemoveByRef
                                                 : NetworkHelper::SendWallPaperRemoveByRef;
  // The request names a design instead of a slot, so it can change many slots, and the whole kind
  // is redrawn after the answer.
  send(targetRefId, {})->Releasing(NetworkHelper::Guard([slots = kind] { Redraw(slots); }));
}
