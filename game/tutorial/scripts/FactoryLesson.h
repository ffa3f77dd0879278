#pragma once

#include "game/tutorial/scripts/Lesson.h"

class FactoryController;
class FactoryWidget;

// The first goods of a factory: the player drags the recipe down, hurries the work and takes what is finished.
class FactoryLesson : public Lesson {
 public:
  FactoryLesson();
  Routine Prepare() override;

 protected:
  using Factory = std::shared_ptr<FactoryController>;

  // One that is built. It may still be wrapped as a present, maybe out of sight: Begin leads there first.
  static Factory FindFactory(std::int32_t factoryRef);
  static SceneObject* ObjectOf(const Factory& factory);
  static bool IsUnwrapped(const Factory& factory);
  static bool HasFinished(const Factory& factory);
  // Something is finished or in work, or will be in a moment.
  static bool CanPassPhase1(const Factory& factory);
  // And can spare them.
  static bool HasMaterials(std::int32_t recipeRef);
  // That has come so far, or could begin. Who can do neither would hear nothing of it.
  static bool HasSomethingToDo(const Factory& factory, std::int32_t recipeRef);

  Routine Begin(Factory factory, std::int32_t recipeRef);
  // Ends without a product when the player has no crystals for it.
  Routine Hurry(Factory factory, std::string tag);
  // Ends before, when there is no room for it.
  Routine Collect(Factory factory);

 private:
  // Has the player touch a part of the factory's screen, which opens whenever it has closed.
  Routine GuideOnScreen(Factory factory, std::function<SceneObject*(FactoryWidget&)> findPart, Condition isOver);
};
