/*
 * Shows one offer of the rose shop and keeps it current while the cell displays it. UpdateData
 * takes over the offer, and SetupView drops the subscriptions of the previous one before it draws
 * and subscribes anew. From then on changes of tickets, lock and purchase count, a timer and the
 * countdown to the end each refresh their part of the cell. OnClickBuy locks the offer and sends
 * the purchase; the lock, the tickets and the count feed back into the buy button.
 */
#include "game/ui/screens/roses/RoseCoinShopSlot.h"

#include "engine/reactive/Observable.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/DataManager.h"
#include "game/data/events/RoseItemEventData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageTicketData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/ShopRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/OfferCrystals.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/screens/roses/RoseCoinShopWidget.h"
#include "game/ui/screens/shared/Countdown.h"
#include "schema/design/Stuff.h"
#include "schema/wire/RoseEvent.h"

#include <fmt/format.h>

#include <algorithm>

using engine::DateTime;
using engine::Label;
using engine::TimeSpan;

static const engine::Declares<RoseCoinShopSlot> declaredRoseCoinShopSlot("RoseCoinShopSlot", [](auto& type) {
  type.Operation("OnClickBuy", &RoseCoinShopSlot::OnClickBuy);
});

// Used for both the reset timer and the countdown to the end, so their labels can lag by up to
// half a second.
static constexpr double kSecondsBetweenLooks = 0.5;

void RoseCoinShopSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto cell = std::dynamic_pointer_cast<RoseCoinShopCellData>(cellData);
  // A cell of another type leaves the present offer and its subscriptions untouched.
  if (!cell) return;
  data = cell->Data;
  SetupView();
}

void RoseCoinShopSlot::SetupView() {
  // The cell is reused for other offers, and the callbacks read data through this. Without
  // clearing, each reuse would add another set of callbacks and another timer.
  disposables.Clear();
  ShowReward();
  auto& tickets = *Me().Ticket;
  tickets.FxChangedAt.Subscribe([this] { UpdateBuyButton(); }).EndWith(disposables);
  // The lock is held during a purchase, so the button goes off when it is taken and is judged anew
  // when it is released.
  data->Lock.Subscribe([this](bool) { UpdateBuyButton(); }).EndWith(disposables);
  data->BuyCount
      .Subscribe([this](int) {
        UpdatePurchaseCount();
        UpdateBuyButton();
        UpdatePurchaseCountTimer();
      })
      .EndWith(disposables);
  engine::Timer(kSecondsBetweenLooks, kSecondsBetweenLooks)
      .Subscribe([this] { UpdatePurchaseCountTimer(); })
      .EndWith(disposables);
  WatchEnd();
}

void RoseCoinShopSlot::ShowReward() {
  auto rewards = TItem::ListOf(*data->Info);
  // An offer is shown by its first reward alone. The reward is kept in the member because
  // OnClickBuy needs its type to choose the storage.
  reward = rewards.empty() ? TItem() : rewards.front();
  std::string name = reward.itemRef == 0 ? "" : reward.Name();
  object->At<engine::TextureWidget>("icon")->texture = reward.FindPicture();
  object->At<TItemTooltip>("icon")->SetItem(reward.type, reward.itemRef);
  // A reward without a reference has no name, and its name label is hidden instead of being left
  // blank.
  object->At("icon/name")->SetActive(!name.empty());
  object->At<Label>("icon/name")->text = name;
  object->At<Label>("icon/qty")->text = ToNumberString(reward.count);
  object->At<Label>("buy/value")->text = ToNumberString(data->Info->CostTicketQty());
  object->At<engine::TextureWidget>("buy/icon")->texture = TItem{TItemType::Ticket, data->Info->CostTicket()}.Picture();
}

void RoseCoinShopSlot::WatchEnd() {
  constexpr int kDaysThatAreCounted = 7;
  DateTime endAt = data->Info->EndAt();
  TimeSpan left = endAt - ServerNow();
  // With 6 days and 23 hours left the time is shown; with exactly 7 days or more it is hidden and
  // no countdown is started.
  bool isCounted = left < TimeSpan::FromDays(kDaysThatAreCounted);
  object->At("icon/soldout")->SetActive(left <= TimeSpan());
  object->At("time")->SetActive(isCounted);
  if (!isCounted) return;
  // Runs when the countdown is over, so an offer that ends while it is on screen is marked and can
  // no longer be bought.
  auto end = [this] {
    object->At("time")->SetActive(false);
    object->At("icon/soldout")->SetActive(true);
    UpdateBuyButton();
  };
  Countdown(endAt, kSecondsBetweenLooks, [this](TimeSpan time) { UpdateEventTime(time); }, end).EndWith(disposables);
}

void RoseCoinShopSlot::UpdateEventTime(TimeSpan left) const {
  // A look may come slightly after the end, so a negative rest is shown as zero.
  object->At<Label>("time/value")->text = StringUtil::GetShortTimeSpanString(std::max(left, TimeSpan()));
}

void RoseCoinShopSlot::UpdatePurchaseCountTimer() {
  auto* label = object->At<Label>("count_timer/value");
  // The smallest date stands for a purchase count with no reset time, which is shown as a dash.
  if (data->BuyResetAt == DateTime::MinValue()) {
    label->text = "-";
    return;
  }
  TimeSpan left = data->BuyResetAt - ServerNow();
  label->text = StringUtil::GetShortTimeSpanString(std::max(left, TimeSpan()));
  // Once the reset time has passed, the offer works out its count again. A changed BuyCount then
  // comes back through the subscription in SetupView and redraws count and button.
  if (left < TimeSpan()) data->UpdateBuyCount();
}

void RoseCoinShopSlot::UpdatePurchaseCount() const {
  int most = data->Info->PurchaseCount();
  // Shows what is left and not what was bought: 2 purchases out of 5 give "3/5".
  object->At<Label>("count/value")->text = fmt::format("{}/{}", most - data->BuyCount.Value(), most);
}

void RoseCoinShopSlot::UpdateBuyButton() const {
  const Kivra::RoseItemEvent& info = *data->Info;
  // All four conditions must hold. Exactly enough tickets suffice: 30 tickets pay a price of 30.
  // With a limit of 3, two earlier purchases still allow one more, and three do not.
  bool canBuy = !data->IsLocked() && info.EndAt() > ServerNow() &&
                Me().Ticket->GetCount(info.CostTicket()) >= info.CostTicketQty() &&
                data->BuyCount.Value() < info.PurchaseCount();
  object->At<TButtonEnabler>("buy")->enableButton = canBuy;
  // The price follows the whole result, so it also looks unfulfilled if the offer is locked, over
  // or used up, even with enough tickets.
  WidgetExtensions::SetFulfilled(object->At<Label>("buy/value"), canBuy);
}

void RoseCoinShopSlot::OnClickBuy() {
  auto* shop = WidgetManager::Instance().Get<RoseCoinShopWidget>();
  // TryLock comes last, so a click refused by an earlier check leaves no lock behind. Once it
  // succeeds, a second click is turned away until the request unlocks the offer.
  if (!shop || !shop->IsExpanded() || !data || !data->TryLock()) return;
  auto stuff = reward.type == TItemType::Stuff ? Designs().Stuff->Item(reward.itemRef) : nullptr;
  // Rewards other than stuff have no storage type and pass Undefined on to the overflow offer.
  auto storage = stuff ? stuff->Type() : Kivra::Blueprint::StuffType::Undefined;
  NetworkHelper::SendRoseItemEventBuy(data->RoseItemEventRefID)
      ->Unlock(data)
      ->OnOverflowStuff(OfferStorage(storage))
      ->OnOverflowClothBag(
          [] { WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "Alert_OverflowClothBag"); });
}
