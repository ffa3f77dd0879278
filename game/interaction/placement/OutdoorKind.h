#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/foundation/scene/GOAction.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

class GridObjectController;

// How the edit mode handles one kind of object in the town: which manager has the objects, and which requests add and
// move them. Functions that a kind does not support are nullptr.
struct OutdoorKind {
  struct Thing {
    std::shared_ptr<GridObjectController> Ctrl;
    engine::SceneObject* Object = nullptr;
    std::shared_ptr<GridObjectController> Follower;  // the house of a pet, which is moved together with it
  };

  // The details of a request to add or move an object.
  struct Order {
    std::int64_t No = 0;  // number of the object to move; 0 if a new one is added
    std::int32_t RefID = 0;
    std::shared_ptr<Kivra::GrPos> Pos;
    Kivra::Blueprint::Direction Dir{};
    GOAction<bool>::Pointer Next;  // called with whether the servers have accepted the request
    GOAction<>::Pointer GiveUp;    // called instead of Next if the object has to be bought first and that fails
    std::shared_ptr<Kivra::AvatarMoneyPay> Pay;
    std::int64_t RanchNo = 0;  // the ranch for a new animal
    std::int32_t PetNo = 0;    // the number of a pet that comes from the bag
  };

  // Returns an OutdoorKind without functions for types that the edit mode does not handle.
  static const OutdoorKind& Of(IdentifierType type);

  IdentifierType Type{};
  // Creates the preview of a new object, with the number 0 and facing south.
  Thing (*Preview)(std::int32_t refID, GridPos cell) = nullptr;
  // Returns an empty Thing if the object is missing or the player may not pick it up.
  Thing (*Find)(const InstanceID& id) = nullptr;
  void (*Despawn)(const InstanceID& id) = nullptr;
  void (*Add)(const Order& order) = nullptr;
  void (*Move)(const Order& order) = nullptr;
  // Creates an object again that was despawned, at the position in its data. Does nothing if the object belongs to a
  // land that is not shown.
  void (*Respawn)(std::int64_t number) = nullptr;
};
