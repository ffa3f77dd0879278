#pragma once

#include "engine/platform/Log.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// The fishing contest: who leads, and how to take part. (The beginning of it.)
class PondFishingWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Widget";

  void UpdatePondFishingInfo() { engine::Pending("PondFishingWidget.UpdatePondFishingInfo"); }
  void UpdateRewardInfo() { engine::Pending("PondFishingWidget.UpdateRewardInfo"); }

  std::int32_t startTab = 0;
};
