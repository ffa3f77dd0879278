#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

namespace engine {
class Sprite;
}
class FactoryRecipeSlot;

// Shows a recipe's time and materials, or the level that it requires.
class FactoryTooltipWidget final : public PopupBaseTooltip {
 public:
  static constexpr float padding = 70;  // distance to the middle of the slot

  // Moves the tooltip to the dragged `target`. It no longer follows the slot then.
  void UpdateTooltipPos(engine::SceneObject* target);
  // Returns the tooltip's position above this point of the interface, or beside it if there is no room above.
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
