#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <string_view>
#include <utility>
#include <vector>

// Functions for scene objects that the game often needs. A hierarchy is an object and everything below it: first the
// object itself, then its children in their order.
namespace GOHelper {

using engine::SceneObject;

// FindChild() returns the first object of this name in the hierarchy, or nullptr. With onlyActive, inactive objects do
// not count.
SceneObject* FindChild(SceneObject* object, std::string_view name, bool onlyActive = false);
SceneObject* FindChildEndsWith(SceneObject* object, std::string_view suffix);
void FindChildrenStartsWith(SceneObject* object, std::string_view prefix, std::vector<SceneObject*>& found);
void SetLayerRecursively(SceneObject* object, int layer);
void ForeachRecursively(SceneObject* object, const Core::Action<SceneObject*>& action);
// Returns the nearest object that can be touched: this one or one above it.
SceneObject* FindTouchableObject(SceneObject* object);

// Searches from the object upwards. Unless includeInactive is true, the search ends at the first object that is
// switched off itself.
template <class T>
T* GetComponentInParent(const SceneObject* object, bool includeInactive = false) {
  for (; object && (includeInactive || object->IsActiveSelf()); object = object->Parent()) {
    if (T* component = object->GetComponent<T>()) return component;
  }
  return nullptr;
}

bool IsActive(const SceneObject* object);
bool IsActive(const engine::Component* component);

// Adds the offset to the render queue of all active objects in the hierarchy, except additive particles. 0 restores the
// shader's own queue.
void SetRenderQueue(SceneObject* object, int renderQueueOffset);
// EnableAlpha() switches the active objects in the hierarchy to the transparent variants of their shaders;
// DisableAlpha() switches them back.
void EnableAlpha(SceneObject* object, int renderQueueOffset);
void DisableAlpha(SceneObject* object);
void SetAlpha(SceneObject* object, float alpha);
void SetHeightScale(SceneObject* object, float scale);

// Objects that are drawn over the rest of the picture, with their original layers.
using LiftedObjects = std::vector<std::pair<engine::Ref<SceneObject>, int>>;
void EnableOverlayRendering(SceneObject* object, LiftedObjects& lifted);
void DisableOverlayRendering(LiftedObjects& lifted);
// Prepares the object for the 3D preview of a screen.
void SetAs3DGUIObject(SceneObject* object);

void DisableMoutableColliders(SceneObject* object);
void EnableMoutableColliders(SceneObject* object);
// Adds "(old)" to the names of an object that is about to be replaced and of the active objects below it.
void MarkOld(SceneObject* object);

// Sets `bounds` to the box around all enabled colliders. Returns false, and an empty box, if there is none.
bool GetBounds(const SceneObject* object, engine::Bounds& bounds);
// Returns the object of the town on which this one stands, or nullptr.
SceneObject* DetectBelowObject(const SceneObject* object);

}  // namespace GOHelper
