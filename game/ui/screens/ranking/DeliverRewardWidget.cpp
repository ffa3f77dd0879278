/*
 * Shows what a chosen delivery is expected to earn and sends it once the player confirms. Open
 * hands the goods to the popup, OnUpdateView turns them into reward icons through RewardsOf, and
 * OnClickDeliverExec sends the same stored data. When the request reports back, a message appears,
 * and its callback closes both this popup and the screen on which the goods were chosen.
 */
#include "game/ui/screens/ranking/DeliverRewardWidget.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Panel.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/IndividualRankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/AskPlayer.h"
#include "game/ui/screens/ranking/DeliverWidget.h"
#include "game/ui/screens/shared/CommonItemIcon.h"
#include "schema/design/Shop.h"
#include "schema/design/Stuff.h"

#include <algorithm>
#include <limits>
#include <vector>

static const engine::Declares<DeliverRewardWidget, PopupBaseType1> declaredDeliverRewardWidget(
    "DeliverRewardWidget", [](auto& type) {
      type.Field("deliverItemIcon", &DeliverRewardWidget::deliverItemIcon);
      type.Field("rewardItemIconList", &DeliverRewardWidget::rewardItemIconList);
      type.Operation("OnClickDeliverExec", &DeliverRewardWidget::OnClickDeliverExec);
      type.Operation("OnClickClose", &DeliverRewardWidget::OnClickClose);
      type.Operation("OnNavigateBack", &DeliverRewardWidget::OnClickClose);
    });

namespace {

struct DeliverRewardData {
  ItemIconType itemIconType;
  std::int32_t amount;
};

// Returns the rewards that the client expects for the delivery. The server decides on the points.
std::vector<DeliverRewardData> RewardsOf(const DeliverData& delivery) {
  // Multiplies in 64 bits and caps the result at the largest 32-bit value, so a huge delivery
  // shows the cap instead of wrapping round. With 30 each and 4 pieces it gives 120.
  auto times = [&](std::int64_t each) {
    return static_cast<std::int32_t>(
        std::min<std::int64_t>(each * delivery.Amount, std::numeric_limits<std::int32_t>::max()));
  };
  const auto& tables = Designs();
  std::vector<DeliverRewardData> rewards;
  // Goods without a design record add no experience or coins, but the search for points below
  // still runs.
  if (auto stuff = tables.Stuff->Item(delivery.ItemRefId)) {
    rewards.push_back({ItemIconType::Exp, times(stuff->NpcOrderExp())});
    rewards.push_back({ItemIconType::Coin, times(stuff->NpcOrderCoin())});
  }
  for (const auto& [id, item] : tables.ExchangableBarnItem->Records()) {
    if (item->StuffId() != delivery.ItemRefId) continue;
    rewards.push_back({ItemIconType::EventPoints, times(item->Cost())});
    // At most one points reward is added, from the first record that matches the goods.
    break;
  }
  return rewards;
}

}  // namespace

void DeliverRewardWidget::Open(const DeliverData& delivery) {
  WidgetManager::Instance().Show<DeliverRewardWidget>([&](auto* popup) { popup->SetDeliverData(delivery); });
}

void DeliverRewardWidget::Start() { SetupViewTransform(object->At("Child")); }

void DeliverRewardWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void DeliverRewardWidget::OnUpdateView() {
  deliverItemIcon->SetStuffItem(data.ItemRefId, data.Amount);
  std::size_t shown = 0;
  const std::vector<DeliverRewardData> rewards = RewardsOf(data);
  for (engine::SceneObject* icon : rewardItemIconList->Children()) {
    // Rewards fill the icons in child order, and icons left over are switched off. With two
    // rewards and three icons, the third is hidden.
    icon->SetActive(shown < rewards.size());
    if (shown >= rewards.size()) continue;
    const auto& reward = rewards[shown++];
    icon->GetComponent<CommonItemIcon>()->SetItem(reward.itemIconType, 0, reward.amount);
  }
  rewardItemIconList->GetComponent<engine::Grid>()->Reposition();
}

void DeliverRewardWidget::OnClickDeliverExec() {
  // Clicks count only while the popup is expanded and no answer to a delivery has arrived yet.
  if (!IsExpanded() || isDelivered_) return;
  // The popup may be gone when the answer comes, so the callback tests its reference before it
  // sets the flag. The message is shown either way.
  auto done = [screen = engine::Ref(this)](auto) {
    if (screen) screen->isDelivered_ = true;  // the message covers the button only a moment later
    // Captures nothing and finds both screens by their IDs, so it does not depend on this popup
    // still existing.
    auto close = [] {
      WidgetManager::Instance().Hide(kID);
      WidgetManager::Instance().TryWith<DeliverWidget>(DeliverWidget::kID,
                                                       [](auto* choice) { choice->OnClickClose(); });
    };
    AskPlayer::Tell(StringUtil::GetUIString("Individual_Ranking_Deliver_Complete"), close);
  };
  NetworkHelper::Pay([this, done] {
    return IndividualRankingMatch::NetworkHelper::SendIndividualRankingDeliver(data.RankingId, data.ItemRefId,
                                                                               data.Amount, done);
  });
}
