/*
 * Plays the result of a change of fame in two phases. Expanding the pop-up compares oldFameRef,
 * which must be set by then, with the player's present tier, fills in the title, icons and
 * rewards, and starts a clip. The clip then calls back to show the particles, the rewards and the
 * button. Until isPlayEffect is cleared at the end, OnClickClose does nothing.
 */
#include "game/ui/screens/fame/FameEffectWidget.h"

#include "engine/animation/Animation.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/ParseNumber.h"
#include "game/services/SoundManager.h"
#include "game/services/log/EventLogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/fame/FameRewards.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/ranking/RankingWidget.h"
#include "schema/design/Ranking.h"
#include "schema/text/Item.h"
#include "schema/wire/Fame.h"

#include <fmt/format.h>

static const engine::Declares<FameEffectWidget, PopupBaseType1> declaredFameEffectWidget(
    "FameEffectWidget", [](auto& type) {
      using Screen = FameEffectWidget;
      type.Field("titleResults", &Screen::titleResults);
      type.Field("newNameLabel", &Screen::newNameLabel);
      type.Field("oldFameIconObj", &Screen::oldFameIconObj);
      type.Field("oldFameIcons", &Screen::oldFameIcons);
      type.Field("upParticle", &Screen::upParticle);
      type.Field("downParticle", &Screen::downParticle);
      type.Field("anim", &Screen::anim);
      type.Field("RewardBG", &Screen::RewardBG);
      type.Field("rewardTable", &Screen::rewardTable);
      type.Operation("ShowParticle", &Screen::ShowParticle);
      type.Operation("ShowReward", &Screen::ShowReward);
      type.Operation("FinishEffect", &Screen::FinishEffect);
      type.Operation("HideFameEffect", &Screen::HideFameEffect);
      type.Operation("OnClickClose", &Screen::OnClickClose);
      type.Operation("OnNavigateBack", &Screen::OnClickClose);
    });

static std::int32_t CurrentTier() { return Me().FameRefID.Value(); }

void FameEffectWidget::Start() { SetupViewTransform(object->At("Child")); }
void FameEffectWidget::OnSetupView() { UseBackscreen(GetComponent<engine::Panel>(), {}, true); }

void FameEffectWidget::OnBeginExpand() {
  isPlayEffect = true;
  curRewardCount = 0;
  UpdateTitle();
  // If the tables have no such tier, the name and icons stay as they were and the reward count
  // stays 0, so ShowReward hides its background.
  if (auto tier = Designs().Fame->Item(CurrentTier())) {
    UpdateFameInfo(*tier);
    UpdateRewardInfo(*tier);
  }
  // Comes last, because the clip calls ShowReward, which needs the count that UpdateRewardInfo has
  // set.
  PlayEffect();
}

void FameEffectWidget::UpdateTitle() {
  bool hasRisen = oldFameRef < CurrentTier();
  titleResults.at(0)->SetActive(hasRisen);
  // The second title serves both a fall and an unchanged tier, and its text tells them apart.
  titleResults.at(1)->SetActive(!hasRisen);
  std::string_view text = oldFameRef == CurrentTier() ? "FameRanking_Effect_Stay" : "FameRanking_Effect_Down";
  if (!hasRisen) titleResults.at(1)->At<engine::Label>("Label")->text = StringUtil::GetUIString(text);
}

void FameEffectWidget::UpdateFameInfo(const Kivra::Blueprint::Fame& tier) {
  constexpr float kHeight = 78, kHalfAnIcon = 50;
  auto texts = Designs().L10N.Fame->Item(tier.ID());
  newNameLabel->text = texts ? texts->ExtName() : std::string();
  int count = 0;
  TryParseNumber(tier.IconCount(), count);
  // The row moves right by half an icon for each icon fewer than three, which keeps it centred:
  // one icon gives 100, two give 50, and three give 0.
  oldFameIconObj->SetLocalPosition({count == 1 ? 2 * kHalfAnIcon : count == 2 ? kHalfAnIcon : 0, kHeight, 0});
  auto icon = ResourceHelper::GetItemIconTextureByName(tier.FameIcon());
  // With a count of 2, the slots 0 and 1 are shown and the rest hidden.
  for (int i = 0; auto& slot : oldFameIcons) {
    slot->texture = icon;
    slot->object->SetActive(i++ < count);
  }
}

void FameEffectWidget::UpdateRewardInfo(const Kivra::Blueprint::Fame& tier) {
  FameRewards rewards(tier);
  EventLogManager::Instance().OnFameReward(tier.ID(), static_cast<float>(rewards.bonusPercent), tier.RewardTicket());
  auto show = [](engine::SceneObject* child, std::shared_ptr<engine::Texture> picture, std::string amount) {
    child->At<engine::TextureWidget>("Icon")->texture = std::move(picture);
    child->At<engine::Label>("Label")->text = std::move(amount);
  };
  curRewardCount = rewards.ShowIn(
      *rewardTable->object,
      [&](auto* child, const TItem& ticket) { show(child, ticket.Picture(), std::to_string(ticket.count)); },
      [&](auto* child, int percent) { show(child, FameRewards::BonusPicture(), fmt::format("{}%", percent)); });
  // The grid is laid out after ShowIn, which has changed which children are active.
  rewardTable->Reposition();
}

void FameEffectWidget::PlayEffect() {
  bool hasRisen = oldFameRef < CurrentTier();
  // An unchanged tier shares the clip and the sound of a fall, but ShowParticle then shows
  // nothing.
  anim->Play(hasRisen ? "UIFameUp" : "UIFameDown");
  SoundManager::Instance().PlayUI(-1, hasRisen ? "2D-Avatar-LevelUp" : "2D-Avatar-MakeOver", 0.4f, false);
}

void FameEffectWidget::ShowParticle() {
  if (oldFameRef < CurrentTier()) upParticle->SetActive(true);
  if (oldFameRef > CurrentTier()) downParticle->SetActive(true);
}

void FameEffectWidget::ShowReward() {
  constexpr float kWhole = 640, kEach = 100, kHeight = 120;
  auto missing = static_cast<float>(rewardTable->object->ChildCount() - curRewardCount);
  // The background shrinks by 100 for each child without a reward: with 5 children and 3 rewards
  // it is 640 - 2 * 100 = 440 wide.
  RewardBG->SetSize({kWhole - missing * kEach, kHeight});
  RewardBG->object->SetActive(curRewardCount > 0);
  for (engine::SceneObject* reward : rewardTable->object->Children()) {
    if (reward->IsActive()) reward->GetComponent<engine::AlphaTween>()->PlayForward();
  }
}

void FameEffectWidget::FinishEffect() {
  isPlayEffect = false;
  // The HUD takes the new icon only now, when the clip has ended; there may be no HUD to update.
  if (auto* hud = WidgetManager::Instance().Get<MainHUDWidget>()) hud->UpdateFameIcon();
  anim->Stop();
  viewTransform->At("Button")->SetActive(true);
}

// Unlike OnClickClose, this works while the clip still plays, and it neither clears FameChangeList
// nor shows the alert.
void FameEffectWidget::HideFameEffect() {
  isPlayEffect = false;
  Hide();
  LeaveFameUnlessOver({RankingWidget::kID});
}

void FameEffectWidget::OnClickClose() {
  if (isPlayEffect || !IsExpanded()) return;
  Me().FameChangeList.clear();
  Hide();
  WidgetManager::Instance().Alert(AlertMessageType::Info, "FameRanking_Info_Rwd");
  LeaveFameUnlessOver({RankingWidget::kID});
}
