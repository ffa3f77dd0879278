#pragma once

#include "engine/math/Curve.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Easing.h"

namespace engine {

// A tween that belongs to a template: a bouncing arrow, a pulsing badge. It plays while it is enabled. Played once, it
// switches itself off at its end and raises onFinished, with itself as the argument.
class TweenComponent : public Component {
 public:
  enum class Style { Once, Loop, PingPong };

  // Starts a tween of that kind on the object anew, forwards, once and evenly, adding it when there is none. The kind's
  // own Begin says from where to where.
  template <class T>
  static T* Begin(SceneObject* object, float duration, float delay = 0) {
    T* tween = object->GetComponent<T>();
    if (!tween) tween = object->AddComponent<T>();
    tween->Restart(duration, delay);
    return tween;
  }

  Style style = Style::Once;
  float delay = 0;  // before each start
  float duration = 1;
  EaseType ease = EaseType::linear;
  Curve curve = Curve::Linear({{0, 0}, {1, 1}});  // applied to what the ease type gives
  int group = 0;                                  // tells several tweens on one object apart
  Event onFinished;

  void Play(bool forwards);
  void PlayForward() { Play(true); }
  void PlayReverse() { Play(false); }
  // The other way from where it is; at its beginning forwards.
  void Toggle();
  // To the start of the way that it plays; enabled or not stays as it is.
  void ResetToBeginning();
  // Shows the state at that part of the way, from 0 to 1.
  void Sample(float factor, bool isFinished);
  bool IsForward() const { return forwards_; }

  virtual void SetStartToCurrentValue() {}
  virtual void SetEndToCurrentValue() {}

  void OnDisable() override { started_ = false; }
  void Update() override;

 protected:
  // Applies the state, usually at a part of the way between 0 and 1.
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
