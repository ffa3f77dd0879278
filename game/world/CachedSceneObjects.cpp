#include "game/world/CachedSceneObjects.h"

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/core/RunnerRoot.h"

void CachedSceneObjects::AttachRunner(engine::SceneObject* runner) {
  if (!runnerRoot_) {
    runnerRoot_ = engine::SceneObject::New("Runner Root");
    runnerRoot_->AddComponent<RunnerRoot>();
  }
  runner->SetParent(runnerRoot_.Get());
}

void CachedSceneObjects::InitWorldScene() { engine::Pending("CachedSceneObjects.InitWorldScene"); }
void CachedSceneObjects::InitWorldEnvironment(engine::Camera*, engine::Light*) {
  engine::Pending("CachedSceneObjects.InitWorldEnvironment");
}
void CachedSceneObjects::RebuildWorldScene(std::int32_t) { engine::Pending("CachedSceneObjects.RebuildWorldScene"); }
void CachedSceneObjects::UnloadWorldScene() { engine::Pending("CachedSceneObjects.UnloadWorldScene"); }
void CachedSceneObjects::SetIndoorMode(bool) { engine::Pending("CachedSceneObjects.SetIndoorMode"); }
void CachedSceneObjects::SetCameraOutdoor(bool) { engine::Pending("CachedSceneObjects.SetCameraOutdoor"); }
void CachedSceneObjects::DisableCamera() { engine::Pending("CachedSceneObjects.DisableCamera"); }
