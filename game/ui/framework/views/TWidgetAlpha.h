#pragma once

#include "engine/scene/Component.h"

namespace engine {
class Widget;
}

// Holds a widget's opacity, so that an animation can change it.
class TWidgetAlpha final : public engine::Component {
 public:
  float alpha = 1;
  engine::Ref<engine::Widget> widget;

  void Update() override;
};
