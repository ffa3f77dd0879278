#pragma once

#include "game/interaction/ITargetActionDraggable.h"
#include "game/interaction/TargetActionBase.h"

// Fishes with a float: the player drags its button onto the marked spot in the water.
class WaterActionFishingFloatThrowDrag final : public TargetActionBase, public ITargetActionDraggable {
 public:
  WaterActionFishingFloatThrowDrag(const InputTarget& target, std::int32_t itemRefID);

  std::shared_ptr<ITargetActionDraggable> GetDraggable() override;
  void DragStart() override;
  void DragMove(engine::SceneObject* handle) override;
  void DragRelease(engine::SceneObject* surface) override;

 private:
  std::int32_t itemRefID_;
  bool dragged = false;  // whether the float has reached the spot
};
