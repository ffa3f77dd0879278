#pragma once

#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

// A bouncing arrow that shows the player what to touch: something of the town, or a button. The calls chain:
//
//   widgets.Show<ArrowWidget>("Touch Arrow Back Widget")->SetTarget(barn, 3)->SetDestroyAfter(6.5f);
class ArrowWidget final : public PopupBaseType0 {
 public:
  ArrowWidget* SetTarget(engine::SceneObject* target);
  // So far above it.
  ArrowWidget* SetTarget(engine::SceneObject* target, float offsetY);
  ArrowWidget* SetOffsetY(float offsetY);
  // Hides itself after so many seconds; 0 for never.
  ArrowWidget* SetDestroyAfter(float secs);
  void RotateTo(int newDegree);
  // Points down, and may leave the screen with its target.
  void ApplyNormalMode();

  // For the tweens of the template, which are handed over.
  void onArrowFinished(engine::Component* anim);
  void onEffectEnd(engine::Component* tween);

  void Start() override;
  void OnUpdateView() override;
  void OnBeginExpand() override { ApplyNormalMode(); }

 private:
  void RestartTimer();
  void ShowTouch(const char* name);
  engine::Routine ShowTouchEffect();

  int degree = 0;
  float timer = 0;
  engine::SubscriptionSet disposables;
};
