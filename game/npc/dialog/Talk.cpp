/*
 * Holds what one character or object can say, and finds which of its triggers fit an event. Load()
 * collects the scripts for the object's identity, makes a status for each trigger, runs the
 * initializers on a shared Blackboard and registers the talk with DialogManager. HasChance() then
 * filters the triggers, while the range tracking keeps one bubble talk from starting again until
 * the player has gone away. OnDisable() in the town marks the scripts as expired, and the next
 * OnEnable() loads them again.
 */
#include "game/npc/dialog/Talk.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/core/config/GameConfig.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/npc/dialog/DialogStorage.h"
#include "game/npc/dialog/DialogTriggerChecker.h"
#include "game/npc/dialog/DialogTriggerStatus.h"
#include "game/npc/dialog/script/DialogContext.h"
#include "game/npc/variables/Variables.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Npc.h"

#include <algorithm>

static const engine::Declares<Talk> declaredTalk("Talk");

Talk::Talk() : Blackboard(std::make_shared<BehaviorTree::Blackboard>()) {}

void Talk::OnEnable() {
  // This only loads again; the first Load() has to be called from outside.
  if (loaded && resourceExpired) Load();
  // The routine that tracks the player ended when the object became inactive.
  if (isTrackingPlayer) DiscardInRange();
}

void Talk::OnDisable() {
  if (!GameManager::IsTownScene() || !loaded || resourceExpired) return;
  DialogManager::Instance().RemoveTalk(*this);
  resourceExpired = true;
}

// May follow OnDisable(), which has already removed the talk in the town, so RemoveTalk() has to
// accept a talk that is not registered.
void Talk::OnDestroy() { DialogManager::Instance().RemoveTalk(*this); }

void Talk::Load() {
  if (GameManager::IsMapToolMode()) return;
  identity = GetComponent<Identity>();
  actor = GetComponent<PhysicalObject>();
  EventBitMask = EventBits::None;
  resources.clear();
  dialogTriggers.clear();
  Blackboard->Clear();
  lastInRangeBubbleTalk = nullptr;
  LastTalkTime = engine::Clock::Time();
  // If this fails, loaded keeps its value and nothing is registered. An object that merely has no
  // scripts counts as loaded, but is not registered either.
  if (!AddOwnScripts()) return;

  if (!resources.empty()) {
    MakeTriggerStatusList();
    // The variables have to be set after Blackboard->Clear() and before the initializers, which
    // run on the same Blackboard. AddTalk() comes last, when the triggers and EventBitMask are
    // complete.
    SetStaticVariables();
    for (auto& script : resources) {
      for (auto& initializer : script->Initializers) ExecuteInitializerNode(initializer);
    }
    DialogManager::Instance().AddTalk(*this);
  }
  loaded = true;
  resourceExpired = false;
}

bool Talk::AddOwnScripts() {
  InstanceID id = identity ? identity->ID() : InstanceID::InvalidID;
  if (id.Type() == IdentifierType::Avatar) {
    AddDialogResource(id.No() == DataManager::Instance().MyAvatarID ? "Player" : "Friend");
  } else if (id.Type() != IdentifierType::Npc) {
    AddDialogResource(id.Type() == IdentifierType::BrandPet ? "BrandPet" : "System");
  } else if (identity->refID == 0) {
    QCon::LogError("RefID is invalid");
    return false;
  } else if (auto design = Designs().Npc->Item(identity->refID)) {
    for (const std::string& name : design->DialogFiles()) {
      if (!name.empty()) AddDialogResource(name);
    }
  } else {
    QCon::LogError("Cannot find Npc Kivra.Blueprint. RefID={}", identity->refID);
    return false;
  }
  return true;
}

void Talk::AddDialogResource(const std::string& resourceName) {
  DialogStorage& storage = DialogStorage::Instance();
  try {
    auto script = storage.Contains(resourceName) ? storage.GetDialog(resourceName) : storage.Load(resourceName);
    if (script) return resources.push_back(script);
  } catch (const std::invalid_argument& error) {
    QCon::LogError(error.what());
  }
  QCon::LogWarning("Cannot load dialog resource: " + resourceName);
}

void Talk::Refresh() {
  // The new status objects bring the counts back to 0 and start the periods again. The Blackboard
  // keeps its values, and the initializers are not run again.
  if (!loaded || resourceExpired) return;
  DialogManager::Instance().RemoveTalk(*this);
  MakeTriggerStatusList();
  DialogManager::Instance().AddTalk(*this);
}

void Talk::MakeTriggerStatusList() {
  dialogTriggers.clear();
  EventBitMask = EventBits::None;
  for (auto& script : resources) {
    for (auto& trigger : script->Triggers) {
      dialogTriggers.push_back(std::make_shared<DialogTriggerStatus>(trigger));
      EventBitMask = EventBitMask | dialogTriggers.back()->EventBitMask;
    }
  }
  // Higher priorities come first, and equal ones keep the order of the scripts: 1, 5, 5 becomes
  // second, third, first. HasChance() hands on its matches in this order.
  std::ranges::stable_sort(dialogTriggers, std::greater(), &DialogTriggerStatus::Priority);
}

void Talk::SetStaticVariables() {
  Blackboard->SetStaticVar(BVariableName::NpcRef, std::make_shared<NpcRefVariable>());
  SetScriptVariables(*Blackboard);
  Blackboard->SetStaticVar(BVariableName::Perception, std::make_shared<PerceptionVariable>());
  Blackboard->SetStaticVar(BVariableName::NpcMgr, std::make_shared<NpcManagerVariable>());
}

void Talk::ExecuteInitializerNode(std::shared_ptr<Verbosa::InitializerNode> node) {
  using BehaviorTree::FlowControl;
  auto context = Verbosa::DialogExecutor::CreateContext(std::move(node));
  context->Blackboard = Blackboard;
  FlowControl outcome = Verbosa::DialogExecutor::Run(*context);
  // Only Finish is a success. Other outcomes are logged, and Load() goes on with the next
  // initializer.
  if (outcome == FlowControl::Finish) return;
  QCon::LogError("[{}] DialogException : {}", object->Name(),
                 outcome == FlowControl::Exception ? context->Message : "Unexpected flow ctrl=" + ToString(outcome));
}

BehaviorTree::NodePtr Talk::FindNode(BehaviorTree::NodePtr currentRoot, const std::string& refID) const {
  BehaviorTree::NodePtr found;
  // An ID such as #a is looked up, without the #, only inside the Trigger, Dialog or BubbleTalk
  // block around the current node. Other IDs are looked up in this talk's scripts in order, until
  // the first match.
  if (refID.starts_with('#')) {
    auto isBlock = [](const std::string& name) {
      return name == "Trigger" || name == "Dialog" || name == "BubbleTalk";
    };
    while (currentRoot && !isBlock(currentRoot->Name)) currentRoot = currentRoot->Parent();
    found = Verbosa::DialogExecutor::FindNode(currentRoot, refID.substr(1));
  } else {
    for (auto script = resources.begin(); !found && script != resources.end(); ++script) {
      found = Verbosa::DialogExecutor::FindNode((*script)->Root, refID);
    }
  }
  if (!found) QCon::LogError("Cannot find RefID={} in {}'s resources", refID, identity ? identity->GetUIName() : "");
  return found;
}

bool Talk::HasChance(const EventStorage& triggeredEvents, bool onlyForcedTrigger,
                     std::vector<Trigger>& matchedTriggers) {
  // Concerns range events only: with a last talk at 100 and an interval of 5, they are skipped
  // before 105.
  bool isTooSoon =
      DialogManager::Instance().DialogNow() || engine::Clock::Time() < LastTalkTime + GameConfig::Dialog::TalkInterval;
  for (const Trigger& trigger : dialogTriggers) {
    EventBits kind = trigger->EventBitMask;
    if (!HasAny(kind, triggeredEvents.EventBits()) || (isTooSoon && IsRangeEvent(kind))) continue;
    if (trigger == lastInRangeBubbleTalk) continue;
    if (onlyForcedTrigger && trigger->triggerNode->EventPriority < Verbosa::TriggerNode::EVENT_PRIORITY_NORMAL)
      continue;
    if (!DialogTriggerChecker::TestWaitCondition(triggeredEvents, kind, *trigger, *this, false)) continue;
    // Comes last because it makes a random draw, which should count only for triggers that meet
    // the other conditions.
    if (trigger->CanTrigger()) matchedTriggers.push_back(trigger);
  }
  return !matchedTriggers.empty();
}

void Talk::TrackPlayerInRange(Trigger triggerStatus) {
  lastInRangeBubbleTalk = std::move(triggerStatus);
  if (resources.empty()) return;
  const auto& me = DataManager::Instance().MyAvatar;
  playerCharacter = me && me->Character && me->Character->IsPlayer() ? me->Character.Get() : nullptr;
  // A routine that is already running goes on with the new trigger and player, so no second one is
  // started.
  if (!std::exchange(isTrackingPlayer, true)) StartRoutine(TrackingPlayerInRange());
}

engine::Routine Talk::TrackingPlayerInRange() {
  // If one of the two characters is missing, the player counts as far away.
  do {
    co_yield engine::WaitForRealSeconds(GameConfig::Dialog::TalkTrackingInterval);
  } while (playerCharacter && actor &&
           playerCharacter->CurrentGridPos().Distance(actor->CurrentGridPos()) <=
               GameConfig::Dialog::TalkOutOfRangeDistance);
  // Cleared before the event is sent, so that a listener finds the trigger free and can start the
  // tracking again.
  DiscardInRange();
  WorldEventManager::Instance().SendEvent(E_WORLD_EVENT::CHARACTER_PLAYER_OUT_OF_RANGE, {engine::Ref(object)});
}

void Talk::DiscardInRange() {
  lastInRangeBubbleTalk = nullptr;
  isTrackingPlayer = false;
}
