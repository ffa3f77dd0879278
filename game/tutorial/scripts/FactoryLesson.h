#pragma once

#include "game/tutorial/scripts/Lesson.h"

class FactoryController;
class FactoryWidget;

// A lesson in which the player makes the first goods in a factory: drags the recipe into a slot, speeds up the work and
// takes the finished goods.
class FactoryLesson : public Lesson {
 public:
  FactoryLesson();
  Routine Prepare() override;

 protected:
  using Factory = std::shared_ptr<FactoryController>;

  // Returns a factory that is built, or nullptr. It may still have to be unwrapped like a present, and be out of view.
  // Then Begin() leads the player there first.
  static Factory FindFactory(std::int32_t factoryRef);
  static SceneObject* ObjectOf(const Factory& factory);
  static bool IsUnwrapped(const Factory& factory);
  static bool HasFinished(const Factory& factory);
  // Whether something is finished or being made, or the servers have been asked for it.
  static bool CanPassPhase1(const Factory& factory);
  // Whether the player has the materials and can spare them.
  static bool HasMaterials(std::int32_t recipeRef);
  // Whether something is finished, is being made or can be begun. Otherwise the lesson has nothing to show.
  static bool HasSomethingToDo(const Factory& factory, std::int32_t recipeRef);

  Routine Begin(Factory factory, std::int32_t recipeRef);
  // Leads the player to speed up the work. Ends without a product if they do not have the crystals for it.
  Routine Hurry(Factory factory, std::string tag);
  // Leads the player to take the finished goods. Ends early if there is no room for them.
  Routine Collect(Factory factory);

 private:
  // Points at a part of the factory's screen until `isOver`. Opens the screen again whenever it has closed.
  Routine GuideOnScreen(Factory factory, std::function<SceneObject*(FactoryWidget&)> findPart, Condition isOver);
};
