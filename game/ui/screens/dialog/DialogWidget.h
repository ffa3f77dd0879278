#pragma once

#include "game/ui/framework/WidgetBase.h"

class Identity;

// The box at the bottom of the screen in which somebody talks to the player. (The beginning of it.)
class DialogWidget final : public WidgetBase {
 public:
  engine::Ref<Identity> talker;
};
