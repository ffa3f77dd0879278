/*
 * Keeps actions sorted by time and lets one coroutine run them from the front. Run() executes a
 * due action at once or inserts it and starts the coroutine. Disabling the object stops the
 * coroutine but keeps the slots, and enabling it starts a new one.
 */
#include "game/world/traits/TraitTimeTrigger.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "game/foundation/ServerTime.h"

#include <algorithm>

static const engine::Declares<TraitTimeTrigger> declaredTraitTimeTrigger("TraitTimeTrigger");

void TraitTimeTrigger::Run(engine::DateTime when, GOAction<>::Pointer action) {
  if (!action) return;
  if (when <= ServerNow() && object->IsActive()) return action->Do();

  // The upper bound lies behind all slots of the same time, so actions with equal times run in the
  // order in which they were added.
  slots_.insert(std::ranges::upper_bound(slots_, when, {}, &Slot::when), {when, std::move(action)});
  if (!activeCoroutine_ && object->IsActive()) StartRoutine(WaitAndRun());
}

void TraitTimeTrigger::Run(engine::DateTime when, Core::Action<> action) {
  Run(when, GOAction<>::New(object)->OnLive(std::move(action)));
}

void TraitTimeTrigger::StopAll() {
  StopWaiting();
  slots_.clear();
}

engine::DateTime TraitTimeTrigger::GetEarlestTime() const {
  return slots_.empty() ? engine::DateTime::MinValue() : slots_.front().when;
}

void TraitTimeTrigger::OnEnable() {
  PoolableComponent::OnEnable();
  if (!activeCoroutine_ && !slots_.empty()) StartRoutine(WaitAndRun());
}

void TraitTimeTrigger::OnDisable() { StopWaiting(); }

void TraitTimeTrigger::StopWaiting() {
  StopAllRoutines();
  activeCoroutine_ = false;
  stops_++;
}

engine::Routine TraitTimeTrigger::WaitAndRun() {
  engine::Ref<TraitTimeTrigger> self = this;
  unsigned stops = stops_;
  activeCoroutine_ = true;
  // The wait is reused, because hundreds of crops wait here and are checked every second.
  auto pause = std::make_shared<engine::WaitForRealSeconds>(0);
  while (!slots_.empty()) {
    double left = (slots_.front().when - ServerNow()).TotalSeconds();
    if (left > 0) {
      // Waits for a second at most, because the clock may be corrected or an earlier action may be added.
      *pause = engine::WaitForRealSeconds(std::min(left, 1.0));
      co_yield pause;
      continue;
    }

    // The slot is taken out before the action runs, because the action may itself call Run() or
    // StopAll() and so change the vector.
    auto action = std::move(slots_.front().action);
    slots_.erase(slots_.begin());
    try {
      action->Do();
    } catch (...) {
      engine::LogException("TraitTimeTrigger");
    }
    // The action may have destroyed this component or stopped the waiting. `activeCoroutine_` is
    // then left alone, because it may already belong to a newer coroutine.
    if (!self || stops != stops_) co_return;
  }
  activeCoroutine_ = false;
}
