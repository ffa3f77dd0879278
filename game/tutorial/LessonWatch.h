#pragma once

#include "engine/scene/Ref.h"

#include <map>
#include <string>

namespace engine {
class SceneObject;
}

// Looks on while a lesson is given, and knows nothing of what it is about: only whether a finger can do anything that
// matters. A lesson leaves the player nothing but what it shows, so when that is out of reach, or does nothing however
// often it is touched, nobody could ever go on; nor when the same things are shown in turn, again and again.
//
// Films and walks leave nothing to touch for up to 24 seconds. Whoever can do something, and does not, is not held; nor
// is whoever rests with a building in hand, which a finger could draw on at any time.
class LessonWatch {
 public:
  // A lesson begins.
  void Begin();
  // Something has come of what was shown and touched, which then is no circle.
  void NoteProgress() { rounds_.clear(); }
  // Once a frame while it is given. True when it holds the player.
  bool HasLost();

 private:
  static bool CanGoOn();
  void CountTouches();
  void CountRounds(const std::string& shown);

  double askedAt_ = 0, heldFor_ = 0, touchedAt_ = 0;
  // What is shown, and how often it has been touched since it has come up.
  engine::Ref<engine::SceneObject> shown_;
  int touches_ = 0;
  // How often each thing has been shown and touched since there was a new one.
  std::map<std::string, int> rounds_;
  std::string lastShown_;
  bool isUsed_ = false;
  bool isCircling_ = false;
};
