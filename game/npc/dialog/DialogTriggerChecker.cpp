/*
 * Tests stored events against the conditions of a script's wait node. TestWaitCondition goes
 * through the events, and HasMatchingEvent picks the test by the kind that the node waits for.
 * Events about actions are first reduced to a Deed, which is then compared with each condition.
 * All conditions must hold, so a node without conditions is usually content with the kind of event
 * alone. A test answers with a Verdict, which is empty for an unknown property, and the number
 * parsers throw Unreadable; AllHold and AllHoldOfDeed turn both into a condition that is not met.
 */
#include "game/npc/dialog/DialogTriggerChecker.h"

#include "engine/platform/time/Clock.h"
#include "game/characters/CharacterBase.h"
#include "game/data/DataManager.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/Debug.h"
#include "game/interaction/TargetActionBase.h"
#include "game/npc/EventParameters.h"
#include "game/npc/dialog/DialogTriggerStatus.h"
#include "game/npc/dialog/Talk.h"
#include "game/npc/variables/Variables.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/Identity.h"
#include "schema/design/Level.h"

#include <algorithm>
#include <ranges>

namespace DialogTriggerChecker {
namespace {

using EventParameters::Is;
using EventParameters::ObjectAt;
using EventParameters::ValueAt;
using Condition = WaitNode::Condition;
using Operation = Verbosa::WaitOperation;
using Property = Verbosa::WaitProperty;

// Thrown if a condition's value is not of the type that its property needs.
struct Unreadable {};

// Throws instead of returning a default, so that a typing error in a script cannot pass for a
// condition on the number 0.
template <class Number>
Number NumberIn(std::string_view text) {
  Number number{};
  if (!TryParseNumber(text, number)) throw Unreadable();
  return number;
}

// Reads a list such as "22,6". The number of parts must be exactly `count`, so callers may index
// the result without a check. An empty text has no parts and throws too.
template <class Number>
std::vector<Number> NumbersIn(std::string_view text, std::size_t count) {
  std::vector<Number> numbers;
  for (auto part : std::views::split(text, ',')) numbers.push_back(NumberIn<Number>({part.begin(), part.end()}));
  if (numbers.size() != count) throw Unreadable();
  return numbers;
}

// ---- Comparisons

bool Unsuited(Operation operation, std::string_view type) {
  QCon::LogWarning("Not implemented operation for {}type: {}", type, ToString(operation));
  return false;
}

bool TestOperation(Operation operation, std::string_view a, std::string_view b) {
  if (operation == Operation::Equal || operation == Operation::NotEqual) {
    // NotEqual is the same comparison with the result turned round: if a and b differ, false ==
    // false gives true.
    return (a == b) == (operation == Operation::Equal);
  }
  if (operation == Operation::StartsWith || operation == Operation::NotStartsWith) {
    return a.starts_with(b) == (operation == Operation::StartsWith);
  }
  return Unsuited(operation, "string ");
}

template <std::signed_integral Number>
bool TestOperation(Operation operation, Number a, Number b) {
  // All six results are computed first and the one for the operation is picked. An operation that
  // is not in the table is logged and counts as not met.
  const std::pair<Operation, bool> results[] = {{Operation::Equal, a == b},  {Operation::NotEqual, a != b},
                                                {Operation::Greater, a > b}, {Operation::GreaterOrEqual, a >= b},
                                                {Operation::Less, a < b},    {Operation::LessOrEqual, a <= b}};
  for (auto [known, result] : results) {
    if (known == operation) return result;
  }
  return Unsuited(operation, sizeof(Number) == 8 ? "long " : "int ");
}

bool TestOperation(Operation operation, engine::Vector2 place, engine::Vector2 middle, float radius) {
  if (operation == Operation::InRange) return engine::Distance(place, middle) <= radius;
  if (operation != Operation::Equal) return Unsuited(operation, "position ");
  return std::trunc(place.x) == std::trunc(middle.x) && std::trunc(place.y) == std::trunc(middle.y);
}

// There is no second value to compare with, so Equal means the same as IsTrue.
bool TestOperation(Operation operation, bool value) {
  if (operation == Operation::Equal || operation == Operation::IsTrue) return value;
  return operation == Operation::IsFalse ? !value : Unsuited(operation, "bool ");
}

bool TestOperation(Operation operation, const CharacterBase* a, const CharacterBase* b) {
  if (operation != Operation::Equal && operation != Operation::NotEqual) return Unsuited(operation, "");
  return (a == b) == (operation == Operation::Equal);
}

// ---- Conditions

// The result of a condition's test. Empty if the test does not know the property.
using Verdict = std::optional<bool>;

// Indoor and Outdoor ignore the condition's operation. Properties that are not about the place
// give an empty Verdict, which leaves it to the caller to report them.
Verdict TestWhereabouts(const Condition& condition) {
  const DataManager& data = DataManager::Instance();
  switch (condition.Property) {
    case Property::MyTown:
      return TestOperation(condition.Operation, data.IsInMyTown());
    case Property::FriendTown:
      return TestOperation(condition.Operation, !data.IsInMyTown());
    case Property::Indoor:
      return !data.IsOutdoor();
    case Property::Outdoor:
      return data.IsOutdoor();
    default:
      return {};
  }
}

Verdict TestHourAndWhereabouts(const Condition& condition) {
  if (condition.Property != Property::HourTime) return TestWhereabouts(condition);
  auto span = NumbersIn<std::int32_t>(condition.Value, 2);
  int hour = engine::Clock::LocalNow().Hour();
  // A span within one day includes both ends, so "8,12" holds at 12. A span past midnight leaves
  // out its last hour: "22,6" holds from 22 to 23 and from 0 to 5.
  return span[0] <= span[1] ? hour >= span[0] && hour <= span[1] : hour >= span[0] || hour < span[1];
}

// Stops at the first condition that is not met. An unknown property is logged, whereas an
// unreadable value fails without a message.
template <class Test>
bool AllHold(const WaitNode& wait, Test test) {
  return std::ranges::all_of(wait.Conditions, [&](const Condition& condition) {
    try {
      Verdict verdict = test(condition);
      if (!verdict) PrintError(wait.EventBitMask, "Property=" + ToString(condition.Property));
      return verdict.value_or(false);
    } catch (const Unreadable&) {
      return false;
    }
  });
}

// For events with only one property that can be tested.
template <class Test>
bool AllHold(const WaitNode& wait, Property only, Test test) {
  return AllHold(wait, [&](const Condition& one) { return one.Property == only ? Verdict(test(one)) : Verdict(); });
}

bool TestPlayerInRangeEvent(const WaitNode& wait, const EventBase& event) {
  constexpr float kUsualRange = 5;
  auto distance = ValueAt<float>(event, 1);
  // The usual range applies just to a node without conditions. Once there is a condition, even one
  // on the hour alone, the distance is limited by a Range condition or not at all.
  if (wait.Conditions.empty()) return distance <= kUsualRange;
  return AllHold(wait, [&](const Condition& condition) -> Verdict {
    if (condition.Property == Property::Range) return NumberIn<float>(condition.Value) >= distance;
    return TestHourAndWhereabouts(condition);
  });
}

// Events may carry an ID as a number or as text. Numbers are written out, so that 42 can be
// compared with the "42" of a script.
std::string TextAt(const EventBase& event, int index) {
  if (auto* number = event.GetParam<std::int32_t>(index)) return std::to_string(*number);
  if (auto* number = event.GetParam<std::int64_t>(index)) return std::to_string(*number);
  return ValueAt<std::string>(event, index);
}

// ---- Actions

// Something that somebody has done, and one further property that the event tells.
struct Deed {
  // Must stay implicit, because functions such as WorldDeed return a bare enum value as their
  // Deed. The lambda captures nothing and so converts to a plain function pointer, which remembers
  // how to parse names of this Enum without making Deed itself a template.
  template <class Enum>
  Deed(Enum type, Property detail = Property::Undefined, std::string text = {}, std::int32_t number = 0)
      : type(ToString(type)),
        typeNumber(static_cast<int>(type)),
        isType([](std::string_view name) {
          Enum parsed{};
          return Parse(name, parsed);
        }),
        detail(detail),
        text(std::move(text)),
        number(number) {}

  std::string type;
  int typeNumber;
  bool (*isType)(std::string_view name);
  Property detail;
  std::string text;
  std::int32_t number;
};

// An ActionType may be given by name or by number: PhoneAnswered is also 4, its place in
// PlayerActionType. Reordering the enums would therefore change what numeric conditions mean. A
// value that is neither a name nor a number throws Unreadable.
Verdict TestDeed(const Deed& deed, const Condition& condition) {
  if (condition.Property == Property::ActionType) {
    if (deed.isType(condition.Value)) return condition.Value == deed.type;
    return NumberIn<std::int32_t>(condition.Value) == deed.typeNumber;
  }
  // The second check keeps a deed without a detail from matching a condition whose property is
  // itself Undefined.
  if (condition.Property != deed.detail || deed.detail == Property::Undefined) return {};
  if (deed.detail == Property::Tag) return TestOperation(condition.Operation, deed.text, condition.Value);
  if (deed.detail == Property::WidgetID) return condition.Value == deed.text;
  // What remains are the numeric details Level, RefID and GroupID. They are tested for equality,
  // whatever the operation says.
  return NumberIn<std::int32_t>(condition.Value) == deed.number;
}

// Works like AllHold, but logs unreadable values as well.
template <class Test>
bool AllHoldOfDeed(const WaitNode& wait, Test test) {
  return std::ranges::all_of(wait.Conditions, [&](const Condition& condition) {
    std::string property = ToString(condition.Property);
    try {
      if (Verdict verdict = test(condition)) return *verdict;
      QCon::LogError("[Dialog] Undefine property: EventBit={} Property={}{}", EventMaskNames(wait.EventBitMask),
                     property, wait.EventBitMask == EventBits::WorldAction ? " Value=" + condition.Value : "");
    } catch (const Unreadable&) {
      PrintError(wait.EventBitMask, property + "=" + condition.Value);
    }
    return false;
  });
}

bool TestAction(const WaitNode& wait, const std::optional<Deed>& deed, bool knowsWhereabouts) {
  return deed && AllHoldOfDeed(wait, [&](const Condition& condition) {
           Verdict verdict = TestDeed(*deed, condition);
           // The place is tried after the deed has disowned the property. Where knowsWhereabouts
           // is false, as for UIAction, a condition on the place is reported as unknown.
           return verdict || !knowsWhereabouts ? verdict : TestWhereabouts(condition);
         });
}

std::optional<Deed> WorldDeed(const EventBase& event) {
  if (Is(event, E_WORLD_EVENT::TOWN_CONFIGURED)) return WorldActionType::TownConfigured;
  if (Is(event, E_WORLD_EVENT::SCENE_PREPARING)) return WorldActionType::ScenePreparing;
  if (Is(event, E_WORLD_EVENT::SCENE_CHANGED)) return WorldActionType::SceneChanged;
  return {};
}

std::optional<Deed> PlayerDeed(const EventBase& event) {
  using enum PlayerActionType;
  if (Is(event, E_WORLD_EVENT::PLAYER_SPEAK)) return Deed(Speak, Property::Tag, TextAt(event, 0));
  if (Is(event, E_WORLD_EVENT::PLAYER_LEVEL_UP)) {
    return Deed(LevelUp, Property::Level, {}, ValueAt<std::int16_t>(event, 0));
  }
  if (Is(event, E_WORLD_EVENT::PLAYER_PHONE_ANSWERED)) {
    auto refID = ValueAt<std::int32_t>(event, 0);
    // A call without a positive RefID is identified by its tag. With a RefID of 12 a condition on
    // RefID can be tested and one on Tag is unknown; with 0 it is the other way round.
    return Deed(PhoneAnswered, refID < 1 ? Property::Tag : Property::RefID, TextAt(event, 2), refID);
  }
  auto* character = ObjectAt<CharacterBase>(event, 0);
  // Other characters can step on targets too, but that is no deed of the player.
  if (Is(event, E_WORLD_EVENT::PLAYER_STEP_ON_TARGET) && character && character->IsPlayer()) {
    return Deed(StepOnTarget, Property::GroupID, {}, ValueAt<std::int32_t>(event, 1));
  }
  return {};
}

std::optional<Deed> InterfaceDeed(const EventBase& event) {
  if (Is(event, E_WIDGET_EVENT::BUTTON_PRESSED)) {
    return Deed(UIActionType::ButtonPressed, Property::WidgetID, TextAt(event, 1));
  }
  auto action = ValueAt<std::shared_ptr<ITargetAction>>(event, 0);
  if (!action || !Is(event, E_WIDGET_EVENT::USER_ACTION_BUTTON_CLICKED)) return {};
  // The name of the action's button serves as the WidgetID, so scripts can treat both kinds of
  // buttons alike.
  return Deed(UIActionType::ActionButtonClicked, Property::WidgetID, NameOf(action->ButtonID()));
}

std::optional<Deed> CharacterDeed(const EventBase& event) {
  if (Is(event, E_WORLD_EVENT::CHARACTER_GAVE)) return CharacterActionType::Gave;
  if (Is(event, E_WORLD_EVENT::CHARACTER_RECEIVED)) return CharacterActionType::Received;
  if (Is(event, E_WORLD_EVENT::CHARACTER_ARRIVED)) return CharacterActionType::Arrived;
  if (Is(event, E_WORLD_EVENT::CHARACTER_DOOR_OPENED)) return CharacterActionType::DoorOpened;
  if (Is(event, E_WORLD_EVENT::CHARACTER_SPEAK)) {
    return Deed(CharacterActionType::Speak, Property::Tag, TextAt(event, 1));
  }
  if (Is(event, E_WORLD_EVENT::CHARACTER_TALK)) return Deed(CharacterActionType::Talk, Property::Tag, TextAt(event, 1));
  return {};
}

Verdict TestActor(const Condition& condition, const InstanceID& actorID, const CharacterBase* actor, Talk& speaker) {
  BehaviorTree::Blackboard& blackboard = *speaker.Blackboard;
  switch (condition.Property) {
    case Property::Actor: {
      // Compares identities, not pointers, so it also works for a talk event, which brings an ID.
      // The operation is ignored.
      if (condition.Value == "Self") return speaker.identity && speaker.identity->ID() == actorID;
      BehaviorTree::ValuePtr value = blackboard.GetReferenceFromExpr(condition.Value);
      auto named = std::dynamic_pointer_cast<CharacterVariable>(value ? value->GetReference() : nullptr);
      // If the expression does not lead to a character variable, the condition is not met, even
      // with NotEqual.
      return named && TestOperation(condition.Operation, named->Character.Get(), actor);
    }
    case Property::ActorType:
      return TestOperation(condition.Operation, ::ToString(actorID.Type()), condition.Value);
    case Property::ActorID: {
      auto id = blackboard.GetLongFromExpr(condition.Value);
      if (!id) throw Unreadable();
      return TestOperation(condition.Operation, actorID.No(), id->Value);
    }
    case Property::Position: {
      // The value is the middle and the radius, such as "10,4,2.5" for a circle of 2.5 around (10,
      // 4).
      auto circle = NumbersIn<float>(condition.Value, 3);
      return actor && TestOperation(condition.Operation, actor->currentPosition, {circle[0], circle[1]}, circle[2]);
    }
    case Property::InteriorRefID: {
      // 0 asks for an actor outdoors. Another number asks for one indoors whose object is active.
      bool wantsOutdoors = NumberIn<std::int32_t>(condition.Value) == 0;
      return actor && actor->isOutdoor == wantsOutdoors && (wantsOutdoors || actor->object->IsActive());
    }
    default:
      return TestWhereabouts(condition);
  }
}

bool TestCharacterActionEvent(const WaitNode& wait, const EventBase& event, Talk& speaker) {
  std::optional<Deed> deed = CharacterDeed(event);
  bool isTalk = Is(event, E_WORLD_EVENT::CHARACTER_TALK);
  const CharacterBase* actor = ObjectAt<CharacterBase>(event, 0);
  // A talk event names its actor by InstanceID, so it may go on without a character. Other events
  // need a character with an identity, because the ID is read from it next.
  if (!deed || (!isTalk && (!actor || !actor->identity()))) return false;
  InstanceID actorID = isTalk ? ValueAt<InstanceID>(event, 0) : actor->identity()->ID();

  bool namesActor = false;
  bool holds = AllHoldOfDeed(wait, [&](const Condition& condition) -> Verdict {
    Property property = condition.Property;
    // Handled before TestDeed, so that the operation counts: with NotEqual a script can wait for
    // anything but a Talk. Numbers are not accepted here, just names.
    if (property == Property::ActionType) return TestOperation(condition.Operation, deed->type, condition.Value);
    namesActor |= property == Property::Actor || property == Property::ActorType || property == Property::ActorID;
    Verdict verdict = TestDeed(*deed, condition);
    return verdict ? verdict : TestActor(condition, actorID, actor, speaker);
  });
  // If no condition says whose action it is, it must be the speaker's own; talk events are exempt.
  // namesActor is complete by now whenever holds is true, since the loop stops early only on a
  // failure.
  return holds && (isTalk || namesActor || actor->object == speaker.object);
}

// The parameters are read by the kind of event, so `match` must already hold an event of that
// kind. TimedOut and ChatMessage fill just targetVar, SpeakMessage fills both variables, and other
// kinds leave them null.
void MakeVariables(EventBits kind, Match& match) {
  const EventBase& event = *match.matchedData;
  if (kind == EventBits::TimedOut) {
    if (auto value = ValueAt<BehaviorTree::ValuePtr>(event, 1)) match.targetVar = value->GetReference();
  } else if (kind == EventBits::SpeakMessage) {
    match.eventVar = std::make_shared<SpeakMessageEventVariable>(TextAt(event, 0));
    match.targetVar = ValueAt<BehaviorTree::VariablePtr>(event, 1);
  } else if (kind == EventBits::ChatMessage) {
    match.targetVar = std::make_shared<BehaviorTree::PrimitiveVariable>(BehaviorTree::MakeString(TextAt(event, 1)));
  }
}

}  // namespace

void PrintError(EventBits eventBit, std::string_view text) {
  QCon::LogError("[Dialog] Invalid parameter: EventBit={} {}", EventMaskNames(eventBit), text);
}

std::optional<Match> TestWaitCondition(const DialogEventStorage& triggeredEvents, EventBits eventMask,
                                       const DialogTriggerStatus& triggerStatus, Talk& speaker, bool getVar) {
  // The trigger node must have a WaitNode, as it is dereferenced without a check.
  const WaitNode& wait = *triggerStatus.triggerNode->WaitNode;
  for (auto& [kind, event] : triggeredEvents.Select(eventMask)) {
    if (!HasMatchingEvent(wait, kind, *event, speaker)) continue;
    Match match{event};
    // Done after the match, so that no variables are created for events that are turned down.
    if (getVar) MakeVariables(wait.EventBitMask, match);
    return match;
  }
  return {};
}

// Just Click and PlayerOutOfRange compare `eventBit` with the node's kind. The other cases read
// the parameters as the node's kind lays them out, so the caller has to pass events of that kind.
bool HasMatchingEvent(const WaitNode& wait, EventBits eventBit, const EventBase& event, Talk& speaker) {
  // During the tutorial and in cinematic mode, clicks and the range events PlayerInRange and
  // PlayerOutOfRange are ignored. PlayerApproached still counts.
  auto isPlayerLed = [] {
    const UIManager& ui = UIManager::Instance();
    return ui.GetCurrentState() == UIState::Tutorial || ui.IsCinematicMode();
  };
  bool isAboutSpeaker = ObjectAt<engine::SceneObject>(event, 0) == speaker.object;
  switch (wait.EventBitMask) {
    case EventBits::Click:
    case EventBits::PlayerOutOfRange:
      return !isPlayerLed() && eventBit == wait.EventBitMask && isAboutSpeaker;
    case EventBits::PlayerApproached:
      return isAboutSpeaker && AllHold(wait, TestHourAndWhereabouts);
    case EventBits::PlayerInRange:
      return !isPlayerLed() && TestPlayerInRangeEvent(wait, event);
    case EventBits::TimedOut:
      return AllHold(wait, Property::ID, [&](auto& one) { return one.Value == TextAt(event, 0); });
    case EventBits::SpeakMessage:
      return AllHold(wait, Property::MessageID,
                     [&](auto& one) { return TestOperation(one.Operation, TextAt(event, 0), one.Value); });
    // Conditions are not looked at: each chat message matches.
    case EventBits::ChatMessage:
      return true;
    case EventBits::WidgetActivated:
    case EventBits::WidgetDeactivated:
      return AllHold(wait, Property::WidgetID, [&](auto& one) { return one.Value == TextAt(event, 1); });
    case EventBits::WorldAction:
      return TestAction(wait, WorldDeed(event), true);
    case EventBits::PlayerAction:
      return TestAction(wait, PlayerDeed(event), true);
    case EventBits::CharacterAction:
      return TestCharacterActionEvent(wait, event, speaker);
    case EventBits::UIAction:
      return TestAction(wait, InterfaceDeed(event), false);
    // A mask of several bits equals none of the cases and ends up here.
    default:
      return false;
  }
}

bool TestPlayerNearItemEvent(const WaitNode& wait, const EventBase& event) {
  auto* item = ObjectAt<engine::SceneObject>(event, 0);
  const Identity* identity = item ? item->GetComponent<Identity>() : nullptr;
  return AllHold(wait, [&](const Condition& condition) -> Verdict {
    if (condition.Property == Property::Range) return NumberIn<float>(condition.Value) >= ValueAt<float>(event, 1);
    if (condition.Property != Property::ID) return {};
    // An item without an Identity cannot meet a condition on its ID, whatever the operation.
    return identity && TestOperation(condition.Operation, identity->refID, NumberIn<std::int32_t>(condition.Value));
  });
}

bool TestNoPermitActionEvent(const WaitNode& wait, const EventBase& event) {
  auto action = ValueAt<Kivra::Blueprint::PermitActionType>(event, 0);
  // Conditions on other properties are passed over as if met, without a message, unlike in
  // AllHold.
  return std::ranges::all_of(wait.Conditions, [&](const Condition& condition) {
    return condition.Property != Property::ActionType || condition.Value == NameOf(action);
  });
}

}  // namespace DialogTriggerChecker
