#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/WidgetBase.h"

// The buttons that are left on the screen while the player only looks around: the way back, and the camera.
class CameraModeWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "CameraModeWidget";

  void OnClickButton();
  void OnNavigateBack() { OnClickButton(); }
  void OnClickScreenShot();

  Core::Action<> OnClick;  // what leaving means to whoever has opened it
};
