#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

// Explains the item on a button while the player holds the button. Closes when the button has gone.
class ActionTooltipBase : public PopupBaseTooltip {
 public:
  void OnUpdateState() override;

 protected:
  void Open(engine::SceneObject* button, std::int32_t itemID);
  // `offset` is the distance from the button, in units of half the screen's height.
  void PlaceBesideTarget(engine::Vector2 offset);

  engine::Ref<engine::SceneObject> target;
  std::int32_t refID = 0;
};

// Explains a seed, with the time that it takes to grow on this field, or something from the barn. Shows how many the
// player has.
class TooltipActionButton final : public ActionTooltipBase {
 public:
  static constexpr std::string_view kID = "Tooltip Action Button";

  void UpdateView(engine::SceneObject* button, std::int32_t stuffRefID, std::int32_t onFarm);
  void OnUpdateView() override;

 private:
  std::int32_t farmId = 0;
};

// The tooltip for a pet's food.
class TooltipFieldPetFeedButton final : public ActionTooltipBase {
 public:
  static constexpr std::string_view kID = "Tooltip FieldPet Feed Button";

  void UpdateView(engine::SceneObject* button, std::int32_t ticketRefID) { Open(button, ticketRefID); }
  void OnUpdateView() override { PlaceBesideTarget({0.8f, 0.2f}); }
};
