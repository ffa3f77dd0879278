#pragma once

#include "game/world/rooms/BuildingInteriorController.h"

class IndoorAquarium;

// The inside of the aquarium: the player's fish, the townsfolk who come to see them and leave coins, and over each tank
// the picture of the player who has fed its fish.
class AquariumInteriorController final : public BuildingInteriorController<AquariumInteriorData> {
 public:
  using Habitat = Kivra::Blueprint::FishHabitat;
  using BuildingInteriorController::BuildingInteriorController;

  void SpawnFishes();
  void SpawnFish(const std::shared_ptr<Kivra::Fish>& fish);
  void DespawnFish(std::int32_t fishID);

  // Brings townsfolk to the player's own aquarium. The coins that the player can collect are divided between them.
  void SpawnVisitors();
  void DespawnVisitors();

  void SpawnHelper(Habitat habitat);
  void DespawnHelper(Habitat habitat);
  // Hides the tank's tin of food.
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
