/*
 * Keeps the controllers of the town's trees by number and turns a preview into the real tree once
 * its data arrives. Spawn() only registers a tree and prepares its controller; showing it is a
 * separate step.
 */
#include "game/world/fields/TreeManager.h"

#include "game/data/DataManager.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/TreeData.h"
#include "game/world/fields/TreeController.h"
#include "game/world/helpers/Identity.h"
#include "game/world/objects/Controllers.h"
#include "schema/design/Crop.h"

TreeManager::TreeManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<TreeController> TreeManager::Spawn(const std::shared_ptr<TreeData>& data) {
  if (!data->TreeRef) return nullptr;
  // Reuses the controller of the tree that was being placed, so it only gets new data and its
  // final position.
  auto tree = Controllers::TakePreview<TreeController>(Ctrls, 0);
  if (tree) {
    tree->SetData(data);
    tree->Relocate(data->GridPos);
  } else {
    tree = std::make_shared<TreeController>(data);
  }
  Ctrls.Add(data->ID, tree);
  // A preview has number 0 and is not counted; it counts once it is spawned with a real number.
  if (auto& counts = DataManager::Instance().PropInfo; counts && data->ID != 0) {
    counts->AddTree(*data->TreeRef, data->TownRefID);
  }
  return tree;
}

void TreeManager::Despawn(std::int64_t treeNo) { Controllers::Despawn(Ctrls, treeNo); }

void TreeManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

std::shared_ptr<TreeController> TreeManager::FindByRefID(std::int32_t treeRefID) const {
  for (const auto& [treeNo, tree] : Ctrls) {
    if (tree->Data->TreeRef->ID() == treeRefID) return tree;
  }
  return nullptr;
}

std::shared_ptr<TreeController> TreeManager::FindShownBy(const engine::SceneObject* object) const {
  InstanceID id = Identity::Of(object);
  // Numbers are looked up only for trees, so the object of a plot with number 7 does not return
  // tree 7.
  return id.Type() == IdentifierType::Tree ? Ctrls.Find(id.No()) : nullptr;
}
