#pragma once

#include "engine/scene/SceneObject.h"

// The component of a kind that an object has, or gets now. Everybody finds it under the name that comes to mind.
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
