#include "game/jobs/games/LadderGameJobs.h"

#include "engine/platform/Log.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/events/LadderGameData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/buildings/LandmarkData.h"
#include "game/services/TipIconManager.h"
#include "schema/design/Building.h"
#include "schema/wire/Avatar.h"
#include "schema/wire/LadderGame.h"

#include <algorithm>

template <class Bits>
static bool Has(Bits all, Bits one) {
  return (static_cast<int>(all) & static_cast<int>(one)) != 0;
}

// Whether the town's owner lets the player join. Whom the owner has for a friend has them for a follower.
static bool IsInvited() {
  using Target = Kivra::LadderGamePlayerTarget;
  const TownData& town = *DataManager::Instance().Town;
  Target target = town.LadderGame->PlayerTarget.Value();
  if (Has(target, Target::Friend)) return Has(town.AvatarRelation.Value(), Kivra::AvatarRelation::Follower);
  return !Has(target, Target::Guild);
}

// It is played at a landmark that is more than a ruin.
static bool HasPlace() {
  return std::ranges::any_of(DataManager::Instance().Buildings, [](const auto& building) {
    auto* landmark = dynamic_cast<LandmarkData*>(building.second.get());
    return landmark && landmark->LandmarkRef && !landmark->LandmarkRef->Dummy();
  });
}

static void ShowTip(bool isUseful) {
  auto& tips = TipIconManager::Instance();
  isUseful&& HasPlace() ? tips.Show(TipIconType::LadderGame) : tips.Hide(TipIconType::LadderGame);
}

static void Prepare(LadderGameData& game) {
  DataManager& data = DataManager::Instance();
  game.Install(data.MyAvatarID, data.IsInMyTown() ? std::function<bool()>() : IsInvited);
  auto canDoAnything = game.CanJoin.CombineLatest(
      [](bool join, bool reward, bool renew) { return join || reward || renew; }, game.CanReward, game.CanRenew);
  game.AddTo(canDoAnything.Subscribe(ShowTip));
  game.AddTo(GameManager::TownScenePhase.Subscribe([&game](TownScenePhase phase) {
    if (phase == TownScenePhase::Unactivated) game.Uninstall();
  }));
}

engine::Routine Jobs::PrepareLadderGame() {
  Prepare(*DataManager::Instance().Town->LadderGame);
  co_return;
}

engine::Routine Jobs::ApplyLadderGameChange(Changes<Kivra::LadderGameChangeBase>) {
  engine::Pending("Jobs.ApplyLadderGameChange");
  co_return;
}
