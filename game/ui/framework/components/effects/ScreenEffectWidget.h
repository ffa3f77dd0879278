#pragma once

#include "engine/math/Color.h"
#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Widget;
}

// Tints the whole screen as the sky wants it: warm in the evening, dark before a storm.
class ScreenEffectWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Screen Effect Widget";

  void Start() override;
  void Update() override;

 private:
  engine::Ref<engine::Widget> layer;
  engine::Color currentColor;
};
