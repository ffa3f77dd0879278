/*
 * Keeps the treasure boxes by their ids, remembers the design of the newest one in currnetBoxID,
 * and looks for places for new ones. FindSlot() does not reserve what it returns: it collects the
 * slots afresh on each call, so two calls can give the same slot.
 */
#include "game/world/finds/TreasureBoxManager.h"

#include "game/data/DataManager.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/TreasureBoxData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/animals/SpawnController.h"
#include "game/world/finds/Finds.h"
#include "game/world/finds/TreasureBoxController.h"
#include "schema/design/Crop.h"
#include "schema/design/RandomBox.h"

TreasureBoxManager::TreasureBoxManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

std::shared_ptr<TreasureBoxController> TreasureBoxManager::Spawn(const std::shared_ptr<TreasureBoxData>& data) {
  // A box without a design gives 0, the same as no box.
  currnetBoxID = data->TreasureBoxRef ? data->TreasureBoxRef->ID() : 0;
  return Finds::Spawn(Ctrls, data);
}

// An unknown id changes nothing, so a repeated call does no harm to currnetBoxID. If that is 7 and
// other boxes remain, removing number 5 leaves it at 7, and removing number 7 sets it to 0.
void TreasureBoxManager::Despawn(InstanceID id) {
  if (!Ctrls.Find(id)) return;
  Controllers::Despawn(Ctrls, id);
  // A box that fades out late must not clear the number of a newer box.
  if (Ctrls.Count() == 0 || id.No() == currnetBoxID) currnetBoxID = 0;
}

void TreasureBoxManager::UnloadTown(bool) {
  Controllers::DespawnAll(Ctrls);
  currnetBoxID = 0;
}

std::int32_t TreasureBoxManager::FindSlot() const {
  const DataManager& data = DataManager::Instance();
  if (!data.Town || !data.Resident) return -1;
  std::vector<std::int32_t> slots;
  for (const auto& [index, slot] : data.FieldSlots) {
    auto design = Designs().FieldSlot->Item(index);
    // A slot with a limit of 10 is open from level 10 on.
    if (!slot || !design || slot->levelLimit > data.Resident->Level) continue;
    if (design->Type() == Kivra::Blueprint::FieldSlotType::TreasureBox && design->TownID() == data.Town->TownRefID) {
      slots.push_back(slot->slotIndex);
    }
  }
  return PopRandomSlot(slots);
}
