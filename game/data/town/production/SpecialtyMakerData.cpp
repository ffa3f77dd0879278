/*
 * Fills in a specialty maker and tells from its finish time whether the product is ready.
 */
#include "game/data/town/production/SpecialtyMakerData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "schema/design/Specialty.h"

void SpecialtyMakerData::Set(std::int64_t specialtyMakerID, std::int32_t specialtyRefID, std::int32_t townRefID) {
  SpecialtyMakerID = specialtyMakerID;
  SpecialtyMakerRef = Designs().Specialty->Item(specialtyRefID);
  TownRefID = townRefID;
}

void SpecialtyMakerData::SetPos(const Kivra::GrPos& pos, Kivra::Blueprint::Direction direction) {
  GridPos = ToGridPos(pos);
  Direction = direction;
}

// The first test is needed because the earliest DateTime, meaning that nothing is being made, also
// lies before the server time.
bool SpecialtyMakerData::HasProduct() const { return FinishAt != engine::DateTime() && FinishAt < ServerNow(); }
