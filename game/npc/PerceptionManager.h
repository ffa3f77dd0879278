#pragma once

#include "engine/scene/Ref.h"
#include "game/foundation/ManagerBase.h"

#include <vector>

class CharacterBase;
class PhysicalObject;

// Lists the visitors, townsfolk and brand pets near the player. The list is updated once a second.
class PerceptionManager final : public ManagerBase<PerceptionManager>, public IUpdatable {
 public:
  PerceptionManager();

  void Start() override;
  void Update() override { ScanPeripheralObjects(); }

  void ScanPeripheralObjects();
  void ScanDynamicObjects();
  const std::vector<engine::Ref<PhysicalObject>>& PeripheralObjects() const { return periObjects; }

 private:
  engine::Ref<CharacterBase> playerCharacter;
  float scanInterval;
  double lastScanTime = 0;
  std::vector<engine::Ref<PhysicalObject>> periObjects;
};
