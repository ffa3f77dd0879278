#pragma once

#include "engine/scene/Ref.h"

#include <map>
#include <string>

namespace engine {
class SceneObject;
}

// Finds out during a lesson whether the player is stuck in it, without knowing what the lesson is about. The player is
// stuck if nothing that the lesson shows can be touched, if touching it has no effect however often it is done, or if
// the same things are shown in turn again and again.
//
// Films and walks may leave nothing to touch for up to 24 seconds. A player who could do something but does not is not
// stuck, and neither is one who rests while placing a building.
class LessonWatch {
 public:
  // Called when a lesson begins.
  void Begin();
  // Called when the player has made progress, so that the steps before it do not count as repeated.
  void NoteProgress() { rounds_.clear(); }
  // Called every frame during a lesson. Returns true if the player is stuck in it.
  bool HasLost();

 private:
  static bool CanGoOn();
  void CountTouches();
  void CountRounds(const std::string& shown);

  double askedAt_ = 0, heldFor_ = 0, touchedAt_ = 0;
  // The object at which the lesson points, and how often the player has touched it.
  engine::Ref<engine::SceneObject> shown_;
  int touches_ = 0;
  // How often each object was shown and touched since the last new one was touched.
  std::map<std::string, int> rounds_;
  std::string lastShown_;
  bool isUsed_ = false;
  bool isCircling_ = false;
};
