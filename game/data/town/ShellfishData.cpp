#include "game/data/town/ShellfishData.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Fish.h"
#include "schema/wire/Common.h"
#include "schema/wire/Shellfish.h"

ShellfishData::ShellfishData(const Kivra::Shellfish& shellfish)
    : InstanceID{IdentifierType::Shellfish, shellfish.ShellfishNo()},
      ShellfishRef(Designs().Shellfish->Item(GameConfig::Contents::ShellfishRefID)),
      CreatedAt(shellfish.CreatedAt()) {}

void ShellfishData::SetSlot(std::int32_t slotID) {
  SlotID = slotID;
  auto* slot = DataManager::Instance().FieldSlots.Find(slotID);
  if (slot && *slot) GridPos = (*slot)->GetGridPos();
}

ShellfishData::ShellfishState ShellfishData::State() const {
  return CreatedAt <= ServerNow() ? ShellfishState::Normal : ShellfishState::NotYet;
}

std::shared_ptr<Kivra::GrSize> ShellfishData::Area() const {
  auto area = std::make_shared<Kivra::GrSize>();
  area->SetWidth(1);
  area->SetHeight(1);
  return area;
}

std::shared_ptr<Kivra::Vector2f> ShellfishData::PivotOffset() const { return std::make_shared<Kivra::Vector2f>(); }
