#pragma once

#include "engine/platform/device/Device.h"
#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Panel;
}

// Lies over every scene. Shows an antenna when the connection is lost or stalls, and a small waiting sign when answers
// are slow. ShowUIWait() blocks touches until HideUIWait().
class NetworkAlertWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Network Alert Widget";

  // Called when a screen begins to wait, and when it stops waiting.
  void ShowUIWait() { SetUIWait(true); }
  void HideUIWait() { SetUIWait(false); }

  void Start() override;
  void Update() override;
  void OnDestroy() override;

  engine::Ref<engine::SceneObject> loading_Tex;  // destroyed with the widget

 private:
  void SetUIWait(bool waits);
  void CheckAntenna();
  void CheckTownLine();
  bool IsDeviceOffline();
  // Fades a panel in or out if `isWanted` has changed. `delay` is in seconds and only applies to fading in.
  void Turn(engine::Panel* panel, bool isWanted, double delay, bool& isOn, int& tweenID);
  int FadeIn(engine::Panel* panel, double delay, int& tweenID);
  int FadeOut(engine::Panel* panel, int& tweenID);

  engine::Ref<engine::Panel> alertPanel, waitPanel;
  // Whether each panel is shown or fading in, and the id of its fade, or 0.
  bool isAlertOn = false, isWaitOn = false;
  int alertTweenID = 0, waitTweenID = 0;
  bool uiWidgetWait = false;
  engine::Device::Network lastConnectivity = engine::Device::Network::Wifi;
  double lastConnectivityCheckedAt = 0;
  double secondsWithoutLine_ = 0;  // how long the town's server has been lost without a message about it
};
