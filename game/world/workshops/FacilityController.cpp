/*
 * Chooses what stands for a facility in the town. OnLoad() decides by the build state in Data: a
 * scaffold that has just been put up, a container with a construction model, or the finished
 * model. When the state changes, ChangeFacilityObject() rebuilds the object, and OnFree() takes
 * down a scaffold that is left. Workers are hired here, but FacilityObject makes them appear.
 */
#include "game/world/workshops/FacilityController.h"

#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/production/FacilityData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/workshops/FacilityConstruction.h"
#include "schema/design/Building.h"
#include "schema/wire/Common.h"
#include "schema/wire/Facility.h"

#include <fmt/format.h>

#include <algorithm>

FacilityController::FacilityController(std::shared_ptr<FacilityData> data) : HolderController({}, GridOccupants::Prop) {
  SetData(std::move(data));
  fallsToGround_ = true;
  Placement = PlacementData(true, Data->GridPos, Data->Direction, 0);
  Placement.SetSizeOffset(Data->FacilityRef->Area(), Data->FacilityRef->PivotOffset());
  // A design without an area counts as one cell, because OnLoad() and CreateCreatureCtrl()
  // dereference AreaSize unchecked.
  if (!Placement.AreaSize) Placement.SetSizeOffset(1, 1, 0, 0);
}

void FacilityController::SetData(std::shared_ptr<FacilityData> data) {
  Data = std::move(data);
  SetID({IdentifierType::Facility, Data->FacilityID});
}

engine::SceneObject* FacilityController::GetSceneObject() const {
  return Object ? Object->object : Scaffold ? Scaffold->object : nullptr;
}

std::string FacilityController::ResouceNameCheck(const Kivra::GrSize& areaSize) {
  // The sizes that have a scaffold, besides the square ones.
  constexpr std::pair<int, int> underconstructs[] = {{1, 2}, {1, 3}, {2, 1}, {2, 3}, {3, 1}, {3, 2}, {3, 5}, {4, 2}};
  std::pair<int, int> size(areaSize.Width(), areaSize.Height());
  // An area of 4 by 4 is square and gives UnderConstruction_4b4. 3 by 2 is in the list, but 5 by 3
  // is not and falls back to UnderConstruction_1b1.
  if (size.first != size.second && std::ranges::count(underconstructs, size) == 0) size = {1, 1};
  return fmt::format("UnderConstruction_{}b{}", size.first, size.second);
}

void FacilityController::CreateCreatureCtrl(bool forceSpawn) {
  // A shorter side of 4 gives 4 / 2 - 1 = 1 worker, 6 gives 2, and 3 or less gives none. The limit
  // of 3 must not exceed the number of worker kits in FacilityObject, which are indexed by worker.
  int shorterSide = std::min(Placement.AreaSize->Width(), Placement.AreaSize->Height());
  if (lemurs.Hire(std::clamp(shorterSide / 2 - 1, 0, 3)) && forceSpawn && Object) Object->SpawnLemurs();
}

void FacilityController::OnLoad() {
  std::string scaffold = ResouceNameCheck(*Placement.AreaSize);
  // If the scaffold cannot be made, loading goes on with a container, so the facility still gets
  // an object.
  if (Data->BuildState == FacilityBuildState::CONSTRUCTSTART && PutUpScaffold(scaffold + "_Doing_Pre")) return;

  engine::SceneObject* container = FieldDecoObject::CreateContainer();
  if (!container) return;
  Object = GOHelper::GetOrAddComponent<FacilityObject>(container);
  const auto& design = *Data->FacilityRef;
  Show(design.ID());

  if (Data->IsWaitForBuild()) {
    // The workers are only hired here, because the model is not loaded yet.
    // FacilityObject::OnSetupModel() spawns them at its sockets.
    CreateCreatureCtrl(false);
    Object->SetResourceInfo(-1, 0, scaffold + "_Doing_Pre", Data->FacilityID, true);
    // Comes last, because an action whose time has passed can run inside this call and rebuild the
    // facility.
    Object->SetFacilityStatus(Data->BuildAt, Data->FacilityID);
    return;
  }
  RemoveCreatureCtrl();
  // The building time is over, but the facility is not completed: the scaffold without the suffix
  // is shown, and the workers have gone.
  if (Data->IsWaitForBuildComplete()) {
    Object->SetResourceInfo(-1, 0, scaffold, Data->FacilityID, true);
  } else {
    Object->SetResourceInfo(design.BundleNumber(), design.ID(), design.Exterior(), Data->FacilityID, false);
  }
}

bool FacilityController::PutUpScaffold(const std::string& name) {
  auto* made = ResourceHelper::CreateScaffolding(-1, 0, name, GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return false;
  Scaffold = GOHelper::GetOrAddComponent<FacilityConstruction>(made);
  CreateCreatureCtrl(false);
  Scaffold->useGravity = false;
  Put(*Scaffold, Placement.GetLogicPos(), GroundHeight());
  // Must precede StartDirecting(), which finishes the scaffold at once; HandBack() then finds the
  // facility by this number.
  Scaffold->SetCtrlInfo(0, Data->FacilityID);
  Loaded = true;  // set first, because the scaffold is finished at once, and the facility is then loaded in its place
  Scaffold->StartDirecting(*Placement.AreaSize);
  return true;
}

void FacilityController::ChangeFacilityObject() {
  Rebuild();
  // The object is looked up after the rebuild, so the sound belongs to the new one.
  if (Data->FacilityState == Kivra::FacilityState::Normal) Construction::PlayCompleteSound(GetSceneObject());
}

void FacilityController::OnFree() {
  // `Scaffold` is already null while Dismantle() runs, so nothing called from there can reach it
  // through this controller.
  if (Scaffold) std::exchange(Scaffold, nullptr)->Dismantle();
  HolderController::OnFree();
}

void FacilityController::Remove() {
  HolderController::Remove();
  // OnFree() leaves the workers hired, so they have to be dismissed here.
  RemoveCreatureCtrl();
}
