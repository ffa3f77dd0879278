#pragma once

#include "game/ui/framework/WidgetBase.h"

// The buttons with which pictures are taken. (The beginning of it.)
class ScreenShotWidget final : public WidgetBase {
 public:
  bool isPictureMode = false;  // one has been taken, and is looked at
};
