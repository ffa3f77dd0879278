#pragma once

#include "game/npc/EventStorage.h"
#include "game/npc/behaviortree/Values.h"
#include "game/npc/dialog/script/DialogNodes.h"

#include <optional>

class DialogTriggerStatus;
class Talk;

// Decides whether an event is what a trigger waits for. A condition that cannot be read counts as not met.
namespace DialogTriggerChecker {

using Verbosa::WaitNode;

// The names that scripts compare an event's ActionType with.
enum class WorldActionType { TownConfigured, ScenePreparing, SceneChanged };
// clang-format off
enum class CharacterActionType {
  ItemPickedUp, ItemDropped, ItemDonated, GiftReceived, GiftGave, Received, Gave, Arrived, DoorOpened, Encountered,
  Speak, Talk
};
// clang-format on
enum class PlayerActionType { Speak, Talk, StepOnTarget, LevelUp, PhoneAnswered };
enum class UIActionType { ButtonPressed, ActionButtonClicked };
ENUM_NAMES(WorldActionType, TownConfigured, ScenePreparing, SceneChanged)
ENUM_NAMES(CharacterActionType, ItemPickedUp, ItemDropped, ItemDonated, GiftReceived, GiftGave, Received, Gave, Arrived,
           DoorOpened, Encountered, Speak, Talk)
ENUM_NAMES(PlayerActionType, Speak, Talk, StepOnTarget, LevelUp, PhoneAnswered)
ENUM_NAMES(UIActionType, ButtonPressed, ActionButtonClicked)

struct Match {
  EventStorage::Event matchedData;
  // The script's variables $Event and $Target. nullptr if `getVar` was false, or if the event has no such value.
  BehaviorTree::VariablePtr eventVar, targetVar;
};

// Returns the first stored event of the kinds in `eventMask` that the trigger waits for.
std::optional<Match> TestWaitCondition(const DialogEventStorage& triggeredEvents, EventBits eventMask,
                                       const DialogTriggerStatus& triggerStatus, Talk& speaker, bool getVar);
// Returns false if `waitNode` waits for several kinds of events at once.
bool HasMatchingEvent(const WaitNode& waitNode, EventBits eventBit, const EventBase& eventData, Talk& speaker);

// For kinds of events that are not sent so far.
bool TestPlayerNearItemEvent(const WaitNode& waitNode, const EventBase& eventData);
bool TestNoPermitActionEvent(const WaitNode& waitNode, const EventBase& eventData);

void PrintError(EventBits eventBit, std::string_view text);

}  // namespace DialogTriggerChecker
