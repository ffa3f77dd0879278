#pragma once

#include "engine/math/Vector.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;

// A finger that plays in the player's place, for tests and for runs without a window. It acts through the input, and
// each move takes the frames that it needs. Points are pixels from the lower left corner of the screen.
class Finger {
 public:
  // Its owner lets a frame pass when it is asked to.
  explicit Finger(std::function<void()> frame, int number = 0) : frame_(std::move(frame)), number_(number) {}

  void Press(Vector2 point);
  // In a straight line from where it is.
  void Move(Vector2 point, double seconds = 0.2);
  void Rest(double seconds);
  void Release();

  void Tap(Vector2 point);
  void Hold(Vector2 point, double seconds);
  void Drag(Vector2 from, Vector2 to, double seconds = 0.2);
  // Taps the button as soon as it can be reached and stands still: a pop-up that opens carries its buttons away. False
  // when it gives up before.
  bool Touch(std::string_view button, const std::function<bool()>& givesUp);

  // Where the middle of a part of the interface is seen. Nothing when it is off the screen.
  static std::optional<Vector2> PointOf(const SceneObject& object);
  // The active objects of that name. "Shop/Ok" is an "Ok" anywhere below a "Shop".
  static std::vector<SceneObject*> FindAll(std::string_view name);
  // The first of them that nothing covers.
  static SceneObject* FindReachable(std::string_view name);
  // In words, for a message of failure.
  static std::string WhyUnreachable(std::string_view name);

 private:
  std::function<void()> frame_;
  int number_;
  Vector2 point_;
};

}  // namespace engine
