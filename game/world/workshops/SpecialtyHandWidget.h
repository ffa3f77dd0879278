#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

// The hand that floats over another player's specialty maker while it needs help. Touching the hand is the same as
// touching the specialty maker.
class SpecialtyHandWidget final : public engine::Component {
 public:
  void SetData(float height, bool outdoor, float width);

  void Awake() override;

  engine::ReactiveValue<bool> ViewIsDirty;

 private:
  engine::Ref<engine::SceneObject> drt;
  bool isOutdoor = false;
};
