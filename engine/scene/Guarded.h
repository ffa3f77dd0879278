#pragma once

#include "engine/scene/Ref.h"

#include <cstdint>
#include <type_traits>
#include <utility>

namespace engine {

// True until the owner is destroyed or its EndGuards() is called. False from the start if `owner` is nullptr.
class Guard {
 public:
  Guard() = default;
  explicit Guard(const Watchable* owner);

  explicit operator bool() const { return mark_ && mark_->number == number_; }

 private:
  const LifeMark* mark_ = nullptr;
  std::uint32_t number_ = 0;
};

// A callback that does nothing once its owner is gone, and may therefore capture the owner's `this`. It can be passed
// wherever the callback itself could: to timers, jobs, requests, events and loads.
//
//   TimerManager::Instance().RunAfter(3, engine::Guarded(this, [this] { Ripen(); }));
//
// The owner is a component, a scene object, a state, or any other class that derives from Watchable. An owner that is
// kept after its work is over, such as a despawned controller, calls EndGuards() then. Only the call itself is guarded:
// a routine that the callback returns needs a Guard of its own, to check after each pause. If the owner is gone, the
// call returns the default value of its type.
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

// An owner for callbacks that must end before the object that made them, for example when a screen closes. Make it a
// member and call its EndGuards() at that time.
class Lifetime final : public Watchable {};

}  // namespace engine
