#pragma once

#include "game/ui/framework/WidgetManager.h"
#include "tests/support/InterfaceTest.h"
#include "tests/support/game/DesignTables.h"

#include <functional>
#include <string>
#include <string_view>

namespace engine {
class Camera;
}
class MyAvatarData;

// A test with the game's interface and the one that lies over it, where widgets are shown from the application's own
// templates, with its English texts.
class WidgetTest : public engine::InterfaceTest {
 protected:
  WidgetTest();
  ~WidgetTest() override;

  // From now on texts are in that language, as far as there are any, and in English.
  void Speak(const std::string& language);
  // With KIVRA_PICTURES=folder pictures of the screen are left there, a wide one and a narrow one, to be looked at.
  // Each text must be large enough to be read.
  // What is there for a moment only is opened anew for each, and looked at after so many seconds.
  void LookAt(const std::string& name, const std::function<void()>& open = {}, double seconds = 0.5);
  // One picture, of the screen as it is.
  static void Picture(const std::string& name);
  static const std::string& TextOf(const engine::SceneObject* holder, std::string_view path);

  // Lays an empty town under the interface. Its camera stands ten units in front of the origin, and sees a unit as 100
  // points.
  engine::Camera* ShowTown();
  // The player Anna, without a character. For one that acts, see TownWidgetTest; for the whole game, PlayedTown.
  MyAvatarData& NewPlayer();

  WidgetManager& widgets = WidgetManager::Instance();
  DesignTables tables;

 private:
  bool hasPlayer_ = false;
};
