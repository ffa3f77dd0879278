#pragma once

#include "game/world/animals/AnimalObject.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PlacementData.h"

#include <memory>

class AnimalData;

// Brings a wild animal to its slot.
class AnimalController final : public ObjectController {
 public:
  explicit AnimalController(std::shared_ptr<AnimalData> data);

  // The player's character takes the slingshot and shoots.
  static void LetPlayerKick(std::weak_ptr<AnimalController> animal, bool uiToBasic);

  void Spawn();
  void Despawn();
  void ResetPhysics() override;

  engine::SceneObject* AnimalObject() const { return Object ? Object->object : nullptr; }
  E_ANIMAL_STATE GetAnimalCurrentState() const;
  // It stops where it is, and wanders no more.
  void UpdateIdleStateForce();
  // It runs away and fades, and is then despawned.
  void Disappear();
  bool IsLeaving() const { return isLeaving_; }

  std::shared_ptr<AnimalData> Data;
  PlacementData Placement;
  engine::Ref<::AnimalObject> Object;  // while it is loaded

 private:
  bool isLeaving_ = false;
};
