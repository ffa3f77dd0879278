/*
 * Shows prices, rewards and expiry messages for time orders and willow orders through one set of
 * functions. ShowReward and ShowExpireMessage test `Time` first and treat an order without it as a
 * willow order, so `Willow` must then be set. ShowReward sends nothing itself: it hands a callback
 * to the UI manager, and the close request goes out when that callback runs.
 */
#include "game/ui/screens/orders/OrderViews.h"

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarMoneyData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/foundation/scene/WidgetExtensions.h"
#include "game/net/requests/TimeOrderRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/components/buttons/TDoubleClickButton.h"
#include "game/ui/framework/views/items/TItemView.h"
#include "game/ui/screens/quests/QuestReward.h"

namespace OrderViews {

// Coins take precedence: a price of 500 coins and 20 crystals is checked against the coins alone.
// A price of 0 and 0 is compared with the crystals, so a balance of 0 is enough.
bool Price::IsAffordable() const {
  const AvatarMoneyData& money = *Me().Money;
  return Coin > 0 ? money.Coin() >= Coin : money.Crystal() >= Crystal;
}

void Price::ShowOn(engine::SceneObject* button) const {
  auto* label = button->At<engine::Label>("Label");
  label->text = ToNumberString(Coin > 0 ? Coin : Crystal);
  WidgetExtensions::SetFulfilled(label, IsAffordable());
  button->At("Coin")->SetActive(Coin > 0);
  button->At("Crystal")->SetActive(Crystal > 0);
  TDoubleClickButton::SetPrice(button, Coin > 0 ? 0 : Crystal);
}

void ShowRewardItem(TItemView& view, const TimedOrder::Design& design) {
  view.SetItem(0, 0, 0, nullptr, design.EquipmentReward, design.FurnitureReward, nullptr, nullptr, nullptr, 0);
}

void ShowReward(const TimedOrder& order) {
  TimedOrder::Design design = order.GetDesign();
  QuestReward reward{.Title = design.Title, .NpcID = design.NpcID, .Fame = design.Fame};
  // A reward that the design lacks leaves the field at the default of QuestReward.
  if (design.EquipmentReward) reward.EquipmentReward = {design.EquipmentReward};
  if (design.FurnitureReward) reward.FurnitureReward = {design.FurnitureReward};
  // Captures a copy of the order, because the callback can run after ShowReward has returned and
  // the caller's reference is gone.
  auto close = [order] {
    // If the lock is already held, a close is under way and no second request is sent.
    if (!order.Lock()->TryLock()) return;
    auto request = order.Time ? NetworkHelper::SendTimeOrderClose(order.Ref())
                              : NetworkHelper::SendWillowOrderClose(*order.Willow->WillowOrder);
    request->Unlock(order.Lock());
  };
  UIManager::Instance().ShowQuestReward(close, std::move(reward));
}

void ShowExpireMessage(const TimedOrder& order) {
  if (order.Time) {
    UIManager::Instance().ShowTimeOrderExpireMessage(order.Time);
  } else {
    UIManager::Instance().ShowWillowOrderExpireMessage(order.Willow);
  }
}

}  // namespace OrderViews
