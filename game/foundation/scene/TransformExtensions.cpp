/*
 * Resets an object's local placement and removes its children, either at once or with their
 * destruction left for later.
 */
#include "game/foundation/scene/TransformExtensions.h"

namespace TransformExtensions {

void ResetLocal(engine::SceneObject* transform) {
  transform->SetLocalPosition({});
  transform->SetLocalRotation({});
  transform->SetLocalScale(engine::Vector3::One());
}

// Asks for the first child anew each time, so no destroyed child is used to find the next.
void DestroyImmediateChildren(engine::SceneObject* transform) {
  while (engine::SceneObject* first = transform->FirstChild()) first->DestroyNow();
}

void RemoveChildren(const engine::SceneObject* transform) {
  for (engine::SceneObject* child : transform->Children()) {
    // The child lives on until the end of the frame, so it is switched off to keep it from showing
    // without its parent.
    child->SetActive(false);
    child->SetParent(nullptr);
    child->Destroy();
  }
}

}  // namespace TransformExtensions
