#pragma once

#include "game/ui/framework/layouts/PopupBaseTooltip.h"

#include <cstdint>

// Tells about the item on a button while that is held. It goes when the button has gone.
class ActionTooltipBase : public PopupBaseTooltip {
 public:
  void OnUpdateState() override;

 protected:
  void Open(engine::SceneObject* button, std::int32_t itemID);
  // In halves of the screen's height.
  void PlaceBesideTarget(engine::Vector2 offset);

  engine::Ref<engine::SceneObject> target;
  std::int32_t refID = 0;
};

// A seed with the time that it takes on that field, or something from the barn; and how many the player has.
class TooltipActionButton final : public ActionTooltipBase {
 public:
  static constexpr std::string_view kID = "Tooltip Action Button";

  void UpdateView(engine::SceneObject* button, std::int32_t stuffRefID, std::int32_t onFarm);
  void OnUpdateView() override;

 private:
  std::int32_t farmId = 0;
};

// Beside a pet's food.
class TooltipFieldPetFeedButton final : public ActionTooltipBase {
 public:
  static constexpr std::string_view kID = "Tooltip FieldPet Feed Button";

  void UpdateView(engine::SceneObject* button, std::int32_t ticketRefID) { Open(button, ticketRefID); }
  void OnUpdateView() override { PlaceBesideTarget({0.8f, 0.2f}); }
};
