#include "game/ui/framework/locators/ArrowWidget.h"

#include "engine/reactive/Observable.h"
#include "engine/scene/Declare.h"
#include "engine/tween/AlphaTween.h"
#include "engine/tween/ScaleTween.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/ui/framework/components/placement/TFollowTransform.h"

static const engine::Declares<ArrowWidget, WidgetBaseEx> declaredArrowWidget("ArrowWidget", [](auto& type) {
  type.Operation("onArrowFinished", &ArrowWidget::onArrowFinished);
  type.Operation("onEffectEnd", &ArrowWidget::onEffectEnd);
});

ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject* target) {
  if (auto* follow = GetComponent<TFollowObject>()) {
    follow->SetTarget(target);
  } else if (auto* beside = GetComponent<TFollowTransform>()) {
    beside->SetTarget(target);
  }
  return this;
}

ArrowWidget* ArrowWidget::SetTarget(engine::SceneObject* target, float offsetY) {
  return SetTarget(target)->SetOffsetY(offsetY);
}

ArrowWidget* ArrowWidget::SetOffsetY(float offsetY) {
  if (auto* follow = GetComponent<TFollowObject>()) follow->height = offsetY;
  return this;
}

ArrowWidget* ArrowWidget::SetDestroyAfter(float secs) {
  timer = secs;
  RestartTimer();
  return this;
}

void ArrowWidget::RestartTimer() {
  disposables.Clear();
  if (timer > 0) engine::Timer(timer).Subscribe([this] { Hide(); }).EndWith(disposables);
}

void ArrowWidget::RotateTo(int newDegree) {
  object->Rotate({0, 0, static_cast<float>(newDegree - degree)});
  degree = newDegree;
}

void ArrowWidget::ApplyNormalMode() {
  object->At("Child/Anim/Arrow")->SetActive(true);
  if (degree != 0) RotateTo(0);
  if (auto* follow = GetComponent<TFollowObject>()) follow->isPositionFixed = true;
}

void ArrowWidget::Start() { SetupViewTransform(object->Find("Child")); }

void ArrowWidget::OnUpdateView() {
  for (auto* effect : {"Touch", "Touch2"}) viewTransform->At(effect)->SetActive(false);
  RestartTimer();
}

// The bounce, and the rings where it lands.

void ArrowWidget::onArrowFinished(engine::Component* anim) {
  auto* bounce = dynamic_cast<engine::TweenComponent*>(anim);
  if (!bounce) return;
  if (bounce->IsForward()) StartRoutine(ShowTouchEffect());
  bounce->Toggle();
}

engine::Routine ArrowWidget::ShowTouchEffect() {
  co_yield engine::WaitForSeconds(0.3);
  ShowTouch("Touch");
  co_yield engine::WaitForSeconds(0.13);
  ShowTouch("Touch2");
}

void ArrowWidget::ShowTouch(const char* name) {
  engine::SceneObject* effect = viewTransform->Find(name);
  effect->SetActive(true);
  for (auto* tween : effect->GetComponents<engine::TweenComponent>()) {
    tween->ResetToBeginning();
    tween->PlayForward();
  }
}

void ArrowWidget::onEffectEnd(engine::Component* tween) {
  if (tween) tween->object->SetActive(false);
}
