#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "engine/tween/Easing.h"

#include <functional>
#include <memory>

namespace engine {

class SceneObject;

// A tween that was just started, to set its options. It runs on its own. To cancel it later, keep its Id().
class Tween {
 public:
  struct State;
  explicit Tween(std::shared_ptr<State> state) : state_(std::move(state)) {}

  // Returns the tween's id, which is never 0.
  int Id() const;

  Tween& Ease(EaseType type);
  Tween& Ease(Curve curve);  // the curve gives the part of the way that is done, over times from 0 to 1
  Tween& Delay(double seconds);
  // Plays the tween this many times, or endlessly with 0.
  Tween& Loop(int times = 0);
  // Plays the tween there and back this many times, or endlessly with 0.
  Tween& PingPong(int times = 0);
  // Uses real time, so that the tween also moves while game time stands still.
  Tween& IgnoreTimeScale();
  // Called after the delay, before the first step.
  Tween& OnStart(std::function<void()> call);
  // Called at the end, but not if the tween is cancelled or its object is destroyed.
  Tween& OnComplete(std::function<void()> call);

 private:
  std::shared_ptr<State> state_;
};

// Functions that change values over time. A tween without a start value begins with the object's value at the end of
// the delay. A tween is cancelled when its object is destroyed, even if it does not change that object.
//
//   tweenID = Tweens::Scale(view, Vector3::One(), 0.5f).Ease(EaseType::easeOutExpo).OnComplete([this] { ... }).Id();
namespace Tweens {

// Calls `step` every frame with the current value. `object` may be nullptr; then only a call of Cancel() or CancelAll()
// ends the tween early.
Tween Value(SceneObject* object, float from, float to, float seconds, std::function<void(float)> step);
Tween Value(SceneObject* object, const Vector3& from, const Vector3& to, float seconds,
            std::function<void(const Vector3&)> step);
Tween Value(SceneObject* object, const engine::Color& from, const engine::Color& to, float seconds,
            std::function<void(const engine::Color&)> step);

Tween Move(SceneObject* object, const Vector3& to, float seconds);
Tween MoveLocal(SceneObject* object, const Vector3& to, float seconds);
// MoveLocalX() and MoveLocalY() change one coordinate only; other code may change the others meanwhile.
Tween MoveLocalX(SceneObject* object, float to, float seconds);
Tween MoveLocalY(SceneObject* object, float to, float seconds);
Tween Scale(SceneObject* object, const Vector3& to, float seconds);
// Turns the object to these local angles in degrees, each by the shorter way.
Tween RotateLocal(SceneObject* object, const Vector3& to, float seconds);
// Alpha() and Color() change the first component on the object or below it that can fade or has a colour.
Tween Alpha(SceneObject* object, float to, float seconds);
Tween Color(SceneObject* object, const engine::Color& to, float seconds);

bool IsRunning(int id);
// Ignores 0 and the ids of tweens that have ended.
void Cancel(int id);
void Cancel(const SceneObject* object);
void CancelAll();

}  // namespace Tweens
}  // namespace engine
