#pragma once

#include "engine/scene/SceneObject.h"

#include <typeinfo>

// Searches for a component of exactly one kind: what derives from it doesn't count.
namespace ComponentExt {

// The object first, then each child with all below it; what is inactive is left out with all below it, unless asked
// for.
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
