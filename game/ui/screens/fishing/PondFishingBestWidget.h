#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <vector>

namespace engine {
class Label;
}

// The player's three best catches of the contest, beside the water while they fish. Each fish that is landed flies to
// its place there.
class PondFishingBestWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Best Widget";

  // The place that a catch of that size takes; 3 when there are three better ones.
  int CurrentRank(std::int32_t size) const;
  // A place beyond the last one leads to the last one.
  engine::SceneObject* GetBestListTarget(int index) const;
  void UpdatePondFishingInfo() { OnUpdateView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  std::vector<engine::Ref<engine::SceneObject>> sizeSlot;
  engine::Ref<engine::Label> pondFishingTime;

 private:
  void UpdateRank() const;

  std::int64_t pondFishingRemainingTime = -1;  // in seconds, as it is shown
};
