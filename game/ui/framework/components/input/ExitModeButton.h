#pragma once

#include "game/ui/framework/WidgetBase.h"

// The one button of a mode that has no screen of its own: it leads back into the town.
class ExitModeButton final : public WidgetBase {
 public:
  void OnClickButton();
};
