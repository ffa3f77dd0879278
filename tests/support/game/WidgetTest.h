#pragma once

#include "game/ui/framework/WidgetManager.h"
#include "tests/support/InterfaceTest.h"
#include "tests/support/game/DesignTables.h"

#include <string>
#include <string_view>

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
  void LookAt(const std::string& name);

  WidgetManager& widgets = WidgetManager::Instance();
  DesignTables tables;
};
