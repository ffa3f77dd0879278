#pragma once

#include "game/foundation/Action.h"
#include "game/ui/framework/WidgetBase.h"

// The only buttons on the screen while the player just looks around: one leaves this mode, and one takes a picture of
// the screen.
class CameraModeWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "CameraModeWidget";

  void OnClickButton();
  void OnNavigateBack() { OnClickButton(); }
  void OnClickScreenShot();

  Core::Action<> OnClick;  // called when the player leaves this mode
};
