#pragma once

#include "tests/support/AllActive.h"
#include "tests/support/game/PlayedTown.h"

#include <string>
#include <vector>

class PlayerCharacter;

// Plays like a person with one finger: walks everywhere, and asks the game only where things are. The screen is
// 1280x720 unless KIVRA_SCREEN sets another size, as in KIVRA_SCREEN=960x720.
class NewPlayer : public PlayedTown {
 protected:
  NewPlayer();

  // Saves a numbered picture, and expects that no label shows a text's key or an unfilled placeholder.
  void Look(const std::string& name, Line line = Line::current());

  // Touches the button, and waits until the screens have opened or closed.
  void Press(const std::string& button, Line line = Line::current());
  void PressAt(const Place& place, Line line = Line::current());
  // Returns a point where a touch reaches this thing of the town, and not another one in front of it.
  engine::Vector2 Aim(const engine::SceneObject* thing, Line line = Line::current());
  void ChooseFromMenu(const std::string& entry, Line line = Line::current());
  // Drags a button out of its menu and over these things of the town.
  void Stroke(const Place& button, const std::vector<engine::Ref<engine::SceneObject>>& things,
              Line line = Line::current());
  // Drags the town until the place is in the middle of the screen.
  void TurnTo(const engine::Vector3& place, Line line = Line::current());
  // Taps free ground repeatedly until the player has arrived.
  void WalkTo(engine::Vector2 goal, Line line = Line::current());
  void WalkUpTo(const engine::SceneObject* thing, Line line = Line::current());
  // Waits until no screen is open. Closes the celebration of a new level, which can come at any time.
  void WaitUntilFree(Line line = Line::current());
  // Turns the pages of the dialogue until this part of it is shown.
  void ReadUntil(const std::string& part, Line line = Line::current());

  // Common tasks, played with the finger.
  void Sow(std::int32_t seed, const std::vector<engine::Ref<engine::SceneObject>>& plots);
  void Harvest(std::int32_t crop, const std::vector<engine::Ref<engine::SceneObject>>& plots);
  // Makes the products one after the other. Collects finished ones first, to make room in the queue.
  void Make(std::int32_t recipe, int factoryNo, int count = 1);
  void GoInto(const InstanceID& building);
  void GoThroughDoor(const InstanceID& building);  // the building has to be in sight
  void GoOut();

  static int Stock(std::int32_t stuff);
  template <class Screen>
  static Screen& Shown() {
    return *AllActive<Screen>().at(0);
  }
  static engine::Vector2 OnScreen(const engine::Vector3& place);

  int levelsCelebrated = 0;

 private:
  int looks_ = 0;
};
