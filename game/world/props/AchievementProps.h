#pragma once

#include "game/world/props/FixedProp.h"

// Calls the player when an achievement or a full collection waits for its reward.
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

// A sign floats over it while an achievement waits for its reward.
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
