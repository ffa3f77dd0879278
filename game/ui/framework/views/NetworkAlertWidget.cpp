/*
 * Polls the connection each frame and fades two panels to match, one for a lost connection and one
 * for slow answers. CheckAntenna() works out which panel is wanted, and Turn() compares that with
 * the state kept for the panel and starts a fade when they differ. CheckTownLine() runs beside
 * this and reports a lost town server through a job. Start() has to run before the first Update(),
 * because it finds the panels.
 */
#include "game/ui/framework/views/NetworkAlertWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Panel.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/SysJobManager.h"
#include "game/data/SystemResult.h"
#include "game/net/NetworkManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/transition/UISceneTransition.h"
#include "game/ui/framework/dialogs/MessageWidget.h"
#include "game/ui/framework/dialogs/SystemMessageWidget.h"
#include "game/ui/framework/views/TWaitPanel.h"

#include <utility>

using engine::Panel;
using engine::Tweens::Value;

constexpr float kFadeSeconds = 0.5f;
// Lets the waiting sign fade out before the antenna appears.
constexpr double kAlertDelayAfterWait = 0.5;
constexpr double kConnectivityCheckSeconds = 1;
// Seconds in which a server that has hung up can still tell its reason.
constexpr double kSecondsToTellOfLoss = 2;

static const engine::Declares<NetworkAlertWidget, WidgetBase> declaredNetworkAlertWidget(
    "NetworkAlertWidget", [](auto& type) { type.Field("loading_Tex", &NetworkAlertWidget::loading_Tex); });

void NetworkAlertWidget::Start() {
  alertPanel = object->At<Panel>("Alert");
  waitPanel = object->At<Panel>("Wait");
  for (Panel* panel : {alertPanel.Get(), waitPanel.Get()}) {
    panel->alpha = 0;
    panel->object->SetActive(false);
  }
}

void NetworkAlertWidget::OnDestroy() {
  if (loading_Tex) loading_Tex->Destroy();
}

void NetworkAlertWidget::SetUIWait(bool waits) {
  uiWidgetWait = waits;
  // The collider follows the request at once, whereas the waiting sign is left to CheckAntenna(),
  // which also weighs the state of the connection.
  object->At("Collider")->SetActive(waits);
}

void NetworkAlertWidget::Update() {
  WidgetBase::Update();
  CheckAntenna();
  CheckTownLine();
}

// Tells the player when the town's server has hung up. Nothing else notices this in the town, and all that the player
// does would be lost.
void NetworkAlertWidget::CheckTownLine() {
  // A message that is open already may give the reason.
  auto& widgets = WidgetManager::Instance();
  auto* message = widgets.Get<MessageWidget>();
  bool isUntold =
      NetworkManager::Instance().HasLostTownServer() && !widgets.lastSysMessage && !(message && message->IsExpanded());
  // Counts only an unbroken loss: if a message opens after 1.5 seconds, the count falls back to 0.
  // Unscaled time keeps it independent of the game's speed.
  secondsWithoutLine_ = isUntold ? secondsWithoutLine_ + engine::Clock::UnscaledDeltaTime() : 0;
  if (secondsWithoutLine_ < kSecondsToTellOfLoss) return;
  // Without this, the following frames would each queue another report.
  secondsWithoutLine_ = 0;
  // Reports the loss in a job, because the message may lead the player to the title, which destroys this widget.
  SysJobManager::Instance().Enqueue([] {
    UIManager::Instance().ProcessSystemResult(SystemResult::New(SystemResultCode::Network_Disconnected),
                                              UIManager::ResultAction::Default);
  });
}

void NetworkAlertWidget::CheckAntenna() {
  auto& network = NetworkManager::Instance();
  bool isOffline = false, isSlow = false;
  // TS is looked at only when DS is disconnected. With both disconnected, the device's own state
  // decides alone, and no waiting sign is wanted.
  if (network.GetConnectionState(TSocketType::DS) != ConnectionState::Disconnected) {
    isOffline = network.IsOffline(TSocketType::DS);
    isSlow = network.IsHighLatency(TSocketType::DS);
  } else if (network.GetConnectionState(TSocketType::TS) != ConnectionState::Disconnected) {
    isOffline = network.IsOffline(TSocketType::TS);
    isSlow = network.IsHighLatency(TSocketType::TS) || uiWidgetWait;
  }
  isOffline = IsDeviceOffline() || isOffline;
  bool isWaitWanted = isSlow && !isOffline && !UISceneTransition::IsVisible && TWaitPanel::PlayingCount() == 0;
  // Goes before the call for the waiting sign, so isWaitOn still tells whether that sign was on in
  // the previous frame. If it was, the antenna waits 0.5 seconds.
  Turn(alertPanel.Get(), isOffline, isWaitOn ? kAlertDelayAfterWait : 0, isAlertOn, alertTweenID);
  Turn(waitPanel.Get(), isWaitWanted, 0, isWaitOn, waitTweenID);
}

bool NetworkAlertWidget::IsDeviceOffline() {
  double now = engine::Clock::RealTime();
  // Between checks the stored state answers. It starts as Wifi, so the device counts as online
  // until the first check.
  if (GameConfig::Network::NetworkConnectivityMonitorEnabled &&
      now - lastConnectivityCheckedAt > kConnectivityCheckSeconds) {
    lastConnectivity = engine::Device::NetworkState();
    lastConnectivityCheckedAt = now;
  }
  return lastConnectivity == engine::Device::Network::None;
}

void NetworkAlertWidget::Turn(Panel* panel, bool isWanted, double delay, bool& isOn, int& tweenID) {
  if (isOn != isWanted) {
    engine::Tweens::Cancel(std::exchange(tweenID, 0));
    isOn = isWanted;
    tweenID = isOn ? FadeIn(panel, delay, tweenID) : FadeOut(panel, tweenID);
  } else if (tweenID != 0 && !engine::Tweens::IsRunning(tweenID)) {
    // Other code has cancelled the fade: the next frame starts it again.
    tweenID = 0;
    // A fade that ran to its end has set its ID to 0, so an ID that is set but not running marks
    // one that was broken off. Flipping isOn makes it differ from a request that still stands.
    isOn = !isOn;
  }
}

// `tweenID` refers to a member of the widget, so the completion callback can clear it after this
// call has returned. A local variable would be gone by then.
int NetworkAlertWidget::FadeIn(Panel* panel, double delay, int& tweenID) {
  // Scales the time by the way still to go: from an alpha of 0.4, fading in takes 0.3 seconds.
  float seconds = (1 - panel->alpha) * kFadeSeconds;
  return Value(object, panel->alpha, 1, seconds, [panel](float alpha) { panel->alpha = alpha; })
      .Delay(delay)
      .OnStart([panel] { panel->object->SetActive(true); })
      .OnComplete([&tweenID] { tweenID = 0; })
      .Id();
}

int NetworkAlertWidget::FadeOut(Panel* panel, int& tweenID) {
  float seconds = panel->alpha * kFadeSeconds;
  return Value(object, panel->alpha, 0, seconds, [panel](float alpha) { panel->alpha = alpha; })
      .OnComplete([panel, &tweenID] {
        tweenID = 0;
        panel->alpha = 0;
        panel->object->SetActive(false);
      })
      .Id();
}
