/*
 * Turns the contest's rewards into rows of icons. RewardView::UpdateContents() wraps each reward
 * in a cell data object and gives these to its grid, whose cells receive them through
 * UpdateData(). A cell then shows its range of ranks and fills a grid of its own with one icon for
 * each entry from RewardsOf(). The icons' callbacks show and hide the tooltips.
 */
#include "game/ui/screens/ranking/RewardView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/data/player/StorageTicketData.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/shared/CommonItemIconListSlot.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

namespace IndividualRankingMatch {

static const engine::Declares<IndividualRankingRewardSlot> declaredIndividualRankingRewardSlot(
    "IndividualRankingRewardSlot", [](auto& type) {
      type.Field("rankBg", &IndividualRankingRewardSlot::rankBg);
      type.Field("rankLabel", &IndividualRankingRewardSlot::rankLabel);
      type.Field("slots", &IndividualRankingRewardSlot::slots);
    });
// The declared name differs from the name of the class, so a search for one does not find the
// other.
static const engine::Declares<RewardView> declaredRewardView("IndividualRankingRewardView", [](auto& type) {
  type.Field("slots", &RewardView::slots);
});

// Returns the rewards in the order in which they are shown: frames for the player's picture, money, then items.
static std::vector<TItem> RewardsOf(const Kivra::Blueprint::IndividualRankingReward& reward) {
  std::vector<TItem> items;
  // Frames have neither a reference nor an amount here, so both numbers are 0.
  if (reward.Icon()) items.push_back({TItemType::LvFrome, 0, 0});
  if (reward.Honor()) items.push_back({TItemType::HonorFrome, 0, 0});
  for (TItem money : {TItem{TItemType::Coin, 0, reward.EAG()}, TItem{TItemType::FreeCrystal, 0, reward.EAU()},
                      TItem{TItemType::Heart, 0, reward.Heart()}, TItem{TItemType::Ep, 0, reward.EP()}}) {
    // Leaves out money that the reward does not give. With 100 coins and 0 hearts, just the coins
    // get an icon. The lists of items below are not filtered by count.
    if (money.count > 0) items.push_back(money);
  }
  auto add = [&items](TItemType type, const auto& things) {
    for (const auto& thing : things) items.push_back({type, thing->ItemRef(), thing->Count()});
  };
  add(TItemType::Ticket, reward.Ticket());
  add(TItemType::Equipment, reward.Equipment());
  add(TItemType::EquipmentFragment, reward.EquipmentFragment());
  add(TItemType::Furniture, reward.Furniture());
  add(TItemType::Stuff, reward.Stuff());
  return items;
}

// Ep has no item reference of its own in RewardsOf(), so its tooltip is that of a ticket with the
// same count. `item` is a copy, so the icon keeps its own type.
static void ShowTips(engine::SceneObject* icon, TItem item) {
  if (item.type == TItemType::Ep) item = {TItemType::Ticket, StorageTicketData::FREE_ELPAY_TICKET_ID, item.count};
  item.ShowTooltip(icon, {.offersShortCut = true, .tellsStock = true});
}

void IndividualRankingRewardSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  auto data = std::dynamic_pointer_cast<IndividualRankingRewardData>(cellData);
  // The cast gives null for data of another type, and the cell then stays as it was.
  if (!data) return;
  const auto& reward = *data->RankingReward;
  ShowCrown(*rankBg, reward.RankMin());
  rankLabel->text = GetRankString(reward.RankMin(), reward.RankMax());
  std::vector<UIReuseGrid::Item> icons;
  for (const TItem& item : RewardsOf(reward)) {
    // The callbacks run after this loop has ended and its items are gone, so the lambda captures
    // `item` by value.
    icons.push_back(
        NormalItemIconListData::Create()
            .WithItem(item.type, item.itemRef, item.count)
            .WithCallbacks(
                {}, [item](engine::SceneObject* icon) { ShowTips(icon, item); }, [] { TItem::HideTooltip(true); })
            .Build());
  }
  slots->Fill(std::move(icons));
}

// Ranks 1 to 1 give "1", and ranks 4 to 10 give "4 - 10".
std::string IndividualRankingRewardSlot::GetRankString(int rankMin, int rankMax) {
  return rankMin == rankMax ? std::to_string(rankMin) : fmt::format("{} - {}", rankMin, rankMax);
}

void RewardView::UpdateContents(
    const std::vector<std::shared_ptr<Kivra::Blueprint::IndividualRankingReward>>& rewards) const {
  std::vector<std::shared_ptr<IndividualRankingRewardData>> rows;
  for (const auto& reward : rewards) {
    // Each row needs its own object, since the grid's cells read the reward from it when they are
    // filled. The rows keep the order of `rewards`.
    rows.push_back(std::make_shared<IndividualRankingRewardData>());
    rows.back()->RankingReward = reward;
  }
  slots->Fill(rows);
}

}  // namespace IndividualRankingMatch
