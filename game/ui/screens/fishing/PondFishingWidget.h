#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

// The fishing contest: who leads, and how to take part. (The beginning of it.)
class PondFishingWidget final : public PopupBaseType1 {
 public:
  std::int32_t startTab = 0;
};
