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

// A test in the player's own town: the player's character is there, free to do anything, and the interface over it.
class TownWidgetTest : public WidgetTest {
 protected:
  TownWidgetTest();
  ~TownWidgetTest() override;

  // So many seconds of the game, with its jobs.
  void Run(double seconds = 0.1);
  void VisitAnotherTown();
  void SetPlayerState(E_CHARACTER_STATE state);
  // A widget that has no template yet, for this test. The component is named as it declares itself.
  void MakeTemplate(std::string_view widgetID, std::string_view component);

  UIManager& ui = UIManager::Instance();
  std::shared_ptr<MyAvatarData> me;
  CharacterBase* player;

 private:
  TemporaryFolder folder_;
};
