/*
 * Keeps an icon at a target in the world and shows it only in fitting views. Changes of the UI
 * state or the scene merely mark the view as dirty; the visibility is worked out later, once for
 * several marks in a frame. SetData gives the target and the offset.
 */
#include "game/ui/screens/specialty/SpecialtyHandWidget.h"

#include "engine/scene/Declare.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"

static const engine::Declares<SpecialtyHandWidget> declaredSpecialtyHandWidget("SpecialtyHandWidget");

void SpecialtyHandWidget::Awake() {
  drt = object->Find("Child");
  auto soil = [this] { ViewIsDirty = true; };
  UIManager::Instance().State.Subscribe(soil).EndWith(this);
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(soil).EndWith(this);
  ViewIsDirty.SampleFrame()
      .Where([](bool isDirty) { return isDirty; })
      .Subscribe([this] { UpdateVisibility(); })
      .EndWith(this);
}

void SpecialtyHandWidget::SetData(engine::SceneObject* newTarget, float height, bool outdoor, float width) {
  target = newTarget;
  isOutdoor = outdoor;
  if (drt) drt->SetLocalPosition({width, height, 0});
}

void SpecialtyHandWidget::UpdateVisibility() {
  // The mark is cleared first, so that the next change raises it again.
  ViewIsDirty = false;
  bool isVisible = DataManager::Instance().IsOutdoor() == isOutdoor &&
                   UIManager::Instance().GetCurrentState() != UIState::BirdsEyeView;
  if (auto* tween = GetComponent<UIPropTweenShowHide>()) tween->UpdateVisibility(isVisible);
}

void SpecialtyHandWidget::LateUpdate() {
  // The object follows the target, while the child inside it keeps the offset from SetData. A
  // hidden child needs no following.
  if (drt && drt->IsActiveSelf() && target) object->SetLocalPosition(target->Position());
}
