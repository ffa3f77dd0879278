#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "game/world/play/TouchableFX.h"

// The hand that floats over another player's specialty maker while a visitor could lend one. It is only a sign.
class SpecialtyHandWidget final : public TouchableFX {
 public:
  void SetData(engine::SceneObject* newTarget, float height, bool outdoor, float width);

  void OnClick() override {}
  void Awake() override;
  void LateUpdate() override;

  engine::ReactiveValue<bool> ViewIsDirty;

 private:
  engine::Ref<engine::SceneObject> target, drt;
  bool isOutdoor = false;
};
