#include "game/world/helpers/AttachPrefabInstance.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AsyncLoaderManager.h"
#include "game/core/config/GameConfig.h"
#include "game/data/DataManager.h"
#include "game/npc/behaviortree/Blackboard.h"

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

bool AttachPrefabInstance::IsAllowed() const {
  if (attachIf.empty()) return true;
  auto blackboard = DataManager::Instance().Blackboard;
  auto result = blackboard ? blackboard->GetBoolFromExpr(attachIf) : nullptr;
  return result && result->Value;
}

void AttachPrefabInstance::Spawn() {
  if (GameManager::IsMapToolMode()) return;
  if (!IsAllowed()) {
    if (instance_) instance_->Destroy();
    instance_ = nullptr;
    AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);
    return;
  }
  if (instance_) return;
  AsyncLoaderManager::Instance().CancelAsyncOperation(asyncOpID_);

  if (asyncLoading && GameConfig::IsSupportedAsyncLoading()) {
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
