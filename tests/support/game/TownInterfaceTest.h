#pragma once

#include "tests/support/InterfaceTest.h"

#include <string_view>

namespace engine {
class Camera;
}

// A test with the game's interface over a town. The town's camera stands ten units in front of the origin and sees a
// unit of the town as 100 pixels of the screen. The application's own resources are there.
class TownInterfaceTest : public engine::InterfaceTest {
 protected:
  TownInterfaceTest();
  ~TownInterfaceTest() override;

  // With KIVRA_PICTURES=folder a picture of the screen is left there, to be looked at.
  static void SavePicture(std::string_view name);

  engine::Camera* townCamera;
};
