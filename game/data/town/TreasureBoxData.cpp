/*
 * Sets up a treasure box from its wire record, taking the design from the tables and the position
 * from the field slot it stands on.
 */
#include "game/data/town/TreasureBoxData.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/VectorExtensions.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/RandomBox.h"
#include "schema/wire/Common.h"
#include "schema/wire/TreasureBox.h"

TreasureBoxData::TreasureBoxData(const Kivra::TreasureBoxNew& treasureBox, std::int32_t slotID)
    : TreasureBoxState(treasureBox.State()),
      InstanceID{IdentifierType::TreasureBox, treasureBox.TreasureBoxRef()},
      TreasureBoxRef(Designs().TreasureBox->Item(treasureBox.TreasureBoxRef())) {
  // The slot must already be in DataManager's FieldSlots. If it is not, GridPos keeps its default
  // value and nothing here fills it in later.
  if (auto slot = GetOrNull(DataManager::Instance().FieldSlots, slotID)) GridPos = slot->GetGridPos();
}

std::shared_ptr<Kivra::GrSize> TreasureBoxData::Area() const { return ToProtocolSize(1, 1); }
std::shared_ptr<Kivra::Vector2f> TreasureBoxData::PivotOffset() const { return std::make_shared<Kivra::Vector2f>(); }
