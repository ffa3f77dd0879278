#pragma once

#include "game/ui/framework/WidgetBase.h"

class Identity;

// The box in which somebody speaks. (The beginning of it.)
class DialogWidget final : public WidgetBase {
 public:
  engine::Ref<Identity> talker;
  std::int32_t speakerRefID = 0;
};
