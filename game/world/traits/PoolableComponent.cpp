#include "game/world/traits/PoolableComponent.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/ComponentType.h"
#include "engine/scene/Scene.h"
#include "engine/scene/SceneObject.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"

#include <utility>
#include <vector>

namespace {

// The components that wait for OnLoadPool() at the end of this frame. They share one list, because a town creates
// thousands at once: too many for a routine each.
std::vector<engine::Ref<PoolableComponent>> newcomers;

}  // namespace

void PoolableComponent::SendResourceLoadEvent() {
  waitForLoadPool_ = true;
  AwaitEndOfFrame();
}

void PoolableComponent::SendResourceFreeEvent() {
  waitForLoadPool_ = false;
  OnFreePool();
}

void PoolableComponent::OnEnable() {
  if (waitForLoadPool_) {
    AwaitEndOfFrame();  // the object was switched off before OnLoadPool() was called
  } else {
    OnEnablePool();
  }
}

void PoolableComponent::Start() { SendResourceLoadEvent(); }

void PoolableComponent::OnDestroy() {
  if (!GameManager::applicationQuitting && ResourceHelper::IsObjectPoolingActive()) OnFreePool();
}

void PoolableComponent::AwaitEndOfFrame() {
  [[maybe_unused]] static const bool isInFrame =
      engine::Scenes::AddToFrame(engine::Scenes::Phase::EndOfFrame, EndFrame);
  newcomers.emplace_back(this);
}

void PoolableComponent::EndFrame() {
  for (const auto& newcomer : std::exchange(newcomers, {})) {
    // A component may be in the list twice, but OnLoadPool() is called only once.
    if (!newcomer || !newcomer->object->IsActive() || !std::exchange(newcomer->waitForLoadPool_, false)) continue;
    try {
      newcomer->OnLoadPool();
    } catch (...) {
      engine::LogException(newcomer->Type().Name() + ".OnLoadPool");
    }
  }
}
