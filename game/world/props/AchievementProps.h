#pragma once

#include "game/world/props/FixedProp.h"

// A statue that shows a mark while an achievement or a full collection has a reward for the player.
class AchievementStatue final : public FixedProp {
 public:
  AchievementStatue() : FixedProp({IdentifierType::AchievementStatue}) {}

  static bool IsCollectable();
  bool HasBird() const;
  void CheckActionMark() override { UpdateActionMark(IsInMyTown() && IsCollectable()); }
  void UpdateActionMark(bool show);

 private:
  void OnTownLoaded() override;
};

// A building that shows a sign while an achievement has a reward for the player.
class ChallengeBuild final : public FixedProp {
 public:
  ChallengeBuild() : FixedProp({}) {}

  static bool HasAchievements();
  void UpdateChangeState();
  void ShowChanllengeTips();
  void HideChallengerTips() { Discard(ChallengeTips); }

  void OnDisable() override;

  engine::Ref<engine::SceneObject> ChallengeTips;

 private:
  void OnTownLoaded() override;
};
