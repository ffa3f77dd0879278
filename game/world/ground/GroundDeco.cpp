/*
 * Shows or hides the scenery around the town according to the owner's level and the state of the
 * fishing contest. The clouds and trees depend on a single level check in Ground, which
 * OnBeforeLoadingGrids() repeats. The balloons depend on the town's contest data, so they are set
 * again each time a town reaches the Loaded phase.
 */
#include "game/world/ground/GroundDeco.h"

#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/town/TownData.h"
#include "game/world/ground/Ground.h"
#include "game/world/traits/TraitRainbow.h"
#include "schema/design/Level.h"

static const engine::Declares<GroundDeco> declaredGroundDeco("GroundDeco", [](auto& type) {
  type.Field("uptownClouds", &GroundDeco::uptownClouds);
  type.Field("uptownTrees", &GroundDeco::uptownTrees);
  type.Field("leftTownClouds", &GroundDeco::leftTownClouds);
  type.Field("pondBalloons", &GroundDeco::pondBalloons);
  type.Field("rainbows", &GroundDeco::rainbows);
});

namespace {

void ShowUntilCrossingOpens(const engine::Ref<engine::SceneObject>& cover) {
  if (cover) cover->SetActive(!Ground::IsOpenToResident(Kivra::Blueprint::PermitActionType::RailroadCrossing));
}

}  // namespace

void GroundDeco::Awake() {
  // This object is used for one town after another, and each town has its own contest.
  GameManager::TownScenePhase.Where([](TownScenePhase phase) { return phase == TownScenePhase::Loaded; })
      .Subscribe([this] { UpdatePond(); })
      .EndWith(this);
}

// OnFreePool() sets isPooled_ and it stays set, so this refresh runs only until the object has
// first gone back to the pool. After that, the subscription in Awake() still updates the balloons.
void GroundDeco::OnLoadPool() {
  if (GameManager::IsMapToolMode() || isPooled_) return;
  UpdatePond();
  OnBeforeLoadingGrids();
}

void GroundDeco::OnBeforeLoadingGrids() {
  UpdateUptown();
  UpdateLeftTown();
}

// With no town loaded, or a town without contest data, the balloons are hidden.
void GroundDeco::UpdatePond() {
  const auto& town = DataManager::Instance().Town;
  if (pondBalloons) pondBalloons->SetActive(town && town->PondFishing && town->PondFishing->IsStarted());
}

void GroundDeco::UpdateUptown() {
  ShowUntilCrossingOpens(uptownClouds);
  ShowUntilCrossingOpens(uptownTrees);
}

void GroundDeco::UpdateLeftTown() { ShowUntilCrossingOpens(leftTownClouds); }

void GroundDeco::ApplyLuminance(float rainbowValue) {
  for (const auto& rainbow : rainbows) {
    if (rainbow) rainbow->ratio = rainbowValue;
  }
}
