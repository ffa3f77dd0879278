/*
 * Drives the lemur game from state to state on this device. Each update function first calls
 * BeginLemurState(), which ends the old timer and handles the tip, then does the work of the
 * current state and sets a timer for the next one. On the lemurs' land this includes gems,
 * pickaxes, screens and the result; elsewhere only the clock and the tip matter. The functions for
 * buildings bring a player who is indoors back into the round.
 */
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterHelper.h"
#include "game/core/SceneTransitions.h"
#include "game/core/timers/TimerManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/data/town/buildings/HouseData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/ServerTime.h"
#include "game/interaction/games/LemurGameStates.h"
#include "game/jobs/games/LemurGameJobs.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/services/TipIconManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "schema/design/Clothing.h"
#include "schema/design/Level.h"

// The game changes its states by the clock, with one timer at a time. If a state is set while another one is being
// handled, its observers are only called afterwards, so setting a state is always the last step.

namespace {

// Looks the game up at each call, so a timer acts on the town that is shown when it fires and
// needs no reference to an older game.
LemurGameData& ShownLemurGame() { return *DataManager::Instance().Town->LemurGame; }

void ShowLemurTip(bool shown) {
  auto& tips = TipIconManager::Instance();
  shown ? tips.Show(TipIconType::LemurGame) : tips.Hide(TipIconType::LemurGame);
}

void ChangeLemurStateAt(LemurGameData& game, engine::DateTime time, LemurGameState next) {
  // The timer is kept in the game, where BeginLemurState() can end it before the next state is
  // handled.
  game.StateTimer = TimerManager::Instance().RunAt(time, [next] { ShownLemurGame().State = next; }).AsSubscription();
}

// Called between two games. In the player's own town, shows the tip as soon as the player can host the next game.
void AwaitNextLemurGame(LemurGameData& game) {
  const DataManager& data = DataManager::Instance();
  engine::DateTime due = game.JoinStartAt.Value();
  int level = BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::LemurGame);
  // Hosting needs the player's own town, a planned game and a sufficient level. With a game due at
  // 12:00, the tip is hidden at 11:50 and a timer shows it at 12:00; at 12:05 it is shown at once
  // and no timer is set.
  bool mayHost = data.IsInMyTown() && due != engine::DateTime::MaxValue() && data.Resident->Level >= level;
  ShowLemurTip(mayHost && due <= ServerNow());
  if (mayHost && due > ServerNow())
    game.StateTimer = TimerManager::Instance().RunAt(due, [] { ShowLemurTip(true); }).AsSubscription();
}

// If the player took part, waits until the servers have counted the scores.
void AwaitLemurResult(LemurGameData& game) {
  auto finish = [] { ShownLemurGame().State = LemurGameState::Rewardable; };
  // A player who didn't take part has no result to wait for and moves on at once.
  if (!game.IsJoined.Value()) return finish();
  game.StateTimer = TimerManager::Instance().LazyRunAt(game.RewardStartAt.Value(), finish).AsSubscription();
}

// Does what is the same on every land of the town: shows or hides the tip, and handles the states before a round.
void BeginLemurState(LemurGameData& game) {
  using enum LemurGameState;
  // Comes first, so that a timer left from the previous state can't change the new one. When the
  // same state is handled again because the player has joined, its timer is simply set anew.
  game.StateTimer.End();
  LemurGameState state = game.State.Value();
  if (state == None) return;
  if (state == Idle) return AwaitNextLemurGame(game);
  // Relies on the order in which the states are declared: those after Playing hide the tip. None
  // and Idle have already returned above, so moving a state in the enum can change the tip.
  ShowLemurTip(state <= Playing);
  if (state == Joinable) ChangeLemurStateAt(game, game.JoinEndAt.Value(), Idle);
}

// Calls `action` with the character and the rank of each player who has a character in the scene.
void ForEachMiner(const LemurGameData& game, const std::function<void(CharacterBase*, int)>& action) {
  // Loops over a copy of the list, so `action` may cause players to be added or sorted without
  // breaking the loop.
  for (const auto& player : std::vector(game.Players)) {
    auto* avatar = AvatarManager::Instance().Avatars.Find(player->PlayerID.Value());
    if (avatar && (*avatar)->Character) action((*avatar)->Character.Get(), player->Rank.Value());
  }
}

void StepOutside() {
  DataManager& data = DataManager::Instance();
  auto house = data.GetHouse();
  // Having a house isn't enough: the player may be in another building, so the interior of the
  // scene is compared with that of the house.
  bool isInHouse = house && data.GetWorldScene().InteriorID == house->InteriorId;
  isInHouse ? SceneHelper::LeaveHouse(nullptr) : SceneHelper::LeaveBuilding(nullptr);
}

template <class State>
void EnterLemurUIState(UIState id) {
  // Does nothing if the screen is already open, because the update functions can run more than
  // once for a state.
  if (UIManager::Instance().GetCurrentState() != id) UIManager::Instance().ChangeState(std::make_shared<State>());
}

}  // namespace

void Jobs::UpdateLemurGameStateInLemursTown() {
  using enum LemurGameState;
  auto game = DataManager::Instance().Town->LemurGame;
  // The state is copied once. A handler below may set a new state, and the remaining comparisons
  // must still use the one this call is for.
  LemurGameState state = game->State.Value();
  // Comes before the handlers, which pass gems to the same manager. The check keeps a later state
  // from spawning the lemur again.
  if (LemurGameManager& field = LemurGameManager::Instance(); state != None && !field.LemurPlay) field.SpawnLemur();
  BeginLemurState(*game);
  if (state == Ready) UpdateLemurGameStateReady(*game);
  if (state == Playing) UpdateLemurGameStatePlaying(*game);
  if (state == Finished) UpdateLemurGameStateFinished(*game);
  if (state == Rewardable) UpdateLemurGameStateRewardable(game);
}

void Jobs::UpdateLemurGameStateInNonLemursTown() {
  using enum LemurGameState;
  LemurGameData& game = ShownLemurGame();
  LemurGameState state = game.State.Value();
  BeginLemurState(game);
  if (state == Ready) ChangeLemurStateAt(game, game.PlayStartAt.Value(), Playing);
  if (state == Playing) ChangeLemurStateAt(game, game.PlayEndAt.Value(), Finished);
  if (state == Finished) AwaitLemurResult(game);
  // There are no gems to clear away and no result to request on the other lands, so the game goes
  // straight back to Idle.
  if (state == Rewardable) game.State = Idle;
}

void Jobs::UpdateLemurGameStateReady(LemurGameData& game) {
  // The ready screen needs more than a second to be worthwhile: with 5 seconds left it opens, with
  // 0.5 it is skipped and the timer leads to Playing. A player who is indoors is sent outside
  // instead; ApplyLemurGameStateAfterLeavingBuilding() can open the screen then.
  if (game.IsJoined.Value() && (game.PlayStartAt.Value() - ServerNow()).TotalSeconds() > 1) {
    DataManager::Instance().IsOutdoor() ? EnterLemurUIState<UIStateLemurGameReady>(UIState::LemurGameReady)
                                        : StepOutside();
  }
  ChangeLemurStateAt(game, game.PlayStartAt.Value(), LemurGameState::Playing);
}

void Jobs::UpdateLemurGameStatePlaying(LemurGameData& game) {
  // Gems are made only if there are none. When this runs again during a round, for example because
  // the player has joined, the existing gems stay as they are.
  if (game.Gems.empty()) {
    game.GenerateGems();
    for (const auto& [id, gem] : game.Gems) LemurGameManager::Instance().AddGem(gem);
    game.SortRecord(false);
  }
  // If the round has already ended by the clock, no tools are handed out and no screen opens; only
  // the step to Finished is left.
  if (ServerNow() < game.PlayEndAt.Value()) {
    auto pickaxe = Designs().Equipment->Item(GameConfig::Contents::ItemRefID_Pickaxe);
    ForEachMiner(game, [&](CharacterBase* miner, int) { CharacterHelper::EquipTool(miner, pickaxe, false); });
    if (game.IsJoined.Value()) EnterLemurUIState<UIStateLemurGame>(UIState::LemurGame);
  }
  ChangeLemurStateAt(game, game.PlayEndAt.Value(), LemurGameState::Finished);
}

void Jobs::UpdateLemurGameStateFinished(LemurGameData& game) {
  ForEachMiner(game, [](CharacterBase* miner, int rank) {
    CharacterHelper::UnequipTool(miner, false);
    // Ranks 1 to 3 tease, the others are sad. A rank of 0 also counts as sad, hence the lower
    // bound.
    CharacterHelper::ExpressEmotion(miner, rank >= 1 && rank <= 3 ? "tease" : "sad", true);
  });
  AwaitLemurResult(game);
}

void Jobs::UpdateLemurGameStateRewardable(const std::shared_ptr<LemurGameData>& game) {
  LemurGameManager::Instance().RemoveAllGems();
  ForEachMiner(*game, [](CharacterBase* miner, int) { CharacterHelper::UnequipTool(miner, true); });
  // Holds the game itself, unlike the timers, because the answer to the request below may come
  // after the town has changed. It then ends the game that it belongs to.
  auto rest = [game] { game->State = LemurGameState::Idle; };
  if (!game->IsJoined.Value()) return rest();

  UIManager::Instance().ChangeToBasicState();
  auto isMineAndRewarded = [](const LemurGameData::Player& player) {
    return player->PlayerID.Value() == DataManager::Instance().MyAvatarID && player->Rewarded.Value();
  };
  // A player who already has the reward needs no request.
  if (std::ranges::any_of(game->Players, isMineAndRewarded)) return rest();
  // The lock keeps a second call from sending the request again while the first is under way. The
  // request gets the game too, to unlock it.
  if (!game->TryLock()) return;
  auto tooLate = [] {
    WidgetManager::Instance().Alert(AlertMessageType::Guidance, "lemurgame_alert_game_result_expired");
  };
  NetworkHelper::SendLemurGameResultInfo()
      ->Unlock(game)
      ->Releasing(NetworkHelper::Guard(rest))
      ->OnCatch("BadState", tooLate)
      ->OnCatch("AlreadyRewarded", [] {});
}

bool Jobs::ApplyLemurGameStateAfterEnteringBuilding() {
  bool isPlayer = InstallLemurGame();
  if (isPlayer) StepOutside();
  return isPlayer;
}

void Jobs::ApplyLemurGameStateAfterLeavingBuilding() {
  const LemurGameData& game = ShownLemurGame();
  bool isOnField = DataManager::Instance().Town->TownRefID == GameConfig::Contents::TownRefID_LemurGame;
  // Checks the land as well, since buildings can also be left on lands where the game has no
  // screens.
  if (!isOnField || !game.IsJoined.Value()) return;
  if (game.State.Value() == LemurGameState::Playing) EnterLemurUIState<UIStateLemurGame>(UIState::LemurGame);
  if (game.State.Value() == LemurGameState::Ready) EnterLemurUIState<UIStateLemurGameReady>(UIState::LemurGameReady);
}
