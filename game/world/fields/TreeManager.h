#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"

#include <cstdint>
#include <memory>

namespace engine {
class SceneObject;
}
class TreeController;
class TreeData;

// The fruit trees of the town that is shown. The one that is being placed stands under number 0.
class TreeManager final : public ManagerBase<TreeManager> {
 public:
  TreeManager();

  // It is not shown yet. Nothing for a tree without a design.
  std::shared_ptr<TreeController> Spawn(const std::shared_ptr<TreeData>& data);
  void Despawn(std::int64_t treeNo);
  void UnloadTown(bool switchTown) override;

  std::shared_ptr<TreeController> FindByRefID(std::int32_t treeRefID) const;
  // The tree that this scene object shows.
  std::shared_ptr<TreeController> FindShownBy(const engine::SceneObject* object) const;

  KVList<std::int64_t, std::shared_ptr<TreeController>> Ctrls;
};
