#pragma once

#include "engine/scene/Component.h"

#include <cstdint>

// Something that a factory has in work. (The beginning of it.)
class FactoryProductSlot final : public engine::Component {
 public:
  std::int64_t productID = 0;
};
