#include "game/foundation/scene/TransformExtensions.h"

namespace TransformExtensions {

void ResetLocal(engine::SceneObject* transform) {
  transform->SetLocalPosition({});
  transform->SetLocalRotation({});
  transform->SetLocalScale(engine::Vector3::One());
}

void DestroyImmediateChildren(engine::SceneObject* transform) {
  while (engine::SceneObject* first = transform->FirstChild()) first->DestroyNow();
}

}  // namespace TransformExtensions
