#pragma once

#include "game/world/objects/HolderController.h"
#include "game/world/ranches/LivestockObject.h"

#include <memory>

class LivestockData;

// Shows an animal in its ranch, and updates it after the server's answers. The animal occupies no cells. Its number is
// unique only within its ranch; number 0 is an animal that the player is about to buy.
class LivestockController final : public HolderController {
 public:
  explicit LivestockController(std::shared_ptr<LivestockData> data);

  // Call these after `Data` has changed.
  void UpdateState(bool forced);
  void Feed() { UpdateState(false); }
  void Gather();
  // Removes the animal from the town.
  void Sell();

  // SetPlace() shows the animal, SetUnPlace() hides it.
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
  engine::Ref<LivestockObject> Object;  // empty while the animal is not loaded

 protected:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

 private:
  bool IsShown() const { return Object && IsInCurrentWorld(); }
};
