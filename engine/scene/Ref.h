#pragma once

#include <cstdint>
#include <type_traits>
#include <typeinfo>

namespace engine {

// Tells Refs whether what they refer to is still there. Lives on when its object is gone, with another number, and then
// serves a later object.
struct LifeMark {
  std::uint32_t number = 0;
};

// What a Ref can refer to: scene objects, components, and whatever else wants to be watched.
// Made, watched and destroyed on the main thread.
class Watchable {
 public:
  Watchable() = default;
  Watchable(const Watchable&) {}
  Watchable& operator=(const Watchable&) { return *this; }
  virtual ~Watchable() { EndLife(); }

  // The callbacks that it has guarded so far do nothing any more (see Guarded). Refs and later guards hold.
  void EndGuards();

 protected:
  // From now on every Ref to this is false, and every guard.
  void EndLife();

 private:
  template <class T>
  friend class Ref;
  friend class Guard;
  // Nothing when its life has ended.
  LifeMark* GetLifeMark() const;

  mutable LifeMark* mark_ = nullptr;
  mutable LifeMark* guardMark_ = nullptr;
};

[[noreturn]] void ThrowGone(const std::type_info& pointer);

// Refers to an object that somebody else owns: keeps nothing alive, and is false once the object is gone. Using what is
// gone throws.
template <class T>
class Ref {
 public:
  Ref() = default;
  Ref(std::nullptr_t) {}
  Ref(T* object) : object_(object) {
    if (object) {
      mark_ = static_cast<const Watchable*>(object)->GetLifeMark();
      if (mark_) number_ = mark_->number;
    }
  }
  template <class U>
    requires std::is_convertible_v<U*, T*>
  Ref(const Ref<U>& other) : object_(other.object_), mark_(other.mark_), number_(other.number_) {}

  explicit operator bool() const { return mark_ && mark_->number == number_; }
  // The object, or nothing when it is gone.
  T* Get() const { return *this ? object_ : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) ThrowGone(typeid(T*));
    return *object_;
  }
  // What is gone equals nothing.
  bool operator==(const Ref& other) const { return Get() == other.Get(); }
  bool operator==(const T* other) const { return Get() == other; }
  bool operator==(std::nullptr_t) const { return !*this; }

 private:
  template <class U>
  friend class Ref;

  T* object_ = nullptr;
  const LifeMark* mark_ = nullptr;
  std::uint32_t number_ = 0;
};

}  // namespace engine
