#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/routine/Routine.h"
#include "game/foundation/Action.h"
#include "game/ui/framework/layouts/PopupBaseSlideH.h"

#include <string>
#include <vector>

// What is offered for a short time, at the side of the player's own town: a thing that few can have, and the chance
// shops that are open. A touch leads to the offer.
class EventBannerWidget final : public PopupBaseSlideH {
 public:
  static constexpr std::string_view kID = "EventBanner Widget";

  struct EventBannerSlot {
    std::string spriteName;
    engine::DateTime endTime;
    Core::Action<> onClick;
  };

  void Start() override;
  // Offers begin and end, and the player rises a level, while it is away.
  void OnUpdateView() override { RefreshView(); }
  void RefreshView();
  // The banners below the grid are named "0", "1" ...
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
