/*
 * Lets the player pick an unworn piece for one body part, or take off the current one, and sends
 * the choice to the server. Each time the screen opens, it builds the list from the player's
 * equipment and gives the cells a pointer back to the screen, through which their clicks arrive.
 * Equipping and unequipping share isWaiting_, so one request runs at a time, and the screen hides
 * on success. The player's own character is dressed before the answer and restored on failure, but
 * undressed only after success.
 */
#include "game/ui/screens/avatar/EquipmentSelectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Guarded.h"
#include "engine/widgets/Panel.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/jobs/player/ProfileJobs.h"
#include "game/net/requests/EquipmentRequests.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/avatar/EquipmentSlots.h"
#include "schema/wire/Equipment.h"

static const engine::Declares<EquipmentSelectWidget, PopupBaseType1> declaredEquipmentSelectWidget(
    "EquipmentSelectWidget", [](auto& type) {
      type.Field("grid", &EquipmentSelectWidget::grid);
      type.Field("btnUnequip", &EquipmentSelectWidget::btnUnequip);
      type.Operation("OnClickUnequip", &EquipmentSelectWidget::OnClickUnequip);
      type.Operation("OnClickClose", &EquipmentSelectWidget::OnClickClose);
    });

// Whether the character can show the new clothes with a gesture. It cannot while sitting or lying.
static bool CanShowOff(const MyAvatarData& me) { return me.Character && !me.Character->IsOccupyingProp(); }

void EquipmentSelectWidget::Start() { SetupViewTransform(object->At("Child")); }

void EquipmentSelectWidget::OnUpdateView() {
  UseBackscreen(GetComponent<engine::Panel>(), [this] { OnClickClose(); }, true);
  btnUnequip->enableButton = CurEquip != nullptr;
  // The screen can be opened again, so a selection or a pending flag from the last time must not
  // carry over.
  curCellData = nullptr;
  isWaiting_ = false;
  std::vector<std::shared_ptr<EquipmentSelectCellData>> cells;
  for (const auto& piece : Me().Equipment->GetEquipments(SelectSocket)) {
    // Worn pieces are left out whoever wears them, including the one in CurEquip.
    if (piece->Data->Owner() != Kivra::EquipOwner::None) continue;
    cells.push_back(std::make_shared<EquipmentSelectCellData>(piece));
    cells.back()->widget = this;
  }
  grid->Fill(cells);
  viewTransform->At("Empty")->SetActive(cells.empty());
}

// Does nothing before the first choice, so OnClickSelected can call it for the old cell and then
// for the new one.
void EquipmentSelectWidget::MarkCurrent(bool isSelected) {
  if (!curCellData) return;
  curCellData->Selected = isSelected;
  grid->UpdateItem(curCellData->Index);
}

void EquipmentSelectWidget::OnClickSelected(std::shared_ptr<EquipmentSelectCellData> cell) {
  // The exchange tests and sets the flag in one step, so a second tap is ignored. It comes last,
  // so a tap on a screen that is not expanded leaves the flag alone.
  if (!IsExpanded() || std::exchange(isWaiting_, true)) return;
  MarkCurrent(false);
  curCellData = cell;
  MarkCurrent(true);

  auto request = NetworkHelper::SendEquipUpdateAllReq(true, cell->EquipmentData->ID(), TargetOwner, TargetOwnerID);
  if (TargetOwner == Kivra::EquipOwner::Player) {
    MyAvatarData& me = Me();
    // The look is copied here, before EquipEquipment below changes it; copied later, it would
    // already contain the new piece and a failure could not undo it.
    request->OnFailure([look = me.Appearence, earlier = *me.Appearence](const std::string&) {
      look->CopyFrom(earlier);
      Jobs::DressPlayerAsStored();
    });
    CharacterHelper::EquipEquipment(me, cell->EquipmentData->Data->Ref(), CanShowOff(me));
  }
  // The guard clears isWaiting_. Without it, a refused choice would leave the screen ignoring
  // further choices until it is opened again.
  request->Releasing(Waiting())->OnSuccess(object, [this] { Hide(); });
}

void EquipmentSelectWidget::OnClickUnequip() {
  if (!CurEquip || !IsExpanded() || std::exchange(isWaiting_, true)) return;
  auto request = NetworkHelper::SendEquipUpdateAllReq(false, CurEquip->ID(), TargetOwner, TargetOwnerID);
  if (TargetOwner == Kivra::EquipOwner::Player) {
    // The design id is captured by value and the avatar is fetched anew, because the answer may
    // come when the screen or the avatar is gone.
    request->OnSuccess([refID = CurEquip->Data->Ref()] {
      auto me = DataManager::Instance().MyAvatar;
      if (!me) return;
      CharacterHelper::UnequipEquipment(*me, refID, CanShowOff(*me));
      // Observers were told of the change while the avatar still had the piece, so they are told again.
      Jobs::ShareAppearance();
      me->Equipment->EquipmentChangedAt.Touch();
    });
  }
  request->Releasing(Waiting())->OnSuccess(object, [this] { Hide(); });
}

NetworkHelper::Guard EquipmentSelectWidget::Waiting() {
  return NetworkHelper::Guard(engine::Guarded(this, [this] { isWaiting_ = false; }));
}

void EquipmentSelectWidget::OnClickClose() {
  if (IsExpanded()) Hide();
}
