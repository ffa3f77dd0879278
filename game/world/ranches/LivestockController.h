#pragma once

#include "game/world/objects/HolderController.h"
#include "game/world/ranches/LivestockObject.h"

#include <memory>

class LivestockData;

// Brings an animal into its ranch, and passes on what the server says of it. It takes no cells. Its number is unique
// only within its ranch; number 0 is the animal that the player is about to buy.
class LivestockController final : public HolderController {
 public:
  explicit LivestockController(std::shared_ptr<LivestockData> data);

  // Each shows it as its data is by now.
  void UpdateState(bool forced);
  void Feed() { UpdateState(false); }
  void Gather();
  // It leaves the town.
  void Sell();

  // For its ranch, which shows and hides its animals.
  void SetPlace();
  void SetUnPlace() { OnUnplace(); }
  void ShowSelectElement();
  void HideSelectElement();
  void ApplyQualitySetting();

  void UpdatePhysics(bool floatingInPlaceMode) override;
  void UpdateLuckyPowder() override;
  void PlayUsePowderEffect() override;
  void OnSetGridOccupant() override {}
  void OnLoad() override;
  void OnPlace() override;

  std::shared_ptr<LivestockData> Data;
  engine::Ref<LivestockObject> Object;  // while it is loaded

 protected:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

 private:
  bool IsShown() const { return Object && IsInCurrentWorld(); }
};
