/*
 * Runs queued routines through one driver, ConsumeQueue(), which steps them by hand and waits as
 * they wait. Enqueue(), Resume() and OnEnable() try to start the driver, and `active_` prevents a
 * second one. An interrupted routine stays in `current_` for the next driver to continue.
 */
#include "game/world/traits/TraitCoroutineQ.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/foundation/scene/GetOrAddComponent.h"

static const engine::Declares<TraitCoroutineQ> declaredTraitCoroutineQ("TraitCoroutineQ");

namespace {

// The action is a parameter by value, so the routine keeps it until its turn comes.
engine::Routine CallAction(Core::Action<> action) {
  if (action) action();
  co_return;
}

engine::Routine DelayFrames(int frames) {
  for (int frame = 0; frame < frames; frame++) co_yield nullptr;
}

}  // namespace

void TraitCoroutineQ::Enqueue(engine::Routine routine) {
  routines_.push_back(std::make_shared<engine::Routine>(std::move(routine)));
  TryToStartConsume();
}

void TraitCoroutineQ::Enqueue(Core::Action<> action) { Enqueue(CallAction(std::move(action))); }
void TraitCoroutineQ::EnqueueFrameDelay(int frames) { Enqueue(DelayFrames(frames)); }

void TraitCoroutineQ::EnqueueInNextFrame(engine::SceneObject* object, Core::Action<> action) {
  auto* queue = GOHelper::GetOrAddComponent<TraitCoroutineQ>(object);
  queue->EnqueueFrameDelay(1);
  queue->Enqueue(std::move(action));
}

void TraitCoroutineQ::Resume() {
  paused_ = false;
  TryToStartConsume();
}

void TraitCoroutineQ::StopAll() {
  StopConsume();
  // A routine may drop itself here, as StepCurrent() holds another reference until its step is
  // over.
  current_ = nullptr;
  routines_.clear();
}

void TraitCoroutineQ::OnEnable() {
  PoolableComponent::OnEnable();
  TryToStartConsume();
}

void TraitCoroutineQ::OnDisable() { StopConsume(); }

void TraitCoroutineQ::TryToStartConsume() {
  // Called from within a step of the current routine. The queue goes on after that step.
  if (current_ && current_ == stepping_) return;
  if (!paused_ && !active_ && HasRoutines() && object->IsActive()) StartRoutine(ConsumeQueue());
}

void TraitCoroutineQ::StopConsume() {
  StopAllRoutines();
  active_ = false;
  // Tells a step in progress that the queue was stopped under it.
  stops_++;
}

TraitCoroutineQ::Stepped TraitCoroutineQ::StepCurrent() {
  engine::Ref<TraitCoroutineQ> self = this;
  unsigned stops = stops_;
  auto routine = current_;
  auto outer = std::exchange(stepping_, routine);
  bool waits = false;
  try {
    // If the routine throws, `waits` stays false: it counts as ended and the queue goes on with
    // the next one.
    waits = routine->Step();
  } catch (...) {
    engine::LogException("TraitCoroutineQ");
  }
  if (!self) return Stepped::Stopped;
  stepping_ = outer;
  if (stops == stops_) return waits ? Stepped::Waits : Stepped::Ended;
  // A start requested during the step was refused, so it is tried again now that `stepping_` is
  // restored.
  if (IsEnabled()) TryToStartConsume();
  return Stepped::Stopped;
}

engine::Routine TraitCoroutineQ::ConsumeQueue() {
  active_ = true;
  Stepped stepped = Stepped::Ended;

  if (current_) {
    // The interrupted wait begins anew and must pass before the routine is stepped again.
    if (current_->CurrentWait()) current_->CurrentWait()->Restart();
    if (current_->CurrentWait() || current_->CurrentRoutine()) co_yield engine::SamePause(*current_);
    // A routine that continues after an interruption runs to its end, even if Pause() is called meanwhile.
    if (!paused_) {
      while ((stepped = StepCurrent()) == Stepped::Waits) co_yield engine::SamePause(*current_);
    }
    if (stepped == Stepped::Stopped) co_return;
    if (paused_) {
      active_ = false;
      co_return;
    }
  }

  while (!routines_.empty()) {
    current_ = std::move(routines_.front());
    routines_.erase(routines_.begin());
    while ((stepped = StepCurrent()) == Stepped::Waits) {
      co_yield engine::SamePause(*current_);
      if (paused_) {
        active_ = false;
        co_return;
      }
    }
    // Leaves `active_` alone, because a new driver may have set it already.
    if (stepped == Stepped::Stopped) co_return;
  }
  current_ = nullptr;
  active_ = false;
}
