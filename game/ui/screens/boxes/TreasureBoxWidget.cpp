/*
 * Shows how a box can be opened and carries out the player's choice. Open() switches to the view
 * and hands it the box, from which OnUpdateView() picks the button and the message. OnClickOk()
 * closes the view, checks the player's daily state and then collects, with an advert or a server
 * request. A closed box has to be opened on the server before its contents are collected.
 */
#include "game/ui/screens/boxes/TreasureBoxWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/TreasureBoxRequests.h"
#include "game/services/adverts/RewardAds.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/boxes/ProbabilityWidget.h"
#include "game/world/finds/TreasureBoxManager.h"
#include "schema/design/Constant.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/TreasureBox.h"

using Kivra::Blueprint::TreasureBoxType;

static const engine::Declares<TreasureBoxWidget, PopupBaseType1> declaredTreasureBoxWidget(
    "TreasureBoxWidget", [](auto& type) {
      type.Operation("OnClickOk", &TreasureBoxWidget::OnClickOk);
      type.Operation("OnClickProbability", &TreasureBoxWidget::OnClickProbability);
      type.Operation("OnClickCancel", &TreasureBoxWidget::OnClickCancel);
      type.Operation("OnNavigateBack", &TreasureBoxWidget::OnClickCancel);
    });

namespace {

// Ties each type to its button under "Buttons" and to its message. OnUpdateView() walks the whole
// table, so the buttons of the other types are hidden.
constexpr struct {
  TreasureBoxType type;
  const char *button, *message;
} kWaysToOpen[] = {{TreasureBoxType::Free, "OK", "TreasureBox_Free_Desc"},
                   {TreasureBoxType::AD, "Watch", "TreasureBox_AD_Desc"},
                   {TreasureBoxType::Crystal, "Crystal", "TreasureBox_Crystal_Desc"}};

bool HasAdvert() { return RewardAds::Find() && RewardAds::Find()->IsReadyTresureBoxAd(); }

void Tell(AlertMessageType type, std::string_view key) { WidgetManager::Instance().Alert(type, key); }

// Plays an advert if one is ready. The box gives its contents afterwards.
void WatchAdvert() {
  // The advert is tested again here because this can run after the server's answer to the opening,
  // when the advert may no longer be ready.
  if (!HasAdvert()) return Tell(AlertMessageType::Info, "Waiting_Advertisement");
  RewardAds::Find()->PlayTreasureBoxAd(TreasureBoxManager::Instance().currnetBoxID);
}

}  // namespace

void TreasureBoxWidget::Open(std::shared_ptr<TreasureBoxData> box) {
  // The lambda holds its own shared pointer, so the box stays alive until the view has taken it.
  UIManager::Instance().ChangeToGUIView<TreasureBoxWidget>(
      [box](TreasureBoxWidget& view) { view.SetTreasureBoxInfo(box); });
}

void TreasureBoxWidget::Start() { SetupViewTransform(object->At("Child")); }

void TreasureBoxWidget::OnUpdateView() {
  if (!treasureBoxdata || !treasureBoxdata->TreasureBoxRef) return;
  const MyAvatarData& me = Me();
  TreasureBoxType type = treasureBoxdata->TreasureBoxRef->Type();
  std::string message = "TreasureBox_Crystal_Desc";
  for (const auto& way : kWaysToOpen) {
    viewTransform->At("Buttons")->At(way.button)->SetActive(way.type == type);
    if (way.type == type) message = way.message;
  }
  message = StringUtil::GetUIString(message);
  // A limit of one needs no counter. With a limit of 5 and 2 boxes opened, the text gets 3 and 5.
  if (me.TreasureBox && me.TreasureBox->MaxOpenNumber() > 1) {
    int most = me.TreasureBox->MaxOpenNumber();
    message +=
        "\n" + StringUtil::GetUIString("TreasureBox_Counting", std::to_string(most - me.TreasureBox->OpenNumber()),
                                       std::to_string(most));
  }
  viewTransform->At<engine::Label>("Message")->text = message;

  int cost = ConstantOf(Kivra::Blueprint::ConstantType::TreasureBoxOpenCost);
  viewTransform->At<engine::Label>("Buttons/Crystal/Label")->text = ToNumberString(cost);
  // The price and the button's state are set for every type, but they show only when the crystal
  // button is visible.
  viewTransform->At<TButtonEnabler>("Buttons/Crystal")->enableButton = me.Money->Crystal() >= cost;
}

void TreasureBoxWidget::OnClickOk() {
  if (!IsExpanded() || !treasureBoxdata) return;
  // Keeps the box in a local variable, because the view is left on the next line and the rest must
  // not depend on its fields.
  auto box = treasureBoxdata;
  UIManager::Instance().ChangeToBasicState();
  auto today = Me().TreasureBox;
  if (!today || !box->TreasureBoxRef) return;
  // The player is done when the count has reached the limit, as with 5 of 5, or when the record
  // has expired by the server's time. This is tested before the claimed state, so its message wins
  // if both apply.
  bool isOver = today->OpenNumber() >= today->MaxOpenNumber() || today->ExpirationAt() < ServerNow();
  if (isOver) return Tell(AlertMessageType::Prohibition, "Box_Opened_03");
  if (today->ClaimedState() == Kivra::TreasureBoxNewClaimedState::Claimed) {
    return Tell(AlertMessageType::Prohibition, "Box_Opened_01");
  }
  bool needsAdvert = box->TreasureBoxRef->Type() == TreasureBoxType::AD;
  // Checked before the request to open, so a box is not opened when there is no advert to go with
  // it.
  if (needsAdvert && !HasAdvert()) return Tell(AlertMessageType::Info, "Waiting_Advertisement");
  std::int32_t id = box->TreasureBoxRef->ID();
  // Copies the id and the flag instead of using the view, so it can still run after the view has
  // closed. The cast to void gives both branches the same type.
  auto collect = [=] { needsAdvert ? WatchAdvert() : void(NetworkHelper::SendTreasureBoxCollect(id, {})); };
  // The box was opened before, but its contents never came.
  if (box->TreasureBoxState == Kivra::TreasureBoxNewState::Opened) return collect();
  if (box->TreasureBoxState == Kivra::TreasureBoxNewState::Closed) {
    // Collecting waits for the opening to succeed. If that fails, no advert is played and no
    // contents are requested.
    NetworkHelper::SendTreasureBoxOpen(id)->OnSuccess(collect);
  }
}

void TreasureBoxWidget::OnClickProbability() {
  if (!IsExpanded() || !treasureBoxdata || !treasureBoxdata->TreasureBoxRef) return;
  WidgetManager::Instance().Show<TreasureProbabilityWidget>(
      [type = treasureBoxdata->TreasureBoxRef->Type()](auto* table) { table->treasureBoxType = type; });
}
