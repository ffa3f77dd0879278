/*
 * Turns events into dialogues and runs them one at a time. AddTalk() files each talker under the
 * event bits it waits for. Update() offers waiting events first to the system talker and then,
 * through those lists, to talkers near the player, and runs the triggers that match to their end
 * at once. It then advances `current` and, once that is empty, starts `delayedCurrent` or else the
 * newest of `pendingDialogs`. Dialogues may call back into the manager while they run, so the
 * slots are updated before a dialogue is started or stopped.
 */
#include "game/npc/dialog/DialogManager.h"

#include "engine/platform/log/Log.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/foundation/Debug.h"
#include "game/npc/EventParameters.h"
#include "game/npc/TriggerManager.h"
#include "game/npc/dialog/DialogWidget.h"
#include "game/npc/dialog/kinds/BubbleTalkDialog.h"
#include "game/npc/dialog/kinds/Conversations.h"
#include "game/npc/dialog/kinds/TriggerDialogs.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/helpers/Identity.h"

#include <algorithm>
#include <compare>

namespace {

// Returns false for an empty pointer, so callers need not check whether there is a dialogue.
bool IsBubbleTalk(const DialogManager::Dialog& dialog) { return dynamic_cast<BubbleTalkDialog*>(dialog.get()); }

// Returns less if `a` runs before `b`. Of two triggers with the same priorities that wait for the same kind of event,
// the one with more conditions runs first.
std::strong_ordering CompareTriggers(const DialogTriggerStatus& a, const DialogTriggerStatus& b) {
  // Conditions only count within one kind, which is why the order is not transitive. Let A and C
  // wait for the same kind with 3 conditions and 1, and B for another kind, all with equal
  // priorities: A ties with B and B with C, yet A runs before C.
  bool isSameKind = a.EventBitMask == b.EventBitMask;
  auto rank = [&](const DialogTriggerStatus& status) {
    return std::tuple(status.QuestPriority, status.Priority(), status.EventPriority,
                      isSameKind ? status.triggerNode->WaitNode->Conditions.size() : 0);
  };
  // The sides are swapped so that the higher rank comes first.
  return rank(b) <=> rank(a);
}

// std::sort cannot be used, because it needs a transitive order, which triggers do not have.
template <class T, class Before>
void InsertionSort(std::vector<T>& items, Before comesBefore) {
  for (std::size_t next = 1; next < items.size(); next++) {
    // Moves an item only past those it strictly precedes, so items that tie keep their order.
    for (std::size_t i = next; i > 0 && comesBefore(items[i], items[i - 1]); i--) std::swap(items[i], items[i - 1]);
  }
}

// Runs a whole trigger within one call. The limit on steps keeps a trigger that never quits from
// hanging the frame; OnStop() is called even then. An exception skips the remaining calls, but is
// caught here so that the caller can go on with the next trigger.
void RunToEnd(IDialog&& trigger) {
  constexpr int kMostSteps = 1000;
  try {
    trigger.OnStart();
    for (int step = 0; step < kMostSteps && !trigger.CanQuit(); step++) trigger.OnUpdate();
    trigger.OnStop();
  } catch (...) {
    engine::LogException("a talker's trigger");
  }
}

bool IsPlayerOnFerry() {
  const CharacterBase* player = AvatarManager::Instance().GetPlayerCharacter();
  // Without a player the state is INVALID, which counts as not riding.
  E_CHARACTER_STATE state = player ? player->GetCurrentCharacterState() : E_CHARACTER_STATE::INVALID;
  return state == E_CHARACTER_STATE::TRAIN_RUN || state == E_CHARACTER_STATE::TRAIN_GET_OFF;
}

// Puts one message into a storage of its own, so that it can be offered at once without touching
// the events that wait in TriggerManager.
EventStorage OnlyEvent(EventBits kind, std::vector<std::any> parameters) {
  EventStorage events;
  events.SetTriggered(kind,
                      std::make_shared<WorldEvent>(E_WORLD_EVENT::CHARACTER_SPEAK_MESSAGE, std::move(parameters)));
  return events;
}

}  // namespace

void DialogManager::Awake() {
  WorldEventManager::Instance().AddEventListener(*this);
  Verbosa::Time::SetTimeGetter([] { return static_cast<float>(engine::Clock::Time()); });
}

// Forgets the talkers, so those added before this call have to be added again. IsWithinEarshot()
// rejects everybody while there is no player character.
void DialogManager::Start() {
  talks.clear();
  eventListeners = {};
  playerCharacter = AvatarManager::Instance().GetPlayerCharacter();
}

void DialogManager::UnloadTown(bool) {
  matchedCandidates.clear();
  matchedTriggers.clear();
  pendingDialogs.clear();
  // Drops the dialogues without calling their OnStop(), unlike Stop().
  current = delayedCurrent = nullptr;
  chatBubbleCount = 0;
}

void DialogManager::Update() {
  // Nothing advances during a transition. Events and dialogues go on waiting.
  if (UIManager::Instance().GetCurrentState() == UIState::Transition) return;
  TriggerManager& triggers = TriggerManager::Instance();
  ExecuteSystemTriggers();
  if (triggers.DialogEvents.EventBits() != EventBits::None) {
    TriggerDialogEvents(triggers.DialogEvents, false, false);
    // Events are offered once. Those that nobody reacted to are dropped, too.
    triggers.DialogEvents.Reset();
  }

  // The copy keeps the dialogue alive if its own update calls Stop() or Close(). The comparison
  // below makes sure that a dialogue which has taken its place is not stopped instead.
  if (Dialog running = current) {
    Step(running, &IDialog::OnUpdate);
    if (current == running && running->CanQuit()) Stop();
  }
  if (!current && delayedCurrent) {
    // Returns instead of going on, so that no pending dialogue overtakes this one.
    if (!CanExecuteDialog(delayedCurrent.get())) return;
    // Empties the slot first, because the dialogue may call Open() as it starts, and that fills
    // the slot again.
    Begin(std::exchange(delayedCurrent, nullptr));
  }
  if (!current && !pendingDialogs.empty()) {
    // Only the newest is asked. While it has to wait, the older ones wait behind it.
    if (!CanExecuteDialog(pendingDialogs.back().get())) return;
    Dialog newest = std::move(pendingDialogs.back());
    pendingDialogs.pop_back();
    Begin(newest);
  }

  bool isQuiet = !current && pendingDialogs.empty() && chatBubbleCount <= 0 && triggers.DialogEvents.GetCount() == 0;
  // A null dialogue is judged like an ordinary one, by what is on the screen.
  if (isQuiet && CanExecuteDialog(nullptr) && UIManager::Instance().IsPlayerRangePerceptive()) {
    triggers.CollectPeripheralEvents();
  }
}

bool DialogManager::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  using EventParameters::Is;
  if (Is(*msg, E_WIDGET_EVENT::NPC_DIALOG_OPEN)) dialogOpened = true;
  if (Is(*msg, E_WIDGET_EVENT::NPC_DIALOG_CLOSE)) dialogOpened = false;
  if (Is(*msg, E_WIDGET_EVENT::NPC_DIALOG_SIGNAL)) eventSignal = true;
  // The flags above are set even if the dialogue handles the message. A dialogue that handles the
  // scene change also prevents Close().
  if (Dialog running = current; running && running->OnMessage(*msg)) return false;
  if (Is(*msg, E_WORLD_EVENT::SCENE_BEFORE_CHANGING)) Close();
  return false;
}

// ---- Triggers

void DialogManager::ExecuteSystemTriggers() {
  DialogEventStorage& events = TriggerManager::Instance().DialogSysEvents;
  // Without a system talker the events are kept until there is one.
  if (!sysTalk || events.GetCount() == 0) return;
  matchedTriggers.clear();
  sysTalk->HasChance(events, false, matchedTriggers);
  InsertionSort(matchedTriggers, [](auto& a, auto& b) { return CompareTriggers(*a, *b) < 0; });
  for (const Trigger& trigger : matchedTriggers) RunToEnd(SysTriggerDialog(*sysTalk, trigger, events));
  // Events of the kind TimedOut stay for the next update.
  events.ResetExcept(EventBits::TimedOut);
}

// Collects the triggers of all talkers in earshot first and sorts them together, so that the order
// does not depend on who was added first unless triggers tie. The events are left in place for the
// caller to clear.
bool DialogManager::TriggerDialogEvents(EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent) {
  matchedCandidates.clear();
  EventBits offered = EventBits::None;  // talkers that wait for one of these kinds have had their turn
  for (std::size_t bit = 0; bit < eventListeners.size(); bit++) {
    EventBits kind{1 << bit};
    if (!HasAny(events.EventBits(), kind)) continue;
    for (auto& talk : eventListeners[bit]) {
      // A talker that waits for bits 2 and 5 is in both lists. If both events are there, it is
      // offered everything at bit 2 and skipped at bit 5, or its triggers would run twice.
      if (!talk || HasAny(talk->EventBitMask, offered) || !IsWithinEarshot(*talk)) continue;
      Offer(*talk, events, onlyForcedTrigger, mandatoryEvent);
    }
    offered = offered | kind;
  }

  InsertionSort(matchedCandidates, [this](auto& a, auto& b) { return ComesBefore(a, b); });
  for (std::size_t i = 0; i < matchedCandidates.size(); i++) {
    // Copies the entry, and the loop goes by index, so both stay usable if a trigger changes the
    // list. An earlier trigger may also have removed the talker, hence the check for null.
    auto [talk, trigger] = matchedCandidates[i];
    // A greeting for a player who passes by is only said if it comes first, so that not everybody greets.
    if (!talk || (i > 0 && IsRangeEvent(trigger->EventBitMask))) continue;
    trigger->SetTriggered();
    RunToEnd(TriggerDialog(*talk, trigger, events));
  }
  return !matchedCandidates.empty();
}

bool DialogManager::IsWithinEarshot(const Talk& talk) const {
  // ComesBefore() uses the player and the actor without checking them, and relies on these checks.
  if (!playerCharacter || !talk.identity || talk.identity->ID().Type() == IdentifierType::Undefined) return false;
  // Talkers only hear a player who is on the same side of the door: both outdoors or both indoors.
  if (!talk.object->IsActive() || !talk.actor || talk.actor->isOutdoor != DataManager::Instance().IsOutdoor()) {
    return false;
  }
  return engine::Distance(playerCharacter->object->Position(), talk.object->Position()) <=
         GameConfig::Dialog::DialogMaxDistance;
}

void DialogManager::Offer(Talk& talk, const EventStorage& events, bool onlyForcedTrigger, bool mandatoryEvent) {
  matchedTriggers.clear();
  talk.HasChance(events, onlyForcedTrigger, matchedTriggers);
  for (const Trigger& trigger : matchedTriggers) {
    bool isForced = trigger->triggerNode->EventPriority >= Verbosa::TriggerNode::EVENT_PRIORITY_NORMAL;
    std::int64_t own = std::int64_t{trigger->Priority()} + (isForced ? DialogBase::PriorityForced : 0);
    // A forced trigger with a priority of 20 gets 20 + 150 = 170. A mandatory event gives every
    // trigger 300, whatever its own priority is.
    trigger->dialogPriority = mandatoryEvent ? DialogBase::PriorityMandatory : static_cast<int>(own);
    matchedCandidates.push_back({&talk, trigger});
  }
}

bool DialogManager::ComesBefore(const TriggeredCandidate& a, const TriggeredCandidate& b) const {
  // Distance to the player only decides between triggers that tie; the nearer talker comes first.
  if (auto order = CompareTriggers(*a.triggerStatus, *b.triggerStatus); order != 0) return order < 0;
  auto distance = [this](const TriggeredCandidate& one) {
    return engine::Distance(one.candidate->actor->currentPosition, playerCharacter->currentPosition);
  };
  return distance(a) < distance(b);
}

// The message is offered during this call, not at the next update, and only forced triggers are
// asked for. The parameters are the message ID and then the target, which is left out if it is
// null.
void DialogManager::SpeakMessage(std::string_view messageID, std::shared_ptr<BehaviorTree::IBVariable> target) {
  StopBubbleTalk();
  std::vector<std::any> parameters{std::string(messageID)};
  if (target) parameters.push_back(std::move(target));
  EventStorage events = OnlyEvent(EventBits::SpeakMessage, std::move(parameters));
  TriggerDialogEvents(events, true, true);
}

// Unlike SpeakMessage(), also asks for triggers that are not forced. The parameters are the ID of
// the player's avatar and then the text.
void DialogManager::PlayerSpeak(std::string_view message) {
  StopBubbleTalk();
  EventStorage events = OnlyEvent(EventBits::ChatMessage, {DataManager::Instance().MyAvatarID, std::string(message)});
  TriggerDialogEvents(events, false, true);
}

// ---- The current dialogue

bool DialogManager::IsBubbleTalkNow() const { return IsBubbleTalk(current); }

bool DialogManager::CanExecuteDialog(const IDialog* dialog) {
  // A ferry ride clears the screen, and would remove the box of this dialogue, too.
  if (dynamic_cast<const ModelessTalkDialog*>(dialog)) return !IsPlayerOnFerry();
  UIState state = UIManager::Instance().GetCurrentState();
  // An ordinary dialogue has to wait while the dialogue box is open or a view covers the town.
  return !WidgetManager::Instance().IsActive(DialogWidget::kID) && state != UIState::GUIView &&
         state != UIState::FullScreenView && state != UIState::WebView && state != UIState::BirdsEyeView;
}

void DialogManager::Begin(Dialog dialog) {
  // Set before OnStart(), so that an Open() from within it waits for its turn instead of starting
  // a second dialogue.
  current = dialog;
  Step(dialog, &IDialog::OnStart);
  // The first update follows in the same frame, unless the dialogue was stopped or replaced as it
  // started.
  if (current == dialog) Step(dialog, &IDialog::OnUpdate);
}

void DialogManager::Step(const Dialog& dialog, void (IDialog::*step)()) {
  try {
    if (!dialog->CanQuit()) (*dialog.*step)();
  } catch (...) {
    engine::LogException("a dialogue");
    // CanQuit() is true from here on, so no further step is called, and the next Update() stops
    // the dialogue.
    dialog->Quit();
  }
}

void DialogManager::Open(Dialog dialog) {
  // There is only one such slot. If B and then C are opened while A runs, B is dropped and C
  // follows A.
  delayedCurrent = current ? dialog : nullptr;
  if (!current) Begin(std::move(dialog));
}

void DialogManager::Enqueue(Dialog dialog) {
  while (!pendingDialogs.empty() && IsBubbleTalk(pendingDialogs.back())) pendingDialogs.pop_back();
  // Goes to the end, where Update() takes from: if A waits and B is added, B starts before A.
  pendingDialogs.push_back(dialog);
  // A bubble never interrupts what is running. A conversation does not either if another one was
  // already waiting.
  if (pendingDialogs.size() > 1 || IsBubbleTalk(dialog)) return;
  StopBubbleTalk();
  if (IsBubbleTalk(delayedCurrent)) delayedCurrent = nullptr;
}

void DialogManager::Stop() {
  // Empties `current` before OnStop(), so that a Stop() from within it does nothing. The local
  // copy keeps the dialogue alive until OnStop() has returned.
  if (Dialog stopped = std::exchange(current, nullptr)) stopped->OnStop();
}

void DialogManager::StopBubbleTalk() {
  if (IsBubbleTalkNow()) Stop();
}

void DialogManager::Close() {
  TriggerManager::Instance().DialogEvents.Reset();
  // The box has to go, because CanExecuteDialog() holds back ordinary dialogues while it is
  // active.
  if (WidgetManager::Instance().IsActive(DialogWidget::kID)) WidgetManager::Instance().Hide(DialogWidget::kID);
  Stop();
}

void DialogManager::ResetRangeEvents() {
  TriggerManager::Instance().DialogEvents.ResetRangeEvents();
  StopBubbleTalk();
}

// ---- Talkers

void DialogManager::AddTalk(Talk& talk) {
  // A talker that was listed twice under one bit would be offered the same event twice.
  if (std::ranges::count(talks, engine::Ref(&talk)) > 0) return DCon::LogWarning("Skip (@AddTalk)");
  talks.push_back(&talk);
  // The mask is only read here. A talker whose mask changes later has to be removed and added
  // again to be listed under the new bits.
  for (std::size_t bit = 0; bit < eventListeners.size(); bit++) {
    if (HasAny(talk.EventBitMask, EventBits{1 << bit})) eventListeners[bit].push_back(&talk);
  }
}

void DialogManager::RemoveTalk(Talk& talk) {
  // Also clears out references to talkers that no longer exist.
  auto isOver = [&](const engine::Ref<Talk>& one) { return !one || one == &talk; };
  if (std::erase_if(talks, isOver) == 0) return;
  for (auto& listeners : eventListeners) std::erase_if(listeners, isOver);
}

void DialogManager::SpawnSystemTalk() {
  if (sysTalk) return;
  auto* object = engine::SceneObject::New("System Talker");
  object->AddComponent<Identity>();
  sysTalk = object->AddComponent<Talk>();
}
