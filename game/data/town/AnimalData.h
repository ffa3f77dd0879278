#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A wild animal that comes to the town at its time, if the town's owner has got far enough.
class AnimalData {
 public:
  enum class AnimalState { NotYet, Normal };

  explicit AnimalData(const Kivra::Animal& animal);
  void SetSlot(std::int32_t slotID) { SlotID = slotID; }
  AnimalState State() const;

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::Animal> AnimalRef;
  std::int32_t SlotID = -1;  // where it appears; -1 until it does
  ::GridPos GridPos;
  engine::DateTime CreatedAt;
};
