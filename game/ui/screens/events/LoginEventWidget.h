#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"
#include "game/ui/screens/events/EventCentre.h"

#include <cstdint>

// What the player can take part in now: attendance, goals, offers.
class LoginEventWidget final : public PopupBaseType1, public EventCentre {
 public:
  static constexpr std::string_view kID = "Login Event Widget";
  // With this event first. One that comes up by itself leaves the player's tasks in sight.
  static void Open(PayEventType eventType, std::int32_t eventId = 0, bool comesByItself = false);

  // The event with which it opens.
  void SetForceActivateTab(PayEventType eventType, std::int32_t eventId);
  void OnClickClose() override;
  void OnNavigateBack() { OnClickClose(); }

  void Start() override;
  void OnSetupView() override;
  void OnBeginShrink() override;

 private:
  engine::SubscriptionSet news_;
  PayEventType forceTab_ = PayEventType::None;
  std::int32_t forceId_ = 0;
};
