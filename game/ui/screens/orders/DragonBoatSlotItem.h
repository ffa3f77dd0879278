#pragma once

#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "schema/wire/Forward.h"

#include <memory>

// A crate on a boat: a box to fill, or one of the rewards that the boat has brought.
class DragonBoatSlotItem final : public engine::Component {
 public:
  // Whether the box can still be filled.
  static bool IsEmpty(const Kivra::BoatBox& box);

  // Hides the crate if `newBox` is nullptr. The amount of goods is only shown if `isMoveCompleted` is true.
  void UpdateBox(std::shared_ptr<Kivra::BoatBox> newBox, bool isMoveCompleted);
  void UpdateReward(std::shared_ptr<Kivra::RewardItem> newReward);
  void ClearReward();
  void UpdateStorageItemQty();

  // If the player holds a finger on the crate, a tooltip explains the goods.
  void OnPressSlot();
  void OnReleaseSlot();

  void Start() override;

  std::shared_ptr<Kivra::BoatBox> box;
  std::shared_ptr<Kivra::RewardItem> reward;

 private:
  void ShowPart(std::string_view path, bool shown);
  void ShowHelper(std::int64_t helperID);
  engine::Routine WaitForTooltipOpen();

  engine::RoutineHandle waitForTooltip_;
};
