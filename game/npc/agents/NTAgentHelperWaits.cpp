/*
 * Lets routines wait for speech, talks, phone calls, clicks, arrivals and plain conditions. The
 * functions in Routines hold the logic: they yield frame by frame until a condition is true or a
 * PollResult has seen its event. Both kinds of talk share HoldTalk(), which frees the player,
 * brings them up, opens the line and watches the dialogue box until it is gone. The versions at
 * the end that return a handle start the same routines through PlayAndWait().
 */
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/foundation/Debug.h"
#include "game/interaction/TargetActionBase.h"
#include "game/interaction/UIContext.h"
#include "game/interaction/states/UIStateDialog.h"
#include "game/npc/EventParameters.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogText.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/Talk.h"
#include "game/tutorial/CutsceneManager.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ArrowWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/Identity.h"

namespace NTAgentHelper {
namespace {

using engine::Ref;
using engine::Routine;

// Watches for an event as long as this object exists. So a wait that is stopped early leaves no poller behind.
class PollResult {
 public:
  explicit PollResult(std::function<bool(const EventBase&)> isAwaited)
      : id_(TriggerManager::Instance().AddEventPoller(
            [this, isAwaited](const EventBase& event) { eventCatched = eventCatched || isAwaited(event); })) {}
  // The poller holds the address of this object. A copy would have the same ID, and its destructor
  // would remove the poller that the first object still needs.
  PollResult(const PollResult&) = delete;
  ~PollResult() { TriggerManager::Instance().RemoveEventPoller(id_); }

  bool eventCatched = false;

 private:
  // Declared after eventCatched, so the flag is already initialised when the poller is registered.
  const std::int64_t id_;
};

bool EndsDialog(const EventBase& event) {
  return EventParameters::Is(event, E_WIDGET_EVENT::NPC_DIALOG_CLOSE) ||
         EventParameters::Is(event, E_WIDGET_EVENT::NPC_SYS_DIALOG_CLOSE);
}

void GiveTouchesBackToCutscene() {
  if (CutsceneManager::Instance().IsPlaying()) CutsceneUITrigger::SetDummyExclusiveTouchTarget();
}

// Shows the line with the key `tag` in the dialogue box. Returns false if the table Dialog has no such line.
bool ShowLine(const std::string& tag, bool move, Talk* talk, Identity* talker, std::int32_t speakerID) {
  auto line = DialogText::Find(tag);
  if (!line) return false;
  // The table holds an expression, so the blackboard first turns it into the text to show.
  std::string text = DataManager::Instance().Blackboard->GetStringFromExpr(*line);
  // With `move`, the talk becomes a UI state of its own. Without it, the box lies over the screens
  // that are already open.
  if (move) {
    UIManager::Instance().ChangeState(std::make_shared<UIStateDialog>(talk, talker, speakerID));
  } else {
    DialogWidget::ShowOverScreens(talker, speakerID);
  }
  if (DialogWidget* box = DialogWidget::Find()) {
    box->SetEmptyView();
    box->SetText(text, true);
  }
  // True means that the table has the line, even if no box was found to put it in. The callers
  // then send no event.
  return true;
}

// Frees the player's character from what it is using, calls `comeUp` to bring it to the talker, calls `open`, and ends
// when the dialogue box has closed.
Routine HoldTalk(std::string tag, std::function<void(Core::Action<>)> comeUp, std::function<void()> open,
                 Condition mayOpen) {
  // Shared and captured by value, because the callback may come after this routine was stopped and
  // its frame is gone. The same holds for `isThere` below.
  auto isFree = std::make_shared<bool>(false);
  Ref<CharacterBase> player = AvatarManager::Instance().GetPlayerCharacter();
  auto onFree = [=] {
    *isFree = true;
    if (player) player->StopPathMove(false);
  };
  // The loop is entered only if the call returns true, since only then is `onFree` waited for.
  // Without a player, the talk goes on at once.
  if (player && player->ReleasePropAndDoAction({}, onFree, ReleasePropOptions::MandatoryRelease)) {
    while (!*isFree) co_yield nullptr;
  }
  auto isThere = std::make_shared<bool>(false);
  comeUp([isThere] { *isThere = true; });
  // Listens before `open` is called, so that a box that closes right away is still noticed.
  PollResult closed(EndsDialog);
  while ((mayOpen && !mayOpen()) || !*isThere) co_yield nullptr;
  open();
  // Waits for up to a second, because a tag that is not in the table may belong to a script, which begins a frame
  // later.
  auto isSaid = [&] {
    // A talk counts as begun even if it has already closed again. Otherwise a very short one would
    // be reported as missing.
    return closed.eventCatched || DialogManager::Instance().DialogNow() ||
           WidgetManager::Instance().IsActive(DialogWidget::kID);
  };
  // `continue` still runs the co_yield in the loop's head, so the tests are a frame apart. If
  // `open` was called at 20.0, the error comes in the first frame from 21.0 on in which nothing
  // has been said.
  for (double end = engine::Clock::Time() + 1; !isSaid(); co_yield nullptr) {
    if (engine::Clock::Time() < end) continue;
    DCon::LogError("Nobody has the words \"{}\".", tag);
    GiveTouchesBackToCutscene();
    co_return;
  }
  // Another screen may remove the box without an event. So this also ends when there was no talk for `kMoment` seconds.
  constexpr double kMoment = 1;
  double saidAt = engine::Clock::Time();
  // The closing event alone is not enough: the box must also be inactive. Once the event has come,
  // isSaid() stays true and keeps renewing `saidAt`, so the time limit works only while there was
  // no event. If the talk was last seen at 30.0, the wait then ends in the first frame after 31.0.
  while (!closed.eventCatched || WidgetManager::Instance().IsActive(DialogWidget::kID)) {
    if (isSaid()) saidAt = engine::Clock::Time();
    if (engine::Clock::Time() > saidAt + kMoment) break;
    co_yield nullptr;
  }
  GiveTouchesBackToCutscene();
}

}  // namespace

void Speak(AgentData& agentData, std::string tag) {
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_SPEAK, {agentData.character, std::move(tag)});
}

void TalkCallback(AgentData& agentData, const std::string& tag, bool move) {
  // The line is shown even if the agent has no character in the scene. `talk` and `talker` are
  // then null, and the number of the agent is all that tells who speaks.
  CharacterBase* character = agentData.character.Get();
  Talk* talk = character ? character->GetComponent<Talk>() : nullptr;
  Identity* talker = character && move ? character->identity() : nullptr;
  if (ShowLine(tag, move, talk, talker, static_cast<std::int32_t>(agentData.agentID.No()))) return;
  // Reached only if the table has no such line. The tag is then passed on as an event, for a
  // script that may wait for it.
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_TALK, {agentData.agentID, tag});
}

void TalkCallbackTalker(Talk& talker, const std::string& tag, bool move) {
  // There is no agent here, so the speaker's number is 0 and the identity is passed with or
  // without `move`. The event for an unknown tag likewise carries the character instead of an
  // agent's ID.
  if (ShowLine(tag, move, &talker, talker.GetComponent<Identity>(), 0)) return;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_SPEAK,
                                          {Ref(talker.GetComponent<CharacterBase>()), tag});
}

Routine Routines::WaitForSpeech() {
  // The speaker is not compared, so the closing of anyone's bubble ends the wait.
  PollResult said([](const EventBase& event) { return EventParameters::Is(event, E_WIDGET_EVENT::NPC_SPEAK_CLOSE); });
  // Nobody near the player may have the words, or the bubble may be removed without an event. So this also ends when
  // nobody has spoken for a second. Words that an open screen holds back are still waited for.
  DialogManager& dialogs = DialogManager::Instance();
  double spokenAt = engine::Clock::Time();
  while (!said.eventCatched && engine::Clock::Time() <= spokenAt + 1) {
    // Moves the limit along while somebody speaks or words are held back, so that only silence is
    // measured. If the last words end at 12.0 without an event, the wait ends after 13.0.
    if (dialogs.DialogNow() || dialogs.IsDialogWaiting()) spokenAt = engine::Clock::Time();
    co_yield nullptr;
  }
}

Routine Routines::SpeakAndWait(Ref<AgentData> agentData, std::string tag) {
  // The agent may be gone by the time the routine runs. Ending at once keeps the caller from
  // waiting for words that nobody says.
  if (!agentData) co_return;
  Speak(*agentData, tag);
  co_yield WaitForSpeech();
}

Routine Routines::TalkAndWait(Ref<AgentData> agentData, std::string tag, bool move, bool hideArrow, Condition mayOpen) {
  auto comeUp = [=](Core::Action<> arrive) {
    CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
    // HoldTalk() does not go on until `arrive` is called, so each case without a walk must call it
    // here.
    if (!move || !player || !agentData || !agentData->character) return arrive();
    // `arrive` is given for both callbacks, so the wait ends whichever of them is called.
    player->MoveTo(agentData->character->object->Position(), 1.5f, arrive, arrive);
  };
  auto talk = [=] {
    // The agent may vanish during the walk. Nothing is opened then, and HoldTalk() gives up after
    // its second without words.
    if (!agentData) return;
    TalkCallback(*agentData, tag, move);
    CutsceneUITrigger::ClearTrigger(hideArrow);
  };
  // This function is no coroutine, and its locals are gone when the returned routine runs. The
  // lambdas must therefore capture by value.
  return HoldTalk(tag, comeUp, talk, std::move(mayOpen));
}

Routine Routines::TalkAndWaitTalker(Ref<Talk> talker, std::string tag, bool move, bool hideArrow) {
  auto talk = [=] {
    TalkCallbackTalker(*talker, tag, move);
    CutsceneUITrigger::ClearTrigger(hideArrow);
  };
  // The player is not moved: `arrive` is called at once, and the empty condition adds no delay.
  return HoldTalk(tag, [](const Core::Action<>& arrive) { arrive(); }, talk, {});
}

Routine Routines::PhoneAndWait(Ref<AgentData> agentData, std::string tag) {
  if (!agentData) co_return;
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::PLAYER_PHONE_ANSWERED, {0, agentData->agentID, tag});
  CutsceneUITrigger::ClearTrigger(true);
  // Unlike HoldTalk(), this has no time limit. Only a closing event ends the wait, so the call
  // must lead to a dialogue box.
  PollResult closed(EndsDialog);
  while (!closed.eventCatched) co_yield nullptr;
  GiveTouchesBackToCutscene();
}

// Tests the condition before the first yield, so a wait for something that is already true does
// not yield at all. `cond` must not be empty.
Routine Routines::WaitUntil(Condition cond) {
  while (!cond()) co_yield nullptr;
}

Routine Routines::DoUntil(std::function<void()> action, Condition cond) {
  // If the condition is true from the start, `action` is not called at all. Otherwise a frame
  // passes between each call and the next test.
  while (!cond()) {
    action();
    co_yield nullptr;
  }
}

Routine Routines::WaitUntilBasicUIState() {
  return Routines::WaitUntil([] {
    UIState state = UIManager::Instance().GetCurrentState();
    return state == UIState::Normal || state == UIState::Cinematic || state == UIState::Tutorial;
  });
}

Routine Routines::WaitUntilArrive(Ref<AgentData> agentData, bool tolerent) {
  return Routines::WaitUntil(
      [=] { return !agentData || !agentData->character || agentData->character->IsArrived(tolerent); });
}

Routine Routines::WaitUntilCharacterIdle(Ref<CharacterBase> character) {
  return Routines::WaitUntil([=] {
    // A missing character counts as idle, which is what ends the wait when it is gone.
    E_CHARACTER_STATE state = character ? character->GetCurrentCharacterState() : E_CHARACTER_STATE::IDLE;
    return state == E_CHARACTER_STATE::IDLE || state == E_CHARACTER_STATE::IDLE_LOOK_AT;
  });
}

Routine Routines::WaitUntilActionButtonClick(Ref<engine::SceneObject> target, ActionButtonID buttonID) {
  PollResult clicked([=](const EventBase& event) {
    if (!EventParameters::Is(event, E_WIDGET_EVENT::USER_ACTION_BUTTON_CLICKED)) return false;
    auto action = EventParameters::ValueAt<std::shared_ptr<ITargetAction>>(event, 0);
    // The same button on another object does not count. The context is tested before its target is
    // read.
    return action && action->ButtonID() == buttonID && action->Context() && target == action->Context()->target();
  });
  while (!clicked.eventCatched) co_yield nullptr;
}

Routine Routines::ShowArrowBackAndWait(Ref<engine::SceneObject> obj, Condition cond, float height, float waitTime) {
  constexpr std::string_view kArrow = "Touch Arrow Back Widget";
  // The camera turns first, and the arrow follows only after `waitTime` seconds.
  if (auto camera = GameManager::Scene->CameraController; camera && obj) camera->SetLookAtTarget(obj.Get());
  co_yield engine::WaitForSeconds(waitTime);
  // The object may have been destroyed during the pause. The routine then ends without an arrow
  // and without ever calling `cond`.
  if (!obj) co_return;
  if (auto* arrow = WidgetManager::Instance().Show<ArrowWidget>(kArrow, obj.Get())) arrow->SetOffsetY(height);
  UIManager::Instance().SetExclusiveTouchTarget(obj.Get());
  while (!cond()) co_yield nullptr;
  UIManager::Instance().ClearExclusiveTouchTarget();
  WidgetManager::Instance().Hide(kArrow);
}

// The functions below that return a handle all start their routine here, so they all end when the
// town is unloaded.
RoutineHandle PlayAndWait(Routine animFunc) { return AgentManager::Instance().YieldRoutine(std::move(animFunc)); }

void StopRoutine(RoutineHandle handle) { AgentManager::Instance().StopRoutine(handle); }

RoutineHandle SpeakAndWait(AgentData& agentData, std::string tag) {
  return PlayAndWait(Routines::SpeakAndWait(&agentData, std::move(tag)));
}

RoutineHandle TalkAndWait(AgentData& agentData, std::string tag, bool move, bool hideArrow) {
  // Leaves out `mayOpen`, so the talk opens as soon as the player has arrived.
  return PlayAndWait(Routines::TalkAndWait(&agentData, std::move(tag), move, hideArrow));
}

RoutineHandle TalkAndWaitTalker(Talk* talker, std::string tag, bool move, bool hideArrow) {
  return PlayAndWait(Routines::TalkAndWaitTalker(talker, std::move(tag), move, hideArrow));
}

RoutineHandle PhoneAndWait(AgentData& agentData, std::string tag) {
  return PlayAndWait(Routines::PhoneAndWait(&agentData, std::move(tag)));
}

RoutineHandle WaitUntil(Condition cond) { return PlayAndWait(Routines::WaitUntil(std::move(cond))); }

RoutineHandle DoUntil(std::function<void()> action, Condition cond) {
  return PlayAndWait(Routines::DoUntil(std::move(action), std::move(cond)));
}

RoutineHandle WaitUntilBasicUIState() { return PlayAndWait(Routines::WaitUntilBasicUIState()); }

RoutineHandle WaitUntilArrive(AgentData& agentData, bool tolerent) {
  return PlayAndWait(Routines::WaitUntilArrive(&agentData, tolerent));
}

RoutineHandle WaitUntilCharacterIdle(CharacterBase* character) {
  return PlayAndWait(Routines::WaitUntilCharacterIdle(character));
}

RoutineHandle WaitUntilActionButtonClick(engine::SceneObject* target, ActionButtonID buttonID) {
  return PlayAndWait(Routines::WaitUntilActionButtonClick(target, buttonID));
}

RoutineHandle ShowArrowBackAndWait(engine::SceneObject* obj, Condition cond, float height, float waitTime) {
  return PlayAndWait(Routines::ShowArrowBackAndWait(obj, std::move(cond), height, waitTime));
}

}  // namespace NTAgentHelper
