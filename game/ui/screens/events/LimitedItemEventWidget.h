/*
 * Declares the popup, which holds the event and the player's purchases of it as found by SetData.
 */
#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
}
class TButtonEnabler;

// Sells an item whose number is limited, in total and for each player.
class LimitedItemEventWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "LimitedItemEvent Widget";

  void SetData(std::int32_t eventRef);
  void ChangeState();
  void UpdateCount(bool closeNoRemainCount);
  void OnClickClose() { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnUpdateView() override;

  engine::Ref<engine::Label> totalCountView, buyCountView;
  engine::Ref<TButtonEnabler> payButton;
  std::shared_ptr<Kivra::LimitedItemEvent> limitedItemEvent;
  // Null while the player has no record for this event, which counts as zero bought.
  std::shared_ptr<Kivra::AvatarLimitedItemEvent> avatarLimitedItemEvent;

 private:
  void DrawEvent();
  void ShowImage();
  void CheckEndTime();

  // The one running countdown to the end of the sale, ended and set again whenever the event is
  // drawn.
  engine::Subscription endWatch_;
};
