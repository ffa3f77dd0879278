#pragma once

#include "game/world/construction/ConstructionSite.h"
#include "schema/wire/Forward.h"

#include <cstdint>

class CreatureObject;

// The building site of a factory that has just been bought. Its workers come one by one, and the third is lifted by the
// rising roof.
class PropConstruction final : public ConstructionSite {
 public:
  void SetCtrlInfo(std::int32_t scaffoldID, std::int64_t factoryID);
  void StartDirecting(const Kivra::GrSize& areaSize);

 private:
  engine::Routine Prepare() override;
  void OnRisen(float worldHeight) override;
  void HandBack() override;

  std::int64_t ctrlId = 0;
  engine::Ref<CreatureObject> roofWorker_;
};
