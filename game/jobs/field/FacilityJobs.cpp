/*
 * Keeps the facilities of the town in the data, the world and the player's storage. A full list
 * fills the data, from which ApplyFacility() spawns the facilities on show. A list of changes is
 * handled in two steps: UpdateFacilityData() writes everything to the data, then
 * ShowFacilityChanges() goes through the same list and adjusts the world to the result. The counts
 * in PropInfo follow both the facilities in the town and those in the storage, and may be missing,
 * so each use checks for them.
 */
#include "game/jobs/field/FacilityJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/data/DataManager.h"
#include "game/data/HudNews.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageFacilityData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/FacilityData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/jobs/town/TownObjects.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Facility.h"

namespace {

// The first land of the town. The facilities on all lands are counted there.
constexpr std::int32_t kFacilityCountingPage = 1;

// Creates the data for one facility. If AddNew returns nothing, the record is skipped. The caller
// picks the build state, which tells facilities loaded with the town from those that were just put
// up.
void AddFacilityData(const Kivra::Facility& facility, FacilityBuildState buildState) {
  auto data = TownObjects::AddNew(DataManager::Instance().Facilities, facility.FacilityNo());
  if (!data) return;
  data->Set(facility.FacilityNo(), facility.FacilityRef(), facility.TownRef());
  data->SetPos(TownObjects::PlaceOf(facility), facility.Direction());
  data->SetState(facility.State(), facility.BuildAt());
  data->BuildState = buildState;
}

// Returns the facility that was bought or taken out of the storage. nullptr for any other change.
std::shared_ptr<Kivra::Facility> NewFacilityOf(const Kivra::FacilityChangeBase& change) {
  // An add without a facility gives nullptr too, and callers then treat the change as having
  // nothing new.
  if (const auto& add = change.FacilityChangeAdd()) return add->NewFacility();
  if (change.FacilityChangeMove() || change.FacilityChangeRemove() || change.FacilityChangeState()) return nullptr;
  return change.FacilityChangeAddFromInven() ? change.FacilityChangeAddFromInven()->NewFacility() : nullptr;
}

// Writes all changes to the data without touching the world. Moves and state changes of unknown
// facilities are skipped.
void UpdateFacilityData(const Jobs::Changes<Kivra::FacilityChangeBase>& changes) {
  DataManager& data = DataManager::Instance();
  bool countChanged = false;
  for (const auto& change : changes) {
    if (auto added = NewFacilityOf(*change)) {
      AddFacilityData(*added, FacilityBuildState::CONSTRUCTSTART);
      if (data.PropInfo) data.PropInfo->AddFacility(added->FacilityRef(), kFacilityCountingPage);
      countChanged = true;
    } else if (const auto& move = change->FacilityChangeMove()) {
      auto facility = GetOrNull(data.Facilities, move->FacilityNo());
      if (!facility) continue;
      facility->SetTownRefID(move->TownRef());
      facility->SetPos(TownObjects::PlaceOf(*move), move->Direction());
    } else if (const auto& remove = change->FacilityChangeRemove()) {
      // With |= an earlier change of the counts isn't forgotten when this removal finds nothing.
      countChanged |= data.Facilities.Remove(remove->FacilityNo());
    } else if (const auto& state = change->FacilityChangeState()) {
      if (auto facility = GetOrNull(data.Facilities, state->FacilityNo())) {
        facility->SetState(state->State(), state->BuildAt());
      }
    }
  }
  // Refreshed once after the loop, and only if facilities came or went. Moves and new states don't
  // affect the counts.
  if (countChanged && data.PropInfo) data.PropInfo->RefreshFacilityData(kFacilityCountingPage);
}

// Adjusts the world to data that is already up to date. Places are read from the data and not from
// the change, so if a facility moves twice in one list, the first move already takes it to its
// final place.
void ShowFacilityChanges(const Jobs::Changes<Kivra::FacilityChangeBase>& changes) {
  auto& all = DataManager::Instance().Facilities;
  FacilityManager& facilities = FacilityManager::Instance();
  for (const auto& change : changes) {
    if (auto added = NewFacilityOf(*change)) {
      auto facility = TownObjects::Shown(all, added->FacilityNo());
      // Spawns only what should be on show and has no controller yet, so a facility never gets a
      // second one here.
      auto controller = facility && !facilities.Ctrls.Find(facility->FacilityID) ? facilities.Spawn(facility) : nullptr;
      if (!controller) continue;
      controller->Spawn();
      TownObjects::BeginConstruction(controller, controller->GetSceneObject(), facility->GridPos, facility->Direction);
    } else if (const auto& move = change->FacilityChangeMove()) {
      auto facility = GetOrNull(all, move->FacilityNo());
      if (!facility) continue;
      auto controller = facilities.Ctrls.Find(facility->FacilityID);
      // Has to come before the move is followed, because that may despawn the controller whose ID
      // is needed here.
      if (controller) AvatarManager::Instance().ReleaseProp(controller->ID());
      auto followed = TownObjects::FollowMove(
          controller, {facility->TownRefID, facility->GridPos, facility->Direction},
          [&] { return facilities.Spawn(facility); }, [&] { facilities.Despawn(facility->FacilityID); });
      // Only a facility that stayed on show still has the controller found above. One that was
      // spawned or despawned on the way must not be reached through it.
      if (followed == TownObjects::Move::Stayed && facility->IsWaitForBuild()) controller->CreateCreatureCtrl(true);
    } else if (const auto& remove = change->FacilityChangeRemove()) {
      // The data entry is already gone by now, so the number comes straight from the change.
      facilities.Despawn(remove->FacilityNo());
    } else if (const auto& state = change->FacilityChangeState()) {
      // A facility that isn't on show needs nothing more, as its new state is already in the data.
      auto controller = TownObjects::ShownController(facilities, all, state->FacilityNo());
      if (!controller) continue;
      controller->ChangeFacilityObject();
      WidgetManager::Instance().Hide("UnderConstruction Widget");
    }
  }
  HudNews::View = true;
}

}  // namespace

void Jobs::SetFacilityData(const std::vector<std::shared_ptr<Kivra::Facility>>& facilityList) {
  // These facilities were already standing, so they don't start with a construction.
  for (const auto& facility : facilityList) AddFacilityData(*facility, FacilityBuildState::FIRSTPLACE);
}

void Jobs::ApplyFacility() {
  // Facilities that aren't on show stay in the data only.
  TownObjects::ForEachShown(DataManager::Instance().Facilities, [](const auto& facility) {
    TownObjects::PutDown(FacilityManager::Instance().Spawn(facility), facility->GridPos, facility->Direction);
  });
}

engine::Routine Jobs::ApplyFacilityChange(Changes<Kivra::FacilityChangeBase> changes) {
  // The data has to be complete before the world is adjusted, since the second step looks up
  // everything there.
  UpdateFacilityData(changes);
  ShowFacilityChanges(changes);
  co_return;
}

engine::Routine Jobs::ApplyFacilityInvenChange(Changes<Kivra::FacilityInvenChangeBase> changes) {
  DataManager& data = DataManager::Instance();
  StorageFacilityData& storage = *Me().Facility;
  for (const auto& change : changes) {
    const auto& count = change->FacilityInvenChangeCount();
    if (!count) continue;
    // This is a reference into the storage, and a reference seen for the first time gets an empty
    // entry. Filling `item` below therefore fills the storage itself.
    auto& item = storage.Items[count->FacilityRef()];
    if (!item) {
      item = std::make_shared<StorageFacilityItemData>();
      item->RefID = count->FacilityRef();
      item->FacilityRef = Designs().Facility->Item(item->RefID);
      // Stored facilities stand on no land, so they are all put down to the one where facilities
      // are counted.
      item->TownRef = kFacilityCountingPage;
    }
    // The change tells the new number in stock, not a difference: 3 followed by 2 leaves 2.
    item->Count = count->Count();
  }
  storage.ChangedAt.Touch();
  // The counts are refreshed after the storage has its new numbers.
  if (data.PropInfo) data.PropInfo->RefreshFacilityData(kFacilityCountingPage);
  HudNews::View = true;
  co_return;
}
