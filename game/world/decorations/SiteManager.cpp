/*
 * Makes a controller for each site slot of the map that is not opened yet, and removes it when the
 * land is opened or the town is unloaded. LoadSlots() fills both DataManager's Sites and Ctrls. An
 * opening runs from SetSiteOpened() through the controller and its object back to FinishOpening().
 * The static checks compare a site's design with the player's stuff, prosperity and level, and
 * GetOpenSiteEnough() joins them.
 */
#include "game/world/decorations/SiteManager.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/town/FieldSlot.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/SiteData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/world/decorations/SiteController.h"
#include "game/world/objects/Controllers.h"
#include "schema/design/Building.h"
#include "schema/design/Crop.h"
#include "schema/wire/Common.h"

#include <algorithm>

SiteManager::SiteManager() { Controllers::ResetPhysicsOutdoors(Ctrls); }

void SiteManager::LoadSlots() {
  DataManager& data = DataManager::Instance();
  data.Sites.clear();  // removes the sites of the land that was shown before
  auto opened = TownData::NowTowOpenSite();
  for (const auto& [slotIndex, marker] : data.FieldSlots) {
    auto slot = Designs().FieldSlot->Item(slotIndex);
    if (!marker || !slot || slot->Type() != Kivra::Blueprint::FieldSlotType::Site) continue;
    auto site = std::make_shared<SiteData>(*slot);
    // The controller's constructor dereferences SiteRef, so a slot without one must be skipped
    // here, like a slot that is already opened.
    if (!site->SiteRef || std::ranges::count(opened, slotIndex)) continue;
    // Set these before the controller is made, because its constructor reads them for its
    // placement.
    site->GridPos = marker->GetGridPos();
    site->Direction = marker->direction;
    data.Sites[slotIndex] = site;

    auto controller = std::make_shared<SiteController>(site);
    Ctrls.Add(controller->ID(), controller);
    controller->Spawn();
  }
}

void SiteManager::Despawn(InstanceID siteID) { Controllers::Despawn(Ctrls, siteID); }
void SiteManager::UnloadTown(bool) { Controllers::DespawnAll(Ctrls); }

void SiteManager::SetSiteOpened(std::int32_t slotID) {
  if (auto site = Ctrls.Find({IdentifierType::Site, slotID})) site->OpenSite();
}

void SiteManager::FinishOpening(InstanceID siteID) {
  // The land goes first, so that listeners to the event find the town without it.
  Despawn(siteID);
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::SITE_OPEN_FINISH);
}

engine::SceneObject* SiteManager::GetNotOpenSite() const {
  return Ctrls.Count() > 0 ? Ctrls[0].second->GetSceneObject() : nullptr;
}

engine::SceneObject* SiteManager::GetOpenSiteEnough() const {
  if (Ctrls.Count() == 0 || !DataManager::Instance().IsInMyTown() || !DataManager::Instance().IsOutdoor())
    return nullptr;
  auto opened = TownData::NowTowOpenSite();
  for (const auto& [id, site] : Ctrls) {
    const auto& design = *site->Data->SiteRef;
    // Land that is still sinking stays in Ctrls until FinishOpening(), so the list of opened slots
    // is checked here as well.
    if (std::ranges::count(opened, site->Data->SlotId) == 0 && GetSiteMaterialEnough(design) &&
        GetSiteFieldPointEnough(design) && GetSiteLevelEnough(design)) {
      return site->GetSceneObject();
    }
  }
  return nullptr;
}

bool SiteManager::GetSiteMaterialEnough(const Kivra::Blueprint::Site& site) {
  auto isHeld = [](const std::shared_ptr<Kivra::MaterialItem>& material) {
    // A material that the design leaves out counts as held. If the design asks for 20, a stock of
    // 20 is enough and 19 is not.
    return !material || Me().Stuff->FindItemByRefID(material->ItemRef()) >= material->Count();
  };
  return isHeld(site.Material1()) && isHeld(site.Material2()) && isHeld(site.Material3());
}

bool SiteManager::GetSiteFieldPointEnough(const Kivra::Blueprint::Site& site) {
  return Me().Prosperity >= site.FieldPointLimit();
}

bool SiteManager::GetSiteLevelEnough(const Kivra::Blueprint::Site& site) {
  const auto& resident = DataManager::Instance().Resident;
  // Without resident data there is no level to compare, so the answer is no.
  return resident && resident->Level >= site.LevLimit();
}

void SiteManager::ApplyQualitySetting() {
  for (const auto& [id, site] : Ctrls) site->ApplyQualitySetting();
}
