/*
 * Checks which parts of the network alert are active while the connection drops, returns or is
 * lost during a wait, and whether a button elsewhere on the screen still gets its clicks. Each
 * step changes the network state or the waiting sign, then calls Seen(), which runs the scene for
 * a while and reads the parts. The click count carries over from step to step, so the order of the
 * steps matters.
 */
#include "engine/platform/device/Device.h"
#include "engine/scene/Scene.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/net/NetworkManager.h"
#include "tests/support/Fingers.h"
#include "tests/support/game/GamePeer.h"
#include "tests/support/game/WidgetTest.h"

#include <gtest/gtest.h>

namespace {

using engine::Device::Network;
using engine::Device::SetNetworkState;

class NetworkAlertTest : public WidgetTest {
 protected:
  // The network state and the NetworkManager singleton outlive the fixture, so both are put back
  // here for the tests that follow.
  ~NetworkAlertTest() override {
    SetNetworkState(Network::Wifi);
    NetworkManager::Instance().CloseTownServer();
  }

  // Returns the parts of the alert that are visible after `seconds`.
  std::string Seen(double seconds) {
    engine::Scenes::Run(seconds);
    std::string seen;
    for (const char* part : {"Alert", "Wait", "Collider"}) {
      if (widgets.Find("Network Alert Widget")->Find(part)->IsActive()) seen += std::string(part) + " ";
    }
    return seen;
  }
};

TEST_F(NetworkAlertTest, ShowsALostConnectionAndTakesTouchesDuringAWait) {
  int clicks = 0;
  engine::SceneObject* button = MakeTouchable("Button");
  button->AddComponent<engine::EventTrigger>()->onClick.Add([&] { clicks++; });
  EXPECT_EQ(Seen(2), "");
  Fingers::Click(button);
  EXPECT_EQ(clicks, 1);

  SetNetworkState(Network::None);
  EXPECT_EQ(Seen(2), "Alert ");
  LookAt("network-alert");
  SetNetworkState(Network::Wifi);
  EXPECT_EQ(Seen(2), "");

  GamePeer server;
  server.BecomeTownServer();
  widgets.ShowUIWait("Setting Widget");
  EXPECT_EQ(Seen(1), "Wait Collider ");
  LookAt("network-wait");
  // Aims at the point where the button lies instead of at the button, because the alert's collider
  // should take this touch. The count stays at 1.
  Fingers::Click(Fingers::Place(button).Point());
  EXPECT_EQ(clicks, 1);
  // The alert replaces the waiting sign.
  SetNetworkState(Network::None);
  EXPECT_EQ(Seen(3), "Alert Collider ");
  SetNetworkState(Network::Wifi);
  widgets.HideUIWait();
  EXPECT_EQ(Seen(2), "");
  Fingers::Click(button);
  EXPECT_EQ(clicks, 2);
}

}  // namespace
