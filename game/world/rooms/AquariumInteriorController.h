#pragma once

#include "game/world/rooms/BuildingInteriorController.h"

class IndoorAquarium;

// Inside the aquarium: the player's fish, the townsfolk who come to see them and leave coins, and over each tank the
// picture of who has fed it.
class AquariumInteriorController final : public BuildingInteriorController<AquariumInteriorData> {
 public:
  using Habitat = Kivra::Blueprint::FishHabitat;
  using BuildingInteriorController::BuildingInteriorController;

  void SpawnFishes();
  void SpawnFish(const std::shared_ptr<Kivra::Fish>& fish);
  void DespawnFish(std::int32_t fishID);

  // They share what is in the till between them.
  void SpawnVisitors();
  void DespawnVisitors();

  void SpawnHelper(Habitat habitat);
  void DespawnHelper(Habitat habitat);
  // Takes the tin of food away.
  void UpdateFeed(Habitat habitat);

  void ActiveCamera(Habitat habitat);
  void DeactiveCamera();

  void OnLoad() override;
  void OnFree() override;

  engine::Ref<engine::SceneObject> riverHelperWidget, seaHelperWidget;

 private:
  void OnSpawned() override;
  IndoorAquarium* Room() const;
  engine::Ref<engine::SceneObject>& HelperWidget(Habitat habitat);
};
