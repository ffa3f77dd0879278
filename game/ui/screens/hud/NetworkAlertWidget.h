#pragma once

#include "game/ui/framework/WidgetBase.h"

// Tells that the network is slow or gone, and takes the touches while somebody waits for it. (The beginning of it.)
class NetworkAlertWidget final : public WidgetBase {
 public:
  void ShowUIWait();
  void HideUIWait();
};
