#pragma once

#include "game/world/props/FixedProp.h"

// Why the pot has to be looked at anew, in bits.
struct DeliveryPotDirtyReason {
  enum : int { None = 0, SceneChanged = 1, LevelUp = 2, DragonAdd = 4, DragonLeave = 8, DragonCall = 16 };
};

// Where the boats, which are dragons to look at, wait for their boxes. It lies in shards until the town's owner may
// send boats; then it asks for the first one.
class DeliveryPot final : public FixedProp {
 public:
  // Of the land that is shown, if it has one.
  static DeliveryPot* Find();

  DeliveryPot();

  void SetDragonAdded() { AddReason(DeliveryPotDirtyReason::DragonAdd); }
  void SetDragonLeave(std::int32_t /*boatRefID*/) { AddReason(DeliveryPotDirtyReason::DragonLeave); }
  void SetDragonCall(std::int32_t /*boatRefID*/) { AddReason(DeliveryPotDirtyReason::DragonCall); }
  // While the player is indoors, the reasons are kept.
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
