/*
 * Lets the player pick one kind of goods and an amount to deliver. DeliverWidget::Open requests
 * the list and passes the answer to the presenter, which stores it, fills the icons and selects
 * the first goods. Changes of the amount go through SetDeliverAmount, which keeps the label and
 * the next button in step. OnClickNext hands the contest, the goods and the amount to
 * DeliverRewardWidget, which sends the delivery.
 */
#include "game/ui/screens/ranking/DeliverWidget.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/net/requests/IndividualRankingRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/components/input/LongKeyTarget.h"
#include "game/ui/framework/components/input/LongKeyTrigger.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/ranking/DeliverRewardWidget.h"
#include "game/ui/screens/ranking/HeaderView.h"
#include "game/ui/screens/ranking/MatchGoods.h"
#include "schema/wire/IndividualRanking.h"

#include <algorithm>
#include <limits>

static const engine::Declares<DeliverPresenter> declaredDeliverPresenter("DeliverPresenter", [](auto& type) {
  type.Field("headerView", &DeliverPresenter::headerView);
  type.Field("slots", &DeliverPresenter::slots);
  type.Field("deliverItemIcon", &DeliverPresenter::deliverItemIcon);
  type.Field("plusTrigger", &DeliverPresenter::plusTrigger);
  type.Field("minusTrigger", &DeliverPresenter::minusTrigger);
  type.Field("amountLabel", &DeliverPresenter::amountLabel);
  type.Field("nextButton", &DeliverPresenter::nextButton);
  type.Operation("OnClickPlusButton", &DeliverPresenter::OnClickPlusButton);
  type.Operation("OnClickMinusButton", &DeliverPresenter::OnClickMinusButton);
  type.Operation("OnClickMax", &DeliverPresenter::OnClickMax);
  type.Operation("OnClickMin", &DeliverPresenter::OnClickMin);
  type.Operation("OnClickNext", &DeliverPresenter::OnClickNext);
});
static const engine::Declares<DeliverWidget, PopupBaseType1> declaredDeliverWidget("DeliverWidget", [](auto& type) {
  type.Field("childTransform", &DeliverWidget::childTransform);
  type.Field("presenter", &DeliverWidget::presenter);
  type.Operation("OnClickClose", &DeliverWidget::OnClickClose);
  type.Operation("OnNavigateBack", &DeliverWidget::OnClickClose);
});

void DeliverPresenter::SetResponseData(const Kivra::IndividualRankingGetDeliverableAck& answer) {
  const auto& match = answer.IndividualRanking();
  // An answer without a contest changes nothing, so the earlier list and choice stay.
  if (!match) return;
  // Must run before the details are read, because it writes the list into the contest when all
  // goods are accepted.
  IndividualRankingMatch::ListAllGoods(*match);
  rankingId_ = match->Id();
  deliverList_ = match->IndividualRankingDetails();
  // Before Start the data is only stored, and Start draws it. Later answers redraw at once.
  if (isStarted_) UpdateDeliverList();
}

void DeliverPresenter::Start() {
  plusTrigger->SetCallback([this] { OnClickPlusButton(); });
  minusTrigger->SetCallback([this] { OnClickMinusButton(); });
  isStarted_ = true;
  UpdateDeliverList();
}

void DeliverPresenter::UpdateDeliverList() {
  using IndividualRankingMatch::IndividualRankingItemIconListData;
  std::vector<std::shared_ptr<IndividualRankingItemIconListData>> icons;
  for (const auto& goods : deliverList_) {
    icons.push_back(std::make_shared<IndividualRankingItemIconListData>(*goods));
    // Copies the reference number, because the click comes long after the loop has ended.
    icons.back()->OnClickIcon = [this, stuff = goods->StuffRef()] { SetSelectedDeliverItem(stuff); };
  }
  slots->Fill(icons);
  // Each refill returns the choice to the first goods and the amount to 0, even if the player had
  // chosen others. A reference of 0 means that nothing is selected.
  SetSelectedDeliverItem(deliverList_.empty() ? 0 : deliverList_.front()->StuffRef());
}

std::int64_t DeliverPresenter::HaveCount() const {
  // The stock is looked up on each call, so the limit follows changes while the screen is open.
  // With nothing selected it is 0, which also holds the amount at 0.
  std::int64_t held = selectedStuff_ == 0 ? 0 : Me().Stuff->FindItemByRefID(selectedStuff_);
  return std::min<std::int64_t>(held, std::numeric_limits<std::int32_t>::max());  // the most that a request can hold
}

void DeliverPresenter::SetSelectedDeliverItem(std::int32_t stuffRef) {
  selectedStuff_ = stuffRef;
  deliverItemIcon->object->SetActive(stuffRef != 0);
  if (stuffRef != 0) deliverItemIcon->SetStuffItem(stuffRef, static_cast<std::int32_t>(HaveCount()));
  // Both triggers are given the stock of the chosen goods, so they must be set again with each
  // selection.
  plusTrigger->SetDefaultValue(true, HaveCount(), 0, 1);
  minusTrigger->SetDefaultValue(false, HaveCount(), 0, 1);
  SetDeliverAmount(0);
}

void DeliverPresenter::SetDeliverAmount(std::int64_t amount) {
  deliverAmount_ = amount;
  // The cast loses nothing, because callers keep the amount between 0 and HaveCount, which is
  // capped to 32 bits.
  amountLabel->UpdateTargetValue(static_cast<std::int32_t>(amount));
  nextButton->enableButton = amount > 0;
}

// With 5 in stock, a click at 5 takes the smaller of 6 and 5 and stays at 5. In the same way,
// minus at 0 takes the larger of -1 and 0.
void DeliverPresenter::OnClickPlusButton() { SetDeliverAmount(std::min(deliverAmount_ + 1, HaveCount())); }
void DeliverPresenter::OnClickMinusButton() { SetDeliverAmount(std::max<std::int64_t>(deliverAmount_ - 1, 0)); }

void DeliverPresenter::OnClickNext() const {
  DeliverRewardWidget::Open({rankingId_, selectedStuff_, static_cast<std::int32_t>(deliverAmount_)});
}

void DeliverWidget::Open() {
  // Taken before the request goes out, so that the answer is compared with where the player was
  // when asking.
  auto isStillHere = UIManager::Instance().StillHere();
  IndividualRankingMatch::NetworkHelper::SendIndividualRankingGetDeliverable([=](auto answer) {
    if (!isStillHere()) return;
    UIManager::Instance().ChangeToBasicState();
    UIManager::Instance().ChangeToGUIView<DeliverWidget>(
        [answer](DeliverWidget& view) { view.SetResponseData(answer); });
  });
}

void DeliverWidget::SetResponseData(const std::shared_ptr<Kivra::IndividualRankingGetDeliverableAck>& answer) {
  // Without an answer the presenter is left as it is, and Start then draws an empty list.
  if (answer) presenter->SetResponseData(*answer);
}
