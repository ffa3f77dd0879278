#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"

#include <string>

// What three of the tip icons show beyond their picture. Each lies beside its TipIcon.

class TipIconAddinForGuildRace final : public engine::Component {
 public:
  void Awake() override;
};

class TipIconAddinForLadderGame final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override;
};

// Counts down the time in which the game can still be joined.
class TipIconAddinForLemurGame final : public engine::Component {
 public:
  void OnEnable() override;

 private:
  void SetupView();
  engine::Routine CountDown(engine::DateTime joinEndAt);
  // Without a time it shows its check mark.
  void ShowTime(std::string time);
};
