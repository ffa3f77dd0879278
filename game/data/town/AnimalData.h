#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A wild animal. It comes to the town at a certain time, if the town's owner has reached the level for it.
class AnimalData {
 public:
  enum class AnimalState { NotYet, Normal };

  explicit AnimalData(const Kivra::Animal& animal);
  void SetSlot(std::int32_t slotID) { SlotID = slotID; }
  AnimalState State() const;

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::Animal> AnimalRef;
  std::int32_t SlotID = -1;  // the slot where the animal appears; -1 until then
  ::GridPos GridPos;
  engine::DateTime CreatedAt;
};
