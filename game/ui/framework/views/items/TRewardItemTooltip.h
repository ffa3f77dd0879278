#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}
class TItemView;

// Explains a reward while a finger lies on it.
class TRewardItemTooltip final : public engine::Component {
 public:
  engine::Ref<engine::Sprite> target;  // its width decides the tooltip's distance
  engine::Ref<TItemView> itemView;

  void ShowTooltip();
  void HideTooltip();

  void Awake() override;
};
