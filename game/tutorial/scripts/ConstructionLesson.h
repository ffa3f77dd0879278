#pragma once

#include "game/tutorial/scripts/Lesson.h"

// A lesson in which the player buys something that workers have to build first.
class ConstructionLesson : public Lesson {
 public:
  using Lesson::Lesson;

 protected:
  struct Construction {
    std::function<SceneObject*()> Object;  // returns the scaffold, and later the building
    Condition IsDone;
    Condition IsAsked;  // the servers have not answered the player's last action yet
    Condition IsStuck;  // the player can neither speed up nor finish the work
  };
  // Leads the player through the construction: speeding up the workers, bringing the materials and finishing the work.
  Routine SeeBuilt(Construction work);
};
