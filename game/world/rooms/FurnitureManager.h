#pragma once

#include "game/foundation/ManagerBase.h"
#include "game/foundation/containers/KVList.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/wire/Forward.h"

#include <functional>
#include <memory>
#include <vector>

class FurnitureController;
class FurnitureData;
class TraitPropActionPoint;

// The furniture of the room that the player is in. The piece that is being placed stands under number 0 until the
// server has given it one of its own.
class FurnitureManager final : public ManagerBase<FurnitureManager> {
 public:
  using Pieces = std::vector<std::shared_ptr<FurnitureController>>;

  // Nothing for a piece that nobody has designed.
  std::shared_ptr<FurnitureController> Spawn(const std::shared_ptr<FurnitureData>& data);
  std::shared_ptr<FurnitureController> Spawn(const Kivra::DecoItem& item);
  void Despawn(InstanceID id);
  void ClearAll();

  // So that floor and walls can be seen. Partitions stay.
  void HideAllFurniture() { SetFurnitureShown(false); }
  void ShowAllFurniture() { SetFurnitureShown(true); }

  // What stands on the floor and has a place of that kind: to sit, to lie, to play.
  template <class Point>
  Pieces FindWith() const {
    return FindWith([](const TraitPropActionPoint* point) { return dynamic_cast<const Point*>(point) != nullptr; });
  }

  void UnloadIndoor() override { ClearAll(); }
  void UnloadTown(bool) override { ClearAll(); }

  KVList<InstanceID, std::shared_ptr<FurnitureController>> Ctrls;

 private:
  Pieces FindWith(const std::function<bool(const TraitPropActionPoint*)>& isWanted) const;
  void SetFurnitureShown(bool shown);
};
