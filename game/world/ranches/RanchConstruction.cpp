/*
 * Runs the rising site of a ranch; once the site is handed back, the ranch's controller loads its
 * next model in the site's place.
 */
#include "game/world/ranches/RanchConstruction.h"

#include "game/core/pools/PooledObjects.h"
#include "game/data/town/production/RanchData.h"
#include "game/world/construction/Construction.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/wire/Common.h"

void RanchConstruction::SetCtrlInfo(std::int32_t ranchRefId, std::int64_t ranchID) {
  refId = ranchRefId;
  ctrlId = ranchID;
}

void RanchConstruction::StartDirecting(const Kivra::GrSize& areaSize) {
  StartRise(1.5f, Construction::RisingEffectByWidth(areaSize.Width()));
}

void RanchConstruction::HandBack() {
  auto ranch = RanchManager::Instance().Ctrls.Find(ctrlId);
  if (!ranch) return;
  // Must come before the rebuild, because OnLoad would start another rising site while the state
  // is CONSTRUCTSTART.
  ranch->Data->BuildState = RanchBuildState::NONE;
  ranch->ChangeRanchObject();
}

void RanchConstruction::ReleaseScaffold(engine::SceneObject* scaffold) {
  ResourceHelper::DestroyRanch(refId, scaffold);
}
