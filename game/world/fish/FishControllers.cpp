/*
 * Creates, hides and removes the fish in the scene, alone or in flocks. A controller gets a holder
 * through CreateObject(), adds the component for its kind of fish and then passes on the model
 * name, speeds and surroundings with SetResourceInfo(). Flocks keep just the IDs of their fish and
 * look them up in the managers on each use, so a fish that is gone is skipped. A flock is empty
 * until MakeFlock() has run.
 */
#include "game/world/fish/FishControllers.h"

#include "engine/math/Random.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/Sequence.h"
#include "game/foundation/curves/BezierSplineComponent.h"
#include "game/foundation/curves/SplineIterator.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/fish/FishManager.h"
#include "game/world/fish/WildFishManager.h"
#include "game/world/ground/Ground.h"
#include "schema/design/Fish.h"
#include "schema/wire/Common.h"
#include "schema/wire/Fish.h"

using Kivra::Blueprint::FishHabitat;

// Returns the kinds that live in this habitat in random order, so callers can take the first one
// as a random pick. The list is empty if no row matches.
static std::vector<FishRow> ShuffledFishOf(FishHabitat habitat) {
  std::vector<FishRow> kinds;
  for (const auto& [id, row] : Designs().Fish->Records()) {
    if (row->Habitat() == habitat) kinds.push_back(row);
  }
  Shuffle(kinds);
  return kinds;
}

template <class Fish>
bool ControllerOfFish<Fish>::CreateObject(std::int32_t fishRefID) {
  engine::SceneObject* holder = FishBody::CreateHolder(ID(), fishRefID);
  if (holder) Object = holder->AddComponent<Fish>();
  // FollowScene() reads Loaded, so a failed attempt can be made again at its next call, while a
  // successful one is not repeated.
  return Loaded = holder != nullptr;
}

template <class Fish>
bool ControllerOfFish<Fish>::FollowScene() {
  bool isOutdoor = DataManager::Instance().IsOutdoor();
  if (Object) Object->object->SetActive(isOutdoor);
  return isOutdoor && !Loaded;
}

// Object is cleared before the cleanup starts, so a second call finds nothing to free.
// OnFreeResource() has to run while the holder still exists, hence before Destroy().
template <class Fish>
void ControllerOfFish<Fish>::Despawn() {
  EndGuards();
  Loaded = false;
  auto fish = std::exchange(Object, nullptr);
  if (!fish) return;
  fish->OnFreeResource();
  fish->object->Destroy();
}

// The template's members are defined in this source file, so each kind of fish needs a line here.
// Without it, callers in other source files would fail to link.
template class ControllerOfFish<AquaFishObject>;
template class ControllerOfFish<FishObject>;
template class ControllerOfFish<PondFishObject>;
template class ControllerOfFish<WildFishObject>;

// Creates the fish at once if the player is outdoors. Otherwise a later ResetPhysics() does it
// from fishRef and corkObject, which is why both are kept.
FishController::FishController(std::int64_t number, FishRow row, engine::SceneObject* cork)
    : ControllerOfFish({IdentifierType::Fish, number, 0}), fishRef(std::move(row)), corkObject(cork) {
  ResetPhysics();
}

void FishController::Spawn(const Kivra::Blueprint::Fish& row, engine::SceneObject* cork) {
  if (CreateObject(row.ID())) Object->SetResourceInfo(row.ID(), row.Name(), row.Name(), 1, 3, cork);
}

void FishController::ResetPhysics() {
  if (FollowScene()) Spawn(*fishRef, corkObject.Get());
}

FishFlockController::FishFlockController(std::int64_t number, engine::SceneObject* cork, std::int32_t targetFishRefID,
                                         FishHabitat habitat)
    : ObjectController({IdentifierType::FishFlock, number, 0}),
      corkObject(cork),
      targetFishRefID(targetFishRefID),
      habitat(habitat) {}

// Puts the fish that will bite at the front, since GetTargetFish() relies on this order. If there
// are fewer kinds than fish, the kinds repeat: with A and B, i % 2 gives A, B, A. With no kind at
// all the flock stays empty.
void FishFlockController::MakeFlock() {
  constexpr std::size_t kFlockSize = 3;
  std::vector<FishRow> kinds = ShuffledFishOf(habitat);
  // If the tables do not know the fish that will be caught, another one takes its place.
  if (auto granted = Designs().Fish->Item(targetFishRefID)) {
    // Makes sure that kinds[0] exists. All three fish are then of the granted kind, as i % 1 is 0.
    if (kinds.empty()) kinds.emplace_back();
    kinds[0] = granted;
  }
  for (std::size_t i = 0; i < kFlockSize && !kinds.empty(); i++)
    fishes.push_back(FishManager::Instance().SpawnFish(kinds[i % kinds.size()], corkObject.Get())->ID());
}

// Returns nullptr if the flock is empty, or if its first fish has been despawned or has no object.
FishObject* FishFlockController::GetTargetFish() const {
  auto first = fishes.empty() ? nullptr : FishManager::Instance().FindFish(fishes.front());
  return first ? first->Object.Get() : nullptr;
}

// If `target` is nullptr, the whole flock leaves. The state is enqueued because a fish may still
// be waiting for its model.
void FishFlockController::DismissFlock(const FishObject* target) {
  for (const InstanceID& id : fishes) {
    auto fish = FishManager::Instance().FindFish(id);
    if (fish && fish->Object && fish->Object.Get() != target)
      fish->Object->EnqueueChangeState(std::make_shared<FishStateDisappear>(false));
  }
}

// Unlike FishController, this one does not ask FollowScene(), so it tries to create the fish at
// once, indoors or outdoors.
PondFishController::PondFishController(std::int64_t number, const Kivra::Blueprint::Fish& row,
                                       engine::SceneObject* cork, const engine::Vector3& spawnPoint)
    : ControllerOfFish({IdentifierType::PondFish, number, 0}) {
  Spawn(row, cork, spawnPoint);
}

void PondFishController::Spawn(const Kivra::Blueprint::Fish& row, engine::SceneObject* cork,
                               const engine::Vector3& spawnPoint) {
  if (CreateObject(row.ID())) Object->SetResourceInfo(row.ID(), row.Name(), row.Name(), 1, 3, cork, spawnPoint);
}

void PondFishController::ChangeState(std::shared_ptr<PondFishState> state) {
  if (Object) Object->EnqueueChangeState(std::move(state));
}

AquaFishController::AquaFishController(const Kivra::Fish& fish, engine::BoxCollider* boundary)
    : ControllerOfFish({IdentifierType::AquaFish, fish.FishNo(), 0}) {
  Spawn(fish, boundary);
}

void AquaFishController::Spawn(const Kivra::Fish& fish, engine::BoxCollider* boundary) {
  auto row = Designs().Fish->Item(fish.FishRef());
  // CreateObject() comes last in this test, so no holder is left in the scene when the row or the
  // boundary is missing.
  if (!row || !boundary || !CreateObject(row->ID())) return;
  const auto& depth = row->AquaDepth();
  Object->SetResourceInfo(row->ID(), row->Name(), row->Name(), 0.3f, 0.8f, row->TurningRadius(),
                          depth ? engine::Vector2(depth->X(), depth->Y()) : engine::Vector2(), boundary);
}

WildFishController::WildFishController(std::int64_t number, FishRow row, PlaceInFlock place)
    : ControllerOfFish({IdentifierType::WildFish, number, 0}), PlaceInFlock(std::move(place)), fishRef(std::move(row)) {
  ResetPhysics();
}

void WildFishController::Spawn() {
  if (CreateObject(fishRef->ID()))
    Object->SetResourceInfo(fishRef->ID(), fishRef->Name(), fishRef->Name(), 1, 1.5f, *this);
}

void WildFishController::ResetPhysics() {
  if (FollowScene()) Spawn();
}

WildFishFlockController::WildFishFlockController(std::int64_t number, FishHabitat habitat)
    : ObjectController({IdentifierType::WildFishFlock, number, 0}), Habitat(habitat), number_(number) {}

// Picks one kind and one path, and gives all fish of the flock the same iterator along that path.
// The early returns come before PathIterator is set, so it can be null, which DismissFlock()
// checks.
void WildFishFlockController::MakeFlock() {
  const Ground* ground = GameManager::Scene->GetGround();
  if (!ground) return;
  std::vector<FishRow> kinds = ShuffledFishOf(Habitat);
  const Ground::Paths& paths = Habitat == FishHabitat::River ? ground->riverPath : ground->seaPath;
  if (kinds.empty() || paths.empty()) return;
  int index = engine::RandomRange(0, static_cast<int>(paths.size()));
  if (!paths[index]) return;
  const auto& path = paths[index]->Spline();
  // Paths with an even index are followed forwards, the others backwards: index 2 uses
  // GetIterator(), index 3 GetReverseIterator().
  PathIterator = std::make_shared<SplineIterator>(index % 2 == 0 ? path->GetIterator() : path->GetReverseIterator());
  PathIterator->SetTransform(ground->object->Find("offset"));
  for (int i = 0, count = engine::RandomRange(3, 6); i < count; i++) {
    engine::Vector3 aside{engine::RandomRange(-1.2f, 1.2f), 0, engine::RandomRange(-1.2f, 1.2f)};
    auto fish =
        WildFishManager::Instance().Spawn(number_, kinds[0], i == 0, PathIterator, ground->object->Position() + aside);
    fishes.push_back(fish->ID());
  }
}

// Measures from the flock's place on its path, not from each fish, so the flock flees as a whole.
// A distance of exactly 10 does not startle it.
void WildFishFlockController::DismissFlock(const engine::Vector3& point) {
  constexpr float kStartledWithin = 10;
  const Ground* ground = GameManager::Scene->GetGround();
  if (!ground || !PathIterator) return;
  if (engine::Distance(point, PathIterator->GetPosition() + ground->object->Position()) >= kStartledWithin) return;
  for (const InstanceID& id : fishes) {
    auto fish = WildFishManager::Instance().Ctrls.Find(id);
    if (fish && fish->Object) fish->Object->ChangeState(std::make_shared<WildFishStateDisappear>(false));
  }
}

void WildFishFlockController::DestroyFishes() {
  // The list is emptied before the fish are despawned, so a second call does nothing.
  for (const InstanceID& id : std::exchange(fishes, {})) WildFishManager::Instance().Despawn(id);
}
