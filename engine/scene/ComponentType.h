#pragma once

#include "engine/scene/Component.h"

#include <any>
#include <cstddef>
#include <limits>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

namespace engine {

// Returns the name of a type without its namespace.
std::string ReadableName(const std::type_info& type);

class FieldDeclaration;
class OperationDeclaration;

// What the engine knows about a type of component. A type declares itself once, in its own .cpp file (see
// engine/scene/Declare.h), if templates name it, if it takes messages or if copies have to keep its fields:
//
//   static const engine::Declares<SelfDestroy> declaredSelfDestroy("SelfDestroy", [](auto& type) {
//     type.Field("lifetime", &SelfDestroy::lifetime);
//     type.Operation("DestroyMe", &SelfDestroy::DestroyMe);
//   });
class ComponentType {
 public:
  // Which of the per-frame functions the type overrides. The others are never called.
  struct Calls {
    bool start = false, fixedUpdate = false, update = false, lateUpdate = false;
    bool Any() const { return start || fixedUpdate || update || lateUpdate; }
  };

  const std::string& Name() const { return name_; }
  bool Is(const ComponentType& other) const;  // whether this is `other` or a type that is derived from it
  const ComponentType* Base() const { return base_; }
  const FieldDeclaration* FindField(std::string_view name) const;
  const OperationDeclaration* FindOperation(std::string_view name) const;
  // Returns the declared fields, those of the base type first.
  std::vector<const FieldDeclaration*> Fields() const;

  // Returns the component as a T, or nullptr if it is none. The result of the dynamic_cast is remembered for all
  // components of the same type.
  template <class T>
  static T* Cast(Component* component);

  // Returns nullptr if no component type is declared under this name.
  static const ComponentType* Find(std::string_view name);
  // Returns the one description of a type, which the first call creates.
  static ComponentType& Of(const std::type_info& type, std::size_t size, Component* (*make)(void* place), Calls calls);

 private:
  friend class SceneObject;
  friend class SceneWorld;
  friend class UpdateList;
  friend class Copies;
  friend class TypeDeclaration;

  ComponentType() = default;
  static std::map<std::string, ComponentType*, std::less<>>& Declared();

  // Finds the nearest declared base class of a type whose own declaration names none.
  void FindBase(const Component& component) const;

  // The offset in bytes at which Cast<T>() finds the T in a component of this type. kNotAsked before the first
  // Cast<T>(), kNowhere if the component is no T.
  static constexpr int kNotAsked = std::numeric_limits<int>::min(), kNowhere = kNotAsked + 1;
  int PartAt(std::size_t number) const { return number < parts_.size() ? parts_[number] : kNotAsked; }
  void RememberPart(std::size_t number, int begin) const;

  std::string name_;
  mutable const ComponentType* base_ = nullptr;
  mutable bool isBaseKnown_ = false;
  bool (*covers_)(const Component& component) = nullptr;  // whether a component is of this type; set by the declaration
  std::size_t size_ = 0;
  Component* (*make_)(void* place) = nullptr;
  Calls calls_;
  std::vector<const FieldDeclaration*> fields_;
  std::vector<const OperationDeclaration*> operations_;
  mutable std::vector<int> parts_;  // offsets, by the number that Cast() gives to each T
  static inline std::size_t partNumbers_ = 0;
};

template <class T>
T* ComponentType::Cast(Component* component) {
  static const std::size_t number = partNumbers_++;
  const ComponentType& type = component->Type();
  int begin = type.PartAt(number);
  if (begin == kNotAsked) {
    T* part = dynamic_cast<T*>(component);
    type.RememberPart(
        number, part ? static_cast<int>(reinterpret_cast<const char*>(part) - reinterpret_cast<const char*>(component))
                     : kNowhere);
    return part;
  }
  return begin == kNowhere ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(component) + begin);
}

// Whether T does not override this function of Component. Also false if T overloads the function or makes it private.
template <class T>
concept LeavesStart = std::is_same_v<decltype(&T::Start), void (Component::*)()>;
template <class T>
concept LeavesFixedUpdate = std::is_same_v<decltype(&T::FixedUpdate), void (Component::*)()>;
template <class T>
concept LeavesUpdate = std::is_same_v<decltype(&T::Update), void (Component::*)()>;
template <class T>
concept LeavesLateUpdate = std::is_same_v<decltype(&T::LateUpdate), void (Component::*)()>;

template <class T>
ComponentType& ComponentTypeOf() {
  static ComponentType& type =
      ComponentType::Of(typeid(T), sizeof(T),
                        [](void* place) -> Component* {
                          if constexpr (std::is_abstract_v<T>) {
                            return nullptr;
                          } else {
                            return new (place) T;
                          }
                        },
                        {!LeavesStart<T>, !LeavesFixedUpdate<T>, !LeavesUpdate<T>, !LeavesLateUpdate<T>});
  return type;
}

}  // namespace engine
