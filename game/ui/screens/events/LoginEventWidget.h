#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

enum class PayEventType : std::int32_t;

// What the player can take part in now: attendance, missions, offers. (The beginning of it.)
class LoginEventWidget final : public PopupBaseType1 {
 public:
  // Opens with this event.
  void SetForceActivateTab(PayEventType eventType, bool force, std::int32_t eventId);

  bool isFirstTry = false;
};
