/*
 * Decides which model stands for a building and loads it: a rising site, a construction site, a
 * completed site that waits for the player, or the building itself. Subclasses pass their state
 * and progress to LoadByState(), which makes the choice. The rising site is kept in Scaffold, the
 * other models in Object. When the rising site ends, it resets the build state and calls
 * ChangeBuildingObject(), so the next load goes by the progress alone.
 */
#include "game/world/buildings/BuildingController.h"

#include "engine/math/Random.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/buildings/BuildingData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BuildingConstruction.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/construction/Construction.h"
#include "schema/wire/Common.h"

BuildingController::BuildingController(const BuildingData& data)
    : HolderController(data.BuildingId, GridOccupants::Building) {
  Placement = PlacementData(true, data.LocalGridPos, data.Direction, 0);
}

void BuildingController::TakeSizeFromDesign() {
  Design design = GetDesign();
  Placement.SetSizeOffset(design.area, design.pivotOffset);
}

ModelHolder* BuildingController::Holder() const { return Object.Get(); }

engine::SceneObject* BuildingController::GetSceneObject() const {
  return Object ? Object->object : Scaffold ? Scaffold->object : nullptr;
}

// Both sides must reach 8 for the large model: 8 by 8 gives "UnderConstruction_8b8", but 10 by 7
// gives "UnderConstruction_6b6".
std::string BuildingController::ResouceNameCheck(const Kivra::GrSize& area) {
  return area.Width() >= 8 && area.Height() >= 8 ? "UnderConstruction_8b8" : "UnderConstruction_6b6";
}

void BuildingController::ChangeBuildingObject() {
  Rebuild();
  if (Object && IsFinished()) Construction::PlayCompleteSound(Object->object);
}

void BuildingController::CreateCreatureCtrl(bool forceSpawn) {
  // The upper bound is exclusive, so 2 or 3 workers are hired.
  if (lemurs_.Hire(engine::RandomRange(2, 4)) && forceSpawn && Object) Object->SpawnLemurs();
}

bool BuildingController::CreateHolder() {
  engine::SceneObject* made = ResourceHelper::CreateBuilding(-1, "+Building", GameManager::Scene->BuildingGroup.Get());
  if (!made) return false;
  Object = GOHelper::GetOrAddComponent<BuildingObject>(made);
  Show(RefId());
  return true;
}

bool BuildingController::LoadFinished() {
  if (!CreateHolder()) return false;
  Design design = GetDesign();
  Object->SetResourceInfo(design.bundleNumber, design.exterior, design.hasSocket, false, true);
  return true;
}

bool BuildingController::LoadByState(BuildingBuildState state, Progress progress, engine::DateTime buildAt) {
  using enum BuildingBuildState;
  auto area = GetDesign().area;
  // A missing design still needs a size from which to choose the site's model.
  if (!area) area = std::make_shared<Kivra::GrSize>();
  std::string site = ResouceNameCheck(*area);
  // This is tested before the progress, so the rising site is shown whatever the server's data say
  // about the construction.
  if (state == CONSTRUCTSTART) {
    LoadRisingSite(site, *area);
    return false;
  }

  if (progress == Progress::BeingBuilt) {
    if (!CreateHolder()) return false;
    CreateCreatureCtrl(false);
    Object->SetResourceInfo(-1, site, true, true, true);
    Object->SetBuildingStatus(buildAt, ID());
    return false;
  }

  // The stages below have no workers, so those from the construction are dismissed here.
  RemoveCreatureCtrl();
  if (progress == Progress::WaitsForPlayer) {
    if (!CreateHolder()) return false;
    Object->SetResourceInfo(-1, site + "_Done", false, true, false);
    if (state == COMPLETEAUTO) Object->constructResName = site;
    return false;
  }

  if (!LoadFinished()) return false;
  if (state == NONE || state == FIRSTPLACE) return true;
  // The building is unveiled from a construction model. For an 8 by 8 building, COMPLETENOW starts
  // from "UnderConstruction_8b8" and the remaining states start from "UnderConstruction_8b8_Done".
  Object->constructResName = state == COMPLETENOW ? site : site + "_Done";
  return false;
}

void BuildingController::LoadRisingSite(const std::string& siteName, const Kivra::GrSize& area) {
  engine::SceneObject* made =
      ResourceHelper::CreateScaffolding(-1, 0, siteName, GameManager::Scene->BuildingGroup.Get());
  if (!made) {
    // Without this reset, OnLoad() would see CONSTRUCTSTART again and come straight back here,
    // without end if the site keeps failing to load.
    SetEffectType(BuildingBuildState::NONE);
    return OnLoad();
  }
  Scaffold = GOHelper::GetOrAddComponent<BuildingConstruction>(made);
  CreateCreatureCtrl(false);
  Scaffold->useGravity = false;
  Put(*Scaffold, Placement.GetLogicPos(), GroundHeight());
  // The id has to be set before StartDirecting(), because the site finds its building, and through
  // it the workers, by this id.
  Scaffold->SetCtrlInfo(ID());
  Loaded = true;  // set first, because the construction may end at once and load the building in its place
  Scaffold->StartDirecting(area);
}

void BuildingController::OnFree() {
  // Scaffold is already null while Dismantle() runs, so code called from there does not find the
  // old site.
  if (Scaffold) std::exchange(Scaffold, nullptr)->Dismantle();
  HolderController::OnFree();
}

void BuildingController::Remove() {
  HolderController::Remove();
  // OnFree() leaves the workers alone so that a reload can keep them. A building that is removed
  // for good has to dismiss them here.
  RemoveCreatureCtrl();
}
