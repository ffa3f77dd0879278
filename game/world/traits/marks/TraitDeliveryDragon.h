#pragma once

#include "engine/scene/Component.h"

// The effects on the delivery dragon's model: while it waits, takes off, and has landed.
class TraitDeliveryDragon final : public engine::Component {
 public:
  void ResetVfx() { ActiveVfx(false, false, false); }
  void ActiveVfx(bool idle, bool start, bool end);

  engine::Ref<engine::SceneObject> fxIdle, fxStart, fxEnd;
};
