#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

// The player's three best catches of the contest. (The beginning of it.)
class PondFishingBestWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Best Widget";

  // The row that a catch of that size takes.
  int CurrentRank(std::int32_t /*size*/) const { return engine::Pending("PondFishingBestWidget.CurrentRank"), 0; }
  engine::SceneObject* GetBestListTarget(int /*rank*/) {
    return engine::Pending("PondFishingBestWidget.GetBestListTarget"), object;
  }
  void UpdatePondFishingInfo() { engine::Pending("PondFishingBestWidget.UpdatePondFishingInfo"); }
};
