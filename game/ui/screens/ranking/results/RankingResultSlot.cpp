/*
 * Draws one ended ranking and sends the request for its reward. UpdateView keeps the record that
 * it draws, and OnClickCollect takes the category and the turn from it. The click handler leaves
 * the record and the button as they are: they change when RankingResultWidget is told of the new
 * state and builds its rows again.
 */
#include "game/ui/screens/ranking/results/RankingResultSlot.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/LockableBase.h"
#include "game/net/NetMessageContext.h"
#include "game/net/requests/RankingRequests.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/buttons/TButtonEnabler.h"
#include "game/ui/screens/shared/Crowns.h"
#include "schema/design/Ranking.h"
#include "schema/wire/Ranking.h"

using engine::SceneObject;

static const engine::Declares<RankingResultSlot> declaredRankingResultSlot("RankingResultSlot", [](auto& type) {
  type.Operation("OnClickCollect", &RankingResultSlot::OnClickCollect);
});

// The name and the icon of a ranking.
struct CategorySign {
  const char *name, *sprite;
};
static CategorySign SignOf(Kivra::Blueprint::RankingCategory category) {
  // The place in this table is the number of the category, so the order must follow the values of
  // RankingCategory.
  constexpr CategorySign kSigns[] = {{"", "Ranking_TapIc"},
                                     {"FameRanking_Title", "Category_Title_01"},
                                     {"Ranking_Week", "Category_Title_03"},
                                     {"Ranking_CategoryPondFish", "Ranking_TapIc"},
                                     {"Ranking_CategorySupply", "Ranking_TapIc"},
                                     {"Title_Packaging_Leaderboard_02", "Category_Title_04"},
                                     {"Title_Prosperity_Leaderboard_01", "Category_Title_05"},
                                     {"Star_Seed", "Category_Title_11"}};
  auto number = static_cast<std::size_t>(category);
  // A number past the end falls back to entry 0, and so does a negative one, which the cast makes
  // huge. With eight entries, 7 is the highest number that is used as it is.
  return kSigns[number < std::size(kSigns) ? number : 0];
}

void RankingResultSlot::UpdateView(const std::shared_ptr<Kivra::RankingResultRecord>& result) {
  result_ = result;
  SceneObject *ranking = object->At("Child/LView"), *place = object->At("Child/RView");
  CategorySign sign = SignOf(result->Category());
  ranking->At<engine::Sprite>("Icon")->spriteName = sign.sprite;
  ranking->At<engine::Label>("Label")->text = StringUtil::GetUIString(sign.name);
  place->At<engine::Label>("LabelRank")->text = StringUtil::GetUIString("Ranking_Rank", std::to_string(result->Rank()));
  ShowCrown(*place->At("Crown"), result->Rank());
  // Only a pending reward can be collected. Every other state disables the button and gives it the
  // text of a completed one.
  bool isPending = result->RewardCollectState() == Kivra::RankingRewardCollectState::Pending;
  place->At<TButtonEnabler>("Button")->enableButton = isPending;
  place->At<engine::Label>("Button/Label")->text =
      StringUtil::GetUIString(isPending ? "Ranking_Result_Collect" : "Ranking_Result_Complete");
}

void RankingResultSlot::OnClickCollect() {
  // The record is tested first, because a lock taken here without a request to follow would not be
  // given back. While a request holds the lock, further clicks do nothing.
  if (!result_ || !LockStorage::Ranking->TryLock()) return;
  engine::Vector2 place = GUIUtil::UIWorldToUIScreenPoint(object->Position());
  NetworkHelper::SendRankingRewardCollect(result_->Category(), result_->TurnId(), place)->Unlock(LockStorage::Ranking);
}
