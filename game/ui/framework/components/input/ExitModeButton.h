#pragma once

#include "game/ui/framework/WidgetBase.h"

// A button that leads back into the town from a mode that has no screen of its own.
class ExitModeButton final : public WidgetBase {
 public:
  void OnClickButton();
};
