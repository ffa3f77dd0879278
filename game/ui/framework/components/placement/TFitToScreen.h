#pragma once

#include "engine/scene/Component.h"

// Makes a picture as wide as the screen and keeps its proportions.
class TFitToScreen final : public engine::Component {
 public:
  static constexpr int manualWidth = 1280;  // the least width of the picture

  void Start() override;
};
