#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Widget;
}

// Sets a widget's opacity every frame, so that an animation can change it.
class TWidgetAlpha final : public engine::Component {
 public:
  float alpha = 1;
  engine::Ref<engine::Widget> widget;

  void Update() override;
};
