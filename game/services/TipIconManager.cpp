/*
 * Keeps one entry per kind of mark and switches it on or off together with the object it leads to.
 * A prepared scene or other code raises DirtySiteOpen; the sampled subscriber lowers it again,
 * asks for an open site and updates the land mark through Set().
 */
#include "game/services/TipIconManager.h"

#include "engine/scene/SceneObject.h"
#include "game/core/events/WorldEventManager.h"
#include "game/world/decorations/SiteManager.h"

TipIconManager::TipIconManager() {
  // The loop relies on ArtifactMixer being the last enumerator, because Set() uses at(), which
  // throws for a type without an entry.
  for (int type = 0; type <= static_cast<int>(TipIconType::ArtifactMixer); ++type) Tips.try_emplace(TipIconType{type});
  RegisterForSiteOpen();
}

void TipIconManager::RegisterForSiteOpen() {
  WorldEventManager::Instance()
      .OnScenePrepareAsObservable()
      .Subscribe([this] { DirtySiteOpen = true; })
      .ForTheProcess();
  DirtySiteOpen.SampleFrame()
      .Subscribe([this](bool isDirty) {
        if (!isDirty) return;
        // Lowered before the check, so a request made during it is kept. The `false` this produces
        // is stopped by the test above.
        DirtySiteOpen = false;
        engine::SceneObject* site = SiteManager::Instance().GetOpenSiteEnough();
        Set(TipIconType::LandExpansion, site != nullptr, site);
      })
      .ForTheProcess();
}

void TipIconManager::Set(TipIconType type, bool active, engine::SceneObject* target) {
  TipIconData& tip = Tips.at(type);
  bool leadsElsewhere = tip.Target.Get() != target;
  tip.Target = target;  // set first, because the subscribers of `Active` read it
  // When only the target changes, for example from one site to another while the mark stays on,
  // the bool is equal, so subscribers have to be told explicitly.
  leadsElsewhere ? tip.Active.SetAndTell(active) : tip.Active.SetValue(active);
}

void TipIconManager::UnloadTown(bool) {
  for (auto& [type, tip] : Tips) tip.Active = false;
}
