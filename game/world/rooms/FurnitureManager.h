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

// The furniture of the room that the player is in. The piece that the player is placing has number 0 until the server
// gives it a number.
class FurnitureManager final : public ManagerBase<FurnitureManager> {
 public:
  using Pieces = std::vector<std::shared_ptr<FurnitureController>>;

  // Returns nullptr if the piece has no design.
  std::shared_ptr<FurnitureController> Spawn(const std::shared_ptr<FurnitureData>& data);
  std::shared_ptr<FurnitureController> Spawn(const Kivra::DecoItem& item);
  void Despawn(InstanceID id);
  void ClearAll();

  // Hides all furniture except partitions, so that floor and walls can be seen.
  void HideAllFurniture() { SetFurnitureShown(false); }
  void ShowAllFurniture() { SetFurnitureShown(true); }

  // Returns the pieces on the floor that have places of this type: to sit, to lie or to play.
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
