/*
 * Brings parcels from the server's records into DataManager and from there into the scene. Loading
 * and changes each have a data step and a scene step, and the data step must come first, because
 * the scene step spawns from the stored entries. A parcel carries two states, its own and that of
 * its item, which change separately but lead to the same refresh of its object.
 */
#include "game/jobs/field/PackageJobs.h"

#include "game/data/town/PackageData.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/world/finds/PackageController.h"
#include "game/world/finds/PackageManager.h"
#include "schema/wire/Package.h"

static void AddPackageData(const Kivra::Package& package) {
  auto data = TownObjects::AddNew(DataManager::Instance().Packages, package.PackageNo());
  // No new entry means that this record is skipped.
  if (!data) return;
  data->Set(package.PackageNo(), package.TownRef(), package.State(), package.ItemState(), package.WillRemoveAt());
  data->SetPos(TownObjects::PlaceOf(package));
}

void Jobs::SetPackageData(const std::vector<std::shared_ptr<Kivra::Package>>& packageList) {
  for (const auto& package : packageList) AddPackageData(*package);
}

void Jobs::ApplyPackage() {
  TownObjects::ForEachShown(DataManager::Instance().Packages,
                            [](const auto& package) { PackageManager::Instance().Spawn(package); });
}

void Jobs::UpdatePackageData(const Changes<Kivra::PackageChangeBase>& changes) {
  auto& all = DataManager::Instance().Packages;
  for (const auto& change : changes) {
    if (const auto& add = change->PackageChangeAdd()) {
      if (add->NewPackage()) AddPackageData(*add->NewPackage());
    } else if (const auto& remove = change->PackageChangeRemove()) {
      // The number in the change is enough for the scene step to despawn the object later, so the
      // entry can go at once.
      all.Remove(remove->PackageNo());
    } else if (const auto& state = change->PackageChangeState()) {
      auto data = GetOrNull(all, state->PackageNo());
      // Changes for unknown parcels are ignored, so a state that arrives after the removal does
      // not bring a parcel back.
      if (!data) continue;
      data->State = state->State();
      data->RemoveAt = state->WillRemoveAt();
    } else if (const auto& item = change->PackageChangeItemState()) {
      // Touches neither State nor RemoveAt; those two come together in the change of the parcel's
      // own state.
      if (auto data = GetOrNull(all, item->PackageNo())) data->ItemState = item->ItemState();
    }
  }
}

void Jobs::ApplyPackage(const Changes<Kivra::PackageChangeBase>& changes) {
  PackageManager& shown = PackageManager::Instance();
  for (const auto& change : changes) {
    if (const auto& add = change->PackageChangeAdd()) {
      // Looks up the stored entry, which includes changes to this parcel from further down the
      // same list. The result is null if the change carries no parcel.
      auto data = add->NewPackage()
                      ? TownObjects::Shown(DataManager::Instance().Packages, add->NewPackage()->PackageNo())
                      : nullptr;
      if (data) shown.Spawn(data);
    } else if (const auto& remove = change->PackageChangeRemove()) {
      shown.Despawn({IdentifierType::Package, remove->PackageNo()});
    } else if (const auto& state = change->PackageChangeState()) {
      // A parcel that is not in the scene is skipped. The refresh gets no values, so the entry has
      // to hold the new state already.
      if (auto find = shown.Ctrls.Find({IdentifierType::Package, state->PackageNo()})) find->UpdatePackageStatus();
    } else if (const auto& item = change->PackageChangeItemState()) {
      if (auto find = shown.Ctrls.Find({IdentifierType::Package, item->PackageNo()})) find->UpdatePackageStatus();
    }
  }
}

engine::Routine Jobs::ApplyPackageChange(Changes<Kivra::PackageChangeBase> changes) {
  // Runs before the scene step, which would otherwise miss new parcels and refresh the others from
  // their old states.
  UpdatePackageData(changes);
  ApplyPackage(changes);
  co_return;
}
