/*
 * Decides which of the lemur's buttons a target offers, and sends the game's requests when they
 * are pressed. The state in the current town's LemurGameData drives both: Idle lets the owner add
 * a game, Joinable lets the owner start it or invite players and lets visitors join, and Playing
 * makes the gems selectable. Adding and joining take the lock of that shared data before they
 * send, and pass it to the request's Unlock. Starting and adding are refused during a fishing
 * contest.
 */
#include "game/interaction/actions/LemurGameActions.h"

#include "game/characters/AvatarManager.h"
#include "game/characters/states/WorkStates.h"
#include "game/data/DataManager.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/events/PondFishingData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/Debug.h"
#include "game/interaction/actions/ActionHelper.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/dialogs/QuestionWidget.h"
#include "game/ui/screens/chat/ChatWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/world/helpers/Identity.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/lemurs/LemurGemController.h"
#include "schema/design/Level.h"
#include "schema/design/Ticket.h"

namespace {

const std::shared_ptr<LemurGameData>& TownsLemurGame() { return DataManager::Instance().Town->LemurGame; }

int LemurGameLevel() {
  return BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::LemurGame);
}

// The lemur is an ordinary creature that only its refID tells apart from others. The type is
// compared first, so identity is read only for a target that reports itself as a creature.
bool IsLemur(const InputTarget& target) {
  return target.idType() == IdentifierType::Creature &&
         target.identity->refID == GameConfig::Contents::CreatureRefID_LemurGame;
}

bool IsOwnLemur(const InputTarget& target, LemurGameState state) {
  return IsLemur(target) && DataManager::Instance().IsInMyTown() && TownsLemurGame()->State.Value() == state;
}

void Inform(std::string_view stringID) { WidgetManager::Instance().Alert(AlertMessageType::Info, stringID); }

// A town has only one game at a time, so the lemur's game cannot start during a fishing contest.
bool RefuseDuringFishingContest() {
  bool isOn = DataManager::Instance().Town->PondFishing->IsStarted();
  if (isOn) Inform("lemurgame_alert_cannot_start_due_to_pondfishing");
  return isOn;
}

// The message shows one player fewer than the list holds: with 3 in Players it says 2. Nothing is
// sent unless the answer is Yes, so closing the question in another way leaves the game joinable.
void AskToStartWithFew(std::size_t players) {
  auto* question = WidgetManager::Instance().Show<QuestionWidget>();
  if (!question) return;
  question->questionText =
      StringUtil::GetUIString("lemurgame_msg_a_few_player_joned", ToNumberString(static_cast<int>(players) - 1));
  question->resultCallback = QuestionResultCallback::New()->OnAlways([](QuestionResult answer) {
    if (answer == QuestionResult::Yes) NetworkHelper::SendLemurGameStart();
  });
}

// The first obstacle found decides the alert: taking part in a running contest, then having no
// token, then a full game. TryLock comes last, so a refusal never leaves the game locked. A
// contest that the player has not joined does not stop them.
void TryToJoinLemurGame() {
  DataManager& data = DataManager::Instance();
  const PondFishingData& contest = *data.Town->PondFishing;
  const auto& game = TownsLemurGame();
  if (contest.IsStarted() && contest.IsJoined(data.MyAvatarID)) {
    Inform("lemurgame_alert_cannot_join_due_to_pondfishing");
  } else if (Me().UpdateToken(Kivra::Blueprint::TokenType::Lemur) < 1) {
    WidgetManager::Instance().Alert(AlertMessageType::Prohibition, "lemurgame_alert_not_enough_token");
    if (MainHUDWidget* hud = MainHUDWidget::Find()) hud->OnClickLemurGame();
  } else if (!game->CanJoin.Value()) {
    Inform("lemurgame_alert_full_of_players");
  } else if (game->TryLock()) {
    NetworkHelper::SendLemurGamePlayerJoin()->Unlock(game);
  }
}

}  // namespace

ActionState LemurGameActionAdd::UpdateTarget(const InputTarget& target) {
  // The game's own level is compared with the town resident's level here, whereas joining compares
  // the visiting player's level. A request under way turns the button Inactive rather than
  // removing it.
  if (!IsOwnLemur(target, LemurGameState::Idle)) return Offer(target, ActionState::Unavailable);
  if (DataManager::Instance().Resident->Level < LemurGameLevel()) return OfferFromLevel(target, LemurGameLevel());
  return Offer(target, TownsLemurGame()->IsLocked() ? ActionState::Inactive : ActionState::Active);
}

void LemurGameActionAdd::Run() {
  // The contest is checked before TryLock, because a refusal after locking would leave the lock
  // held with no request to release it.
  if (!RefuseDuringFishingContest() && TownsLemurGame()->TryLock()) {
    NetworkHelper::SendLemurGameAdd()
        ->OnCatch("BadState", [] { LCon::LogWarning("BadState @LemurGameAdd"); })
        ->Unlock(TownsLemurGame());
  }
  ActionHelper::PlayTouchVFX(context->target());
}

ActionState LemurGameActionStart::UpdateTarget(const InputTarget& target) {
  return Offer(target, ActiveIf(IsOwnLemur(target, LemurGameState::Joinable)));
}

void LemurGameActionStart::Run() {
  // With 4 players the owner is asked first, and the message says 3; with 5 the start is sent at
  // once.
  constexpr std::size_t kEnoughPlayers = 5;
  if (!RefuseDuringFishingContest()) {
    std::size_t players = TownsLemurGame()->Players.size();
    if (players < kEnoughPlayers) {
      AskToStartWithFew(players);
    } else {
      NetworkHelper::SendLemurGameStart();
    }
  }
  ActionHelper::PlayTouchVFX(context->target());
}

ActionState LemurGameActionChat::UpdateTarget(const InputTarget& target) {
  return Offer(target, ActiveIf(IsOwnLemur(target, LemurGameState::Joinable)));
}

void LemurGameActionChat::Run() {
  ActionHelper::PlayTouchVFX(context->target());
  NetworkHelper::SendLemurGameNoticeSend();
  // The tab is chosen before the chat is shown, so that it opens on the first one.
  UIManager::Instance().SetTabIndex(UITabs::Chat, 0);
  WidgetManager::Instance().Show(ChatWidget::kID);
}

ActionState LemurGameActionJoin::UpdateTarget(const InputTarget& target) {
  const DataManager& data = DataManager::Instance();
  // Start and join share one button. Start requires the player's own town and join requires
  // another's, so the two are never active together.
  bool mayJoin = IsLemur(target) && !data.IsInMyTown() && Me().Level >= LemurGameLevel() &&
                 !TownsLemurGame()->IsJoined.Value() && TownsLemurGame()->State.Value() == LemurGameState::Joinable;
  return Offer(target, ActiveIf(mayJoin));
}

void LemurGameActionJoin::Run() {
  TryToJoinLemurGame();
  ActionHelper::PlayTouchVFX(context->target());
}

ActionState LemurGameActionSelect::UpdateTarget(const InputTarget& target) {
  return Offer(target, DefaultIf(IsLemur(target)));
}

// While the game is Joinable no alert appears, as the join button covers that case. In the
// player's own town this only deselects the lemur.
void LemurGameActionSelect::Run() {
  UIManager::Instance().DeselectObject();
  if (DataManager::Instance().IsInMyTown()) return;
  LemurGameState phase = TownsLemurGame()->State.Value();
  if (phase == LemurGameState::Idle) Inform("lemurgame_alert_lemur_sleep");
  if (phase == LemurGameState::Ready || phase == LemurGameState::Playing) Inform("lemurgame_alert_playing_now");
}

ActionState LemurGemActionSelect::UpdateTarget(const InputTarget& target) {
  bool isGem =
      target.idType() == IdentifierType::LemurGem && TownsLemurGame()->State.Value() == LemurGameState::Playing;
  return Offer(target, DefaultIf(isGem));
}

void LemurGemActionSelect::Run() {
  ActionHelper::PlayTouchVFX(context->target());
  auto gem = context->identity() ? LemurGameManager::Instance().Gems.Find(context->identity()->ID()) : nullptr;
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  // The gem may have been broken or removed since it was offered, so it is looked up again by ID
  // and tested from the outside in: entry, object, alive, not broken. The pickaxe state given to
  // MoveTo keeps the gem's entry.
  if (!player || !gem || !gem->Object || !gem->Object->IsAlive || gem->Object->IsBroken) return;
  player->MoveTo(gem->Object->object->Position(), 1, std::make_shared<CharacterStatePickaxeLemurGem>(gem, nullptr), {},
                 MoveToOptions::FastMove);
}
