#pragma once

#include "engine/platform/DateTime.h"
#include "engine/scene/Component.h"

// Counts down to the end of the servers' maintenance. (The beginning of it.)
class RestartServerWidget final : public engine::Component {
 public:
  void SetData(engine::DateTime now, engine::DateTime end);
};
