#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

enum class PayEventType : std::int32_t;

// What the player can take part in now: attendance, missions, offers. (The beginning of it.)
class LoginEventWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Login Event Widget";
  // With this event first. One that comes up by itself leaves the player's tasks in sight.
  static void Open(PayEventType eventType, std::int32_t eventId = 0, bool comesByItself = false);

  // Opens with this event.
  void SetForceActivateTab(PayEventType eventType, bool force, std::int32_t eventId);

  bool isFirstTry = false;
};
