#include "game/world/traits/PoolableComponent.h"

#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"

void PoolableComponent::SendResourceLoadEvent() {
  waitForLoadPool_ = true;
  StartRoutine(CallOnLoadPool());
}

void PoolableComponent::SendResourceFreeEvent() {
  waitForLoadPool_ = false;
  OnFreePool();
}

void PoolableComponent::OnEnable() {
  if (waitForLoadPool_) {
    StartRoutine(CallOnLoadPool());  // it was switched off before it was ready
  } else {
    OnEnablePool();
  }
}

void PoolableComponent::Start() { SendResourceLoadEvent(); }

void PoolableComponent::OnDestroy() {
  if (!GameManager::applicationQuitting && ResourceHelper::IsObjectPoolingActive()) OnFreePool();
}

engine::Routine PoolableComponent::CallOnLoadPool() {
  co_yield engine::WaitForEndOfFrame();
  // One that comes out of the pool before its first frame is told twice to wait.
  if (!std::exchange(waitForLoadPool_, false)) co_return;
  OnLoadPool();
}
