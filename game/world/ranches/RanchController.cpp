/*
 * Decides from the ranch's data what stands on its plot, and finds free cells for its animals.
 * OnLoad picks a rising site, a scaffold or the ranch itself, so a change of state goes through
 * ChangeRanchObject, which rebuilds instead of altering the model in place. GetEmptyGridPos treats
 * the other animals as lines from where they are to where they are going, and measures randomly
 * drawn cells against these lines.
 */
#include "game/world/ranches/RanchController.h"

#include "engine/math/Random.h"
#include "game/core/GameManager.h"
#include "game/core/pools/PooledObjects.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/production/RanchData.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/construction/Construction.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/ranches/LivestockController.h"
#include "game/world/ranches/LivestockKinds.h"
#include "game/world/ranches/LivestockManager.h"
#include "game/world/ranches/RanchConstruction.h"
#include "schema/design/Livestock.h"
#include "schema/wire/Common.h"
#include "schema/wire/Ranch.h"

#include <algorithm>
#include <limits>

namespace {

struct Way {
  engine::Vector2 from, to;
};

// The factor is clamped to the ends of the way, so a point beyond an end is measured to that end.
// For a way from (0, 0) to (4, 0), the point (6, 0) is 2 away.
float DistanceTo(const Way& way, engine::Vector2 point) {
  // A way without length has no direction to project the point on.
  bool isPlace = way.from == way.to;
  float part = isPlace ? 0 : engine::Clamp01(MathFunctions::GetNearestPointFactor(way.from, way.to, point));
  return engine::Distance(point, engine::Lerp(way.from, way.to, part));
}

// Returns the smallest distance that an animal on this way can have to the other animals on theirs.
float RoomBeside(const Way& way, const std::vector<Way>& others) {
  constexpr float kStep = 0.25f;
  // The added 1 keeps the divisor above 0 for a way of length 0. A way of length 1 gives 5 steps,
  // so it is sampled every 0.2, with both ends included.
  int steps = static_cast<int>(engine::Distance(way.from, way.to) / kStep) + 1;
  // Without other animals this stays at the largest float, so every way has room enough.
  float room = std::numeric_limits<float>::max();
  for (int step = 0; step <= steps; step++) {
    engine::Vector2 point = engine::Lerp(way.from, way.to, static_cast<float>(step) / static_cast<float>(steps));
    for (const Way& other : others) room = std::min(room, DistanceTo(other, point));
  }
  return room;
}

}  // namespace

RanchController::RanchController(std::shared_ptr<RanchData> data) : HolderController({}, GridOccupants::Ranch) {
  // Reads the data before it is moved away below. The size and the offset follow in SetData.
  Placement = PlacementData(true, data->GridPos, data->Direction, data->Element);
  SetData(std::move(data));
}

// RanchManager also calls this to turn a preview into a real ranch, so the id and the size are set
// anew each time. Without a complete design the ranch takes up 1 by 1 cell.
void RanchController::SetData(std::shared_ptr<RanchData> data) {
  Data = std::move(data);
  SetID({IdentifierType::Ranch, Data->RanchID});
  const auto& design = Data->RanchRef;
  if (design && design->Area() && design->PivotOffset()) {
    Placement.SetSizeOffset(design->Area(), design->PivotOffset());
  } else {
    Placement.SetSizeOffset(1, 1, 0, 0);
  }
}

std::string RanchController::ResouceNameCheck(const Kivra::GrSize& areaSize) {
  // The shorter side decides: 10 by 6 cells get the small site, 8 by 10 the large one.
  return std::min(areaSize.Width(), areaSize.Height()) < 8 ? "UnderConstruction_6b6" : "UnderConstruction_8b8";
}

engine::SceneObject* RanchController::GetSceneObject() const {
  return Object ? Object->object : Scaffold ? Scaffold->object : nullptr;
}

void RanchController::OnLoad() {
  const auto& design = Data->RanchRef;
  if (!design) return;
  if (const auto& counts = DataManager::Instance().PropInfo; counts && !IsPreview()) {
    counts->AddRanch(*design, Data->TownRefID);
    counts->RefreshLivestockData(Data->TownRefID);
  }
  std::string site = ResouceNameCheck(*Placement.AreaSize);
  // If the site cannot be created, loading goes on with one of the models below.
  if (Data->BuildState == RanchBuildState::CONSTRUCTSTART && LoadRisingSite(site)) return;

  // This object only carries the RanchObject. The visible model is created under it from the
  // values that SetResourceInfo stores, so these must be set before Show().
  engine::SceneObject* made = ResourceHelper::CreateRanch(-1, -1, "+Ranch", GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return;
  Object = GOHelper::GetOrAddComponent<RanchObject>(made);
  // The server's state chooses the model, because the server may have refused to complete the ranch.
  if (Data->IsWaitForBuild()) {
    CreateCreatureCtrl(false);
    Object->SetResourceInfo(-1, 0, site, Data->RanchID, true);
    Object->SetRanchStatus(Data->BuildAt);
  } else if (Data->RanchState == Kivra::RanchState::WaitForBuild) {
    RemoveCreatureCtrl();
    Object->SetResourceInfo(-1, 0, site + "_Done", Data->RanchID, true);
  } else {
    RemoveCreatureCtrl();
    Object->SetResourceInfo(design->BundleNumber(), design->ID(), design->Exterior(), Data->RanchID, false);
  }
  Object->element = Data->Element;
  Show(design->ID());
}

bool RanchController::LoadRisingSite(const std::string& siteName) {
  constexpr std::int32_t kScaffoldKey = 300000;
  auto* made = ResourceHelper::CreateScaffolding(-1, 0, siteName, GameManager::Scene->OutdoorPropGroup.Get());
  if (!made) return false;
  Scaffold = GOHelper::GetOrAddComponent<RanchConstruction>(made);
  CreateCreatureCtrl(false);
  Scaffold->useGravity = false;
  Put(*Scaffold, Placement.GetLogicPos(), GroundHeight());
  Scaffold->SetCtrlInfo(kScaffoldKey, Data->RanchID);
  Loaded = true;  // set first, because the site may be finished at once, and the ranch is then loaded in its place
  Scaffold->StartDirecting(*Placement.AreaSize);
  return true;
}

void RanchController::OnFree() {
  // The member is already empty when Dismantle() runs, so nothing called from there can find the
  // site through this controller.
  if (Scaffold) std::exchange(Scaffold, nullptr)->Dismantle();
  HolderController::OnFree();
}

void RanchController::OnPlace() {
  HolderController::OnPlace();
  if (Loaded) ShowLivestocks();
}

void RanchController::Remove() {
  HolderController::Remove();
  RemoveCreatureCtrl();
}

void RanchController::ChangeRanchObject() {
  Rebuild();
  // A finished scaffold still has the state WaitForBuild, so it appears without the sound.
  if (Data->RanchState == Kivra::RanchState::Normal) Construction::PlayCompleteSound(GetSceneObject());
}

void RanchController::CompleteConstruction() {
  TakeDown();
  Spawn();
  Construction::PlayCompleteSound(GetSceneObject());
}

void RanchController::CreateCreatureCtrl(bool forceSpawn) {
  // Workers are placed around Object, so they cannot be sent while only the rising site exists.
  if (lemurs.Hire(engine::RandomRange(2, 4)) && forceSpawn && Object) Object->SpawnLemurs();
}

void RanchController::UpdateElement(bool isPlaceable) {
  if (!Object || !IsInCurrentWorld()) return;
  if (isPlaceable) Object->element = Placement.Element;
  Object->UpdateElement(isPlaceable);
}

void RanchController::HideCreateElement() {
  if (Object && IsInCurrentWorld()) Object->HideCreateElement();
}

std::vector<std::shared_ptr<LivestockController>> RanchController::Animals() const {
  std::vector<std::shared_ptr<LivestockController>> animals;
  animals.reserve(Data->Livestocks.size());
  for (std::int16_t animalNo : Data->Livestocks) {
    // Animals without a controller are left out, so the list can be shorter than the one in the
    // data.
    if (auto animal = LivestockManager::Instance().Find(Data->RanchID, animalNo)) animals.push_back(animal);
  }
  return animals;
}

void RanchController::SetLiveStockView(bool active) {
  if (active && _isGrabbing) return;  // the player has picked the ranch up again before its last move was answered
  for (const auto& animal : Animals()) {
    active ? animal->SetPlace() : animal->SetUnPlace();
    if (active) animal->UpdateLuckyPowder();
  }
}

GridRect RanchController::Footprint() const {
  return MathFunctions::GetGridRectBySize(Data->GridPos, Data->Direction, *Placement.AreaSize, *Placement.PivotOffset);
}

// Draws random cells and returns the first one with enough room. Until then it remembers the best
// cell so far, so a crowded ranch still gets an answer after a limited number of draws.
engine::Vector2 RanchController::GetEmptyGridPos(const InstanceID& target, bool checkLineOfWalk,
                                                 engine::Vector2 currentPos) const {
  std::vector<Way> others;  // the way of an animal that stands has the length 0
  others.reserve(Data->Livestocks.size());
  float width = 0;  // shadow width of the widest other animal
  for (const auto& other : Animals()) {
    if (!other->Object || static_cast<std::int16_t>(other->ID().No()) == static_cast<std::int16_t>(target.No()))
      continue;
    others.push_back({other->Object->currentPosition, other->Object->targetPosition});
    width = std::max(width, other->Object->Kind().shadowSize.x);
  }
  // An animal that is already too near to another may walk away, but must not come nearer.
  float room = checkLineOfWalk ? std::min(width, RoomBeside({currentPos, currentPos}, others)) : width;

  GridSystem& grid = GridSystem::Instance();
  GridRect fence = Footprint();
  GridPos start(currentPos);
  engine::Vector2 place, secondBest;
  float most = -1;
  // One draw for each cell of the footprint, so 6 by 8 cells give 48. A cell can be drawn more
  // than once, so some may not be tried.
  int tries = std::max(std::abs(fence.xMax - fence.xMin) * std::abs(fence.yMax - fence.yMin), 1);
  while (tries-- > 0) {
    // Only cells inside the border are drawn: an xMin of 10 and an xMax of 16 give 11 to 15.
    int x = engine::RandomRange(fence.xMin + 1, static_cast<int>(fence.xMax));
    int y = engine::RandomRange(fence.yMin + 1, static_cast<int>(fence.yMax));
    place = MathFunctions::GetLogicPosByGridPos({x, y});
    bool isReached = !checkLineOfWalk || grid.IsLineOfWalk(true, start.gridX, start.gridY, x, y);
    if (!grid.IsWalkable(true, x, y) || !isReached) continue;
    // An animal that is put down directly has no way to walk, so only the cell itself is measured.
    engine::Vector2 from = checkLineOfWalk ? currentPos : place;
    float found = RoomBeside({from, place}, others);
    if (found >= room) return place;
    if (found <= most) continue;
    most = found;
    constexpr float kNextCell = 0.99f;
    // A way that passes nearer than this to another animal's way makes the animal stay where it
    // is. Without `checkLineOfWalk`, `from` equals `place`, so the cell is kept.
    secondBest = found < kNextCell ? from : place;
  }
  // `most` is still negative only if no drawn cell could be walked on and reached. The last cell
  // drawn is returned then.
  return most < 0 ? place : secondBest;
}
