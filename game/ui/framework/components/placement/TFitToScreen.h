#pragma once

#include "engine/scene/Component.h"

// Makes a picture as wide as the screen, in its own shape.
class TFitToScreen final : public engine::Component {
 public:
  static constexpr int manualWidth = 1280;  // and never narrower than this

  void Start() override;
};
