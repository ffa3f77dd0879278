#pragma once

#include "engine/math/Bounds.h"
#include "engine/reactive/Subscription.h"
#include "engine/routine/Routine.h"
#include "game/ui/framework/layouts/PopupBaseType0.h"

#include <optional>

class TFollowTransform;

// A bouncing arrow that shows the player what to touch: an object of the town or a button. Beside a button, it stands
// on the side that RotateTo() asks for, or else where it covers the least. The calls can be chained:
//
//   widgets.Show<ArrowWidget>("Touch Arrow Back Widget")->SetTarget(barn, 3)->SetDestroyAfter(6.5f);
class ArrowWidget final : public PopupBaseType0 {
 public:
  ArrowWidget* SetTarget(engine::SceneObject* target);
  // `offsetY` is the height above the target.
  ArrowWidget* SetTarget(engine::SceneObject* target, float offsetY);
  ArrowWidget* SetOffsetY(float offsetY);
  // Hides the arrow after this many seconds; 0: never.
  ArrowWidget* SetDestroyAfter(float secs);
  void RotateTo(int newDegree);
  // Makes the arrow point down and lets it leave the screen with its target.
  void ApplyNormalMode();

  // Called by the tweens of the template, which pass themselves.
  void onArrowFinished(engine::Component* anim);
  void onEffectEnd(engine::Component* tween);

  void Start() override;
  void Update() override;
  void OnUpdateView() override;
  void OnBeginExpand() override { ApplyNormalMode(); }

 private:
  // A side of the button on which the arrow can stand. `way` leads there from the button.
  struct Side {
    engine::Vector2 way;
    int degree;
  };

  struct Place {
    engine::Vector2 button;
    const Side* side;  // nullptr if there is no room on any side
  };

  void RestartTimer();
  void StandBeside(TFollowTransform& follow);
  void ChooseSide(const engine::SceneObject& button);
  float ToEdge(engine::Vector2 way) const;  // distance from the middle of the button to its edge
  const Side* FindSide(const engine::SceneObject& button) const;
  void ShowTouch(const char* name);
  engine::Routine ShowTouchEffect();

  int degree = 0;
  engine::Bounds button_;
  std::optional<Place> place_;  // empty until a side is chosen
  float pause_ = 0;             // seconds for which the arrow has needed a new side
  float timer = 0;
  engine::SubscriptionSet disposables;
};
