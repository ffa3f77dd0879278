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

// A test with the game's interface and the overlay above it. Widgets are made from the application's own templates,
// with its English texts.
class WidgetTest : public engine::InterfaceTest {
 protected:
  WidgetTest();
  ~WidgetTest() override;

  // Switches the texts to this language. Texts that it lacks stay English.
  void Speak(const std::string& language);
  // Checks that each text is large enough to be read and each sprite exists, on a wide and on a narrow screen. Saves a
  // picture of both if KIVRA_PICTURES names a folder. For things that are shown only briefly, `open` is called anew on
  // each screen, `seconds` before the check.
  void LookAt(const std::string& name, const std::function<void()>& open = {}, double seconds = 0.5);
  // Saves a single picture of the screen as it is.
  static void Picture(const std::string& name);
  static const std::string& TextOf(const engine::SceneObject* holder, std::string_view path);

  // Shows an empty town behind the interface. Its camera stands ten units in front of the origin and shows a unit as
  // 100 points.
  engine::Camera* ShowTown();
  // Makes the player Anna, who has no character. For a player with one, see TownWidgetTest; for the whole game,
  // PlayedTown.
  MyAvatarData& NewPlayer();

  WidgetManager& widgets = WidgetManager::Instance();
  DesignTables tables;

 private:
  bool hasPlayer_ = false;
};
