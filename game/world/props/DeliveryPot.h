#pragma once

#include "game/world/props/FixedProp.h"

// Reasons for which the pot has to be updated. They are bits that can be combined.
struct DeliveryPotDirtyReason {
  enum : int { None = 0, SceneChanged = 1, LevelUp = 2, DragonAdd = 4, DragonLeave = 8, DragonCall = 16 };
};

// The place where the boats, which look like dragons, wait for their boxes. On the first land, it is broken until the
// town's owner has the level for boats. In the player's own town, it then asks the server for the first boat.
class DeliveryPot final : public FixedProp {
 public:
  // Returns the pot of the land that is shown, or nullptr.
  static DeliveryPot* Find();

  DeliveryPot();

  void SetDragonAdded() { AddReason(DeliveryPotDirtyReason::DragonAdd); }
  void SetDragonLeave(std::int32_t /*boatRefID*/) { AddReason(DeliveryPotDirtyReason::DragonLeave); }
  void SetDragonCall(std::int32_t /*boatRefID*/) { AddReason(DeliveryPotDirtyReason::DragonCall); }
  // Updates the pot for all changes since the last update. Indoors, it only remembers them.
  void CleanDirtyState();

  void UpdateLevelLock() override;
  void UpdateState(bool isBroken);
  void CheckActionMark() override;
  void TryToAddFirstBoat();

  engine::Ref<engine::SceneObject> broken, unbroken;

 private:
  void OnStart() override;
  void OnTownLoaded() override;
  void OnLevelUp() override { AddReason(DeliveryPotDirtyReason::LevelUp); }
  bool IsLocked() const override;
  static bool IsOnHomePage();
  void AddReason(int reason);

  int dirtyReason_ = DeliveryPotDirtyReason::None;
};
