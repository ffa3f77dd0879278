#include "game/jobs/games/LemurGameJobs.h"

#include "engine/platform/Log.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "schema/design/Town.h"
#include "schema/wire/LemurGame.h"

#include <algorithm>

static constexpr std::int32_t kLemursTown = 2;

void Jobs::SetLemurGameData(const std::shared_ptr<Kivra::LemurSchedule>& lemurSchedule,
                            const std::shared_ptr<Kivra::LemurGame>& lemurGame) {
  LemurGameData& game = *DataManager::Instance().Town->LemurGame;
  if (game.SimulationMode.Value()) return;
  game.JoinStartAt = lemurSchedule ? lemurSchedule->ScheduleAt() : engine::DateTime::MaxValue();
  game.NewGame(lemurGame);
}

static void Follow(const TownData& town, void (*update)()) {
  LemurGameData& game = *town.LemurGame;
  auto change = game.State.CombineLatest([](LemurGameState state, bool isJoined) { return std::pair(state, isJoined); },
                                         game.IsJoined);
  game.StateUpdateDisposable = change.Subscribe([update] { update(); });
}

engine::Routine Jobs::PrepareLemurGame() {
  const TownData& town = *DataManager::Instance().Town;
  auto isLemursTown = [](const auto& opened) { return opened->ID() == kLemursTown; };
  if (town.TownRefID == kLemursTown) {
    Follow(town, UpdateLemurGameStateInLemursTown);
  } else if (std::ranges::any_of(town.OpenedTownRefs.Items(), isLemursTown)) {
    Follow(town, UpdateLemurGameStateInNonLemursTown);
  }
  co_return;
}

bool Jobs::InstallLemurGame() {
  const TownData& town = *DataManager::Instance().Town;
  LemurGameData& game = *town.LemurGame;
  game.State = game.GetStateFromTime();
  return town.TownRefID == kLemursTown && game.HasUIState(game.State.Value());
}

void Jobs::UpdateLemurGameStateInLemursTown() { engine::Pending("Jobs.UpdateLemurGameStateInLemursTown"); }
void Jobs::UpdateLemurGameStateInNonLemursTown() { engine::Pending("Jobs.UpdateLemurGameStateInNonLemursTown"); }
void Jobs::ApplyLemurGameStateAfterLeavingBuilding() {
  engine::Pending("Jobs.ApplyLemurGameStateAfterLeavingBuilding");
}

engine::Routine Jobs::ApplyLemurGameChanges(Changes<Kivra::LemurGameChangeBase>) {
  engine::Pending("Jobs.ApplyLemurGameChanges");
  co_return;
}
