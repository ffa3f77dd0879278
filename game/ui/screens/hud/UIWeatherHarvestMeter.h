#pragma once

#include "engine/scene/Component.h"

namespace land {

// The weather that golden seeds grow in, on the HUD. (The beginning of it.)
class UIWeatherHarvestMeter final : public engine::Component {
 public:
  void SetActive(bool active);
};

}  // namespace land
