#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class SpriteAnimation;
}

// A short animation on the screen, for example where a finger has touched it. The widget hides itself when the
// animation ends.
class EffectWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Effect Widget";

  engine::Ref<engine::SpriteAnimation> anim;

  void OnShow() override;
  void Update() override;
};
