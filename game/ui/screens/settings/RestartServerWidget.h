#pragma once

#include "engine/platform/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// Counts down to the end of the servers' maintenance. (The beginning of it.)
class RestartServerWidget final : public PopupBaseType1 {
 public:
  void SetData(engine::DateTime now, engine::DateTime end);
};
