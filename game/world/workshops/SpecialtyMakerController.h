#pragma once

#include "engine/reactive/Subscription.h"
#include "game/world/objects/HolderController.h"
#include "game/world/workshops/SpecialtyMakerObject.h"

#include <memory>

class SpecialtyMakerData;

// Shows a specialty maker in the town, with the signs over it: the picture of the player who helps, the hand that asks
// visitors for help, and the product when it is finished.
class SpecialtyMakerController final : public HolderController {
 public:
  explicit SpecialtyMakerController(std::shared_ptr<SpecialtyMakerData> data);

  void SetData(std::shared_ptr<SpecialtyMakerData> data);
  bool IsProducing() const;
  // Returns whether the specialty maker needs help that this player may give, even without being in a guild.
  bool CheckSpecialtyData() const;

  void SpawnHander();
  void DespawnHander();
  void ShowHandPossible();
  void HideHandPossible();

  void ChangeProductState();
  void ShowCompleteProduct();
  void HideCompleteProduct();
  void ShowCompleteWidget(bool active);

  // Plays the effect of a new level or, with `forcePosition`, that of a new grade, for which the camera moves to the
  // specialty maker.
  void UpgradeFx(bool forcePosition);

  void OnSetGridOccupant() override;
  void OnUnsetGridOccupant() override;
  void OnLoad() override;
  void OnFree() override;

  std::shared_ptr<SpecialtyMakerData> Data;
  engine::Ref<SpecialtyMakerObject> Object;

 private:
  ModelHolder* Holder() const override { return Object.Get(); }
  void ForgetHolder() override { Object = nullptr; }

  bool WantsHand() const;
  // Returns the place where the hand or the helper's picture floats. nullptr if the model has none or is not loaded.
  engine::SceneObject* Socket() const;

  engine::Ref<engine::SceneObject> handerWidget, completeWidget, possibleHand;
  engine::Subscription finishTimer_;
};
