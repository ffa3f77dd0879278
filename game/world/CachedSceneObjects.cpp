#include "game/world/CachedSceneObjects.h"

#include "engine/scene/SceneObject.h"
#include "game/core/RunnerRoot.h"

void CachedSceneObjects::AttachRunner(engine::SceneObject* runner) {
  if (!runnerRoot_) {
    runnerRoot_ = engine::SceneObject::New("Runner Root");
    runnerRoot_->AddComponent<RunnerRoot>();
  }
  runner->SetParent(runnerRoot_.Get());
}
