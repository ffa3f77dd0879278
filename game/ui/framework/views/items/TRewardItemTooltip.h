#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Sprite;
}
class TItemView;

// Explains a reward while a finger lies on it.
class TRewardItemTooltip final : public engine::Component {
 public:
  engine::Ref<engine::Sprite> target;  // the tooltip keeps as far away as half its width
  engine::Ref<TItemView> itemView;

  void ShowTooltip();
  void HideTooltip();

  void Awake() override;
};
