/*
 * Puts one gem into the scene and takes it out again. OnLoad() makes the object and hands it the
 * design's name, the broken state and the end time, after which LemurGemObject runs on its own
 * timers.
 */
#include "game/world/lemurs/LemurGemController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/grid/Grid.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/world/CachedSceneObjects.h"
#include "schema/design/MiniGame.h"

// The base class is initialised before Data, so `data` is still full when its fields are read
// here.
LemurGemController::LemurGemController(std::shared_ptr<LemurGemData> data)
    : FindController(data->InstanceID, data->GridPos, GridOccupants::Relic), Data(std::move(data)) {}

// A gem that ends at 12:00:10 counts as alive until just before 12:00:07.
bool LemurGemController::IsAlive() const { return ServerNow() < Data->DespawnAt.AddSeconds(-3); }

void LemurGemController::OnLoad() {
  const auto& design = Data->LemurGemRef;
  auto* made = design ? ResourceHelper::CreateWildObject(-1, "+Beach", GameManager::Scene->WildGroup.Get()) : nullptr;
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<LemurGemObject>(made);
  Object->SetResourceInfo(-1, design->Name(), Data->IsBroken);
  Object->SetDisappearTime(Data->DespawnAt, engine::TimeSpan::FromSeconds(design->AlarmTime()));
  Show(0);
}

void LemurGemController::OnFree() {
  if (Object) Object->OnFreeResource();
  FindController::OnFree();
}
