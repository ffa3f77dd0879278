/*
 * Keeps the town's aquarium in step with the servers: its place and state, its fish, the tanks for
 * sea and river, and the reward from the fish. A batch of changes is handled in two passes. The
 * first writes all of them into the data, and the second shows each one in the town and in the
 * room, so what is shown rests on the data after the whole batch. In both passes a change counts
 * as the first kind that it contains. The reward and the fish feed arrive through jobs of their
 * own.
 */
#include "game/jobs/buildings/AquariumJobs.h"

#include "game/data/player/MyAvatarData.h"
#include "game/data/town/buildings/AquariumData.h"
#include "game/data/town/buildings/InteriorData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/Lists.h"
#include "game/jobs/buildings/BuildingChanges.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/buildings/AquariumController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/rooms/AquariumInteriorController.h"
#include "game/world/rooms/InteriorManager.h"
#include "schema/design/Building.h"
#include "schema/design/Fish.h"
#include "schema/wire/Aquarium.h"
#include "schema/wire/Fish.h"

// Builds the room's data anew from the record. Without reward info the reward fields keep the
// values they are constructed with.
static std::shared_ptr<AquariumInteriorData> MakeInterior(const Kivra::Aquarium& aquarium,
                                                          const Kivra::Blueprint::Aquarium& design) {
  auto interior = std::make_shared<AquariumInteriorData>();
  interior->Set(design.GroupID(), design.ID());
  interior->FishList = aquarium.FishList();
  if (const auto& reward = aquarium.FishRewardInfo()) {
    interior->RemainFishReward = reward->RemainFishReward();
    interior->FishRewardStartAt = reward->FishRewardStartAt();
    interior->FishRewardPerTime = reward->FishRewardPerTime();
  }
  // Every habitat other than Sea counts as river. If two tanks share a habitat, the later one in
  // the list is kept.
  for (const auto& tank : aquarium.FishTankList()) {
    (tank->Habitat() == Kivra::Blueprint::FishHabitat::Sea ? interior->SeaFishTank : interior->RiverFishTank) = tank;
  }
  return interior;
}

// A missing record, an unknown AquariumRef or a failed AddAquarium() each lead to a null building,
// and then nothing is stored.
void Jobs::SetAquariumData(const std::shared_ptr<Kivra::Aquarium>& aquarium) {
  auto design = aquarium ? Designs().Aquarium->Item(aquarium->AquariumRef()) : nullptr;
  auto building = design ? DataManager::Instance().AddAquarium(design->GroupID()) : nullptr;
  if (!building) return;
  building->Set(design->GroupID(), aquarium->AquariumRef(), aquarium->TownRef(), TownObjects::PlaceOf(*aquarium),
                aquarium->Direction());
  building->SetBuildingState(aquarium->BuildAt(), aquarium->State());
  // This is the state for an aquarium that is simply there. AddAquarium() below replaces it with
  // CONSTRUCTSTART for one that is newly built.
  building->BuildState = BuildingBuildState::FIRSTPLACE;
  building->SetInteriorData(MakeInterior(*aquarium, *design));
}

void Jobs::ApplyAquarium() { TownObjects::SpawnBuildings<AquariumData>(); }

// Stores the record in the same way as one that is loaded, then marks the start of construction
// and swaps the interior for an empty one of the same design, without fish, tanks or reward.
static void AddAquarium(const std::shared_ptr<Kivra::Aquarium>& record) {
  Jobs::SetAquariumData(record);
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  // SetAquariumData() may have stored nothing, so the building and its design are checked before
  // they are used.
  if (!record || !aquarium || !aquarium->AquariumRef) return;
  aquarium->BuildState = BuildingBuildState::CONSTRUCTSTART;
  aquarium->SetInteriorData(MakeInterior({}, *aquarium->AquariumRef));
}

static void UpdateAquariumData(const Kivra::AquariumChangeBase& change) {
  // An addition comes before the lookup because there need not be an aquarium yet. The other
  // changes need one with interior data and are dropped otherwise.
  if (const auto& add = change.AquariumChangeAdd()) return AddAquarium(add->NewAquarium());
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  if (!aquarium || !aquarium->InteriorData) return;
  AquariumInteriorData& room = *aquarium->InteriorData;
  if (const auto& state = change.AquariumChangeState()) {
    aquarium->SetAquariumRefID(state->AquariumRef());
    aquarium->SetBuildingState(state->BuildAt(), state->State());
    const auto& design = aquarium->AquariumRef;
    // The room takes over the building's design only in the Normal state. Until then, for example
    // during an upgrade, it keeps the design it had.
    if (state->State() == Kivra::AquariumState::Normal && design) room.Set(design->GroupID(), design->ID());
  } else if (const auto& added = change.AquariumChangeFishAdd()) {
    if (added->NewFish()) room.FishList.push_back(added->NewFish());
  } else if (const auto& removed = change.AquariumChangeFishRemove()) {
    Jobs::RemoveBy(room.FishList, &Kivra::Fish::FishNo, removed->FishNo());
  } else if (const auto& move = change.AquariumChangeMove()) {
    aquarium->SetTownRefID(move->TownRef());
    aquarium->SetLocalGridPos(TownObjects::PlaceOf(*move), move->Direction());
  } else if (const auto& fed = change.AquariumChangeFishTankState()) {
    bool isSea = fed->Habitat() == Kivra::Blueprint::FishHabitat::Sea;
    // The record may have listed no tank for this habitat, so the pointer goes through Ensure()
    // before it is used. The habitat is set below for the same reason.
    Kivra::FishTank& tank = Jobs::Ensure(isSea ? room.SeaFishTank : room.RiverFishTank);
    tank.SetHabitat(fed->Habitat());
    tank.SetHelperId(fed->HelperId());
  }
}

static void RefreshAquariumMarks() {
  if (auto controller = BuildingManager::Instance().FindAquarium()) controller->SpawnWidget();
}

// The controller and the room can each be missing, for example while the player is not inside. The
// step is then skipped and nothing is lost, since the first pass has already updated the data.
static void ShowAquariumChange(const std::shared_ptr<AquariumData>& aquarium, const Kivra::AquariumChangeBase& change) {
  auto controller = BuildingChanges::ShownController(aquarium);
  auto room = InteriorManager::Instance().Find<AquariumInteriorController>();
  if (change.AquariumChangeAdd()) {
    BuildingChanges::BeginConstruction(aquarium);
  } else if (change.AquariumChangeState()) {
    if (controller) controller->ChangeBuildingObject();
  } else if (const auto& added = change.AquariumChangeFishAdd()) {
    if (room) room->SpawnFish(added->NewFish());
  } else if (const auto& removed = change.AquariumChangeFishRemove()) {
    if (room) room->DespawnFish(removed->FishNo());
  } else if (change.AquariumChangeMove()) {
    BuildingChanges::FollowMove(aquarium);
    if (controller && aquarium->IsWaitForBuild()) controller->CreateCreatureCtrl(true);
  } else if (const auto& fed = change.AquariumChangeFishTankState()) {
    if (room) room->SpawnHelper(fed->Habitat());
    // The marks over the building depend on the tanks as well as on the reward, so both jobs
    // refresh them.
    RefreshAquariumMarks();
  }
}

// The aquarium is looked up after the first pass, because an addition in this very batch may have
// created it. Without one there is nothing to show.
engine::Routine Jobs::ApplyAquariumChange(Changes<Kivra::AquariumChangeBase> changes) {
  for (const auto& change : changes) UpdateAquariumData(*change);
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  if (!aquarium) co_return;
  for (const auto& change : changes) ShowAquariumChange(aquarium, *change);
}

engine::Routine Jobs::ApplyAquariumChangeFishReward(std::shared_ptr<Kivra::AquariumFishRewardInfo> till) {
  auto aquarium = DataManager::Instance().GetBuilding<AquariumData>();
  if (!till || !aquarium) co_return;
  // An aquarium may have no interior data. The reward is then not stored, but the marks are still
  // refreshed.
  if (const auto& room = aquarium->InteriorData) {
    room->RemainFishReward = till->RemainFishReward();
    room->FishRewardStartAt = till->FishRewardStartAt();
    room->FishRewardPerTime = till->FishRewardPerTime();
  }
  RefreshAquariumMarks();
}

engine::Routine Jobs::ApplyAquariumFishFeedChange(std::shared_ptr<Kivra::AquariumFishFeedInfo> feed) {
  // The feed belongs to the player and not to the building, so it is kept even without an
  // aquarium. A null feed leaves the earlier one in place.
  if (const auto& me = DataManager::Instance().MyAvatar; me && feed) me->AquariumFeed = feed;
  co_return;
}
