#pragma once

#include "engine/math/Color.h"
#include "engine/math/Curve.h"
#include "engine/math/Vector.h"
#include "engine/tween/Easing.h"

#include <functional>
#include <memory>

namespace engine {

class SceneObject;

// A tween that was just started, to say more about it. It runs on its own; whoever wants to cancel it keeps its id.
class Tween {
 public:
  struct State;
  explicit Tween(std::shared_ptr<State> state) : state_(std::move(state)) {}

  // Never 0.
  int Id() const;

  Tween& Ease(EaseType type);
  Tween& Ease(Curve curve);  // the part of the way that is done, over the times from 0 to 1
  Tween& Delay(double seconds);
  // So many times over, or without an end.
  Tween& Loop(int times = 0);
  // There and back, so many times or without an end.
  Tween& PingPong(int times = 0);
  // Goes by real time, also while game time stands still.
  Tween& IgnoreTimeScale();
  // After the delay, before the first step.
  Tween& OnStart(std::function<void()> call);
  // At the end; never when it is cancelled or its object is gone.
  Tween& OnComplete(std::function<void()> call);

 private:
  std::shared_ptr<State> state_;
};

// Moves values over time. A tween starts from what is there when its delay is over. It belongs to an object, even when
// it does nothing to it, and ends silently with it.
//
//   tweenID = Tweens::Scale(view, Vector3::One(), 0.5f).Ease(EaseType::easeOutExpo).OnComplete([this] { ... }).Id();
namespace Tweens {

// Calls the function with the value of each step. The object may be nothing; then only Cancel ends it early.
Tween Value(SceneObject* object, float from, float to, float seconds, std::function<void(float)> step);
Tween Value(SceneObject* object, const Vector3& from, const Vector3& to, float seconds,
            std::function<void(const Vector3&)> step);
Tween Value(SceneObject* object, const engine::Color& from, const engine::Color& to, float seconds,
            std::function<void(const engine::Color&)> step);

Tween Move(SceneObject* object, const Vector3& to, float seconds);
Tween MoveLocal(SceneObject* object, const Vector3& to, float seconds);
// One coordinate of the local position; the others are free to change.
Tween MoveLocalX(SceneObject* object, float to, float seconds);
Tween MoveLocalY(SceneObject* object, float to, float seconds);
Tween Scale(SceneObject* object, const Vector3& to, float seconds);
// To these angles, each by the shorter way.
Tween RotateLocal(SceneObject* object, const Vector3& to, float seconds);
// Of the object's own component with a colour, or the first one below it.
Tween Alpha(SceneObject* object, float to, float seconds);
Tween Color(SceneObject* object, const engine::Color& to, float seconds);

bool IsRunning(int id);
// What is no running tween's id, 0 among them, does nothing.
void Cancel(int id);
void Cancel(const SceneObject* object);
void CancelAll();

}  // namespace Tweens
}  // namespace engine
