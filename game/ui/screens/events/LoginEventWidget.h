#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/events/EventCentre.h"

#include <cstdint>

// The screen of the current events: attendance, goals and offers.
class LoginEventWidget final : public PopupBaseType1, public EventCentre {
 public:
  static constexpr std::string_view kID = "Login Event Widget";
  // Opens the screen with this event. If `comesByItself`, the list of quests stays visible.
  static void Open(PayEventType eventType, std::int32_t eventId = 0, bool comesByItself = false);

  // Sets the event with which the screen opens.
  void SetForceActivateTab(PayEventType eventType, std::int32_t eventId);
  void OnClickClose() override { CloseView(); }
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

 private:
  engine::SubscriptionSet news_;
  PayEventType forceTab_ = PayEventType::None;
  std::int32_t forceId_ = 0;
};
