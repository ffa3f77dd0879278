#pragma once

#include "engine/scene/Ref.h"

#include <cstdint>
#include <type_traits>
#include <utility>

namespace engine {

// True until its owner is gone or has ended its guards. False from the start without an owner.
class Guard {
 public:
  Guard() = default;
  explicit Guard(const Watchable* owner);

  explicit operator bool() const { return mark_ && mark_->number == number_; }

 private:
  const LifeMark* mark_ = nullptr;
  std::uint32_t number_ = 0;
};

// A callback that does nothing once its owner is gone, and may therefore capture the owner's `this`. It fits wherever
// the callback itself would: timers, jobs, answers, events and loads.
//
//   TimerManager::Instance().RunAfter(3, engine::Guarded(this, [this] { Ripen(); }));
//
// The owner is a component, a scene object, a state, or any class that derives from Watchable; one that is kept after
// its work is over (a despawned controller) calls EndGuards then. Only the call is guarded: a routine that the callback
// returns asks a Guard of its own after each pause. A callback that is not called gives its type's empty value.
template <class Callback>
class Guarded {
 public:
  Guarded(const Watchable* owner, Callback callback) : guard_(owner), callback_(std::move(callback)) {}
  template <class T>
  Guarded(const Ref<T>& owner, Callback callback) : Guarded(owner.Get(), std::move(callback)) {}

  template <class... Arguments>
  std::invoke_result_t<Callback&, Arguments...> operator()(Arguments&&... arguments) const {
    if (!guard_) return std::invoke_result_t<Callback&, Arguments...>();
    return callback_(std::forward<Arguments>(arguments)...);
  }

 private:
  Guard guard_;
  mutable Callback callback_;
};

// An owner of guards as a member, for what lasts shorter than its class does: one showing of a screen, one use of a
// row.
class Lifetime final : public Watchable {};

}  // namespace engine
