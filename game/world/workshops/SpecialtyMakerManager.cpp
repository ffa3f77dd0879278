/*
 * Holds the controllers of the shown town by number and passes changes that concern the whole town
 * on to them. Spawn turns the preview into the real maker if there is one, and otherwise creates a
 * new controller.
 */
#include "game/world/workshops/SpecialtyMakerManager.h"

#include "engine/math/Random.h"
#include "game/data/DataManager.h"
#include "game/data/town/production/SpecialtyMakerData.h"
#include "game/services/TipIconManager.h"
#include "game/world/objects/Controllers.h"
#include "game/world/workshops/SpecialtyMakerController.h"

#include <vector>

SpecialtyMakerManager::SpecialtyMakerManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<SpecialtyMakerController> SpecialtyMakerManager::Spawn(
    const std::shared_ptr<SpecialtyMakerData>& data) {
  auto maker = Controllers::TakePreview<SpecialtyMakerController>(Ctrls, 0);
  if (!maker) {
    maker = std::make_shared<SpecialtyMakerController>(data);
    // Listed before Spawn, because the model looks up its controller in Ctrls when it is set up
    // and would otherwise get no animation and no signs.
    Ctrls.Add(data->SpecialtyMakerID, maker);
    maker->Spawn();
    return maker;
  }
  // The new data comes first, so that the move and the rebuild already use the real number and
  // size.
  maker->SetData(data);
  Ctrls.Add(data->SpecialtyMakerID, maker);
  maker->Relocate(data->GridPos, data->Direction);
  // Shows the specialty maker anew, because the preview had no number and produced nothing.
  maker->Rebuild();
  return maker;
}

void SpecialtyMakerManager::Despawn(std::int64_t makerNo) { Controllers::Despawn(Ctrls, makerNo); }
void SpecialtyMakerManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

void SpecialtyMakerManager::ChangeCtrlState() {
  if (DataManager::Instance().IsInMyTown()) return;
  std::vector<engine::SceneObject*> wanting;
  for (const auto& [number, maker] : Ctrls) {
    if (maker->GetSceneObject() && maker->CheckSpecialtyData()) wanting.push_back(maker->GetSceneObject());
  }
  TipIconManager& tips = TipIconManager::Instance();
  // Also clears an earlier mark once the last maker has found help or finished, so this has to be
  // called after such changes.
  if (wanting.empty()) return tips.Hide(TipIconType::SpecialtyMaker);
  int drawn = engine::RandomRange(0, static_cast<int>(wanting.size()));
  tips.Show(TipIconType::SpecialtyMaker, wanting[static_cast<std::size_t>(drawn)]);
}

void SpecialtyMakerManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [number, maker] : Ctrls) maker->ApplyLuminance(pointLightValue, glowValue);
}

void SpecialtyMakerManager::ShowCompleteWidget(bool active) {
  for (const auto& [number, maker] : Ctrls) maker->ShowCompleteWidget(active);
}
