#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/props/FixedProp.h"

// The season's shop. The bird on it leaves when the shop is closed, or the player has too few tickets for anything in
// it.
class Tent final : public FixedProp {
 public:
  Tent() : FixedProp({IdentifierType::Tent}) {}

  // Returns when a season's shop next opens or closes, or DateTime::MinValue() if none will.
  static engine::DateTime GetUpcomingSeasonEventTime();
  void CheckActionMark() override;

 private:
  void OnTownLoaded() override;
  void InstallSeasonEventTimer();

  engine::Subscription timer_;
};
