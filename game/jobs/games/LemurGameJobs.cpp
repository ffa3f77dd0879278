/*
 * Feeds the server's news about the lemur game into the town's LemurGameData and lets the clock
 * decide its state. PrepareLemurGame() subscribes one of two update functions, depending on the
 * land; InstallLemurGame() computes the state from the stored times, and setting it sets off that
 * update function. ApplyLemurGameChanges() stores hits, players and times first and installs the
 * state last. The handling of the states themselves is in the update functions.
 */
#include "game/jobs/games/LemurGameJobs.h"

#include "game/characters/AvatarManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/chat/ChatMessage.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/town/TownData.h"
#include "game/design/Contents.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/ServerTime.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/text/StringUtil.h"
#include "game/ui/flyins/MagnetGem.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/MiniGame.h"
#include "schema/design/Town.h"
#include "schema/wire/LemurGame.h"

#include <algorithm>

// Compared both with the land that is shown and with the lands that the town has opened.
static constexpr std::int32_t kLemursTown = GameConfig::Contents::TownRefID_LemurGame;

void Jobs::SetLemurGameData(const std::shared_ptr<Kivra::LemurSchedule>& lemurSchedule,
                            const std::shared_ptr<Kivra::LemurGame>& lemurGame) {
  LemurGameData& game = *DataManager::Instance().Town->LemurGame;
  // In simulation mode the data from the server must not overwrite the game.
  if (game.SimulationMode.Value()) return;
  // MaxValue stands for "no game planned"; AwaitNextLemurGame() tests for it before it offers the
  // player to host.
  game.JoinStartAt = lemurSchedule ? lemurSchedule->ScheduleAt() : engine::DateTime::MaxValue();
  game.NewGame(lemurGame);
}

static void Follow(const TownData& town, void (*update)()) {
  LemurGameData& game = *town.LemurGame;
  // Joining is watched together with the state, so the update function also runs when the player
  // joins in the middle of a state. It must therefore cope with being called twice for the same
  // state.
  auto change = game.State.CombineLatest([](LemurGameState state, bool isJoined) { return std::pair(state, isJoined); },
                                         game.IsJoined);
  // The pair is thrown away: the update functions read the current values from the game
  // themselves.
  game.StateUpdateDisposable = change.Subscribe([update] { update(); });
}

engine::Routine Jobs::PrepareLemurGame() {
  const TownData& town = *DataManager::Instance().Town;
  auto isLemursTown = [](const auto& opened) { return opened->ID() == kLemursTown; };
  // On the lemurs' land the full game is followed, on another land only the reduced version. If
  // the town hasn't opened the lemurs' land, nothing is subscribed.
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
  // Must come before the return, which judges the new state. Where Follow() has subscribed, a new
  // state also starts its handling.
  game.State = game.GetStateFromTime();
  return town.TownRefID == kLemursTown && game.HasUIState(game.State.Value());
}

engine::Routine Jobs::ApplyLemurGameSchedule(std::shared_ptr<Kivra::LemurSchedule> schedule) {
  // The schedule may arrive while no town is loaded; it is then dropped.
  if (const auto& town = DataManager::Instance().Town) town->LemurGame->JoinStartAt = schedule->ScheduleAt();
  co_return;
}

static void FlyGemToScore(const LemurGemData& gem) {
  constexpr float kAboveGround = 4;
  const auto& design = gem.LemurGemRef;
  // A grid position has no height, so a ray cast finds the ground there. The point is then raised
  // by 4 units and converted to a place on the UI.
  engine::Vector3 ground = MathFunctions::GetRayCastPhysicPosByGridPos(gem.GridPos, LayerDef::maskForGround);
  engine::Vector3 place(GUIUtil::TownWorldToUIScreenPoint(ground + engine::Vector3::Up() * kAboveGround));
  auto* icon = design ? FlyInEffect::Spawn<MagnetGem>("Magnet Gem", place) : nullptr;
  if (!icon) return;
  icon->gemRefID = design->ID();
  icon->SetItemTexture(ResourceHelper::GetItemIconTextureByName(design->Name()));
  icon->startDelayInSec = 0;
  icon->value = design->HitScore();
}

static void CountGemHit(LemurGameData& game, const Kivra::LemurGameChangePlayerHit& hit) {
  // The scores in the change are totals, so they are assigned, not added. The common score is
  // updated even if the player who hit isn't in the list.
  game.TotalScore = hit.TotalScore();
  auto found = std::ranges::find(game.Players, hit.PlayerId(), [](const auto& one) { return one->PlayerID.Value(); });
  if (found != game.Players.end()) {
    LemurGameData::Player player = *found;
    player->TotalScore = hit.PlayerScore();
    player->SmashedGems.Add(hit.GemNo());
    game.SortRecord(true);
  }
  // Somebody else's hit just sends a signal. The player's own hit goes on to let an icon fly,
  // provided that the gem is still known.
  if (hit.PlayerId() != DataManager::Instance().MyAvatarID) return game.OthersGemFxFire.Send();
  if (auto* gem = game.Gems.Find({IdentifierType::LemurGem, hit.GemNo(), 0})) FlyGemToScore(**gem);
}

static void AddLemurPlayer(LemurGameData& game, std::int64_t playerID) {
  auto* avatar = AvatarManager::Instance().Avatars.Find(playerID);
  bool isListed = std::ranges::any_of(game.Players, [=](const auto& one) { return one->PlayerID.Value() == playerID; });
  // The nickname comes from the avatar, so a player without one can't be listed. Repeated joins
  // are ignored, which keeps one entry per player.
  if (!avatar || isListed) return;
  Kivra::LemurGamePlayer player;
  player.SetPlayerId(playerID);
  player.SetNickname((*avatar)->Nickname.Value());
  game.NewPlayer(std::make_shared<LemurGamePlayerData>(player));
}

static void ScheduleLemurRound(LemurGameData& game, const Kivra::LemurGameChangeStart& start) {
  game.PlayStartAt = start.PlayStartAt();
  game.PlayEndAt = start.PlayEndAt();
  game.RewardStartAt = start.RewardStartAt();
  game.RewardEndAt = start.RewardEndAt();
  // The gems are only stored here. UpdateLemurGameStatePlaying() calls GenerateGems() once the
  // round is running.
  game.ScheduledGems = start.GemList();
  game.PrintState();
}

engine::Routine Jobs::ApplyLemurGameChanges(Changes<Kivra::LemurGameChangeBase> changes) {
  auto town = DataManager::Instance().Town;
  if (!town) co_return;
  LemurGameData& game = *town->LemurGame;
  // The state is recomputed once, after the whole list. If a list holds a new game and then its
  // start, the state is computed from the final times and not from those in between.
  bool hasNewTimes = false;
  for (const auto& change : changes) {
    if (const auto& add = change->LemurGameChangeAdd()) {
      game.NewGame(add->NewLemurGame());
      hasNewTimes = true;
    } else if (const auto& hit = change->LemurGameChangePlayerHit()) {
      CountGemHit(game, *hit);
    } else if (const auto& join = change->LemurGameChangePlayerJoin()) {
      AddLemurPlayer(game, join->PlayerId());
    } else if (const auto& start = change->LemurGameChangeStart()) {
      ScheduleLemurRound(game, *start);
      hasNewTimes = true;
    } else if (const auto& call = change->LemurGameChangeNotice()) {
      DialogManager::Instance().ChattingNormal(call->SenderId(), call->Nickname(), call->LevelPoint(),
                                               StringUtil::GetUIString("lemurgame_chat_message"), ChatType::LEMURGAME,
                                               ServerNow());
    } else if (const auto& nextCall = change->LemurGameChangeNoticeSendAt()) {
      game.NoticeCanSendAt = nextCall->NoticeSendStartAt();
    }
  }
  // The return value isn't needed here: the observers of the state do the rest.
  if (hasNewTimes) InstallLemurGame();
}
