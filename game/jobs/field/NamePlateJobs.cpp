/*
 * Stores the name plates in DataManager and shows them in the scene. A list of changes is worked
 * through twice, first for the data and then for the scene, so the second pass sees the position,
 * town and text that each plate has after the whole list. Loading follows the same order, with
 * SetNamePlateData() before ApplyNamePlate().
 */
#include "game/jobs/field/NamePlateJobs.h"

#include "game/data/town/NamePlateData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/decorations/NamePlateController.h"
#include "game/world/decorations/NamePlateManager.h"
#include "schema/wire/NamePlate.h"

namespace {

void AddNamePlateData(const Kivra::NamePlate& plate) {
  auto data = TownObjects::AddNew(DataManager::Instance().NamePlates, plate.NamePlateNo());
  // Without a new entry there is nothing to fill, and the record is skipped.
  if (!data) return;
  data->Set(plate.NamePlateNo(), plate.ArtifactRef(), plate.TownRef());
  data->SetPos(TownObjects::PlaceOf(plate), plate.Direction());
  data->SetNamePlateDesc(plate.Text());
}

// Serves the loading as well as single adds, so a plate is put down in the same way in both cases.
// Position and direction come from the entry, which must be filled before.
void SpawnNamePlate(const std::shared_ptr<NamePlateData>& plate) {
  TownObjects::PutDown(NamePlateManager::Instance().Spawn(plate), plate->GridPos, plate->Direction);
}

void UpdateNamePlateData(const Jobs::Changes<Kivra::NamePlateChangeBase>& changes) {
  auto& all = DataManager::Instance().NamePlates;
  for (const auto& change : changes) {
    if (const auto& add = change->NamePlateChangeAdd()) {
      if (add->NewNamePlate()) AddNamePlateData(*add->NewNamePlate());
    } else if (const auto& move = change->NamePlateChangeMove()) {
      auto plate = GetOrNull(all, move->NamePlateNo());
      if (!plate) continue;
      // Town and position are stored together, because the scene pass hands both to FollowMove().
      plate->SetTownRefID(move->TownRef());
      plate->SetPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& remove = change->NamePlateChangeRemove()) {
      all.Remove(remove->NamePlateNo());
    } else if (const auto& text = change->NamePlateChangeText()) {
      // A text for an unknown plate is dropped.
      if (auto plate = GetOrNull(all, text->NamePlateNo())) plate->SetNamePlateDesc(text->Text());
    }
  }
}

void ShowNamePlateChanges(const Jobs::Changes<Kivra::NamePlateChangeBase>& changes) {
  auto& all = DataManager::Instance().NamePlates;
  NamePlateManager& plates = NamePlateManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->NamePlateChangeAdd()) {
      auto plate = add->NewNamePlate() ? TownObjects::Shown(all, add->NewNamePlate()->NamePlateNo()) : nullptr;
      // Leaves a plate alone if it already has a controller, so that it does not appear twice.
      if (plate && !plates.Ctrls.Find(plate->ArtifactID)) SpawnNamePlate(plate);
    } else if (const auto& move = change->NamePlateChangeMove()) {
      auto plate = GetOrNull(all, move->NamePlateNo());
      if (!plate) continue;
      // The town goes along with the place, and the callbacks allow the plate to be spawned or
      // despawned as well as moved. The controller may be null if the plate is not in the scene
      // yet.
      TownObjects::FollowMove(
          plates.Ctrls.Find(plate->ArtifactID), {plate->TownRefID, plate->GridPos, plate->Direction},
          [&] { return plates.Spawn(plate); }, [&] { plates.Despawn(plate->ArtifactID); });
    } else if (const auto& remove = change->NamePlateChangeRemove()) {
      // Uses the number from the change, because the entry was erased in the first pass.
      plates.Despawn(remove->NamePlateNo());
    } else if (const auto& text = change->NamePlateChangeText()) {
      // UpdateDesc() gets no text, so the new one has to be in the entry before this runs.
      if (auto plate = TownObjects::ShownController(plates, all, text->NamePlateNo())) plate->UpdateDesc();
    }
  }
}

}  // namespace

void Jobs::SetNamePlateData(const std::vector<std::shared_ptr<Kivra::NamePlate>>& namePlateList) {
  for (const auto& plate : namePlateList) AddNamePlateData(*plate);
}

void Jobs::ApplyNamePlate() { TownObjects::ForEachShown(DataManager::Instance().NamePlates, SpawnNamePlate); }

engine::Routine Jobs::ApplyNamePlateChange(Changes<Kivra::NamePlateChangeBase> changes) {
  // The order matters: if the scene came first, it would look for new plates that the data does
  // not hold yet and would show old texts and places.
  UpdateNamePlateData(changes);
  ShowNamePlateChanges(changes);
  co_return;
}
