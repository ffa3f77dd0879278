#pragma once

#include <cstdint>
#include <type_traits>
#include <typeinfo>

namespace engine {

// Tells a Ref whether its object still exists: when the object is destroyed, the number changes. The mark itself is
// never freed and later serves another object.
struct LifeMark {
  std::uint32_t number = 0;
};

// Base of everything that a Ref can refer to: scene objects, components and others. Create, refer to and destroy such
// objects on the main thread only.
class Watchable {
 public:
  Watchable() = default;
  Watchable(const Watchable&) {}
  Watchable& operator=(const Watchable&) { return *this; }
  virtual ~Watchable() { EndLife(); }

  // Callbacks that this object has guarded so far do nothing from now on (see Guarded). Refs stay valid, and new guards
  // can be created.
  void EndGuards();

 protected:
  // Makes all Refs to this object and all its guards false.
  void EndLife();

 private:
  template <class T>
  friend class Ref;
  friend class Guard;
  // Returns nullptr after EndLife().
  LifeMark* GetLifeMark() const;

  mutable LifeMark* mark_ = nullptr;
  mutable LifeMark* guardMark_ = nullptr;
};

[[noreturn]] void ThrowGone(const std::type_info& pointer);

// Refers to an object without owning it or keeping it alive. A Ref is false once its object is gone; using it then
// throws.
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
  // Returns the object, or nullptr if it is gone.
  T* Get() const { return *this ? object_ : nullptr; }
  T* operator->() const { return &**this; }
  T& operator*() const {
    if (!*this) ThrowGone(typeid(T*));
    return *object_;
  }
  // A Ref whose object is gone equals nullptr.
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
