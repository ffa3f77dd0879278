#pragma once

#include "engine/math/Bounds.h"
#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <optional>

class TFollowTransform;

// A bouncing arrow that shows the player what to touch: something of the town, or a button, beside which it stands so
// that nothing of that is covered. The calls chain:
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
  void Update() override;
  void OnUpdateView() override;
  void OnBeginExpand() override { ApplyNormalMode(); }

 private:
  // Where the arrow stands, as seen from the button.
  struct Side {
    engine::Vector2 way;
    int degree;
  };

  struct Place {
    engine::Vector2 button;
    const Side* side;  // nothing when it has room on none
  };

  void RestartTimer();
  void StandBeside(TFollowTransform& follow);
  void ChooseSide(const engine::SceneObject& button);
  float ToEdge(engine::Vector2 way) const;  // of the button, from its middle
  const Side* FindSide(const engine::SceneObject& button) const;
  void ShowTouch(const char* name);
  engine::Routine ShowTouchEffect();

  int degree = 0;
  engine::Bounds button_;
  std::optional<Place> place_;  // nothing while it is not seen yet
  float pause_ = 0;             // since the button went elsewhere
  float timer = 0;
  engine::SubscriptionSet disposables;
};
