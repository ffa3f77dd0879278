#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/scene/Component.h"

// The hand that floats over another player's specialty maker while a visitor could lend one. It is only a sign, and
// touched as the maker on which it hangs.
class SpecialtyHandWidget final : public engine::Component {
 public:
  void SetData(float height, bool outdoor, float width);

  void Awake() override;

  engine::ReactiveValue<bool> ViewIsDirty;

 private:
  engine::Ref<engine::SceneObject> drt;
  bool isOutdoor = false;
};
