#pragma once

#include "game/ui/framework/WidgetBase.h"

namespace engine {
class SpriteAnimation;
}

// A short animation on the screen, as where a finger has touched it. It hides itself when it is over.
class EffectWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Effect Widget";

  engine::Ref<engine::SpriteAnimation> anim;

  void OnShow() override;
  void Update() override;
};
