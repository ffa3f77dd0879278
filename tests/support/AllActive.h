#pragma once

#include "engine/scene/SceneObject.h"
#include "engine/scene/SceneWorld.h"

// Returns all components of type T on active objects, both of the current scene and of those that are kept across
// scenes.
template <class T>
std::vector<T*> AllActive() {
  std::vector<T*> all;
  for (const engine::Scene* scene : {&engine::SceneWorld::The().Active, &engine::SceneWorld::The().Kept}) {
    for (engine::SceneObject* root : scene->Roots()) {
      for (T* one : root->GetComponentsInChildren<T>()) all.push_back(one);
    }
  }
  return all;
}
