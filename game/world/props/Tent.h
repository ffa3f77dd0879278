#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/props/FixedProp.h"

// The season's shop. Its bird stays while it is open and the player has the tickets for something in it.
class Tent final : public FixedProp {
 public:
  Tent() : FixedProp({IdentifierType::Tent}) {}

  // The next opening or closing; the first moment of time when there is none.
  static engine::DateTime GetUpcomingSeasonEventTime();
  void CheckActionMark() override;

 private:
  void OnTownLoaded() override;
  void InstallSeasonEventTimer();

  engine::Subscription timer_;
};
