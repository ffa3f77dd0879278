#include "game/world/ranches/RanchConstruction.h"

#include "game/core/pools/PooledObjects.h"
#include "game/data/town/production/RanchData.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

void RanchConstruction::SetCtrlInfo(std::int32_t ranchRefId, std::int64_t ranchID) {
  refId = ranchRefId;
  ctrlId = ranchID;
}

void RanchConstruction::StartDirecting(const Kivra::GrSize& areaSize) {
  int dustWidth = areaSize.Width() == 6 || areaSize.Width() == 8 ? areaSize.Width() : 4;
  StartRise(1.5f, fmt::format("FX_UnderConstruct_{0}b{0}_Doing", dustWidth));
}

void RanchConstruction::HandBack() {
  auto ranch = RanchManager::Instance().Ctrls.Find(ctrlId);
  if (!ranch) return;
  ranch->Data->BuildState = RanchBuildState::NONE;
  ranch->ChangeRanchObject();
}

void RanchConstruction::ReleaseScaffold(engine::SceneObject* scaffold) {
  ResourceHelper::DestroyRanch(refId, scaffold);
}
