#pragma once

#include "engine/scene/SceneObject.h"

#include <typeinfo>

// Find a component of exactly the class T. Derived classes do not count.
namespace ComponentExt {

// Searches the object first, then each child with its descendants. Inactive objects and their descendants are skipped
// unless `alsoInactive` is true.
template <class T>
T* GetComponentInChildren2(const engine::SceneObject* object, bool alsoInactive = false) {
  if (!alsoInactive && !object->IsActive()) return nullptr;
  for (T* component : object->GetComponents<T>()) {
    if (typeid(*component) == typeid(T)) return component;
  }
  for (const engine::SceneObject* child = object->FirstChild(); child; child = child->NextSibling()) {
    if (T* found = GetComponentInChildren2<T>(child, alsoInactive)) return found;
  }
  return nullptr;
}

template <class T>
T* Iterate(const engine::SceneObject* object, bool alsoInactive = false) {
  return GetComponentInChildren2<T>(object, alsoInactive);
}

}  // namespace ComponentExt
