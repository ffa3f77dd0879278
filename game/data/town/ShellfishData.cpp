/*
 * Ties a shellfish from the wire to a field slot and tells by the server's time whether it is
 * ready.
 */
#include "game/data/town/ShellfishData.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Fish.h"
#include "schema/wire/Common.h"
#include "schema/wire/Shellfish.h"

// The design record is the same for every shellfish; the wire record supplies only the number and
// the time.
ShellfishData::ShellfishData(const Kivra::Shellfish& shellfish)
    : InstanceID{IdentifierType::Shellfish, shellfish.ShellfishNo()},
      ShellfishRef(Designs().Shellfish->Item(GameConfig::Contents::ShellfishRefID)),
      CreatedAt(shellfish.CreatedAt()) {}

void ShellfishData::SetSlot(std::int32_t slotID) {
  SlotID = slotID;
  // If the slot is unknown, GridPos keeps its old value although SlotID has already changed.
  if (auto slot = GetOrNull(DataManager::Instance().FieldSlots, slotID)) GridPos = slot->GetGridPos();
}

ShellfishData::ShellfishState ShellfishData::State() const {
  // Compared anew on each call, so the state changes without an update; at exactly CreatedAt it is
  // already Normal.
  return CreatedAt <= ServerNow() ? ShellfishState::Normal : ShellfishState::NotYet;
}

std::shared_ptr<Kivra::GrSize> ShellfishData::Area() const { return ToProtocolSize(1, 1); }
std::shared_ptr<Kivra::Vector2f> ShellfishData::PivotOffset() const { return std::make_shared<Kivra::Vector2f>(); }
