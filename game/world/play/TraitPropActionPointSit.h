#pragma once

#include "game/world/play/TraitPropActionPointRest.h"

// A chair or another prop to sit on.
class TraitPropActionPointSit final : public TraitPropActionPointRest {
 public:
  enum class SitType { Chair, Recliner, Swing, BenchTable };

  SitType sitType = SitType::Chair;  // chooses the character's clips
};
