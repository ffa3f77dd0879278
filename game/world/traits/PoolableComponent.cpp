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

// Those that came in this frame. A town brings thousands at once: too many for a routine each.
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
    AwaitEndOfFrame();  // it was switched off before it was ready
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
      (engine::Scenes::AddToFrame(engine::Scenes::Phase::EndOfFrame, EndFrame), true);
  newcomers.emplace_back(this);
}

void PoolableComponent::EndFrame() {
  for (const auto& newcomer : std::exchange(newcomers, {})) {
    // One that comes out of the pool before its first frame is there twice.
    if (!newcomer || !newcomer->object->IsActive() || !std::exchange(newcomer->waitForLoadPool_, false)) continue;
    try {
      newcomer->OnLoadPool();
    } catch (...) {
      engine::LogException(newcomer->Type().Name() + ".OnLoadPool");
    }
  }
}
