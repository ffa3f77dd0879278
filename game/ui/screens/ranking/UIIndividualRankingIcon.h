#pragma once

#include "engine/scene/Component.h"

namespace land {

// The way to the match of deliveries, on the HUD while one is on. (The beginning of it.)
class UIIndividualRankingIcon final : public engine::Component {
 public:
  void SetActive();
};

}  // namespace land
