#pragma once

#include "game/world/fish/AquaFishObject.h"
#include "game/world/fish/FishObject.h"
#include "game/world/fish/PondFishObject.h"
#include "game/world/fish/WildFishObject.h"
#include "game/world/objects/ObjectController.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <vector>

using FishRow = std::shared_ptr<const Kivra::Blueprint::Fish>;

// Controls one fish. Its object may be a child of the cork or of a hand, and is then destroyed with it.
template <class Fish>
class ControllerOfFish : public ObjectController {
 public:
  using ObjectController::ObjectController;

  void Despawn();

  engine::Ref<Fish> Object;

 protected:
  // Returns false if the fish cannot be shown.
  bool CreateObject(std::int32_t fishRefID);
  // Hides the fish while the player is indoors. Returns true if the fish should be visible but has no object yet.
  bool FollowScene();
};

// A fish that has come to a cork in the river or the sea.
class FishController final : public ControllerOfFish<FishObject> {
 public:
  FishController(std::int64_t number, FishRow row, engine::SceneObject* cork);

  void Spawn(const Kivra::Blueprint::Fish& row, engine::SceneObject* cork);
  void ResetPhysics() override;

  FishRow fishRef;
  engine::Ref<engine::SceneObject> corkObject;
};

// The three fish that come to one cast. The first one is the one that will bite.
class FishFlockController final : public ObjectController {
 public:
  FishFlockController(std::int64_t number, engine::SceneObject* cork, std::int32_t targetFishRefID,
                      Kivra::Blueprint::FishHabitat habitat);

  void MakeFlock();
  FishObject* GetTargetFish() const;
  // Lets all fish except `target` swim away.
  void DismissFlock(const FishObject* target);

  engine::Ref<engine::SceneObject> corkObject;
  std::vector<InstanceID> fishes;
  std::int32_t targetFishRefID;  // 0 if nothing will be caught
  Kivra::Blueprint::FishHabitat habitat;
};

class PondFishController final : public ControllerOfFish<PondFishObject> {
 public:
  PondFishController(std::int64_t number, const Kivra::Blueprint::Fish& row, engine::SceneObject* cork,
                     const engine::Vector3& spawnPoint);

  void Spawn(const Kivra::Blueprint::Fish& row, engine::SceneObject* cork, const engine::Vector3& spawnPoint);
  E_POND_FISH_STATE GetState() const { return Object ? Object->GetCurrentPondFishState() : E_POND_FISH_STATE::NONE; }
  // Changes the state of the fish as soon as its model is loaded.
  void ChangeState(std::shared_ptr<PondFishState> state);
};

// A fish in one of the aquarium's tanks.
class AquaFishController final : public ControllerOfFish<AquaFishObject> {
 public:
  AquaFishController(const Kivra::Fish& fish, engine::BoxCollider* boundary);
  void Spawn(const Kivra::Fish& fish, engine::BoxCollider* boundary);
};

class WildFishController final : public ControllerOfFish<WildFishObject>, public PlaceInFlock {
 public:
  WildFishController(std::int64_t number, FishRow row, PlaceInFlock place);

  void Spawn();
  void ResetPhysics() override;

  FishRow fishRef;
};

// A few fish of one kind that swim along one of the ground's paths.
class WildFishFlockController final : public ObjectController {
 public:
  WildFishFlockController(std::int64_t number, Kivra::Blueprint::FishHabitat habitat);

  // Adds the fish. The flock stays empty if there is no path, or no fish that lives in such water.
  void MakeFlock();
  // Lets the flock swim away if it is near the point.
  void DismissFlock(const engine::Vector3& point);
  void DestroyFishes();

  std::vector<InstanceID> fishes;
  Kivra::Blueprint::FishHabitat Habitat;
  std::shared_ptr<SplineIterator> PathIterator;

 private:
  std::int64_t number_;
};
