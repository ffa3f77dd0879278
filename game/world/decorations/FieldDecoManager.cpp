/*
 * Keeps the decorations of the shown town in a list keyed by their number. Adding and removing go
 * through the helpers that decorations share with other kinds, while light changes are passed on
 * to each controller. Clearing by design also drops the moving data of the removed decorations;
 * clearing by town leaves that data alone.
 */
#include "game/world/decorations/FieldDecoManager.h"

#include "game/data/DataManager.h"
#include "game/data/avatar/GameSessionData.h"
#include "game/data/town/ArtifactData.h"
#include "game/data/town/MovingPropData.h"
#include "game/world/decorations/Decorations.h"
#include "game/world/decorations/FieldDecoController.h"
#include "schema/design/Artifact.h"

FieldDecoManager::FieldDecoManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<FieldDecoController> FieldDecoManager::Spawn(const std::shared_ptr<ArtifactData>& data) {
  return Decorations::Spawn(Ctrls, data);
}

void FieldDecoManager::Despawn(std::int64_t artifactID) { Controllers::Despawn(Ctrls, artifactID); }
void FieldDecoManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

void FieldDecoManager::ClearAllByRefID(std::int32_t artifactRefID, std::int32_t townRef) {
  auto gone = Decorations::DespawnIf(Ctrls, [=](const ArtifactData& deco) {
    // ArtifactRef can be read without a test, because Spawn() adds nothing that lacks a design.
    return deco.ArtifactRef->ID() == artifactRefID && deco.TownRefID == townRef;
  });
  for (const auto& [number, deco] : gone)
    DataManager::Instance().GameSession->MovingProps->RemoveMovingData(deco->ID());
}

void FieldDecoManager::ClearAllByTownRef(std::int32_t townRef) {
  Decorations::DespawnIf(Ctrls, [=](const ArtifactData& deco) { return deco.TownRefID == townRef; });
}

void FieldDecoManager::ApplyLuminance(float pointLightValue, float glowValue) {
  for (const auto& [number, deco] : Ctrls) deco->ApplyLuminance(pointLightValue, glowValue);
}
