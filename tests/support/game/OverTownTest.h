#pragma once

#include "tests/support/game/WidgetTest.h"

#include <functional>
#include <string>

namespace engine {
class Camera;
}
class MyAvatarData;

// A test with the game's interface over an empty town, in which the player Anna is. The town's camera sees a unit as
// 100 points, with the town's origin in the middle of the screen.
class OverTownTest : public WidgetTest {
 protected:
  OverTownTest();
  ~OverTownTest() override;

  // Opens something on a wide and on a narrow screen. Each text has to be large enough to be read, and each sprite has
  // to be there. With KIVRA_PICTURES=folder pictures are left there, to be looked at.
  void Look(const std::string& name, const std::function<void()>& open, double seconds = 0.5);
  static const std::string& TextOf(const engine::SceneObject* root, std::string_view path);

  engine::Camera* townCamera;
  MyAvatarData& player;
};
