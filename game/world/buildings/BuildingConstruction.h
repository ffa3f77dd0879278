#pragma once

#include "game/foundation/grid/InstanceID.h"
#include "game/world/construction/ConstructionSite.h"
#include "schema/wire/Forward.h"

class CreatureObject;

// The construction site of a building that has just been placed. Workers run in before the building rises.
class BuildingConstruction final : public ConstructionSite {
 public:
  void SetCtrlInfo(const InstanceID& buildingID) { ctrlId = buildingID; }
  void StartDirecting(const Kivra::GrSize& area);

  InstanceID ctrlId;

 private:
  engine::Routine Prepare() override;
  void OnRisen(float worldHeight) override;
  void HandBack() override;

  engine::Ref<CreatureObject> roofWorker_;
};
