#include "game/jobs/production/RanchJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/RanchData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchController.h"
#include "game/world/ranches/RanchManager.h"
#include "schema/wire/Livestock.h"
#include "schema/wire/Ranch.h"

static void SetLivestocks(RanchData& ranch, const std::vector<std::shared_ptr<Kivra::Livestock>>& livestockList) {
  for (const auto& livestock : livestockList) {
    auto& animal = DataManager::Instance().Livestocks.emplace_back(std::make_shared<LivestockData>());
    animal->Set(livestock->LivestockNo(), livestock->LivestockRef(), livestock->RanchNo(), livestock->ProduceAt(),
                ranch.TownRefID);
    animal->SetLuckyPowder(livestock->LuckyPowder(), livestock->LuckyPowderCount());
    ranch.AddLivestock(livestock->LivestockNo());
  }
}

void Jobs::SetRanchAndLivestockData(const std::vector<std::shared_ptr<Kivra::Ranch>>& ranchList) {
  for (const auto& ranch : ranchList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Ranches, ranch->RanchNo());
    if (!data) continue;
    data->Set(ranch->RanchNo(), ranch->RanchRef(), ranch->TownRef());
    data->SetPos(TownObjects::PlaceOf(*ranch), ranch->Direction());
    data->SetState(ranch->State(), ranch->BuildAt());
    data->SetElement(ranch->Element());
    data->BuildState = RanchBuildState::FIRSTPLACE;
    SetLivestocks(*data, ranch->LivestockList());
  }
}

void Jobs::ApplyRanch() {
  TownObjects::ForEachShown(DataManager::Instance().Ranches, [](const std::shared_ptr<RanchData>& ranch) {
    TownObjects::PutDown(RanchManager::Instance().Spawn(ranch), ranch->GridPos, ranch->Direction, ranch->Element);
  });
}

void Jobs::ApplyLivestock() {
  DataManager& data = DataManager::Instance();
  TownObjects::ForEachShown(data.Ranches, [&](const std::shared_ptr<RanchData>& ranch) {
    for (std::int16_t animalNo : ranch->Livestocks) {
      if (auto animal = data.GetLivestock(ranch->RanchID, animalNo)) LivestockManager::Instance().Spawn(animal);
    }
  });
}

engine::Routine Jobs::ApplyLivestockChanges(std::vector<std::shared_ptr<Kivra::LivestockChangeBase>>) {
  engine::Pending("Jobs.ApplyLivestockChanges");
  co_return;
}

engine::Routine Jobs::ApplyRanchChange(Changes<Kivra::RanchChangeBase>) {
  engine::Pending("Jobs.ApplyRanchChange");
  co_return;
}
