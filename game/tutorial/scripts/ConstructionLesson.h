#pragma once

#include "game/tutorial/scripts/Lesson.h"

// Something is bought that workers have to build first.
class ConstructionLesson : public Lesson {
 public:
  using Lesson::Lesson;

 protected:
  struct Construction {
    std::function<SceneObject*()> Object;  // the scaffold, and then what stands there
    Condition IsDone;
    Condition IsAsked;  // what the player has touched is on its way
    Condition IsStuck;  // or else the player can neither hurry nor finish it
  };
  // The player hurries the workers, brings what is needed, and has it done.
  Routine SeeBuilt(Construction work);
};
