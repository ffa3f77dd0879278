#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

// A mark over the challenge sign while an achievement has a reward that can be claimed. Not shown on NFT land.
class ChallengeTipsWidget final : public TipsMarker {
 private:
  bool IsSeen() const override;
};
