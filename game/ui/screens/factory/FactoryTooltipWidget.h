#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

namespace engine {
class Sprite;
}
class FactoryRecipeSlot;

// What a recipe takes: its time and its materials, or the level from which it can be made.
class FactoryTooltipWidget final : public PopupBaseTooltip {
 public:
  static constexpr float padding = 70;  // to the middle of the slot

  // From now on it goes with that, and no longer with the slot.
  void UpdateTooltipPos(engine::SceneObject* target);
  // Above that point of the interface; beside it when there is no room.
  engine::Vector3 GetAboveSlotLocalPosition(const engine::Vector3& slot) const;

  void Awake() override;
  void OnUpdateView() override { ResetLayout(); }
  void UpdateWidgetState() override;

  engine::Ref<FactoryRecipeSlot> selectedSlot;

 private:
  void ResetLayout();
  void ShowMaterials();
  void FollowSlot();

  engine::Ref<engine::Sprite> toolTipSprite;
  bool isDragging = false;
};
