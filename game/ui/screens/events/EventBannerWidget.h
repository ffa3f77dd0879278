#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"

#include <string>
#include <vector>

// Banners at the side of the player's own town for offers with an end: an item of limited number, and special offers to
// this player. Touching a banner opens the offer.
class EventBannerWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "EventBanner Widget";

  struct EventBannerSlot {
    std::string spriteName;
    engine::DateTime endTime;
    Core::Action<> onClick;
  };

  void Start() override;
  // Updates the banners, because offers or the player's level may have changed while the widget was hidden.
  void OnUpdateView() override { RefreshView(); }
  void RefreshView();
  // Called when a banner is touched. The banners in the grid are named "0", "1" ...
  void OnClickWidget(engine::SceneObject* slot);

  engine::Ref<engine::SceneObject> uiGrid;
  std::vector<EventBannerSlot> slots;

 private:
  void UpdateSlotData();
  void ResetLayout();
  static void ResetSlot(const engine::SceneObject& view, const EventBannerSlot& slot);
  static void WriteTimeLeft(const engine::SceneObject& view, const EventBannerSlot& slot);
  engine::Routine CheckEndTime();

  engine::RoutineHandle expiry_;
};
