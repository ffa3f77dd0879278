/*
 * Loads a landmark and, if its record is a real one for the ladder game, keeps its bird up to
 * date. The arrival of a model and changes in the game all raise one flag, BirdViewIsDirty, and a
 * sampled subscription lowers it and updates the bird. Several changes close together thus cost
 * one update.
 */
#include "game/world/buildings/LandmarkController.h"

#include "engine/scene/Guarded.h"
#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/town/TownData.h"
#include "game/world/buildings/BuildingObject.h"
#include "game/world/props/CueBirdNest.h"
#include "schema/design/Building.h"

LandmarkController::LandmarkController(std::shared_ptr<LandmarkData> data) : BuildingKind(std::move(data)) {
  TakeSizeFromDesign();
}

BuildingController::Design LandmarkController::GetDesign() const {
  const auto& record = Data->LandmarkRef;
  if (!record) return {};
  return {record->ID(), record->Area(), record->PivotOffset(), record->BundleNumber(), record->Exterior()};
}

void LandmarkController::OnLoad() {
  const auto& record = Data->LandmarkRef;
  if (LoadFinished() && record && !record->Dummy() && record->Game() == Kivra::Blueprint::LandmarkGameType::Ladder)
    WatchLadderGame();
}

void LandmarkController::WatchLadderGame() {
  auto soil = engine::Guarded(this, [this] { BirdViewIsDirty = true; });
  // Starts with the flag down. This has to come before the subscriptions, since a later reset
  // could wipe out a mark they had already made.
  BirdViewIsDirty = engine::ReactiveValue<bool>(false);
  Object->ModelObject.Where([](const auto& model) { return static_cast<bool>(model); })
      .Subscribe(soil)
      .EndWith(Object.Get());
  const auto& town = DataManager::Instance().Town;
  if (LadderGameData* game = town ? town->LadderGame.get() : nullptr) {
    // Any of the three conditions changing marks the bird as outdated. Without a town or a game,
    // only a new model does so.
    game->CanJoin.Merge(game->CanReward, game->CanRenew).Subscribe(soil).EndWith(Object.Get());
  }

  auto clean = engine::Guarded(this, [this](bool isDirty) {
    if (!isDirty) return;
    // Lowered before the update, so that a change arriving meanwhile raises it again. If the model
    // is not loaded, nothing is lost, because its arrival marks the bird once more.
    BirdViewIsDirty = false;
    if (Object && Object->IsLoaded()) UpdateBirdForLadderGame();
  });
  BirdViewIsDirty.SampleFrame().Subscribe(clean).EndWith(Object.Get());
}

void LandmarkController::UpdateBirdForLadderGame() {
  if (Object) GOHelper::GetOrAddComponent<CueBirdNest>(Object->object)->DisappearBird();
}
