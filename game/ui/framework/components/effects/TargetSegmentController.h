#pragma once

#include "engine/scene/Component.h"

#include <vector>

// The segments at which a wheel of fortune has to stop. They are set before the wheel starts to turn.
class TargetSegmentController final : public engine::Component {
 public:
  int targetSegmentA = 0;            // for a single spin
  std::vector<int> targetSegmentsB;  // for ten spins, in their order

  int GetTargetSegmentA() const { return targetSegmentA; }
  const std::vector<int>& GetTargetSegmentsB() const { return targetSegmentsB; }
};
