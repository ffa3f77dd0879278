#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/foundation/grid/GridPos.h"
#include "game/foundation/grid/InstanceID.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>

// A shellfish on the beach. The player can pick it up from a certain time on.
class ShellfishData {
 public:
  enum class ShellfishState { NotYet, Normal };

  explicit ShellfishData(const Kivra::Shellfish& shellfish);
  void SetSlot(std::int32_t slotID);
  ShellfishState State() const;
  std::shared_ptr<Kivra::GrSize> Area() const;
  std::shared_ptr<Kivra::Vector2f> PivotOffset() const;

  ::InstanceID InstanceID;
  std::shared_ptr<Kivra::Blueprint::Shellfish> ShellfishRef;
  std::int32_t SlotID = -1;  // the field slot where the shellfish lies; -1 until SetSlot()
  ::GridPos GridPos;
  engine::DateTime CreatedAt;
};
