#pragma once

#include "game/npc/behaviortree/Node.h"
#include "game/npc/dialog/script/EventBits.h"

// The nodes of a dialogue script: its blocks, its groups, and the nodes that talk and wait. Texts are stored as the
// author wrote them. Nodes that only work on variables are in BlackboardNodes.h.
namespace Verbosa {

using BehaviorTree::Context;
using BehaviorTree::FlowControl;
using BehaviorTree::Node;
using BehaviorTree::NodePtr;
using BehaviorTree::SelectorNode;
using BehaviorTree::SequenceNode;

enum class TriggerScope {
  None = 0,
  MyTown = 1,
  FriendTown = 2,
  OtherTown = 4,
  NpcTown = 8,
  ResidentTown = 7,
  Any = 15
};

// clang-format off
enum class WaitProperty {
  Undefined, Range, ID, RefID, InstanceID, Type, Health, GrowthLevel, MessageID, ActionType, Actor, ActorType, ActorID,
  Position, InteriorRefID, WidgetID, Level, GroupID, Weather, HourTime, Tag, MyTown, FriendTown, OtherTown, NpcTown,
  Indoor, Outdoor, Unsettled
};
enum class WaitOperation {
  Equal, NotEqual, StartsWith, NotStartsWith, Greater, GreaterOrEqual, Less, LessOrEqual, IsNotNull, IsTrue, IsFalse,
  InRange
};
// clang-format on
ENUM_NAMES(WaitProperty, Undefined, Range, ID, RefID, InstanceID, Type, Health, GrowthLevel, MessageID, ActionType,
           Actor, ActorType, ActorID, Position, InteriorRefID, WidgetID, Level, GroupID, Weather, HourTime, Tag, MyTown,
           FriendTown, OtherTown, NpcTown, Indoor, Outdoor, Unsettled)
ENUM_NAMES(WaitOperation, Equal, NotEqual, StartsWith, NotStartsWith, Greater, GreaterOrEqual, Less, LessOrEqual,
           IsNotNull, IsTrue, IsFalse, InRange)

// The kinds of events that a trigger waits for, and the conditions that an event must meet.
struct WaitNode final : Node {
  using PropertyType = WaitProperty;
  using OperationType = WaitOperation;
  struct Condition {
    PropertyType Property;
    std::string Value;
    OperationType Operation;
  };

  explicit WaitNode(EventBits mask) : Node("Wait"), EventBitMask(mask) {}
  void AddCondition(PropertyType property, std::string value, OperationType operation);
  std::string ToString() const override;
  FlowControl Execute(Context& context) override;

  const EventBits EventBitMask;
  std::vector<Condition> Conditions;
};

struct RootNode final : SequenceNode {
  RootNode() : SequenceNode("RootNode") { Depth = 0; }
};

// Sets up a talker's variables. Runs each time that the talker loads its scripts.
struct InitializerNode final : SequenceNode {
  InitializerNode() : SequenceNode("Initializer") {}
};

// Tells when a talker starts to talk.
struct TriggerNode : SequenceNode {
  static constexpr int EVENT_PRIORITY_LOW = 0, EVENT_PRIORITY_BELOW_NORMAL = 30, EVENT_PRIORITY_NORMAL = 50,
                       EVENT_PRIORITY_ABOVE_NORMAL = 80, EVENT_PRIORITY_HIGH = 100;
  static constexpr int NO_PERIOD = 0, ALWAYS_RATIO = 100, INFINITE_COUNT = -1;

  explicit TriggerNode(std::string name = "Trigger") : SequenceNode(std::move(name)) {}
  void AddChild(NodePtr child) override;

  TriggerScope Scope = TriggerScope::Any;
  int Priority = 0, Period = NO_PERIOD, Ratio = ALWAYS_RATIO, Count = INFINITE_COUNT;
  int EventPriority = EVENT_PRIORITY_LOW;
  bool Inheritable = false;
  std::shared_ptr<Verbosa::WaitNode> WaitNode;
};

struct QuestNode final : TriggerNode {
  static constexpr int QUEST_TRIGGER_PRIORITY = 100, PRE_QUEST_TRIGGER_PRIORITY = 90;

  QuestNode() : TriggerNode("Quest") {}
  std::string ToString() const override;

  int ID = 0, Phase = 0, Cond = 0;
};

// A node that a jump can lead to.
struct JumpTarget {
  virtual ~JumpTarget() = default;
  std::string ID;
};

// A conversation in the dialogue box.
struct DialogNode final : SequenceNode, JumpTarget {
  DialogNode() : SequenceNode("Dialog") {}

  int Priority = 0;
  std::string Speaker;
  float AutoHide = 0;
  bool TouchHide = true;
};

// A line in a bubble over a character.
struct BubbleTalkNode final : SelectorNode, JumpTarget {
  BubbleTalkNode() : SelectorNode("BubbleTalk") {}

  int Priority = 0;
  std::string Speaker;
  float Timeout = 3;
};

struct SeqNode final : SequenceNode, JumpTarget {
  SeqNode() : SequenceNode("Seq") {}
};

// Runs one of its children, chosen at random.
struct RandNode final : SelectorNode, JumpTarget {
  RandNode() : SelectorNode("Rand") {}
  int GetNextChildIndex(Context& context, bool isFirstTime) override;
};

struct IfNode final : SequenceNode {
  IfNode() : SequenceNode("If") {}
};

struct UntilNode final : SelectorNode {
  UntilNode() : SelectorNode("Until") {}
};

// A node that suspends the run. The run's owner acts on it and then continues the run.
struct SuspendingNode : Node {
  using Node::Node;
  FlowControl Execute(Context& context) override;
};

struct SayNode final : SuspendingNode {
  explicit SayNode(std::string text) : SuspendingNode("Say"), Text(std::move(text)) {}
  const std::string Text;
};

struct EventNode final : SuspendingNode {
  EventNode() : SuspendingNode("Event") {}
  std::string ID, Actor, Param;
};

// A node that finishes the run. The run's owner finds it in `PendingNode`.
struct FinishingNode : Node {
  using Node::Node;
  FlowControl Execute(Context& context) override;
};

struct ContinueNode final : FinishingNode {
  explicit ContinueNode(std::string refID) : FinishingNode("Continue"), RefID(std::move(refID)) {}
  const std::string RefID;
};

struct SpeakNode final : FinishingNode {
  explicit SpeakNode(std::string text) : FinishingNode("Speak"), Text(std::move(text)) {}
  const std::string Text;
};

struct SpeakAndWaitNode final : FinishingNode {
  SpeakAndWaitNode() : FinishingNode("SpeakAndWait") {}
  std::string Text, RefID;
};

struct ChooseNode final : FinishingNode {
  struct Option {
    std::string Label, RefID, EventID, Param, DisableIf;
  };

  ChooseNode() : FinishingNode("Choose") {}
  FlowControl Execute(Context& context) override;

  std::string OriginText;
  std::string Text;  // the question with its references filled in, from the last run
  bool Shuffle = false;
  std::vector<Option> Options;
};

struct LogNode final : Node {
  explicit LogNode(std::string value) : Node("Log"), Value(std::move(value)) {}
  FlowControl Execute(Context& context) override;
  const std::string Value;
};

struct WaitForSecondsNode final : Node {
  explicit WaitForSecondsNode(float seconds) : Node("WaitForSeconds"), Seconds(seconds) {}
  FlowControl Execute(Context& context) override;
  const float Seconds;
};

struct WaitForSignalNode final : Node {
  WaitForSignalNode() : Node("WaitForSignal") {}
  FlowControl Execute(Context& context) override;
};

struct WaitForCharacterStateNode final : Node {
  explicit WaitForCharacterStateNode(std::string state) : Node("WaitForCharacterState"), State(std::move(state)) {}
  FlowControl Execute(Context& context) override;
  const std::string State;
};

}  // namespace Verbosa
