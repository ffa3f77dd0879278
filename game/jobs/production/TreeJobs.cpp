/*
 * Stores the trees in DataManager and shows those on the shown land through TreeManager, placed
 * facing south. For a batch of changes, UpdateTreeData writes the data first, and ApplyTree then
 * brings the controllers in line with it. A tree that is newly added appears through SproutTree,
 * while ApplyTree() puts down the trees that are already stored. TakeTreeChange lets a caller pull
 * the change of one tree out of a batch and handle it separately.
 */
#include "game/jobs/production/TreeJobs.h"

#include "game/data/town/PropManageData.h"
#include "game/data/town/production/TreeData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/wire/Tree.h"

#include <algorithm>

// Also serves UpdateTreeData, which passes a list of one for a new tree. A number that is already
// stored is skipped, so its data is not reset.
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

void Jobs::UpdateTreeData(const Changes<Kivra::TreeChangeBase>& changes) {
  DataManager& game = DataManager::Instance();
  auto known = [&](std::int64_t treeNo) { return GetOrNull(game.Trees, treeNo); };
  for (const auto& change : changes) {
    if (const auto& add = change->TreeChangeAdd()) {
      if (add->NewTree()) SetTreeData({add->NewTree()});
    } else if (const auto& move = change->TreeChangeMove()) {
      auto tree = known(move->TreeNo());
      if (!tree) continue;
      // A move changes the place and the element but not the town, so ApplyTree has no arrival
      // from another land to handle.
      tree->SetGridPos(TownObjects::PlaceOf(*move));
      tree->SetElement(move->Element());
    } else if (const auto& state = change->TreeChangeState()) {
      auto tree = known(state->TreeNo());
      if (!tree) continue;
      // Has to be read before SetTreeState() replaces the state.
      bool wasWilted = tree->IsWilted();
      tree->SetTreeState(state->State(), state->FruitAt(), state->RemainCount(), state->HelperId());
      // Compares with the old count, so it must stay above SetLuckyPowder(). Going from 1 to 2
      // gives true; after the overwrite it would be 2 against 2, and always false.
      tree->SetPlayUseEffect(tree->LuckyPowderCount < state->LuckyPowderCount());
      tree->SetLuckyPowder(state->LuckyPowder(), state->LuckyPowderCount());
      // Updates the number of trees: one that will bear no more fruit does not count, until it is revived.
      if ((tree->RemainCount == 0 || wasWilted) && tree->TreeRef && game.PropInfo) {
        game.PropInfo->RemoveTree(*tree->TreeRef, tree->TownRefID);
      }
    } else if (const auto& remove = change->TreeChangeRemove()) {
      auto tree = known(remove->TreeNo());
      if (!tree) continue;
      // The local pointer keeps the tree alive after it leaves the map, so its reference and town
      // can still be read.
      game.Trees.Remove(remove->TreeNo());
      if (game.PropInfo && tree->TreeRef) game.PropInfo->RemoveTree(*tree->TreeRef, tree->TownRefID);
    }
  }
}

void Jobs::ApplyTree(const Changes<Kivra::TreeChangeBase>& changes) {
  constexpr auto kSouth = Kivra::Blueprint::Direction::South;
  const auto& all = DataManager::Instance().Trees;
  TreeManager& trees = TreeManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->TreeChangeAdd()) {
      if (add->NewTree()) SproutTree(add->NewTree()->TreeNo());
    } else if (const auto& move = change->TreeChangeMove()) {
      auto tree = TownObjects::ShownController(trees, all, move->TreeNo());
      // A tree that is not shown needs no more than the change to its data.
      if (!tree) continue;
      tree->Relocate(tree->Data->GridPos);
      // The data already holds the new place, because UpdateTreeData ran before.
      tree->Placement.SetOrigin(tree->Data->GridPos, kSouth, move->Element());
      if (tree->Object) tree->Object->element = move->Element();
      tree->UpdateLuckyPowder();
    } else if (const auto& state = change->TreeChangeState()) {
      auto tree = TownObjects::ShownController(trees, all, state->TreeNo());
      if (!tree) continue;
      tree->ChangeTreeState();
      tree->UpdateLuckyPowder();
      tree->PlayUsePowderEffect();
    } else if (const auto& remove = change->TreeChangeRemove()) {
      // Goes by the number alone, as the tree's data no longer exists in the map.
      trees.Despawn(remove->TreeNo());
    }
  }
}

void Jobs::SproutTree(std::int64_t treeNo) {
  auto data = TownObjects::Shown(DataManager::Instance().Trees, treeNo);
  // Spawns only if the tree is on the shown land and has no controller yet, so a second call for
  // the same tree does nothing.
  auto tree = data && !TreeManager::Instance().Ctrls.Find(treeNo) ? TreeManager::Instance().Spawn(data) : nullptr;
  if (!tree) return;
  tree->Placement.SetOrigin(data->GridPos, Kivra::Blueprint::Direction::South, data->Element);
  tree->SpawnSprout();
}

engine::Routine Jobs::ApplyTreeChange(Changes<Kivra::TreeChangeBase> changes) {
  // SproutTree finds a new tree only once its data is stored, so this step goes first.
  UpdateTreeData(changes);
  ApplyTree(changes);
  co_return;
}

// Takes out the first state or removal change for the tree, or returns nullptr and leaves the list
// as it was. Adds and moves are not matched. For tree 7 in [move 7, state 4, state 7, remove 7],
// state 7 is returned and the other three stay.
std::shared_ptr<Kivra::TreeChangeBase> Jobs::TakeTreeChange(Changes<Kivra::TreeChangeBase>& changes,
                                                            std::int64_t treeNo) {
  auto found = std::ranges::find_if(changes, [&](const auto& change) {
    if (const auto& state = change->TreeChangeState()) return state->TreeNo() == treeNo;
    return change->TreeChangeRemove() && change->TreeChangeRemove()->TreeNo() == treeNo;
  });
  if (found == changes.end()) return nullptr;
  // The pointer is copied first, because erase() makes `found` invalid.
  auto change = *found;
  changes.erase(found);
  return change;
}
