/*
 * Records newly opened sites in the data of the town and then shows them. All sites are stored in
 * a first loop, so the scene and the tip icon are updated when the data is complete. Without a
 * town nothing happens.
 */
#include "game/jobs/field/SiteJobs.h"

#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/town/TownData.h"
#include "game/services/TipIconManager.h"
#include "game/world/decorations/SiteManager.h"
#include "schema/wire/Landmark.h"

engine::Routine Jobs::ApplySiteChange(Changes<Kivra::SiteChangeBase> changes) {
  DataManager& data = DataManager::Instance();
  if (!data.Town) co_return;

  for (const auto& change : changes) {
    const auto& add = change->SiteChangeAdd();
    if (!add) continue;
    // The reference matters: for the first site of a land, the lookup creates an empty entry,
    // which the next line fills in place.
    auto& opened = data.Town->OpenedSiteDic[add->TownRef()];
    if (!opened) opened = std::make_shared<Kivra::SiteSlotRef>();
    // Works on a copy of the list, which is then set back with the new slot at its end.
    auto slots = opened->FieldSlotRefs();
    slots.push_back(add->FieldSlotRef());
    opened->SetFieldSlotRefs(std::move(slots));
    if (data.IsInMyTown()) data.Local->Set(PlayerLocalData::Key::Chance_SiteCount, 0);
  }

  for (const auto& change : changes) {
    const auto& add = change->SiteChangeAdd();
    if (!add) continue;
    // Other lands of the town may have the same map with the same slots, so the land is compared, too.
    if (add->TownRef() == data.Town->TownRefID) SiteManager::Instance().SetSiteOpened(add->FieldSlotRef());
    if (data.IsInMyTown()) TipIconManager::Instance().DirtySiteOpen = true;
  }
}
