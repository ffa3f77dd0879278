/*
 * Shows marks on two props while rewards are waiting. Changes in the player's data lead to a new
 * check, and only props in the player's own town show anything. The statue considers achievements
 * and both collections, the building achievements alone.
 */
#include "game/world/props/AchievementProps.h"

#include "engine/scene/Declare.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/services/TipIconManager.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/wire/Achievement.h"

#include <algorithm>

static const engine::Declares<AchievementStatue> declaredAchievementStatue("AchievementStatue");
static const engine::Declares<ChallengeBuild> declaredChallengeBuild("ChallengeBuild");

bool AchievementStatue::IsCollectable() {
  const MyAvatarData& me = Me();
  return ChallengeBuild::HasAchievements() || me.EnableRewardClothCollection() || me.EnableRewardFurnitureCollection();
}

bool AchievementStatue::HasBird() const { return birdNest && birdNest->HasBird(); }

void AchievementStatue::UpdateActionMark(bool show) {
  UpdateTipIcon(TipIconType::AchievementStatue, show);
  UpdateBird(show);
}

void AchievementStatue::OnTownLoaded() {
  // In another town the mark is cleared at once and nothing is watched.
  if (!IsInMyTown()) return UpdateActionMark(false);
  const MyAvatarData& me = Me();
  // There is one watch for each of the three conditions in IsCollectable(); a condition added
  // there needs its own watch here.
  Watch(me.AchievementUpdatedAt);
  Watch(me.ClothCollectionUpdatedAt);
  Watch(me.FurnitureCollectionUpdatedAt);
}

bool ChallengeBuild::HasAchievements() {
  return std::ranges::any_of(Me().Achievements, [](const auto& achievement) {
    // A single achievement in the Closed state is enough; an empty list gives false.
    return achievement->State() == Kivra::AchievementState::Closed;
  });
}

void ChallengeBuild::OnTownLoaded() {
  // The subscription captures `this`, so it is tied to `whileInTown_` to limit its life.
  Me().AchievementUpdatedAt.Subscribe([this] { UpdateChangeState(); }).EndWith(whileInTown_);
}

void ChallengeBuild::UpdateChangeState() {
  if (IsInMyTown() && HasAchievements()) {
    ShowChanllengeTips();
  } else {
    HideChallengerTips();
  }
}

void ChallengeBuild::ShowChanllengeTips() {
  if (IsInMyTown()) ShowFollowWidget(ChallengeTips, "ChallengeTipsWidget", 7.5f);
}

void ChallengeBuild::OnDisable() {
  FixedProp::OnDisable();
  HideChallengerTips();
}
