#pragma once

#include "game/ui/screens/shared/WorldMarker.h"

// Floats over the challenge sign while an achievement waits for its reward. Other lands have none.
class ChallengeTipsWidget final : public TipsMarker {
 private:
  bool IsSeen() const override;
};
