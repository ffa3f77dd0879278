/*
 * Runs the popup in which a ladder game is set up and opened. OnSetupView() fetches the shared
 * game data first, and the Watch methods then connect it to the two spinners and the option boxes.
 * For the options, a click changes only PlayerTarget, and a subscription redraws the check marks
 * from it. Buying a place and opening a game take the same lock on the game data, so one is
 * refused while the other is under way. A successful opening leads on to LadderWidget.
 */
#include "game/ui/screens/ladder/LadderSettingWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/LadderGameRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/ObservableTriggerExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/views/TSpinner.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/ladder/LadderWidget.h"
#include "schema/design/Constant.h"
#include "schema/design/MiniGame.h"
#include "schema/wire/LadderGame.h"

#include <fmt/format.h>

static const engine::Declares<LadderSettingWidget, PopupBaseType1> declaredLadderSettingWidget(
    "LadderSettingWidget", [](auto& type) { type.Operation("OnNavigateBack", &LadderSettingWidget::OnNavigateBack); });

void LadderSettingWidget::Open() { UIManager::Instance().ChangeToGUIView(kID, GUIViewOption::Default); }

void LadderSettingWidget::Start() { SetupViewTransform(object->At("DRT")); }

void LadderSettingWidget::OnNavigateBack() { UIManager::Instance().ChangeToBasicState(); }

void LadderSettingWidget::OnSetupView() {
  using ObservableTriggerExtensions::OnClickAsObservable, ObservableTriggerExtensions::OnClickWithConfirmAsObservable;
  game = DataManager::Instance().Town->LadderGame;
  WatchSlotCount();
  WatchFee();
  WatchOptions();
  auto onClick = [this](const char* button, void (LadderSettingWidget::*operation)()) {
    OnClickAsObservable(viewTransform->At(button)).Subscribe([this, operation] { (this->*operation)(); }).EndWith(this);
  };
  onClick("close", &LadderSettingWidget::OnNavigateBack);
  onClick("open", &LadderSettingWidget::OnClickOpen);
  OnClickWithConfirmAsObservable(viewTransform->At("expand/button"))
      .Subscribe([this] { OnClickBuySlot(); })
      .EndWith(this);
  engine::SceneObject* expand = viewTransform->At("expand");
  expand->SetActive(false);
  OnClickAsObservable(expand->At("close")).Subscribe([expand] { expand->SetActive(false); }).EndWith(this);
}

// ---- The number of players

bool LadderSettingWidget::CanBuySlot() const {
  // The last record is taken as the largest capacity, so the records must be in ascending order.
  // If it holds 8, a host with 7 places may buy one more and a host with 8 may not. The empty
  // check comes first because std::prev needs an element before end().
  auto& capacities = Designs().LadderGameSlot->Records();
  return !capacities.empty() && game->MaxSlotCount.Value() < std::prev(capacities.end())->second->Capacity();
}

void LadderSettingWidget::WatchSlotCount() {
  slotSpinner_ = viewTransform->At<TSpinner>("slot");
  slotSpinner_->minValue = ConstantOf(Kivra::Blueprint::ConstantType::LadderGameSlotCountDefault);
  // Runs again after a purchase: if the maximum rises from 5 to 6, the spinner moves to 6 as well.
  // The limit is raised before the value, so that the value lies within it.
  game->MaxSlotCount
      .Subscribe([this](int most) {
        slotSpinner_->maxValue = most;
        slotSpinner_->ChangeValue(most);
        ShowSlotButtons();
      })
      .EndWith(this);
  slotSpinner_->OnChangeAsObservable().Subscribe([this] { ShowSlotButtons(); }).EndWith(this);
  // Set after the subscription above, whose handler moves the spinner to the maximum. In the other
  // order, that handler could overwrite the count used last time.
  slotSpinner_->ChangeValue(game->LastSlotCount);
  slotSpinner_->OnOverflowAsObservable()
      .Subscribe([this] {
        if (!CanBuySlot()) return;
        slotSpinner_->Reset();
        ShowSlotExpansionPopup();
      })
      .EndWith(this);
}

void LadderSettingWidget::EnableButton(std::string_view path, bool isEnabled) {
  viewTransform->At<engine::Button>(path)->SetEnabled(isEnabled);
}

void LadderSettingWidget::ShowSlotButtons() {
  // At the maximum the button stays enabled while a further place is for sale, because pressing it
  // there raises the overflow that opens the purchase popup.
  EnableButton("slot/up", slotSpinner_->Value() < slotSpinner_->maxValue || CanBuySlot());
  EnableButton("slot/down", slotSpinner_->minValue < slotSpinner_->Value());
}

void LadderSettingWidget::ShowSlotExpansionPopup() {
  auto next = Designs().LadderGameSlot->Item(game->MaxSlotCount.Value() + 1);
  if (!next || game->IsLocked()) return;  // the price shown would be out of date while a place is being bought
  engine::SceneObject* expand = viewTransform->At("expand");
  expand->SetActive(true);
  for (auto [label, number] :
       {std::pair("before/value", game->MaxSlotCount.Value()), std::pair("after/value", next->Capacity()),
        std::pair("button/value", next->CrystalCost())})
    expand->At<engine::Label>(label)->text = ToNumberString(number);
}

void LadderSettingWidget::OnClickBuySlot() {
  if (!game->TryLock()) return;
  viewTransform->At("expand")->SetActive(false);
  NetworkHelper::SendLadderGameSlotAdd()->Unlock(game);
}

// ---- The fee, and who may join

void LadderSettingWidget::WatchFee() {
  auto& fees = Designs().LadderGameFee->Records();
  // Without a fee record, both fee and feeSpinner_ stay null. OnClickOpen() therefore checks fee
  // before it reads the spinner.
  if (fees.empty()) return;
  fee = std::prev(fees.end())->second;
  viewTransform->At<engine::TextureWidget>("fee/icon")->texture =
      TItem::Of(fee->ItemType(), fee->ItemID(), 1).FindPicture();
  feeSpinner_ = viewTransform->At<TSpinner>("fee");
  feeSpinner_->minValue = fee->QtyMin();
  feeSpinner_->maxValue = fee->QtyMax();
  feeSpinner_->OnChangeAsObservable().Subscribe([this] { ShowFeeButtons(); }).EndWith(this);
  feeSpinner_->ChangeValue(game->LastFeeItemCount);
  ShowFeeButtons();
}

void LadderSettingWidget::ShowFeeButtons() {
  EnableButton("fee/up", feeSpinner_->Value() < feeSpinner_->maxValue);
  EnableButton("fee/down", feeSpinner_->minValue < feeSpinner_->Value());
}

void LadderSettingWidget::WatchOptions() {
  using Target = Kivra::LadderGamePlayerTarget;
  for (auto [option, bit] : {std::pair("multiple", Target::Multiple), std::pair("friend", Target::Friend),
                             std::pair("guild", Target::Guild)}) {
    engine::SceneObject* box = viewTransform->At(fmt::format("options/{}/box", option));
    engine::SceneObject* check = box->At("check");
    int mask = static_cast<int>(bit);
    game->PlayerTarget.Subscribe([=](Target target) { check->SetActive((static_cast<int>(target) & mask) != 0); })
        .EndWith(this);
    ObservableTriggerExtensions::OnClickAsObservable(box)
        .Subscribe([this, mask] {
          // XOR flips one option and leaves the others alone: with a mask of 4, a target of 5
          // becomes 1, and the next click makes it 5 again. The result is sent with the request in
          // OnClickOpen().
          game->PlayerTarget = static_cast<Target>(static_cast<int>(game->PlayerTarget.Value()) ^ mask);
        })
        .EndWith(this);
  }
}

void LadderSettingWidget::OnClickOpen() {
  // The lock is tried last, so that a missing fee record cannot leave it taken with no request to
  // release it.
  if (!fee || !game->TryLock()) return;
  NetworkHelper::SendLadderGameOpen(static_cast<std::int16_t>(slotSpinner_->Value()), game->PlayerTarget.Value(),
                                    fee->ID(), static_cast<std::int16_t>(feeSpinner_->Value()))
      ->Unlock(game)
      ->OnSuccess(object, [] { LadderWidget::Open(); });
}
