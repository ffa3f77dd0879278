#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/scene/Component.h"

#include <string>

// Extra components of three kinds of tip icons. Each one is on the same object as its TipIcon.

class TipIconAddinForGuildRace final : public engine::Component {
 public:
  void Awake() override;
};

class TipIconAddinForLadderGame final : public engine::Component {
 public:
  void Awake() override;
  void OnEnable() override;
};

// Shows how long the player can still join the lemur's game.
class TipIconAddinForLemurGame final : public engine::Component {
 public:
  void OnEnable() override;

 private:
  void SetupView();
  engine::Routine CountDown(engine::DateTime joinEndAt);
  // Shows a check mark if `time` is empty.
  void ShowTime(std::string time);
};
