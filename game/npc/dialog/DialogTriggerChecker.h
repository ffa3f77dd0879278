#pragma once

#include "game/npc/EventStorage.h"
#include "game/npc/behaviortree/Values.h"
#include "game/npc/dialog/script/DialogNodes.h"

#include <optional>

class DialogTriggerStatus;
class Talk;

// Decides whether an event is what a trigger waits for. A condition that makes no sense is logged, and does not hold.
namespace DialogTriggerChecker {

using Verbosa::WaitNode;

// What scripts compare an event's ActionType with.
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
  // What the script gets as $Event and $Target, if it was asked for and the event has such things.
  BehaviorTree::VariablePtr eventVar, targetVar;
};

// The first stored event of the mask's kinds that the trigger waits for.
std::optional<Match> TestWaitCondition(const DialogEventStorage& triggeredEvents, EventBits eventMask,
                                       const DialogTriggerStatus& triggerStatus, Talk& speaker, bool getVar);
// A wait for several kinds at once matches nothing.
bool HasMatchingEvent(const WaitNode& waitNode, EventBits eventBit, const EventBase& eventData, Talk& speaker);

// For kinds that nothing raises so far.
bool TestPlayerNearItemEvent(const WaitNode& waitNode, const EventBase& eventData);
bool TestNoPermitActionEvent(const WaitNode& waitNode, const EventBase& eventData);

void PrintError(EventBits eventBit, std::string_view text);

}  // namespace DialogTriggerChecker
