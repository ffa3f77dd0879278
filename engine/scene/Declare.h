/*
 * Turns members of components and plain structs into declarations that code without knowledge of
 * their types can use. A static Declares or DeclaresRecord object runs its body, whose Field()
 * calls pair a member pointer with the shared Kind of its type. Kind casts the void pointer back
 * and passes the value to the templates Read, Copy, HasReferences and Redirect, which choose by
 * type at compile time and go into lists and records by recursion. Operation() stores a method
 * pointer in a similar way, and calling it converts the std::any argument with Take().
 */
#pragma once

// Declares the fields and operations of components; see ComponentType.h. Include this only in .cpp files of components.

#include "engine/scene/Asset.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Copies.h"
#include "engine/scene/Declarations.h"
#include "engine/scene/EnumTable.h"
#include "engine/scene/Event.h"
#include "engine/scene/Property.h"
#include "engine/scene/Resources.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/TemplateValue.h"

#include <any>
#include <concepts>
#include <limits>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// The declared fields of a plain struct that is used in fields of components.
struct RecordType {
  std::string Name;
  std::vector<const FieldDeclaration*> Fields;

  template <class T>
  static RecordType& Of() {
    static RecordType& type = Of(typeid(T));
    return type;
  }
  static RecordType& Of(const std::type_info& type);
  void Read(void* record, const TemplateValue& written) const;
  void Copy(void* to, const void* from) const;
  bool HasReferences() const;
  void Redirect(void* record, const Copies& copies) const;
};

namespace declare {

// Tells lists, shared pointers and Refs from other types. Type exists only in the specializations,
// so test a flag before using it.
template <class T>
struct Unwrapped {
  static constexpr bool isList = false, isShared = false, isRef = false;
};
template <class T>
struct Unwrapped<std::vector<T>> {
  static constexpr bool isList = true, isShared = false, isRef = false;
  using Type = T;
};
template <class T>
struct Unwrapped<std::shared_ptr<T>> {
  static constexpr bool isList = false, isShared = true, isRef = false;
  using Type = T;
};
template <class T>
struct Unwrapped<Ref<T>> {
  static constexpr bool isList = false, isShared = false, isRef = true;
  using Type = T;
};

// Types that plain assignment copies completely and that hold nothing to redirect, so lists of
// them need no pass over their items. A shared_ptr is among them: the copy shares the asset with
// its original.
template <class T>
inline constexpr bool kIsValue =
    std::is_arithmetic_v<T> || std::is_enum_v<T> || std::is_same_v<T, std::string> || std::is_same_v<T, Vector2> ||
    std::is_same_v<T, Vector3> || std::is_same_v<T, Quaternion> || std::is_same_v<T, Color> ||
    std::is_same_v<T, Curve> || Unwrapped<T>::isShared;
// Any other class that can be default-constructed counts, declared or not. Without a
// DeclaresRecord its list of fields is empty, so it is copied by assignment alone and none of its
// references are redirected.
template <class T>
inline constexpr bool kIsRecord = std::is_class_v<T> && std::is_default_constructible_v<T> && !kIsValue<T> &&
                                  !Unwrapped<T>::isList && !Unwrapped<T>::isRef && !std::is_same_v<T, Event>;

template <class T>
void Read(const TemplateValue& written, T& value) {
  using U = Unwrapped<T>;
  // bool has to come before the integers, because is_integral_v is true for it as well.
  if constexpr (std::is_same_v<T, bool>) {
    value = written.Boolean();
  } else if constexpr (std::is_integral_v<T> && std::is_signed_v<T>) {
    value = static_cast<T>(written.Integer(std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
  } else if constexpr (std::is_integral_v<T>) {
    value = static_cast<T>(written.Unsigned(std::numeric_limits<T>::max()));
  } else if constexpr (std::is_floating_point_v<T>) {
    value = static_cast<T>(written.Number());
  } else if constexpr (std::is_same_v<T, std::string>) {
    value = written.Text();
  } else if constexpr (std::is_enum_v<T>) {
    // Parse() is found through the enumeration's own namespace, which is why ENUM_NAMES has to
    // stand there.
    if (!Parse(written.Text(), value)) written.Fail("is not one of its values");
  } else if constexpr (std::is_same_v<T, Vector2>) {
    auto numbers = written.Numbers(2, 2);
    value = {numbers[0], numbers[1]};
  } else if constexpr (std::is_same_v<T, Vector3>) {
    auto numbers = written.Numbers(3, 3);
    value = {numbers[0], numbers[1], numbers[2]};
  } else if constexpr (std::is_same_v<T, Quaternion>) {
    value = written.Rotation();
  } else if constexpr (std::is_same_v<T, Color>) {
    value = written.Color();
  } else if constexpr (std::is_same_v<T, Curve>) {
    value = written.Curve();
  } else if constexpr (std::is_same_v<T, Event>) {
    written.Calls(value);
  } else if constexpr (U::isShared) {
    value = nullptr;
    if (written.Text().empty()) return;
    // static_pointer_cast checks nothing, so this relies on LoadReferred() returning an asset of
    // the type it was asked for.
    value =
        std::static_pointer_cast<typename U::Type>(Resources::LoadReferred(typeid(typename U::Type), written.Text()));
    if (!value) written.Fail("names no asset that there is");
  } else if constexpr (U::isRef) {
    auto [object, component] = written.Reference();
    if constexpr (std::is_same_v<typename U::Type, SceneObject>) {
      value = object;
    } else {
      // If the reference yields a component, that one must be of the wanted type; if it yields
      // only an object, the object's component of that type is taken. If it yields neither, the
      // field becomes null without a failure.
      auto* found = component ? dynamic_cast<typename U::Type*>(component)
                    : object  ? object->template GetComponent<typename U::Type>()
                              : nullptr;
      if (object && !found) written.Fail("has no such component");
      value = found;
    }
  } else if constexpr (U::isList) {
    value.clear();
    for (const TemplateValue& item : written.Items()) {
      // Starts with the defaults of the type, so fields that a record in the list leaves out keep
      // them.
      typename U::Type one{};
      Read(item, one);
      value.push_back(std::move(one));
    }
  } else {
    RecordType::Of<T>().Read(&value, written);
  }
}

template <class T>
void Copy(T& to, const T& from) {
  if constexpr (std::is_same_v<T, Event>) {
    to = from.CopyOperations();
  } else {
    // Assignment alone is not enough for records and list items, as they may contain events, which
    // take only their calls of operations along. They are therefore gone through again afterwards.
    to = from;
    if constexpr (kIsRecord<T>) RecordType::Of<T>().Copy(&to, &from);
    if constexpr (Unwrapped<T>::isList) {
      using Item = typename Unwrapped<T>::Type;
      if constexpr (!kIsValue<Item>) {
        for (std::size_t i = 0; i < to.size(); i++) Copy(to[i], from[i]);
      }
    }
  }
}

template <class T>
bool HasReferences() {
  if constexpr (std::is_same_v<T, Event> || Unwrapped<T>::isRef) {
    return true;
  } else if constexpr (Unwrapped<T>::isList) {
    return HasReferences<typename Unwrapped<T>::Type>();
  } else if constexpr (kIsRecord<T>) {
    return RecordType::Of<T>().HasReferences();
  } else {
    return false;
  }
}

// Not being a template, this is preferred for an Event, for which the template below has no
// branch.
void Redirect(Event& event, const Copies& copies);

template <class T>
void Redirect(T& value, const Copies& copies) {
  using U = Unwrapped<T>;
  if constexpr (U::isRef) {
    if constexpr (std::is_same_v<typename U::Type, SceneObject>) {
      value = copies.Of(value.Get());
    } else if (auto* component = dynamic_cast<Component*>(value.Get())) {
      // Reached only if the target is a component, so null stays null. The copy was created with
      // the type of its original, so it can be cast back to the type that the field wants.
      value = dynamic_cast<typename U::Type*>(copies.Of(component));
    }
  } else if constexpr (U::isList) {
    if constexpr (!kIsValue<typename U::Type>) {
      for (auto& item : value) Redirect(item, copies);
    }
  } else if constexpr (kIsRecord<T>) {
    RecordType::Of<T>().Redirect(&value, copies);
  }
}

template <class T>
class Kind final : public ValueKind {
 public:
  static const Kind& The() {
    // FieldDeclaration keeps only a reference to its kind, so the kind has to outlive the
    // declarations. It has no state, so all fields of type T can share it.
    static const Kind kind;
    return kind;
  }
  void Read(void* value, const TemplateValue& written) const override {
    declare::Read(written, *static_cast<T*>(value));
  }
  void Copy(void* to, const void* from) const override {
    declare::Copy(*static_cast<T*>(to), *static_cast<const T*>(from));
  }
  bool HasReferences() const override { return declare::HasReferences<T>(); }
  void Redirect(void* value, const Copies& copies) const override {
    declare::Redirect(*static_cast<T*>(value), copies);
  }
};

template <class T>
struct PlainValue {
  using Type = T;
  static T& Of(T& field) { return field; }
};
// A Property<T> is declared like a plain T: Kind<T> works on the value inside it.
template <class T>
struct PlainValue<Property<T>> {
  using Type = T;
  static T& Of(Property<T>& field) { return field.Raw(); }
};
template <class Member>
using PlainType = typename PlainValue<Member>::Type;

// Declared is the class that the member comes from, which may be a base of Owner: for an int `x`
// inherited from Base, &Owner::x has the type `int Base::*`.
template <class Owner, class Declared, class Member>
class Field final : public FieldDeclaration {
 public:
  Field(std::string name, const ValueKind& kind, Member Declared::* member)
      : FieldDeclaration(std::move(name), kind), member_(member) {}
  void* In(void* owner) const override {
    // For a component, `owner` must have been a Component* when it became a void*; for a record,
    // the address of the record. A component with several base classes may start at another
    // address than its Component part, so the cast has to go through Component.
    if constexpr (std::is_base_of_v<Component, Owner>) {
      return &PlainValue<Member>::Of(static_cast<Owner*>(static_cast<Component*>(owner))->*member_);
    } else {
      return &PlainValue<Member>::Of(static_cast<Owner*>(owner)->*member_);
    }
  }

 private:
  Member Declared::* member_;
};

// Convert the argument of a message or an event. Return false if that is not possible.
bool TakeInteger(const std::any& argument, std::int64_t& value);
bool TakeNumber(const std::any& argument, double& value);
bool TakeText(const std::any& argument, std::string& value);
bool TakeObject(const std::any& argument, SceneObject*& value);
bool TakeComponent(const std::any& argument, Component*& value);
[[noreturn]] void FailArgument(const std::any& argument, const std::type_info& wanted);

template <class T>
T Take(const std::any& argument) {
  if (auto* exact = std::any_cast<T>(&argument)) return *exact;
  using U = Unwrapped<T>;
  if constexpr (std::is_same_v<T, bool>) {
    // Only a bool converts to a bool.
  } else if constexpr (std::is_integral_v<T> || std::is_enum_v<T>) {
    std::int64_t value = 0;
    // Converting there and back shows whether the number fits. For unsigned char, 300 becomes 44
    // and is refused, while 200 stays 200. For an enumeration, nothing checks that the value has a
    // name.
    if (TakeInteger(argument, value) && static_cast<std::int64_t>(static_cast<T>(value)) == value) {
      return static_cast<T>(value);
    }
  } else if constexpr (std::is_floating_point_v<T>) {
    double value = 0;
    if (TakeNumber(argument, value)) return static_cast<T>(value);
  } else if constexpr (std::is_same_v<T, std::string>) {
    std::string value;
    if (TakeText(argument, value)) return value;
  } else if constexpr (std::is_same_v<T, SceneObject*> || std::is_same_v<T, Ref<SceneObject>>) {
    SceneObject* value = nullptr;
    if (TakeObject(argument, value)) return value;
  } else if constexpr (U::isRef || std::is_pointer_v<T>) {
    Component* value = nullptr;
    if constexpr (U::isRef) {
      // A component of another type gives null here, not a failure. FailArgument() is reached only
      // if the argument holds neither the exact type nor a Component* or Ref<Component>.
      if (TakeComponent(argument, value)) return dynamic_cast<typename U::Type*>(value);
    } else if constexpr (std::is_polymorphic_v<std::remove_pointer_t<T>>) {
      if (TakeComponent(argument, value)) return dynamic_cast<T>(value);
    }
  }
  FailArgument(argument, typeid(T));
}

template <class Owner, class Member, class Argument>
class Operation final : public OperationDeclaration {
 public:
  Operation(std::string name, Member call) : OperationDeclaration(std::move(name)), call_(call) {}

  void Call(Component& component, const std::any& argument) const override {
    // This cast is unchecked: the operation must have been found through the type of this very
    // component, as Event::Add() does.
    Owner& owner = static_cast<Owner&>(component);
    if constexpr (std::is_void_v<Argument>) {
      (owner.*call_)();
    } else if constexpr (std::is_same_v<Argument, std::any>) {
      (owner.*call_)(argument);
    } else {
      (owner.*call_)(Take<Argument>(argument));
    }
  }
  std::any ReadArgument(const TemplateValue& written) const override {
    if constexpr (std::is_void_v<Argument>) {
      written.Fail("is an argument for an operation that takes none");
    } else if constexpr (std::is_pointer_v<Argument> && std::is_base_of_v<Watchable, std::remove_pointer_t<Argument>>) {
      auto [object, component] = written.Reference();
      if constexpr (std::is_same_v<Argument, SceneObject*>) return Ref<SceneObject>(object);
      Ref<std::remove_pointer_t<Argument>> found;
      Read(written, found);
      // Stored as Ref<Component>, because std::any compares exact types and TakeComponent() and
      // Redirect() look for this one. Take() casts it to the wanted type when the operation is
      // called.
      return Ref<Component>(dynamic_cast<Component*>(found.Get()));
    } else if constexpr (kIsValue<Argument> || Unwrapped<Argument>::isRef) {
      Argument value{};
      Read(written, value);
      return value;
    } else {
      written.Fail("cannot be written in a template");
    }
  }

 private:
  Member call_;
};

}  // namespace declare

// Declares the fields of a component or a struct.
template <class T>
class FieldsOf {
 public:
  explicit FieldsOf(std::vector<const FieldDeclaration*>& fields) : fields_(fields) {}

  // The names of an enumeration's values come from ENUM_NAMES, or from another function Parse(name, value).
  template <class Declared, class Member>
  void Field(std::string name, Member Declared::* member) {
    const ValueKind& kind = declare::Kind<declare::PlainType<Member>>::The();
    fields_.push_back(new declare::Field<T, Declared, Member>(std::move(name), kind, member));
  }

 private:
  std::vector<const FieldDeclaration*>& fields_;
};

class TypeDeclaration {
 protected:
  static std::vector<const FieldDeclaration*>& Fields(ComponentType& type) { return type.fields_; }
  static void Add(ComponentType& type, const OperationDeclaration* operation) { type.operations_.push_back(operation); }
  // Throws if another type has the same name.
  static void Declare(ComponentType& type, std::string name, const ComponentType* base,
                      bool (*covers)(const Component&));
};

// Declares a type of component for the whole process. Create one static object of this class for each type.
template <class T, class Base = void>
class Declares : private TypeDeclaration, public FieldsOf<T> {
 public:
  template <class Body>
  Declares(std::string name, const Body& body) : FieldsOf<T>(Fields(ComponentTypeOf<T>())) {
    const ComponentType* base = nullptr;
    // Only the address is stored, and nothing is read from the base yet. The base may therefore be
    // declared later, which matters because the order of static objects in different .cpp files is
    // not fixed.
    if constexpr (!std::is_void_v<Base>) base = &ComponentTypeOf<Base>();
    Declare(ComponentTypeOf<T>(), std::move(name), base,
            [](const Component& component) { return dynamic_cast<const T*>(&component) != nullptr; });
    // Runs last, so a name that is already taken throws before any field or operation is added.
    body(*this);
  }
  explicit Declares(std::string name) : Declares(std::move(name), [](auto&) {}) {}

  template <class Owner, class Result>
  void Operation(std::string name, Result (Owner::*call)()) {
    AddOperation<void>(std::move(name), call);
  }
  template <class Owner, class Result>
  void Operation(std::string name, Result (Owner::*call)() const) {
    AddOperation<void>(std::move(name), call);
  }
  template <class Owner, class Result, class Argument>
  void Operation(std::string name, Result (Owner::*call)(Argument)) {
    // Decays the type, so that a parameter `const std::string&` is read, stored and taken as a
    // std::string.
    AddOperation<std::decay_t<Argument>>(std::move(name), call);
  }

 private:
  template <class Argument, class Call>
  void AddOperation(std::string name, Call call) {
    Add(ComponentTypeOf<T>(), new declare::Operation<T, Call, Argument>(std::move(name), call));
  }
};

// Declares a plain struct that components have in their fields, alone or in lists.
template <class T>
class DeclaresRecord : public FieldsOf<T> {
 public:
  template <class Body>
  DeclaresRecord(std::string name, const Body& body) : FieldsOf<T>(RecordType::Of<T>().Fields) {
    // Components may have declared fields of this type before this runs: RecordType::Of() creates
    // the entry on first use, and this fills in the same one.
    RecordType::Of<T>().Name = std::move(name);
    body(*this);
  }
};

}  // namespace engine
