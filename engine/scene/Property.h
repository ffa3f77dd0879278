#pragma once

#include "engine/scene/Component.h"

#include <ostream>
#include <type_traits>
#include <utility>

namespace engine {

template <class T>
concept PointsSomewhere = requires(const T& value) { value.operator->(); };

// A field of a component that calls Component::FieldChanged when it gets another value. Use it like a plain field, but
// read the parts of its value through an arrow, and assign a whole value to change one: `label->text->size()`,
// `label->color = label->color->WithAlpha(1)`. If the value is a pointer, the field is used like that pointer.
template <class T>
class Property {
 public:
  explicit Property(Component* owner, T value = {}) : owner_(owner), value_(std::move(value)) {}
  Property(const Property&) = delete;
  Property& operator=(const Property& other) { return *this = other.value_; }
  Property& operator=(T value) {
    if (value == value_) return *this;
    value_ = std::move(value);
    if (owner_) owner_->FieldChanged();
    return *this;
  }

  operator const T&() const { return value_; }
  const T& Value() const { return value_; }

  const T& operator*() const { return value_; }
  const T* operator->() const { return &value_; }
  auto& operator*() const
    requires PointsSomewhere<T>
  {
    return *value_;
  }
  const T& operator->() const
    requires PointsSomewhere<T>
  {
    return value_;
  }
  explicit operator bool() const
    requires PointsSomewhere<T>
  {
    return static_cast<bool>(value_);
  }

  friend bool operator==(const Property& a, const Property& b) { return a.value_ == b.value_; }
  template <class Other>
    requires(!std::is_same_v<Other, Property> && requires(const T& a, const Other& b) { a == b; })
  friend bool operator==(const Property& a, const Other& b) {
    return a.value_ == b;
  }

  friend std::ostream& operator<<(std::ostream& stream, const Property& field)
    requires requires(const T& value) { stream << value; }
  {
    return stream << field.value_;
  }

  // Returns the value for writing without a call of FieldChanged(), as templates and animation clips need it.
  T& Raw() { return value_; }

 private:
  Component* owner_;
  T value_;
};

// Base of a struct of properties from which a component derives. `owner` is the component whose FieldChanged() they
// call; without an owner the struct only holds values. Assigning and comparing such structs ignores the owner.
struct PropertyGroup {
  explicit PropertyGroup(Component* owner = nullptr) : owner(owner) {}
  PropertyGroup& operator=(const PropertyGroup&) { return *this; }
  bool operator==(const PropertyGroup&) const { return true; }

 protected:
  Component* const owner;
};

}  // namespace engine
