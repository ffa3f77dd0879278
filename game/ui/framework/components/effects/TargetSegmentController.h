#pragma once

#include "engine/scene/Component.h"

#include <vector>

// Where a wheel of fortune has to stop: known before it starts to turn.
class TargetSegmentController final : public engine::Component {
 public:
  int targetSegmentA = 0;            // of a single spin
  std::vector<int> targetSegmentsB;  // of ten spins, one after the other

  int GetTargetSegmentA() const { return targetSegmentA; }
  const std::vector<int>& GetTargetSegmentsB() const { return targetSegmentsB; }
};
