#include "game/jobs/production/FactoryJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/FactoryData.h"
#include "game/data/town/production/FactorySkinData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/workshops/FactoryController.h"
#include "game/world/workshops/FactoryManager.h"
#include "schema/design/Factory.h"
#include "schema/wire/Factory.h"

static void AddSkin(std::int32_t skinRef, bool apply) {
  if (auto data = TownObjects::AddNew(DataManager::Instance().FactorySkins, skinRef)) data->SetSkinData(skinRef, apply);
}

void Jobs::SetFactorySkinData(const std::vector<std::shared_ptr<Kivra::FactorySkin>>& factorySkinList) {
  // Everybody has the plain ones.
  for (const auto& [id, skin] : BlueprintStorage::Instance().Tables.FactorySkin->Records()) {
    if (skin->Default()) AddSkin(id, false);
  }
  for (const auto& skin : factorySkinList) AddSkin(skin->SkinRef(), skin->Apply());
}

void Jobs::SetFactoryData(const std::vector<std::shared_ptr<Kivra::Factory>>& factoryList) {
  for (const auto& factory : factoryList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Factories, factory->FactoryNo());
    if (!data) continue;
    data->Set(factory->FactoryNo(), factory->FactoryRef(), factory->TownRef());
    data->SetPos(TownObjects::PlaceOf(*factory), factory->Direction());
    data->SetState(factory->State(), factory->BuildAt());
    data->SetProductList(factory->ProductList());
    data->SetCapacity(factory->Capacity());
    data->BuildState = FactoryBuildState::FIRSTPLACE;
    data->FindActiveSkin();
    data->FindActiveSkill();
    data->SetElement(factory->Element());
  }
}

void Jobs::ApplyFactory() {
  TownObjects::ForEachShown(DataManager::Instance().Factories, [](const std::shared_ptr<FactoryData>& factory) {
    TownObjects::PutDown(FactoryManager::Instance().Spawn(factory), factory->GridPos, factory->Direction,
                         factory->Element);
  });
}

engine::Routine Jobs::ApplyFactoryChange(std::vector<std::shared_ptr<Kivra::FactoryChangeBase>>, std::int64_t) {
  engine::Pending("Jobs.ApplyFactoryChange");
  co_return;
}
