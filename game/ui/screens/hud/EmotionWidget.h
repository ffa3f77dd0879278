#pragma once

#include "engine/scene/Component.h"

// The gestures that the player can make. (The beginning of it.)
class EmotionWidget final : public engine::Component {
 public:
  bool IsExpanded() const { return isExpanded_; }
  void OnNavigateBack() { isExpanded_ = false; }

 private:
  bool isExpanded_ = false;
};
