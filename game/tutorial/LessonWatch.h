#pragma once

#include "engine/scene/Ref.h"

namespace engine {
class SceneObject;
}

// Looks on while a lesson is given, and knows nothing of what it is about: only whether a finger can do anything that
// matters. A lesson leaves the player nothing but what it shows, so when that is out of reach, or does nothing however
// often it is touched, nobody could ever go on.
//
// Films and walks leave nothing to touch for up to 24 seconds. Whoever can do something, and does not, is not held; nor
// is whoever rests with a building in hand, which a finger could draw on at any time.
class LessonWatch {
 public:
  // A lesson begins.
  void Begin();
  // Once a frame while it is given. True when it holds the player.
  bool HasLost();

 private:
  static bool CanGoOn();
  void CountTouches();

  double askedAt_ = 0, heldFor_ = 0, touchedAt_ = 0;
  // What was touched last, and how often since it has come up.
  engine::Ref<engine::SceneObject> touched_;
  int touches_ = 0;
};
