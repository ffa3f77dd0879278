#include "game/data/town/TreasureBoxData.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/Common.h"
#include "schema/wire/TreasureBox.h"

TreasureBoxData::TreasureBoxData(const Kivra::TreasureBoxNew& treasureBox, std::int32_t slotID)
    : TreasureBoxState(treasureBox.State()),
      InstanceID{IdentifierType::TreasureBox, treasureBox.TreasureBoxRef()},
      TreasureBoxRef(Designs().TreasureBox->Item(treasureBox.TreasureBoxRef())) {
  auto* slot = DataManager::Instance().FieldSlots.Find(slotID);
  if (slot && *slot) GridPos = (*slot)->GetGridPos();
}

std::shared_ptr<Kivra::GrSize> TreasureBoxData::Area() const {
  auto area = std::make_shared<Kivra::GrSize>();
  area->SetWidth(1);
  area->SetHeight(1);
  return area;
}

std::shared_ptr<Kivra::Vector2f> TreasureBoxData::PivotOffset() const { return std::make_shared<Kivra::Vector2f>(); }
