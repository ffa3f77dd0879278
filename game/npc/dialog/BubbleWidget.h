#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/widgets/Pivot.h"
#include "game/ui/framework/WidgetBase.h"

#include <string>

// What a character says, in a bubble over its head. (The beginning of it.)
class BubbleWidget final : public WidgetBase {
 public:
  std::string text;
  engine::Pivot pivot = engine::Pivot::BottomLeft;  // where the tail is
  engine::Ref<engine::SceneObject> attachTo;        // the speaker
  engine::Vector3 offset;
  float timeOut = 0;  // seconds; 0 for none
  engine::Color tintColor;
  bool updateView = false;  // the text has changed
};
