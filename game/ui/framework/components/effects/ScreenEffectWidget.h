#pragma once

#include "engine/math/Color.h"
#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Widget;
}

// Tints the whole screen to suit the time of day and the weather.
class ScreenEffectWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Screen Effect Widget";

  void Start() override;
  void Update() override;

 private:
  engine::Ref<engine::Widget> layer;
  engine::Color currentColor;
};
