/*
 * Spawns one prefab as a child of this object and keeps track of it, so that repeated calls do not
 * add a second one. Spawn() may be called again at any time: it checks the condition anew and
 * keeps, adds or removes the instance accordingly. A load that is still running is cancelled
 * before another one starts and when this object is destroyed.
 */
#include "game/world/helpers/AttachPrefabInstance.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/config/GameConfig.h"
#include "game/foundation/scene/Discard.h"
#include "game/world/play/PropConditions.h"

using engine::SceneObject;

ENUM_NAMES(AttachPrefabInstance::SpawnEvent, Start, Enable)

static const engine::Declares<AttachPrefabInstance> declaredAttachPrefabInstance(
    "AttachPrefabInstance", [](auto& type) {
      type.Field("bundleType", &AttachPrefabInstance::bundleType);
      type.Field("bundleNumber", &AttachPrefabInstance::bundleNumber);
      type.Field("prefabName", &AttachPrefabInstance::prefabName);
      type.Field("asyncLoading", &AttachPrefabInstance::asyncLoading);
      type.Field("when", &AttachPrefabInstance::when);
      type.Field("attachIf", &AttachPrefabInstance::attachIf);
    });

void AttachPrefabInstance::OnEnable() {
  if (when == SpawnEvent::Enable) Spawn();
}
void AttachPrefabInstance::Start() {
  if (when == SpawnEvent::Start) Spawn();
}
void AttachPrefabInstance::OnDestroy() { AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_); }

void AttachPrefabInstance::Spawn() {
  if (GameManager::IsMapToolMode()) return;
  // If the condition no longer holds, a load under way must be cancelled too, or the object would
  // still appear when it finishes.
  if (!PropConditions::Holds(attachIf)) {
    Discard(instance_);
    AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);
    return;
  }
  if (instance_) return;
  AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);

  if (asyncLoading && GameConfig::IsSupportedAsyncLoading()) {
    // The callback may run after this component has gone, so it holds a reference that it can test
    // instead of a bare `this`.
    engine::Ref<AttachPrefabInstance> self = this;
    asyncOpID_ =
        ResourceHelper::SpawnPrefabAsync(bundleType, bundleNumber, prefabName, object, [self](SceneObject* made) {
          if (!self) return;
          self->instance_ = made;
          self->asyncOpID_ = 0;
        });
  } else {
    instance_ = ResourceHelper::SpawnPrefab(bundleType, bundleNumber, prefabName, object);
  }
}
