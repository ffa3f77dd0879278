#include "game/jobs/production/TreeJobs.h"

#include "engine/platform/Log.h"
#include "game/data/town/production/TreeData.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Tree.h"

void Jobs::SetTreeData(const std::vector<std::shared_ptr<Kivra::Tree>>& treeList) {
  for (const auto& tree : treeList) {
    auto data = TownObjects::AddNew(DataManager::Instance().Trees, tree->TreeNo());
    if (!data) continue;
    data->Set(tree->TreeNo(), tree->TreeRef(), tree->TownRef());
    data->SetGridPos(TownObjects::PlaceOf(*tree));
    data->SetTreeState(tree->State(), tree->FruitAt(), tree->RemainCount(), tree->HelperId());
    data->SetElement(tree->Element());
    data->SetLuckyPowder(tree->LuckyPowder(), tree->LuckyPowderCount());
  }
}

void Jobs::ApplyTree() {
  TownObjects::ForEachShown(DataManager::Instance().Trees, [](const std::shared_ptr<TreeData>& tree) {
    TownObjects::PutDown(TreeManager::Instance().Spawn(tree), tree->GridPos, Kivra::Blueprint::Direction::South,
                         tree->Element);
  });
}

engine::Routine Jobs::ApplyTreeChange(Changes<Kivra::TreeChangeBase>) {
  engine::Pending("Jobs.ApplyTreeChange");
  co_return;
}
