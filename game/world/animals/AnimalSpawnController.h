#pragma once

#include "game/world/animals/SpawnController.h"

#include <memory>

class AnimalData;

// Holds wild animals back until their time has come and the level of the town's owner is high enough.
class AnimalSpawnController final : public SpawnController {
 public:
  void Add(const std::shared_ptr<AnimalData>& data);
  void AddToHidden(const std::shared_ptr<AnimalData>& data);
  void OnLevelUp();
  void Clear() override;

 private:
  std::vector<std::shared_ptr<AnimalData>> locked;
};
