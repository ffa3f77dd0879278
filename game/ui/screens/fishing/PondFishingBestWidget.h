#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>
#include <vector>

namespace engine {
class Label;
}

// Shows the player's three best catches of the contest while the player fishes. The picture of a landed fish flies to
// this list.
class PondFishingBestWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Pond Fishing Best Widget";

  // Returns the place of a catch of this size, from 0, or 3 if there are three better ones.
  int CurrentRank(std::int32_t size) const;
  // Returns the slot at this place, or the last slot if there is no such place.
  engine::SceneObject* GetBestListTarget(int index) const;
  void UpdatePondFishingInfo() { OnUpdateView(); }

  void Start() override;
  void OnUpdateView() override;
  void OnUpdateState() override;

  std::vector<engine::Ref<engine::SceneObject>> sizeSlot;
  engine::Ref<engine::Label> pondFishingTime;

 private:
  void UpdateRank() const;

  std::int64_t pondFishingRemainingTime = -1;  // seconds that the label shows
};
