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

// The fruit trees of the town that is shown. A tree that the player is placing has number 0.
class TreeManager final : public ManagerBase<TreeManager> {
 public:
  TreeManager();

  // Returns the tree's controller, or nullptr if the tree has no design. A new tree is not shown before the
  // controller's Spawn().
  std::shared_ptr<TreeController> Spawn(const std::shared_ptr<TreeData>& data);
  void Despawn(std::int64_t treeNo);
  void UnloadTown(bool switchTown) override;

  std::shared_ptr<TreeController> FindByRefID(std::int32_t treeRefID) const;
  // Returns the tree that this scene object shows, or nullptr.
  std::shared_ptr<TreeController> FindShownBy(const engine::SceneObject* object) const;

  KVList<std::int64_t, std::shared_ptr<TreeController>> Ctrls;
};
