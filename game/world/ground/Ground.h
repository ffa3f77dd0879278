#pragma once

#include "engine/scene/Component.h"

// The land that the town stands on. (The beginning of it.)
class Ground final : public engine::Component {
 public:
  void UpdateBridge();
};
