#pragma once

#include "game/world/construction/ConstructionSite.h"
#include "schema/wire/Forward.h"

// The building site of a ranch that has just been bought.
class RanchConstruction final : public ConstructionSite {
 public:
  void SetCtrlInfo(std::int32_t ranchRefId, std::int64_t ranchID);
  void StartDirecting(const Kivra::GrSize& areaSize);

 protected:
  void HandBack() override;
  void ReleaseScaffold(engine::SceneObject* scaffold) override;

 private:
  std::int64_t ctrlId = 0;
};
