#pragma once

#include "game/characters/CharacterState.h"
#include "game/ui/framework/UIManager.h"
#include "tests/support/TemporaryFolder.h"
#include "tests/support/game/WidgetTest.h"

#include <memory>
#include <string>
#include <string_view>

class CharacterBase;
class MyAvatarData;

// A test in the player's own town. The player's character is there, idle and free to act, and so is the interface.
class TownWidgetTest : public WidgetTest {
 protected:
  TownWidgetTest();
  ~TownWidgetTest() override;

  // Plays this many seconds of game time. Waiting jobs run, too.
  void Run(double seconds = 0.1);
  void VisitAnotherTown();
  void SetPlayerState(E_CHARACTER_STATE state);
  // Makes a template for a widget that has none yet, only for this test. `component` is the name under which its class
  // is declared.
  void MakeTemplate(std::string_view widgetID, std::string_view component);

  UIManager& ui = UIManager::Instance();
  std::shared_ptr<MyAvatarData> me;
  CharacterBase* player;

 private:
  TemporaryFolder folder_;
};
