/*
 * Shows the rooms of the work house as a sorted grid, where a room is locked, empty or holds a
 * master. UpdateView() pairs each slot record with its master and sorts the pairs;
 * MasterWorkHouseSlot::UpdateData() picks the state, switches the matching part on and leaves an
 * occupied room to MasterSlotBase. The buttons do not change the rooms themselves: they open a
 * chooser, ask a question or send a request, and the grid is rebuilt when the master data reports
 * a change.
 */
#include "game/ui/screens/masters/MasterWorkHouseWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/people/MasterData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/MasterRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/help/FAQWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/masters/MasterChoosers.h"
#include "game/ui/screens/masters/MasterDetailWidget.h"
#include "game/ui/screens/masters/MasterHiringWidget.h"
#include "game/ui/screens/masters/MasterScreens.h"
#include "game/ui/screens/shared/CoverScreen.h"
#include "schema/design/Constant.h"
#include "schema/wire/Master.h"
#include "schema/wire/MasterWork.h"

#include <algorithm>
#include <tuple>

static const engine::Declares<MasterWorkHouseWidget, PopupBaseType1> declaredMasterWorkHouseWidget(
    "MasterWorkHouseWidget", [](auto& type) {
      type.Field("masterGrid", &MasterWorkHouseWidget::masterGrid);
      type.Operation("OnClickClose", &MasterWorkHouseWidget::OnClickClose);
      type.Operation("OnClickElementExplainButton", &MasterWorkHouseWidget::OnClickElementExplainButton);
      type.Operation("OnNavigateBack", &MasterWorkHouseWidget::OnClickClose);
    });
static const engine::Declares<MasterWorkHouseSlot, MasterSlotBase> declaredMasterWorkHouseSlot(
    "MasterWorkHouseSlot", [](auto& type) {
      type.Field("Normal", &MasterWorkHouseSlot::Normal);
      type.Field("None", &MasterWorkHouseSlot::None);
      type.Field("Lock", &MasterWorkHouseSlot::Lock);
      type.Field("unlockCostCount", &MasterWorkHouseSlot::unlockCostCount);
      type.Operation("OnClickAdd", &MasterWorkHouseSlot::OnClickAdd);
      type.Operation("OnClickRemove", &MasterWorkHouseSlot::OnClickRemove);
      type.Operation("OnClickUnlock", &MasterWorkHouseSlot::OnClickUnlock);
    });

void MasterWorkHouseWidget::Start() { SetupViewTransform(object->At("Child")); }

void MasterWorkHouseWidget::OnSetupView() {
  MasterData& masters = MasterScreens::Masters();
  // Needs both stamps, since a room depends on the slot record and on the list in which its master
  // is found. Both subscriptions end when the screen is disabled.
  for (auto* stamp : {&masters.ListChangedAt, &masters.WorkSlotDataChangedAt}) {
    stamp->Skip(1).Subscribe([this] { UpdateView(); }).EndWhenDisabled(this);
  }
}

void MasterWorkHouseWidget::UpdateView() {
  const MasterData& masters = MasterScreens::Masters();
  std::vector<std::shared_ptr<MasterWorkHouseSlotCellData>> rooms;
  for (const auto& slot : masters.WorkHouseSlots()) {
    // Leaves out a room that is extended but not unlocked, unless a master is still in it; that
    // master must stay visible so that it can be moved out.
    if (slot->IsDilatation() && !slot->IsUnLock() && slot->MasterId() == 0) continue;
    // A master ID of 0 means an empty room. Find() can also give nullptr for an ID that is set,
    // and the room then counts as empty too.
    rooms.push_back(std::make_shared<MasterWorkHouseSlotCellData>(slot->MasterId() != 0 ? masters.Find(slot->MasterId())
                                                                                        : nullptr));
    rooms.back()->slotData = slot;
  }
  // False sorts before true, so unlocked rooms come first, then those with a master, then higher
  // rarities, as the minus sign turns the order round. Rarity 4 gives (false, false, -4) and comes
  // before rarity 2 with (false, false, -2); an empty unlocked room gives (false, true, 0) and
  // follows them. The stable sort keeps equal rooms in the order of their slots.
  std::ranges::stable_sort(rooms, {}, [](const auto& room) {
    return std::tuple(!room->slotData->IsUnLock(), !room->info, room->info ? -room->info->Data->Rarity() : 0);
  });
  masterGrid->Fill(rooms);
}

void MasterWorkHouseWidget::OnBeginShrink() {
  MainHUDWidget::SetDirtyNewIcon();
  // The detail view and the chooser can be opened from a room, so they close together with this
  // screen.
  WidgetManager::Instance().Hide(MasterDetailWidget::kID);
  WidgetManager::Instance().Hide(MasterChooseWidget::kID);
}

void MasterWorkHouseWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }
void MasterWorkHouseWidget::OnClickElementExplainButton() { FAQWidget::Open(6200); }

void MasterWorkHouseSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto room = std::dynamic_pointer_cast<MasterWorkHouseSlotCellData>(cellData);
  if (!room) return;
  // Stored apart from `data`, because the base class gets nullptr for a locked room, and
  // OnClickUnlock() still needs the number.
  slotNo_ = room->slotData->SlotNo();
  // When a hire ends, the master leaves the list a moment before the room is free. Until then the room is shown as
  // empty.
  state = !room->slotData->IsDilatation() ? State::Lock : room->info ? State::Normal : State::None;
  // Sets all three parts on each update, because a reused slot may still show the state of its
  // former room.
  Normal->SetActive(state == State::Normal);
  None->SetActive(state == State::None);
  Lock->SetActive(state == State::Lock);
  if (state == State::Lock) UpdateUnlockCost();
  // Passes nullptr for a locked or empty room, so the base class ends the subscription, the
  // picture and the countdown of the master shown before. The qualified name is needed; a plain
  // call would enter this method again.
  MasterSlotBase::UpdateData(state == State::Normal ? room : nullptr);
}

void MasterWorkHouseSlot::UpdateUnlockCost() {
  int price = ConstantOf(Kivra::Blueprint::ConstantType::WorkHutSlotIncrementCostCrystal);
  unlockCostCount->text = std::to_string(price);
  // The button gets the same number that the label shows, so the two cannot differ.
  TDoubleClickButton::SetPrice(unlockCostCount->object->Parent(), price);
}

void MasterWorkHouseSlot::OnClickAdd() {
  // If all masters already live in the work house, there is nobody to choose, so the player is led
  // to hiring. This also holds for an empty list, for which all_of returns true.
  if (std::ranges::all_of(MasterScreens::Masters().List, &MasterInfo::InWorkHouse))
    return MasterHiringWidget::OpenToHire();
  WidgetManager::Instance().Show(MasterChooseWidget::kID);
}

void MasterWorkHouseSlot::OnClickRemove() {
  // Passes the ID and not the record, because the list may change before the player answers.
  if (data && data->info) MasterScreens::AskToMoveOut(data->info->MasterID());
}

// Covers the screen until the answer arrives, because the button stays visible and must not send a second request.
void MasterWorkHouseSlot::OnClickUnlock() {
  NetworkHelper::SendMasterWorkSlotDilatationReq(slotNo_)->Releasing(CoverScreen(MasterWorkHouseWidget::kID));
}
