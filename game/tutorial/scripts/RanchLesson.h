#pragma once

#include "game/tutorial/scripts/Lesson.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class LivestockData;
class RanchController;
enum class ActionButtonID : std::int32_t;

// About the first ranch, which has cows.
class RanchLesson : public Lesson {
 public:
  RanchLesson();
  Routine Prepare() override;

 protected:
  using Ranch = std::shared_ptr<RanchController>;
  using AnimalTest = std::function<bool(const LivestockData&)>;
  static constexpr std::string_view kActions = "Target Action Widget";
  static constexpr int kCows = 3;

  // Also one that is being placed or built.
  static Ranch FindRanch();
  // It is built, and the animals can come.
  static bool HasRanch();
  // The workers are done with it, and it is wrapped as a present, maybe out of sight.
  static bool HasRanchToUnwrap();
  static SceneObject* ObjectOf(const Ranch& ranch);
  static int CountAnimals(const Ranch& ranch);
  // Such a one; any, without a test.
  static bool HasCow(const AnimalTest& is);

  // The ranch's menu, and a hand that draws the tool over the animals that it is for. Ends when there is none left, or
  // when the player cannot go on.
  struct Work {
    ActionButtonID Tool;
    AnimalTest IsDue;
    Condition IsStuck;
    bool OpensItself = false;  // or else an arrow leads the player to it
    int LastPass = 100;
  };
  Routine WorkOnAnimals(Ranch ranch, Work work);
};
