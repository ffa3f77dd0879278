/*
 * Keeps the ranches and their animals in DataManager, and mirrors those on the shown land through
 * RanchManager and LivestockManager. Changes go through two passes: an Update function edits the
 * data, then an Apply function reads that data to spawn, move or despawn controllers. The order
 * matters, since the second pass looks up what the first has stored. The animals of all ranches
 * lie in one common list, while a ranch keeps only the numbers of its own, so the two have to be
 * changed together.
 */
#include "game/jobs/production/RanchJobs.h"

#include "game/data/town/PropManageData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Ranch.h"

namespace {

std::shared_ptr<RanchData> KnownRanch(std::int64_t ranchNo) {
  return GetOrNull(DataManager::Instance().Ranches, ranchNo);
}

// Returns nullptr if the number is taken.
template <class Record>
std::shared_ptr<RanchData> AddRanchData(const Record& ranch, RanchBuildState buildState) {
  // Record is either a listed ranch or an add change. Both offer the same getters, and the build
  // state tells the two cases apart.
  auto data = TownObjects::AddNew(DataManager::Instance().Ranches, ranch.RanchNo());
  if (!data) return nullptr;
  data->Set(ranch.RanchNo(), ranch.RanchRef(), ranch.TownRef());
  data->SetPos(TownObjects::PlaceOf(ranch), ranch.Direction());
  data->SetState(ranch.State(), ranch.BuildAt());
  data->SetElement(ranch.Element());
  data->BuildState = buildState;
  return data;
}

// An animal whose number the ranch already lists is left as it is. The town is copied from the
// ranch into the animal, so MoveRanchData has to keep the copy up to date.
void AddLivestockData(RanchData& ranch, const Kivra::Livestock& livestock) {
  if (ranch.HasLivestock(livestock.LivestockNo())) return;
  auto& animal = DataManager::Instance().Livestocks.emplace_back(std::make_shared<LivestockData>());
  animal->Set(livestock.LivestockNo(), livestock.LivestockRef(), livestock.RanchNo(), livestock.ProduceAt(),
              ranch.TownRefID);
  animal->SetLuckyPowder(livestock.LuckyPowder(), livestock.LuckyPowderCount());
  ranch.AddLivestock(livestock.LivestockNo());
}

// Clears only the common list; the ranch's own list still holds the number, and the caller has to
// deal with that. Both numbers are compared, because animal 1 of ranch 7 is not animal 1 of ranch
// 8.
void RemoveLivestockData(std::int64_t ranchNo, std::int16_t animalNo) {
  std::erase_if(DataManager::Instance().Livestocks,
                [=](const auto& animal) { return animal->RanchNo == ranchNo && animal->AnimalNo == animalNo; });
}

void MoveRanchData(const Kivra::RanchChangeMove& move) {
  auto ranch = KnownRanch(move.RanchNo());
  if (!ranch) return;
  ranch->SetTownRefID(move.TownRef());
  ranch->SetPos(TownObjects::PlaceOf(move), move.Direction());
  ranch->SetElement(move.Element());
  // The animals carry their own copy of the town, which would still name the old one after the
  // move.
  for (const auto& animal : DataManager::Instance().Livestocks) {
    if (animal->RanchNo == ranch->RanchID) animal->TownRefID = ranch->TownRefID;
  }
}

// Notes each animal in `removed`, because the ranch's list of numbers can no longer be looked up
// when the scene is updated. The local pointer keeps the ranch alive after it leaves the map, so
// its town can still be read at the end.
void RemoveRanchData(std::int64_t ranchNo, Jobs::RemovedLivestock& removed) {
  DataManager& data = DataManager::Instance();
  auto ranch = KnownRanch(ranchNo);
  if (!ranch) return;
  std::shared_ptr<Kivra::Blueprint::Livestock> kind;
  for (std::int16_t animalNo : ranch->Livestocks) {
    // The kind must be read before the animal is removed. The last animal found sets it for the
    // whole ranch; if there is none, it stays null and RemoveLivestock is not called.
    if (auto animal = data.GetLivestock(ranchNo, animalNo)) kind = animal->LivestockRef;
    RemoveLivestockData(ranchNo, animalNo);
    removed.emplace_back(ranchNo, animalNo);
  }
  data.Ranches.Remove(ranchNo);
  if (!data.PropInfo) return;
  if (kind) data.PropInfo->RemoveLivestock(kind->ID(), ranch->TownRefID);
  if (ranch->RanchRef) data.PropInfo->RemoveRanch(ranch->RanchRef->ID(), ranch->TownRefID);
}

// An animal that already has a controller is skipped, so calling this again for the same ranch
// adds no second one.
void SpawnLivestock(std::int64_t ranchNo, std::int16_t animalNo) {
  auto& animals = LivestockManager::Instance();
  if (animals.Find(ranchNo, animalNo)) return;
  animals.Spawn(IdentifierType::Livestock, DataManager::Instance().GetLivestock(ranchNo, animalNo));
}

void SpawnAllLivestock(const RanchData& ranch) {
  for (std::int16_t animalNo : ranch.Livestocks) SpawnLivestock(ranch.RanchID, animalNo);
}

void ShowNewRanch(std::int64_t ranchNo) {
  auto data = TownObjects::Shown(DataManager::Instance().Ranches, ranchNo);
  if (!data || RanchManager::Instance().Ctrls.Find(ranchNo)) return;
  auto ranch = RanchManager::Instance().Spawn(data);
  ranch->Spawn();
  // Only a ranch that still waits to be built hands its scene object to BeginConstruction; in any
  // other state nullptr is passed.
  bool isSite = data->RanchState == Kivra::RanchState::WaitForBuild;
  TownObjects::BeginConstruction(ranch, isSite ? ranch->GetSceneObject() : nullptr, data->GridPos, data->Direction,
                                 data->Element);
}

// Brings the controller to the place held in the data, so MoveRanchData has to run first.
void FollowRanch(std::int64_t ranchNo) {
  auto data = KnownRanch(ranchNo);
  if (!data) return;
  RanchManager& ranches = RanchManager::Instance();
  // The animals' controllers belong to another manager, so they are despawned one by one along
  // with the ranch's.
  auto leave = [&] {
    for (std::int16_t animalNo : data->Livestocks) LivestockManager::Instance().Despawn(ranchNo, animalNo);
    ranches.Despawn(ranchNo);
  };
  auto move = TownObjects::FollowMove(
      ranches.Ctrls.Find(ranchNo), {data->TownRefID, data->GridPos, data->Direction, data->Element},
      [&] { return ranches.Spawn(data); }, leave);
  // Looked up afresh, since FollowMove may have spawned or despawned the controller through the
  // callbacks.
  auto ranch = ranches.Ctrls.Find(ranchNo);
  if (!ranch) return;
  if (ranch->Object) ranch->Object->element = data->Element;
  // The callback spawns the ranch alone, so its animals have to follow here.
  if (move == TownObjects::Move::Arrived) SpawnAllLivestock(*data);
  if (move == TownObjects::Move::Stayed && data->IsWaitForBuild()) ranch->CreateCreatureCtrl(true);
}

// Feeding goes before gathering if both flags are set, and the plain update runs only if neither
// is. The powder is refreshed in all three cases.
void ShowLivestockState(LivestockController& animal) {
  if (animal.Data->JustFed) {
    animal.Feed();
  } else if (animal.Data->JustGathered) {
    animal.Gather();
  } else {
    animal.UpdateState(false);
  }
  animal.UpdateLuckyPowder();
  animal.PlayUsePowderEffect();
}

}  // namespace

// Fills the data and leaves the scene alone. If a ranch's number is already stored, its listed
// animals are skipped too.
void Jobs::SetRanchAndLivestockData(const std::vector<std::shared_ptr<Kivra::Ranch>>& ranchList) {
  for (const auto& ranch : ranchList) {
    auto data = AddRanchData(*ranch, RanchBuildState::FIRSTPLACE);
    if (!data) continue;
    for (const auto& livestock : ranch->LivestockList()) AddLivestockData(*data, *livestock);
  }
}

// Call this after the data is set. The animals are not spawned here but in ApplyLivestock().
void Jobs::ApplyRanch() {
  TownObjects::ForEachShown(DataManager::Instance().Ranches, [](const std::shared_ptr<RanchData>& ranch) {
    TownObjects::PutDown(RanchManager::Instance().Spawn(ranch), ranch->GridPos, ranch->Direction, ranch->Element);
  });
}

void Jobs::ApplyLivestock() {
  TownObjects::ForEachShown(DataManager::Instance().Ranches, [](const auto& ranch) { SpawnAllLivestock(*ranch); });
}

Jobs::RemovedLivestock Jobs::UpdateRanchData(const Changes<Kivra::RanchChangeBase>& changes) {
  RemovedLivestock removed;
  for (const auto& change : changes) {
    if (const auto& add = change->RanchChangeAdd()) {
      AddRanchData(*add, RanchBuildState::CONSTRUCTSTART);
    } else if (const auto& move = change->RanchChangeMove()) {
      MoveRanchData(*move);
    } else if (const auto& remove = change->RanchChangeRemove()) {
      RemoveRanchData(remove->RanchNo(), removed);
    } else if (const auto& state = change->RanchChangeState()) {
      // Only the data changes here; ApplyRanch swaps the object in the scene later.
      if (auto ranch = KnownRanch(state->RanchNo())) ranch->SetState(state->State(), state->BuildAt());
    }
  }
  return removed;
}

void Jobs::ApplyRanch(const Changes<Kivra::RanchChangeBase>& changes, const RemovedLivestock& removed) {
  RanchManager& ranches = RanchManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->RanchChangeAdd()) {
      ShowNewRanch(add->RanchNo());
    } else if (const auto& move = change->RanchChangeMove()) {
      FollowRanch(move->RanchNo());
    } else if (const auto& remove = change->RanchChangeRemove()) {
      // `removed` holds the animals of all ranches these changes remove, not just of this one. If
      // ranches 3 and 5 go, the animals of both are despawned at the first removal and asked for
      // again at the second.
      for (auto [ranchNo, animalNo] : removed) LivestockManager::Instance().Despawn(ranchNo, animalNo);
      ranches.Despawn(remove->RanchNo());
    } else if (const auto& state = change->RanchChangeState()) {
      auto ranch = TownObjects::ShownController(ranches, DataManager::Instance().Ranches, state->RanchNo());
      if (ranch) ranch->ChangeRanchObject();
    }
  }
}

// The changes are taken by value, so the coroutine holds its own list. UpdateRanchData runs first,
// as its result is an argument of ApplyRanch.
engine::Routine Jobs::ApplyRanchChange(Changes<Kivra::RanchChangeBase> changes) {
  ApplyRanch(changes, UpdateRanchData(changes));
  co_return;
}

void Jobs::UpdateLivestockData(const Changes<Kivra::LivestockChangeBase>& changes) {
  for (const auto& change : changes) {
    if (const auto& add = change->LivestockChangeAdd()) {
      auto ranch = add->Livestock() ? KnownRanch(add->Livestock()->RanchNo()) : nullptr;
      if (ranch) AddLivestockData(*ranch, *add->Livestock());
    } else if (const auto& state = change->LivestockChangeState()) {
      auto animal = DataManager::Instance().GetLivestock(state->RanchNo(), state->LivestockNo());
      if (!animal) continue;
      animal->SetProduceAt(state->ProduceAt());
      // Must come before SetLuckyPowder() overwrites the old count. The effect is wanted only when
      // the count rises: 2 stored and 3 received gives true, 3 and 3 gives false.
      animal->SetPlayUseEffect(animal->LuckyPowderCount < state->LuckyPowderCount());
      animal->SetLuckyPowder(state->LuckyPowder(), state->LuckyPowderCount());
    } else if (const auto& remove = change->LivestockChangeRemove()) {
      auto ranch = KnownRanch(remove->RanchNo());
      if (!ranch) continue;
      // If the number stayed in the ranch's list, AddLivestockData would refuse a later animal
      // with the same number.
      ranch->RemoveLivestock(remove->LivestockNo());
      RemoveLivestockData(remove->RanchNo(), remove->LivestockNo());
    }
  }
}

void Jobs::ApplyLivestock(const Changes<Kivra::LivestockChangeBase>& changes) {
  LivestockManager& animals = LivestockManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->LivestockChangeAdd()) {
      const auto& animal = add->Livestock();
      // Whether an animal is shown depends on its ranch, so the ranch's number is the one looked
      // up.
      if (animal && TownObjects::Shown(DataManager::Instance().Ranches, animal->RanchNo())) {
        SpawnLivestock(animal->RanchNo(), animal->LivestockNo());
      }
    } else if (const auto& state = change->LivestockChangeState()) {
      if (auto animal = animals.Find(state->RanchNo(), state->LivestockNo())) ShowLivestockState(*animal);
    } else if (const auto& remove = change->LivestockChangeRemove()) {
      // The data is already gone from the common list, so the animal is found through its
      // controller.
      if (auto animal = animals.Find(remove->RanchNo(), remove->LivestockNo())) animal->Sell();
    }
  }
}

engine::Routine Jobs::ApplyLivestockChanges(Changes<Kivra::LivestockChangeBase> changes) {
  UpdateLivestockData(changes);
  ApplyLivestock(changes);
  co_return;
}
