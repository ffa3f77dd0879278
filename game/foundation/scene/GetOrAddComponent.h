#pragma once

#include "engine/scene/SceneObject.h"

// Returns the object's component of the class T, and adds one if there is none. The same function is in several
// namespaces.
namespace GOHelper {
template <class T>
T* GetOrAddComponent(engine::SceneObject* object) {
  T* component = object->GetComponent<T>();
  return component ? component : object->AddComponent<T>();
}
}  // namespace GOHelper

namespace SceneObjectExtensions {
using GOHelper::GetOrAddComponent;
}
namespace TransformExtensions {
using GOHelper::GetOrAddComponent;
}
namespace ComponentExtensions {
template <class T>
T* GetOrAddComponent(engine::Component* component) {
  return GOHelper::GetOrAddComponent<T>(component->object);
}
}  // namespace ComponentExtensions
