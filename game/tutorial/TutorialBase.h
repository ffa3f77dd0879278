#pragma once

// A film or a lesson: what happens in it, and what the player has to do. (The beginning of it.)
class TutorialBase {
 public:
  virtual ~TutorialBase() = default;
};
