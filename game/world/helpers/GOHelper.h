#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/SceneObject.h"
#include "game/foundation/Action.h"
#include "game/foundation/scene/GetOrAddComponent.h"

#include <string_view>
#include <utility>
#include <vector>

// What the game does with scene objects again and again. A hierarchy is an object and everything below it, the object
// itself first and its children in their order.
namespace GOHelper {

using engine::SceneObject;

// The first object of that name; only one that is active, if so asked.
SceneObject* FindChild(SceneObject* object, std::string_view name, bool onlyActive = false);
SceneObject* FindChildEndsWith(SceneObject* object, std::string_view suffix);
void FindChildrenStartsWith(SceneObject* object, std::string_view prefix, std::vector<SceneObject*>& found);
void SetLayerRecursively(SceneObject* object, int layer);
void ForeachRecursively(SceneObject* object, const Core::Action<SceneObject*>& action);
// The nearest object that can be touched: this one or one above it.
SceneObject* FindTouchableObject(SceneObject* object);

// From the object upwards; unless inactive ones count, the search ends at the first that is switched off itself.
template <class T>
T* GetComponentInParent(const SceneObject* object, bool includeInactive = false) {
  for (; object && (includeInactive || object->IsActiveSelf()); object = object->Parent()) {
    if (T* component = object->GetComponent<T>()) return component;
  }
  return nullptr;
}

bool IsActive(const SceneObject* object);
bool IsActive(const engine::Component* component);

// How the active objects of a hierarchy are drawn, but for additive particles. An offset moves the render queue on from
// where it is; 0 goes back to the shader's own.
void SetRenderQueue(SceneObject* object, int renderQueueOffset);
// Lets them be seen through, with the transparent variants of their shaders, and back.
void EnableAlpha(SceneObject* object, int renderQueueOffset);
void DisableAlpha(SceneObject* object);
void SetAlpha(SceneObject* object, float alpha);
void SetHeightScale(SceneObject* object, float scale);

// Objects that were lifted above the rest of the picture, with the layers that they came from.
using LiftedObjects = std::vector<std::pair<engine::Ref<SceneObject>, int>>;
void EnableOverlayRendering(SceneObject* object, LiftedObjects& lifted);
void DisableOverlayRendering(LiftedObjects& lifted);
// For the 3D previews of screens.
void SetAs3DGUIObject(SceneObject* object);

void DisableMoutableColliders(SceneObject* object);
void EnableMoutableColliders(SceneObject* object);
// Marks the names of what is about to be replaced.
void MarkOld(SceneObject* object);

// The box around all colliders that are switched on. False, and an empty box, when there is none.
bool GetBounds(const SceneObject* object, engine::Bounds& bounds);
// The object of the town on which this one stands.
SceneObject* DetectBelowObject(const SceneObject* object);

}  // namespace GOHelper
