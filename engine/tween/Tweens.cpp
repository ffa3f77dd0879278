/*
 * Changes values over time, one step per frame. The functions in Tweens wrap reading and writing a
 * value into callbacks, and Start() stores them in a new State in the list of All(). The first use
 * of that list also registers the frame callback, which advances the tweens and then removes those
 * that are over. The returned Tween shares the State, so options chained right after the start
 * apply before the first step. Cancelling only sets isOver; the removal waits until the frame's
 * pass is done.
 */
#include "engine/tween/Tweens.h"

#include "engine/platform/log/Census.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tinted.h"

#include <vector>

namespace engine {

// Owned jointly by the list of running tweens and the Tween handles, so a handle that is kept
// after the end still refers to a valid State.
struct Tween::State {
  int id = 0;
  // Tells a tween that was started without an object from one whose object is gone, as `object` is
  // empty in both cases.
  bool hasObject = false;
  Ref<SceneObject> object;
  std::function<void()> begin;           // reads the start value
  std::function<void(float done)> step;  // `done` is 0 at the start and 1 at the end

  EaseType ease = EaseType::linear;
  Curve curve;
  double seconds = 0, delay = 0, start = 0;
  bool ignoresTimeScale = false;
  bool comesBack = false;
  int runs = 1;  // how many times to play; 0 for endlessly
  std::function<void()> onStart, onComplete;

  // Index of the current run, from 0. With comesBack, the odd runs go backwards.
  int run = 0;
  bool hasBegun = false, isOver = false;
  Census::Entry<Census::Kind::Tweens> counted;

  double Now() const { return ignoresTimeScale ? Clock::UnscaledTime() : Clock::Time(); }
  void Advance();

 private:
  void Step(double done);
  void Complete();
};

namespace {

struct Running {
  std::vector<std::shared_ptr<Tween::State>> tweens;
  int lastId = 0;
};

Running& All() {
  // The object is never deleted, so references to it stay valid until the process ends.
  static Running* running = [] {
    Scenes::AddToFrame(Scenes::Phase::Update, [] {
      // A tween that is started by another one has its first step in the next frame.
      std::size_t count = All().tweens.size();
      // A callback may start a tween, and the push_back can then move the vector's memory. Hence
      // the loop goes by index and holds its own shared_ptr, not a reference or an iterator.
      for (std::size_t i = 0; i < count; ++i) {
        auto tween = All().tweens[i];
        if (!tween->isOver) tween->Advance();
      }
      std::erase_if(All().tweens, [](const auto& tween) { return tween->isOver; });
    });
    Scenes::AddToReset(Tweens::CancelAll);
    return new Running;
  }();
  return *running;
}

Tween Start(SceneObject* object, float seconds, std::function<void()> begin, std::function<void(float)> step) {
  auto state = std::make_shared<Tween::State>();
  // Counting up before the use makes 1 the first id and leaves 0 free for "no tween".
  state->id = ++All().lastId;
  state->hasObject = object;
  state->object = object;
  state->begin = std::move(begin);
  state->step = std::move(step);
  state->seconds = seconds;
  state->start = state->Now();
  All().tweens.push_back(state);
  return Tween(state);
}

// `done` may also be below 0 or above 1, because some curves go beyond their ends.
template <class T>
T Between(const T& from, const T& to, float done) {
  // From 2 to 10 with `done` at 1.25 gives 12, which is beyond the end.
  return from + (to - from) * done;
}
engine::Color Between(const engine::Color& from, const engine::Color& to, float done) {
  return {Between(from.r, to.r, done), Between(from.g, to.g, done), Between(from.b, to.b, done),
          Between(from.a, to.a, done)};
}

template <class T, class Get, class Set>
Tween FromPresent(SceneObject* object, const T& to, float seconds, Get get, Set set) {
  if (!object) throw std::invalid_argument("A tween has no object.");
  // The first callback writes this value and the second one reads it. Both hold a copy of the
  // pointer and so share one start value.
  auto from = std::make_shared<T>();
  return Start(
      object, seconds, [=] { *from = get(object); }, [=](float done) { set(object, Between(*from, to, done)); });
}

template <class T>
Tween FromValue(SceneObject* object, const T& from, const T& to, float seconds, std::function<void(const T&)> step) {
  return Start(object, seconds, {}, [=, step = std::move(step)](float done) { step(Between(from, to, done)); });
}

template <float Vector3::* Coordinate>
Tween MoveCoordinate(SceneObject* object, float to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return o->LocalPosition().*Coordinate; },
      [](SceneObject* o, float value) {
        // The position is read anew in each step, so changes to the other coordinates since the
        // last frame are kept.
        Vector3 position = o->LocalPosition();
        position.*Coordinate = value;
        o->SetLocalPosition(position);
      });
}

template <class T>
T& Part(SceneObject* object) {
  // The search is repeated for each read and write. If it finds nothing, the exception ends in
  // Advance(), so it is logged and the caller of Alpha() or Color() does not see it.
  T* part = object->GetComponentInChildren<T>(true);
  if (!part) throw std::runtime_error(fmt::format("{} has nothing that a tween could fade", object->Name()));
  return *part;
}

}  // namespace

// Called every frame. An exception in a callback ends the tween.
void Tween::State::Advance() {
  if (hasObject && !object) {
    isOver = true;
    return;
  }
  // Adding kSameTime shifts both comparisons below, the one with 0 and the one with the length.
  double passed = Now() - start - delay + Clock::kSameTime;
  if (passed < 0) return;
  try {
    // The flag is set before the calls, so they happen once. onStart may cancel the tween, and
    // begin comes after it, so the start value includes what onStart changed.
    if (!std::exchange(hasBegun, true)) {
      if (onStart) onStart();
      if (isOver) return;
      if (begin) begin();
    }
    // Takes off whole runs, as a long frame can span several. With 0.5 seconds, 3 runs and 1.2
    // seconds passed, two runs are taken off, 0.2 seconds remain, and the third run is stepped to
    // 0.4.
    while (passed >= seconds) {
      // `run` is at least 1 here, so with `runs` at 0 this does not match and the tween goes on.
      if (++run == runs) return Complete();
      if (seconds <= 0) break;  // an endless tween without a length plays once a frame
      passed -= seconds;
      // `passed` is computed afresh in the next frame, so the finished run has to be moved into
      // the delay.
      delay += seconds;
    }
    Step(seconds > 0 ? std::fmin(passed / seconds, 1) : 1);
  } catch (...) {
    // The exception stops here, so the other tweens still get their step in this frame.
    isOver = true;
    LogException("a tween");
  }
}

void Tween::State::Step(double done) {
  // On the way back, 0.25 of the run gives 0.75 of the way.
  float t = static_cast<float>(comesBack && run % 2 ? 1 - done : done);
  if (ease == EaseType::animationCurve) return step(curve.At(t));
  step(t <= 0 || t >= 1 ? t : engine::Ease(ease, t));  // not every type ends exactly at 1
}

void Tween::State::Complete() {
  // Advance() has already counted `run` up to `runs`. Going back by one restores the direction of
  // the last run: after PingPong(1) that is run 1, so the final step is at 0, the start value.
  run = runs - 1;
  Step(1);
  // The final step may have cancelled the tween, and then onComplete is left out. Otherwise the
  // tween already counts as over while onComplete runs.
  if (std::exchange(isOver, true)) return;
  if (onComplete) onComplete();
}

int Tween::Id() const { return state_->id; }

Tween& Tween::Ease(EaseType type) {
  state_->ease = type;
  return *this;
}

Tween& Tween::Ease(Curve curve) {
  state_->ease = EaseType::animationCurve;
  state_->curve = std::move(curve);
  return *this;
}

// Set this before the first run ends, because Advance() adds finished runs to the same field.
Tween& Tween::Delay(double seconds) {
  state_->delay = seconds;
  return *this;
}

Tween& Tween::Loop(int times) {
  state_->runs = times;
  return *this;
}

Tween& Tween::PingPong(int times) {
  state_->comesBack = true;
  // There and back are two runs. A count of 0 stays 0 and so remains endless.
  state_->runs = 2 * times;
  return *this;
}

Tween& Tween::IgnoreTimeScale() {
  state_->ignoresTimeScale = true;
  // The start time was taken from the scaled clock and has to be read again from the one that
  // Now() uses from here on.
  state_->start = state_->Now();
  return *this;
}

Tween& Tween::OnStart(std::function<void()> call) {
  state_->onStart = std::move(call);
  return *this;
}

Tween& Tween::OnComplete(std::function<void()> call) {
  state_->onComplete = std::move(call);
  return *this;
}

namespace Tweens {

Tween Value(SceneObject* object, float from, float to, float seconds, std::function<void(float)> step) {
  // T is given explicitly because it cannot be deduced from a function that takes a plain float.
  return FromValue<float>(object, from, to, seconds, std::move(step));
}
Tween Value(SceneObject* object, const Vector3& from, const Vector3& to, float seconds,
            std::function<void(const Vector3&)> step) {
  return FromValue(object, from, to, seconds, std::move(step));
}
Tween Value(SceneObject* object, const engine::Color& from, const engine::Color& to, float seconds,
            std::function<void(const engine::Color&)> step) {
  return FromValue(object, from, to, seconds, std::move(step));
}

Tween Move(SceneObject* object, const Vector3& to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return o->Position(); },
      [](SceneObject* o, const Vector3& value) { o->SetPosition(value); });
}
Tween MoveLocal(SceneObject* object, const Vector3& to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return o->LocalPosition(); },
      [](SceneObject* o, const Vector3& value) { o->SetLocalPosition(value); });
}
Tween MoveLocalX(SceneObject* object, float to, float seconds) {
  return MoveCoordinate<&Vector3::x>(object, to, seconds);
}
Tween MoveLocalY(SceneObject* object, float to, float seconds) {
  return MoveCoordinate<&Vector3::y>(object, to, seconds);
}

Tween Scale(SceneObject* object, const Vector3& to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return o->LocalScale(); },
      [](SceneObject* o, const Vector3& value) { o->SetLocalScale(value); });
}

Tween RotateLocal(SceneObject* object, const Vector3& to, float seconds) {
  return FromPresent(
      object, to, seconds,
      [to](SceneObject* o) {
        // Adds full turns to the start angles where that makes the way shorter.
        auto near = [](float from, float to) { return to - std::remainder(to - from, 360.0f); };
        Vector3 from = o->LocalAngles();
        return Vector3(near(from.x, to.x), near(from.y, to.y), near(from.z, to.z));
      },
      [](SceneObject* o, const Vector3& value) { o->SetLocalAngles(value); });
}

Tween Alpha(SceneObject* object, float to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return Part<Fadable>(o).Alpha(); },
      [](SceneObject* o, float value) { Part<Fadable>(o).SetAlpha(value); });
}

Tween Color(SceneObject* object, const engine::Color& to, float seconds) {
  return FromPresent(
      object, to, seconds, [](SceneObject* o) { return Part<Tinted>(o).Color(); },
      [](SceneObject* o, const engine::Color& value) { Part<Tinted>(o).SetColor(value); });
}

bool IsRunning(int id) {
  // Tweens that are over stay in the list until the end of the next pass, so the flag has to be
  // checked as well.
  return std::any_of(All().tweens.begin(), All().tweens.end(),
                     [id](const auto& tween) { return tween->id == id && !tween->isOver; });
}

void Cancel(int id) {
  for (const auto& tween : All().tweens) {
    // Nothing is erased here, since a callback may call this while the frame's loop is going
    // through the list.
    if (tween->id == id) tween->isOver = true;
  }
}

void Cancel(const SceneObject* object) {
  for (const auto& tween : All().tweens) {
    // Without the check for null, Cancel(nullptr) could match the tweens that were started without
    // an object.
    if (object && tween->object == object) tween->isOver = true;
  }
}

void CancelAll() {
  for (const auto& tween : All().tweens) tween->isOver = true;
}

}  // namespace Tweens
}  // namespace engine
