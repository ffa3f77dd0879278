#pragma once

#include "engine/reactive/Subscription.h"
#include "game/world/objects/HolderController.h"
#include "game/world/workshops/SpecialtyMakerObject.h"

#include <memory>

class SpecialtyMakerData;

// A specialty maker in the town, with the signs over it: the picture of who lends a hand, the hand that asks visitors
// for one, and the product once it is finished.
class SpecialtyMakerController final : public HolderController {
 public:
  explicit SpecialtyMakerController(std::shared_ptr<SpecialtyMakerData> data);

  void SetData(std::shared_ptr<SpecialtyMakerData> data);
  bool IsProducing() const;
  // Whether the visitor is to be pointed at it.
  bool CheckSpecialtyData() const;

  void SpawnHander();
  void DespawnHander();
  void ShowHandPossible();
  void HideHandPossible();

  void ChangeProductState();
  void ShowCompleteProduct();
  void HideCompleteProduct();
  void ShowCompleteWidget(bool active);

  // Celebrates a new level; with forcePosition a new grade, and the camera goes there.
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
  // Where the signs float. Nothing until the model has come.
  engine::SceneObject* Socket() const;

  engine::Ref<engine::SceneObject> handerWidget, completeWidget, possibleHand;
  engine::Subscription finishTimer_;
};
