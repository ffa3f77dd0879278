/*
 * Draws one range of places with its prizes. UpdateView picks the look for the player's own range
 * or for another, then SetRewardView gathers the prizes in one list and deals them out to the
 * cells. The order of gathering matters: money comes first, then luck, and items get only the room
 * that is left.
 */
#include "game/ui/screens/ranking/results/RankingRewardSlot.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/framework/views/items/TItemTooltip.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/wire/Common.h"
#include "schema/wire/Ranking.h"

#include <string>
#include <vector>

using engine::SceneObject;
using Luck = TItemTooltip::LuckSubItem;

static const engine::Declares<RankingRewardSlot> declaredRankingRewardSlot("RankingRewardSlot");

namespace {

// What one cell shows. The picture and the amount are drawn, while the type, itemRef and luck go
// to the tooltip. For money, itemRef stays 0 and luck stays NONE.
struct Prize {
  std::shared_ptr<engine::Texture> picture;
  std::string amount;
  TItemType type;
  std::int32_t itemRef = 0;
  Luck luck = Luck::NONE;
};

void AddMoney(std::vector<Prize>& prizes, const Kivra::RankingReward& reward) {
  const TItem money[] = {{TItemType::Coin, 0, reward.Coin()},
                         {TItemType::Crystal, 0, reward.Crystal()},
                         {TItemType::Heart, 0, reward.Heart()}};
  for (const TItem& item : money) {
    // A currency that the reward does not contain is left out, so that it takes no cell and no
    // room from the items.
    if (item.count != 0) prizes.push_back({item.Picture(), ToNumberString(item.count), item.type});
  }
}

// Adds the higher chances for star fruits. `reward` has them in hundredths of a percent.
void AddLuck(std::vector<Prize>& prizes, const Kivra::RankingReward& reward) {
  const struct {
    int bonus;
    const char* picture;
    Luck luck;
  } kinds[] = {{reward.RankingAddGolden(), "Crop_StarFruit_Gold", Luck::GOLD},
               {reward.RankingAddSliver(), "Crop_StarFruit_Silver", Luck::SILVER},
               {reward.RankingAddEmerald(), "Crop_StarFruit_Emerald", Luck::EMERALD},
               {reward.RankingAddSapphire(), "Crop_StarFruit_Sapphire", Luck::SAPPHIRE},
               {reward.RankingAddGlass(), "Crop_StarFruit_Glass", Luck::GLASS}};
  for (const auto& kind : kinds) {
    if (kind.bonus <= 0) continue;
    // Dividing by 100.0 instead of 100 keeps the fraction: a bonus of 250 becomes 2.5 and is
    // written as 2.50%.
    std::string amount = StringUtil::GetUIString("StarProduct_LandPointRanking_Probability_Symbol") +
                         ToNumberString(kind.bonus / 100.0, "F2") + "%";
    prizes.push_back(
        {ResourceHelper::GetItemIconTextureByName(kind.picture), amount, TItemType::LuckPoint, 0, kind.luck});
  }
}

// Adds items while there are fewer than three rewards in all.
void AddThings(std::vector<Prize>& prizes, const Kivra::RankingReward& reward) {
  constexpr std::size_t kMost = 3;
  auto add = [&](TItemType type, const auto& things) {
    for (const auto& thing : things) {
      // The size includes money and luck: after coins and crystals one item still fits, after
      // three entries none. The return leaves only this lambda, so the calls for the later kinds
      // still run and stop at the same test. When room is short, equipment therefore goes before
      // furniture, and furniture before stuff.
      if (prizes.size() >= kMost) return;
      TItem item{type, thing->ItemRef(), thing->Count()};
      prizes.push_back({item.Picture(), ToNumberString(item.count), type, item.itemRef});
    }
  };
  add(TItemType::Equipment, reward.Equipment());
  add(TItemType::Furniture, reward.Furniture());
  add(TItemType::Stuff, reward.Stuff());
}

std::string RankText(std::int32_t rank) { return StringUtil::GetUIString("Ranking_Rank", std::to_string(rank)); }

}  // namespace

void RankingRewardSlot::UpdateView(const Kivra::RankingReward& reward, std::int32_t myRank) const {
  SceneObject* child = object->At("Child");
  // Both ends belong to the range. A rank of 0, for a player without a place, lies outside any
  // range that starts at 1 or later.
  bool isMine = reward.RankMin() <= myRank && myRank <= reward.RankMax();
  child->At("BG/Mine")->SetActive(isMine);
  child->At("BG/Other")->SetActive(!isMine);
  std::string ranks = RankText(reward.RankMin());
  // A range of a single place shows one rank. For 4 to 10, the texts of both ranks are joined with
  // "~".
  if (reward.RankMax() != reward.RankMin()) ranks += "~" + RankText(reward.RankMax());
  child->At<engine::Label>(isMine ? "BG/Mine/LabelRank" : "BG/Other/LabelRank")->text = ranks;
  ShowCrown(*child->At("Crown"), reward.RankMin());
  SetRewardView(reward);
}

void RankingRewardSlot::SetRewardView(const Kivra::RankingReward& reward) const {
  std::vector<Prize> prizes;
  AddMoney(prizes, reward);
  AddLuck(prizes, reward);
  AddThings(prizes, reward);
  std::size_t shown = 0;
  for (SceneObject* cell : object->At("Child/Reward")->Children()) {
    cell->SetActive(shown < prizes.size());
    // All prizes are dealt out, and reading on would run past the list. With two prizes and three
    // cells, the third cell is switched off and skipped. Prizes beyond the last cell are not
    // drawn.
    if (shown == prizes.size()) continue;
    const Prize& prize = prizes[shown++];
    cell->At<engine::TextureWidget>("Icon")->texture = prize.picture;
    cell->At<engine::Label>("Label")->text = prize.amount;
    cell->At<TItemTooltip>("BG")->SetItem(prize.type, prize.itemRef, prize.luck);
  }
  object->At<engine::Grid>("Child/Reward")->Reposition();
}
