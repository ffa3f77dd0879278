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

// The name of a type, without its namespace.
std::string ReadableName(const std::type_info& type);

class FieldDeclaration;
class OperationDeclaration;

// What the engine knows of a kind of component. A kind that templates name, that takes messages or whose copies keep
// their fields declares itself once, in its own .cpp file (engine/scene/Declare.h):
//
//   static const engine::Declares<SelfDestroy> declaredSelfDestroy("SelfDestroy", [](auto& type) {
//     type.Field("lifetime", &SelfDestroy::lifetime);
//     type.Operation("DestroyMe", &SelfDestroy::DestroyMe);
//   });
class ComponentType {
 public:
  // Which of the per-frame operations the kind has. What it lacks is never called.
  struct Calls {
    bool start = false, fixedUpdate = false, update = false, lateUpdate = false;
    bool Any() const { return start || fixedUpdate || update || lateUpdate; }
  };

  const std::string& Name() const { return name_; }
  bool Is(const ComponentType& other) const;  // the same, or derived from it by declaration
  const ComponentType* Base() const { return base_; }
  const FieldDeclaration* FindField(std::string_view name) const;
  const OperationDeclaration* FindOperation(std::string_view name) const;
  // Its own and inherited ones, the base's first.
  std::vector<const FieldDeclaration*> Fields() const;

  // The component as a T, or nothing when it is none. All of a kind answer alike, so that only the first one is asked.
  template <class T>
  static T* Cast(Component* component);

  // Nothing when no component declared itself under this name.
  static const ComponentType* Find(std::string_view name);
  // The one description of a type, made when it is first asked for.
  static ComponentType& Of(const std::type_info& type, std::size_t size, Component* (*make)(void* place), Calls calls);

 private:
  friend class SceneObject;
  friend class SceneWorld;
  friend class UpdateList;
  friend class Copies;
  friend class TypeDeclaration;

  ComponentType() = default;
  static std::map<std::string, ComponentType*, std::less<>>& Declared();

  // Finds what a component inherits that does not say it: the declaration of its nearest declared base.
  void FindBase(const Component& component) const;

  // How many bytes from the beginning of a component of this kind its T begins.
  static constexpr int kNotAsked = std::numeric_limits<int>::min(), kNowhere = kNotAsked + 1;
  int PartAt(std::size_t number) const { return number < parts_.size() ? parts_[number] : kNotAsked; }
  void RememberPart(std::size_t number, int begin) const;

  std::string name_;
  mutable const ComponentType* base_ = nullptr;
  mutable bool isBaseKnown_ = false;
  bool (*covers_)(const Component& component) = nullptr;  // whether it is of this type; set when declared
  std::size_t size_ = 0;
  Component* (*make_)(void* place) = nullptr;
  Calls calls_;
  std::vector<const FieldDeclaration*> fields_;
  std::vector<const OperationDeclaration*> operations_;
  mutable std::vector<int> parts_;  // by the number of T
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

// Whether T leaves the operation as Component has it. False also when T has several of that name, or does not show it.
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
