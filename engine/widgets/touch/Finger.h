#pragma once

#include "engine/math/Vector.h"

#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class SceneObject;

// Plays with a simulated finger, for tests and for runs without a window. It feeds the engine's input, and each
// movement runs the frames that it takes. Points are pixels from the lower left corner of the screen.
class Finger {
 public:
  // `frame` has to run one frame of the game.
  explicit Finger(std::function<void()> frame, int number = 0) : frame_(std::move(frame)), number_(number) {}

  void Press(Vector2 point);
  // Moves in a straight line from the present point.
  void Move(Vector2 point, double seconds = 0.2);
  void Rest(double seconds);
  void Release();

  void Tap(Vector2 point);
  void Hold(Vector2 point, double seconds);
  void Drag(Vector2 from, Vector2 to, double seconds = 0.2);
  // Taps the button as soon as it can be reached and stands still, because buttons move along with a pop-up that is
  // opening. Returns false if `givesUp` returned true before that.
  bool Touch(std::string_view button, const std::function<bool()>& givesUp);

  // Returns where the middle of the object is on the screen, or an empty optional if it is off the screen.
  static std::optional<Vector2> PointOf(const SceneObject& object);
  // Returns the active objects of that name. "Shop/Ok" finds each "Ok" anywhere below a "Shop".
  static std::vector<SceneObject*> FindAll(std::string_view name);
  // Returns the first object of that name that nothing covers, or nullptr.
  static SceneObject* FindReachable(std::string_view name);
  // Returns why Touch() could not tap the button, as a text for an error message.
  static std::string WhyUnreachable(std::string_view name);

 private:
  std::function<void()> frame_;
  int number_;
  Vector2 point_;
};

}  // namespace engine
