#pragma once

#include "engine/platform/device/Device.h"
#include "game/ui/framework/WidgetBase.h"

namespace engine {
class Panel;
}

// Lies over every scene. Shows an antenna when the connection is lost or stalls, a small sign of waiting when answers
// are slow, and takes the touches while a screen waits for something outside the game.
class NetworkAlertWidget final : public WidgetBase {
 public:
  static constexpr std::string_view kID = "Network Alert Widget";

  // A screen has begun to wait, and has ended.
  void ShowUIWait() { SetUIWait(true); }
  void HideUIWait() { SetUIWait(false); }

  void Start() override;
  void Update() override;
  void OnDestroy() override;

  engine::Ref<engine::SceneObject> loading_Tex;  // goes with the widget

 private:
  void SetUIWait(bool waits);
  void CheckAntenna();
  void CheckTownLine();
  bool IsDeviceOffline();
  // Brings a panel to where it is wanted, after a delay if it is to appear.
  void Turn(engine::Panel* panel, bool isWanted, double delay, bool& isOn, int& tweenID);
  int FadeIn(engine::Panel* panel, double delay, int& tweenID);
  int FadeOut(engine::Panel* panel, int& tweenID);

  engine::Ref<engine::Panel> alertPanel, waitPanel;
  // What each panel shows or is fading to, and its fade while there is one.
  bool isAlertOn = false, isWaitOn = false;
  int alertTweenID = 0, waitTweenID = 0;
  bool uiWidgetWait = false;
  engine::Device::Network lastConnectivity = engine::Device::Network::Wifi;
  double lastConnectivityCheckedAt = 0;
  double secondsWithoutLine_ = 0;  // and without a word of it
};
