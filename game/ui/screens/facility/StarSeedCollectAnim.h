#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

// Shows what has come of a star seed. (The beginning of it.)
class StarSeedCollectAnim final : public engine::Component {
 public:
  void SetViewData(const std::vector<std::int32_t>& products);
};
