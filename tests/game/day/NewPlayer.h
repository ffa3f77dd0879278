#pragma once

#include "tests/support/AllActive.h"
#include "tests/support/game/PlayedTown.h"

#include <string>
#include <vector>

class PlayerCharacter;

// Somebody who has only a finger and their eyes: they walk wherever they go, and ask the game nothing but where things
// are. The screen is 1280x720 unless KIVRA_SCREEN says otherwise, as in KIVRA_SCREEN=960x720.
class NewPlayer : public PlayedTown {
 protected:
  NewPlayer();

  // Leaves a numbered picture, and expects that no label shows a text's key or an unfilled place.
  void Look(const std::string& name, Line line = Line::current());

  // Touches, and lets what opens or closes come to rest.
  void Press(const std::string& button, Line line = Line::current());
  void PressAt(const Place& place, Line line = Line::current());
  // A finger is wide, and takes what stands in front: this is where it gets that thing of the town.
  engine::Vector2 Aim(const engine::SceneObject* thing, Line line = Line::current());
  void ChooseFromMenu(const std::string& entry, Line line = Line::current());
  // Pulls a button out of its menu and over these things of the town.
  void Stroke(const Place& button, const std::vector<engine::Ref<engine::SceneObject>>& things,
              Line line = Line::current());
  // Drags the town until the place is in the middle of the screen.
  void TurnTo(const engine::Vector3& place, Line line = Line::current());
  // Taps free ground, again and again, until the player is there.
  void WalkTo(engine::Vector2 goal, Line line = Line::current());
  void WalkUpTo(const engine::SceneObject* thing, Line line = Line::current());
  // Until nothing is open. A new level, which may come after any deed, is celebrated on the way.
  void WaitUntilFree(Line line = Line::current());
  // Reads on until that part of the dialogue box shows.
  void ReadUntil(const std::string& part, Line line = Line::current());

  // What everybody does, each with their finger.
  void Sow(std::int32_t seed, const std::vector<engine::Ref<engine::SceneObject>>& plots);
  void Harvest(std::int32_t crop, const std::vector<engine::Ref<engine::SceneObject>>& plots);
  // One after the other. Takes what is ready first: that makes room in the queue.
  void Make(std::int32_t recipe, int factoryNo, int count = 1);
  void GoInto(const InstanceID& building);
  void GoThroughDoor(const InstanceID& building);  // of one that is in view already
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
