#pragma once

#include "engine/scene/Component.h"

// Turns a part of a model back and forth, one and a half turns to either side.
class Propeller final : public engine::Component {
 public:
  void Update() override;
};
