#pragma once

#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/foundation/scene/GOAction.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

class GridObjectController;

// How the edit mode deals with one kind of the things that stand in the town: which manager has them, and which
// requests bring and move them. What a kind cannot do is empty.
struct OutdoorKind {
  struct Thing {
    std::shared_ptr<GridObjectController> Ctrl;
    engine::SceneObject* Object = nullptr;
    std::shared_ptr<GridObjectController> Follower;  // a pet's house
  };

  // What the server is asked for.
  struct Order {
    std::int64_t No = 0;  // of one that the player has already
    std::int32_t RefID = 0;
    std::shared_ptr<Kivra::GrPos> Pos;
    Kivra::Blueprint::Direction Dir{};
    GOAction<bool>::Pointer Next;  // after the answer: whether the server has agreed
    GOAction<>::Pointer GiveUp;    // instead, when what has to be bought first is refused
    std::shared_ptr<Kivra::AvatarMoneyPay> Pay;
    std::int64_t RanchNo = 0;  // for an animal
    std::int32_t PetNo = 0;    // of a pet that lies in the bag
  };

  // One that can do nothing for what cannot be placed.
  static const OutdoorKind& Of(IdentifierType type);

  IdentifierType Type{};
  // A new one under number 0, facing South.
  Thing (*Preview)(std::int32_t refID, GridPos cell) = nullptr;
  // One that the player may pick up.
  Thing (*Find)(const InstanceID& id) = nullptr;
  void (*Despawn)(const InstanceID& id) = nullptr;
  void (*Add)(const Order& order) = nullptr;
  void (*Move)(const Order& order) = nullptr;
  // Brings one that was despawned back to where its data has it, if that is on the page that is shown.
  void (*Respawn)(std::int64_t number) = nullptr;
};
