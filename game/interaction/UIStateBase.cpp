/*
 * Supplies the defaults that states inherit: entering passes the touch limits to the input
 * manager, leaving ends what was tied to the state, and input comes back as Fallback. The limits
 * are read through virtual getters when Enter() runs. If a getter's answer changes later,
 * ApplyTouchParams() has to be called again.
 */
#include "game/interaction/UIStateBase.h"

#include "game/characters/input/InputManager.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/screens/hud/MainHUDWidget.h"

void UIStateBase::Enter() { ApplyTouchParams(); }

// Also ends the callbacks made by WhileCurrent(), since they hang on the same hostage object.
void UIStateBase::Leave() { stateRefTracker.Off(); }

void UIStateBase::ApplyTouchParams() const {
  InputManager::Instance().SetParams(GetTouchTarget(), GetMaxTouchDistance(), GetTouchLayerMask());
}

std::uint32_t UIStateBase::GetTouchLayerMask() const { return LayerDef::maskForTouch; }

GOAction<>::Pointer UIStateBase::WhileCurrent(Core::Action<> action) {
  // After the state has been left, nothing would destroy an object that GetUIStateHostage() creates.
  return GOAction<>::New(Invalid ? nullptr : GetUIStateHostage())->OnLive(std::move(action));
}

void UIStateBase::ShrinkMainHUD() {
  // The HUD may not exist yet; then there is nothing to shrink.
  if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->ShrinkAll();
}

void UIStateBase::ClearScreen() {
  ShrinkMainHUD();
  UIManager::Instance().HideSideWidgets(false, false);
}

InputResult UIStateBase::OnTouchBegin(engine::SceneObject*, const Ray&, const Vector3&) {
  return InputResult::Fallback;
}
InputResult UIStateBase::OnTouchMove(const Ray&, const Vector3&) { return InputResult::Fallback; }
InputResult UIStateBase::OnTouchEnd(const Ray&, const Vector3&) { return InputResult::Fallback; }
InputResult UIStateBase::OnZoom(float) { return InputResult::Fallback; }
InputResult UIStateBase::OnRotate(float) { return InputResult::Fallback; }
InputResult UIStateBase::OnTouchTwo(const Vector3&, const Vector3&, bool, bool, bool, bool) {
  return InputResult::Fallback;
}
bool UIStateBase::OnMessage(const std::shared_ptr<const EventBase>&) { return false; }

void DisposableExtensions::AddTo(engine::Subscription disposable, StateBase* state) {
  // Without a state, `disposable` is destroyed on return, which ends the subscription.
  if (state) state->AddDisposableOnRelease(std::move(disposable));
}
