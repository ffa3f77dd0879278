#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Easing.h"

namespace engine {

// Base of the tweens that are components. Templates use them, as for a bouncing arrow or a pulsing badge. A tween plays
// while it is enabled. With Style::Once it disables itself at its end and raises onFinished with itself as the
// argument.
class TweenComponent : public Component {
 public:
  enum class Style { Once, Loop, PingPong };

  // Restarts the object's tween of type T, or adds one. It plays once, forwards and at an even speed. The Begin() of T
  // also sets the start and end values.
  template <class T>
  static T* Begin(SceneObject* object, float duration, float delay = 0) {
    T* tween = object->GetComponent<T>();
    if (!tween) tween = object->AddComponent<T>();
    tween->Restart(duration, delay);
    return tween;
  }

  Style style = Style::Once;
  float delay = 0;  // seconds before each start
  float duration = 1;
  EaseType ease = EaseType::linear;
  Curve curve = Curve::Linear({{0, 0}, {1, 1}});  // applied to the result of `ease`
  int group = 0;                                  // tells several tweens on one object apart
  Event onFinished;

  void Play(bool forwards);
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  // Plays in the other direction from the current state, or forwards if the tween is at its beginning.
  void Toggle();
  // Shows the state at the start of the current direction. Does not enable or disable the tween.
  void ResetToBeginning();
  // Shows the state at `factor` of the way, from 0 to 1.
  void Sample(float factor, bool isFinished);
  bool IsForward() const { return forwards_; }

  void OnDisable() override { started_ = false; }
  void Update() override;

 protected:
  // Applies the state at `factor`, which is usually between 0 and 1; some curves go beyond.
  virtual void OnUpdate(float factor, bool isFinished) = 0;

 private:
  void Restart(float newDuration, float newDelay);
  void Finish();

  double startTime_ = 0;
  float factor_ = 0;
  bool forwards_ = true;
  bool started_ = false;
};

}  // namespace engine
