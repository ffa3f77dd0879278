#pragma once

#include "game/tutorial/scripts/Lesson.h"

#include <functional>
#include <memory>
#include <string_view>
#include <vector>

class LivestockData;
class RanchController;
enum class ActionButtonID : std::int32_t;

// A lesson about the player's first ranch, which is for cows.
class RanchLesson : public Lesson {
 public:
  RanchLesson();
  Routine Prepare() override;

 protected:
  using Ranch = std::shared_ptr<RanchController>;
  using AnimalTest = std::function<bool(const LivestockData&)>;
  static constexpr std::string_view kActions = "Target Action Widget";
  static constexpr int kCows = 3;

  // Returns the ranch, even if it is still being placed or built. nullptr if there is none.
  static Ranch FindRanch();
  // Whether the ranch is finished, so that animals can move in.
  static bool HasRanch();
  // Whether the workers have finished the ranch and the player has to unwrap it like a present. It may be out of view.
  static bool HasRanchToUnwrap();
  static SceneObject* ObjectOf(const Ranch& ranch);
  static int CountAnimals(const Ranch& ranch);
  // Whether there is a cow for which `is` returns true, or any cow if `is` is empty.
  static bool HasCow(const AnimalTest& is);

  // Work on the ranch's animals. WorkOnAnimals() has the player open the ranch's menu and shows a hand that draws the
  // tool over the animals for which IsDue returns true. It ends when there is none left or IsStuck returns true.
  struct Work {
    ActionButtonID Tool;
    AnimalTest IsDue;
    Condition IsStuck;
    bool OpensItself = false;  // the menu opens by itself; otherwise an arrow leads the player to the ranch
    int LastPass = 100;
  };
  Routine WorkOnAnimals(Ranch ranch, Work work);
};
