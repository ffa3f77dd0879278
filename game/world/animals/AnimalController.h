#pragma once

#include "game/world/animals/AnimalObject.h"
#include "game/world/objects/ObjectController.h"
#include "game/world/objects/PlacementData.h"

#include <memory>

class AnimalData;

// Shows a wild animal at its slot in the town.
class AnimalController final : public ObjectController {
 public:
  explicit AnimalController(std::shared_ptr<AnimalData> data);

  // Makes the player's character shoot at the animal with the slingshot.
  static void LetPlayerKick(std::weak_ptr<AnimalController> animal, bool uiToBasic);
  static bool IsPlayerKicking();

  void Spawn();
  void Despawn();
  void ResetPhysics() override;

  engine::SceneObject* AnimalObject() const { return Object ? Object->object : nullptr; }
  E_ANIMAL_STATE GetAnimalCurrentState() const;
  // The animal stops where it is and no longer wanders.
  void UpdateIdleStateForce();
  // The animal runs away, fades out and is then despawned.
  void Disappear();
  bool IsLeaving() const { return isLeaving_; }

  std::shared_ptr<AnimalData> Data;
  PlacementData Placement;
  engine::Ref<::AnimalObject> Object;  // empty while the animal is not loaded

 private:
  bool isLeaving_ = false;
};
