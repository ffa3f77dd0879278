/*
 * Turns XML into a tree of script nodes under a RootNode. Read() picks a method for each top-level
 * entry, which fills in the entry's attributes and passes it to ReadGroup(). ReadGroup() attaches
 * the node to its parent, then tries each child element first as a leaf and then as a group, and
 * groups call ReadGroup() again. The `entry` bit goes down unchanged through this recursion and
 * decides which elements are allowed. Unknown elements are logged with file and line, and reading
 * goes on with the next one.
 */
#include "game/npc/dialog/script/DialogReader.h"

#include "engine/platform/formats/Ascii.h"
#include "game/foundation/Debug.h"
#include "game/npc/dialog/script/BlackboardNodes.h"

namespace Verbosa {
namespace {

using Xml = XMLReader::XMLNode;

// One bit for each kind of entry, so that a table row can allow several: Event has 2 | 4 | 8 = 14.
// Quests use the trigger bit.
constexpr unsigned kInInitializer = 1, kInTrigger = 2, kInDialog = 4, kInBubble = 8;
constexpr unsigned kAnywhere = kInInitializer | kInTrigger | kInDialog | kInBubble;

std::string NameIn(const Xml& element) { return element.GetAttribute("N", "Name"); }
std::string ValueIn(const Xml& element) { return element.GetAttribute("V", "Value"); }

template <class NodeType>
NodePtr OfText(const Xml& element) {
  return std::make_shared<NodeType>(element.textValue);
}

NodePtr ValueTest(const Xml& element) { return std::make_shared<ValueTestNode>(element.tagName, ValueIn(element)); }

NodePtr Comparison(const Xml& element) {
  return std::make_shared<ComparisonNode>(element.tagName, element.GetAttribute("V1", "Value1"),
                                          element.GetAttribute("V2", "Value2"));
}

template <int kSign, bool kByOne>
NodePtr Counting(const Xml& element) {
  // Inc and Dec store the value "1" and do not read V. Dec thus becomes the value "1" with sign
  // -1, while Subtract keeps its own value with the same sign.
  return std::make_shared<CountingNode>(element.tagName, NameIn(element), kByOne ? "1" : ValueIn(element), kSign);
}

NodePtr Event(const Xml& element) {
  auto node = std::make_shared<EventNode>();
  node->ID = element.GetAttribute("ID");
  node->Actor = element.GetAttribute("Actor");
  node->Param = element.GetAttribute("Param");
  return node;
}

NodePtr SpeakAndWait(const Xml& element) {
  auto node = std::make_shared<SpeakAndWaitNode>();
  node->Text = element.textValue;
  node->RefID = element.GetAttribute("RefID");
  return node;
}

NodePtr WaitForSeconds(const Xml& element) {
  // This call takes one name and a default, so the short name is chosen by hand when it is
  // present. Without either attribute the wait is 1 second.
  return std::make_shared<WaitForSecondsNode>(
      element.GetAttributeAsFloat(element.attributes.contains("V") ? "V" : "Value", 1));
}

// Elements that can be turned into nodes without any checks.
constexpr struct {
  std::string_view element;
  // The entries in which the element may stand. The same name can have several rows if their bits
  // differ.
  unsigned allowed;
  // Has to return a node in every case, since the result is added to the parent unchecked.
  NodePtr (*make)(const Xml&);
} kLeaves[] = {
    {"Unset", kAnywhere, [](const Xml& e) -> NodePtr { return std::make_shared<UnsetNode>(NameIn(e)); }},
    {"Eval", kAnywhere, [](const Xml& e) -> NodePtr { return std::make_shared<EvalNode>(e.GetAttribute("Expr")); }},
    {"Log", kAnywhere, OfText<LogNode>},
    {"IsNull", kAnywhere, ValueTest},
    {"IsNotNull", kAnywhere, ValueTest},
    {"IsTrue", kAnywhere, ValueTest},
    {"IsFalse", kAnywhere, ValueTest},
    {"AreEqual", kAnywhere, Comparison},
    {"AreNotEqual", kAnywhere, Comparison},
    {"Greater", kAnywhere, Comparison},
    {"GreaterOrEqual", kAnywhere, Comparison},
    {"Less", kAnywhere, Comparison},
    {"LessOrEqual", kAnywhere, Comparison},
    {"Add", kAnywhere, Counting<1, false>},
    {"Subtract", kAnywhere, Counting<-1, false>},
    {"Inc", kAnywhere, Counting<1, true>},
    {"Dec", kAnywhere, Counting<-1, true>},
    {"Event", kInTrigger | kInDialog | kInBubble, Event},
    {"Continue", kInTrigger | kInDialog,
     [](const Xml& e) -> NodePtr { return std::make_shared<ContinueNode>(e.GetAttribute("RefID")); }},
    {"S", kInDialog, OfText<SayNode>},
    {"Say", kInDialog, OfText<SayNode>},
    {"S", kInBubble, OfText<SpeakNode>},
    {"Speak", kInBubble, OfText<SpeakNode>},
    {"SpeakAndWait", kInBubble, SpeakAndWait},
    {"WaitForSeconds", kInDialog | kInBubble, WaitForSeconds},
    {"WaitForSignal", kInDialog | kInBubble,
     [](const Xml&) -> NodePtr { return std::make_shared<WaitForSignalNode>(); }},
    {"WaitForCharacterState", kInDialog | kInBubble,
     [](const Xml& e) -> NodePtr { return std::make_shared<WaitForCharacterStateNode>(ValueIn(e)); }},
};

// Names are matched in exact letter case. Resident covers the first three scopes, since 1 + 2 + 4
// = 7.
constexpr std::pair<std::string_view, TriggerScope> kScopes[] = {{"Mine", TriggerScope::MyTown},
                                                                 {"Friend", TriggerScope::FriendTown},
                                                                 {"Other", TriggerScope::OtherTown},
                                                                 {"Npc", TriggerScope::NpcTown},
                                                                 {"Resident", TriggerScope::ResidentTown}};

// Returns the member with this name, in any letter case, or the first member if there is none.
template <class Enum>
Enum MemberNamed(std::string_view name, Enum last) {
  // Needs members numbered from 0 without gaps, and `last` as the final one: a member added after
  // it is not found until the callers pass the new one. In ReadCondition(), an unknown operation
  // becomes Equal and an unknown property becomes Undefined.
  for (int value = 0; value <= static_cast<int>(last); value++) {
    if (engine::Ascii::AreSame(name, ToString(static_cast<Enum>(value)))) return static_cast<Enum>(value);
  }
  return Enum{};
}

void ReadCondition(WaitNode& wait, const Xml& element) {
  wait.AddCondition(MemberNamed(element.GetAttribute("P", "Property"), WaitProperty::Unsettled), ValueIn(element),
                    MemberNamed(element.GetAttribute("Operation"), WaitOperation::InRange));
}

// Events that merely happen around the player have a lower priority than what the player does.
int EventPriorityOf(EventBits mask) {
  // Compares the whole mask, not its bits, so a mask equal to none of these cases gets 50, even if
  // it contains one of the events.
  switch (mask) {
    case EventBits::PlayerInRange:
    case EventBits::PlayerOutOfRange:
      return TriggerNode::EVENT_PRIORITY_LOW;
    case EventBits::PlayerNearItem:
    case EventBits::PlayerNearPlant:
    case EventBits::PlayerNearBuilding:
      return TriggerNode::EVENT_PRIORITY_BELOW_NORMAL;
    default:
      return TriggerNode::EVENT_PRIORITY_NORMAL;
  }
}

std::string EnclosingEntry(const Xml& element) {
  // Starts at the parent and stops at the nearest entry, so a top-level element gives an empty
  // string. The results begin with a space because the caller appends them directly to the tag
  // name.
  for (const Xml* entry = element.parentNode; entry; entry = entry->parentNode) {
    const std::string& tag = entry->tagName;
    std::string id = entry->GetAttribute("ID");
    if (tag == "Quest") return fmt::format(" of QuestNode (ID={}, Phase={})", id, entry->GetAttribute("Phase"));
    if (tag == "Trigger") return fmt::format(" of TriggerNode (EventID={})", entry->GetAttribute("EventID"));
    if (tag == "Dialog") return fmt::format(" of DialogNode (ID={})", id);
    if (tag == "Bubble" || tag == "BubbleTalk") return fmt::format(" of BubbleTalkNode (ID={})", id);
  }
  return "";
}

template <class NodeType>
std::shared_ptr<NodeType> WithID(const Xml& element) {
  auto node = std::make_shared<NodeType>();
  node->ID = element.GetAttribute("ID");
  return node;
}

}  // namespace

void DialogReader::Read(std::string_view xmlData, std::shared_ptr<RootNode>& root) {
  // The nodes keep their own strings, so this reader may end with the call.
  XMLReader reader;
  reader.Parse(xmlData);
  Read(reader, root);
}

void DialogReader::Read(const XMLReader& reader, std::shared_ptr<RootNode>& root) {
  // An existing root is kept and the new entries are added to it, so several files can be read
  // into one tree.
  if (!root) root = std::make_shared<RootNode>();
  for (auto& entry : reader.GetRootNode().children) {
    const std::string& tag = entry->tagName;
    if (tag == "Initializer") {
      CreateInitializerNode(*root, *entry);
    } else if (tag == "Trigger") {
      CreateTriggerNode(*root, *entry);
    } else if (tag == "Quest") {
      CreateQuestNode(*root, *entry);
    } else if (tag == "Dialog") {
      CreateDialogNode(*root, *entry);
    } else if (tag == "Bubble" || tag == "BubbleTalk") {
      CreateBubbleTalkNode(*root, *entry);
    } else {
      PrintUnknownNode(*entry, "Read");
    }
  }
}

void DialogReader::CreateInitializerNode(Node& root, const Element& element) {
  ReadGroup(root, std::make_shared<InitializerNode>(), element, kInInitializer);
}

void DialogReader::CreateTriggerNode(Node& root, const Element& element) {
  auto trigger = std::make_shared<TriggerNode>();
  trigger->Inheritable = element.GetAttributeAsBool("Inherit");
  trigger->Priority = element.GetAttributeAsInt("Priority");
  if (!ReadTrigger(root, trigger, element)) QCon::LogWarning(At(element, "Skipped a Quest has no Wait!"));
}

void DialogReader::CreateQuestNode(Node& root, const Element& element) {
  auto quest = std::make_shared<QuestNode>();
  // Has to be set before ReadTrigger(), which replaces the scope only when the attribute holds a
  // known name. A plain trigger starts from Any instead.
  quest->Scope = TriggerScope::MyTown;
  quest->ID = element.GetAttributeAsInt("ID");
  quest->Phase = element.GetAttributeAsInt("Phase");
  quest->Cond = element.GetAttributeAsInt("Cond");
  // Phase 0 gives 90, and any other phase gives 100. Unlike plain triggers, quests do not read a
  // Priority attribute.
  quest->Priority = quest->Phase != 0 ? QuestNode::QUEST_TRIGGER_PRIORITY : QuestNode::PRE_QUEST_TRIGGER_PRIORITY;
  if (ReadTrigger(root, quest, element)) return;
  QCon::LogWarning(At(element, fmt::format("Skipped a Quest has no Wait! Q={} P={}", quest->ID, quest->Phase)));
}

// Reads what triggers and quests share. Returns false if the trigger has no Wait among its own
// children. It is then no longer in the root, and the caller logs the warning.
bool DialogReader::ReadTrigger(Node& root, const std::shared_ptr<TriggerNode>& trigger, const Element& element) {
  for (auto& [name, scope] : kScopes) {
    if (element.GetAttribute("Scope") == name) trigger->Scope = scope;
  }
  trigger->Period = element.GetAttributeAsInt("Period", TriggerNode::NO_PERIOD);
  trigger->Ratio = element.GetAttributeAsInt("Ratio", TriggerNode::ALWAYS_RATIO);
  trigger->Count = element.GetAttributeAsInt("Count", TriggerNode::INFINITE_COUNT);
  // TriggerNode::AddChild() fills in `WaitNode` during this call, so everything that depends on it
  // comes afterwards.
  ReadGroup(root, trigger, element, kInTrigger);
  if (!trigger->WaitNode) {
    // ReadGroup() has already attached the trigger, so it has to be taken out again. A Wait inside
    // an If or another group does not count, since it was added to that group and not to the
    // trigger.
    root.RemoveChild(trigger);
    return false;
  }
  trigger->EventPriority = EventPriorityOf(trigger->WaitNode->EventBitMask);
  return true;
}

void DialogReader::CreateDialogNode(Node& root, const Element& element) {
  auto dialog = WithID<DialogNode>(element);
  dialog->Priority = element.GetAttributeAsInt("Priority");
  dialog->Speaker = element.GetAttribute("Speaker");
  dialog->AutoHide = element.GetAttributeAsFloat("AutoHide");
  dialog->TouchHide = element.GetAttributeAsBool("TouchHide", true);
  ReadGroup(root, dialog, element, kInDialog);
}

void DialogReader::CreateBubbleTalkNode(Node& root, const Element& element) {
  auto bubble = WithID<BubbleTalkNode>(element);
  bubble->Priority = element.GetAttributeAsInt("Priority");
  bubble->Speaker = element.GetAttribute("Speaker");
  // The node's own default of 3 is passed as the fallback, so it is defined in one place.
  bubble->Timeout = element.GetAttributeAsFloat("Timeout", bubble->Timeout);
  ReadGroup(root, bubble, element, kInBubble);
}

void DialogReader::ReadGroup(Node& parent, const NodePtr& group, const Element& element, EntryKind entry) {
  parent.AddChild(group);
  for (auto& child : element.children) {
    if (CreateLeafNodes(*group, *child, entry) || CreateGroupNodes(*group, *child, entry)) continue;
    PrintUnknownNode(*child, "Create" + group->Name + "Node");
  }
}

bool DialogReader::CreateLeafNodes(Node& parent, const Element& element, EntryKind entry) {
  for (auto& leaf : kLeaves) {
    // An S in a bubble (8) passes over the dialog row, as 4 & 8 is 0, and stops at the SpeakNode
    // row. An S in a trigger (2) fits no row and is reported as unknown.
    if (leaf.element != element.tagName || !(leaf.allowed & entry)) continue;
    parent.AddChild(leaf.make(element));
    return true;
  }
  if (element.tagName == "Set") {
    CreateSetNode(parent, element);
  } else if (element.tagName == "Wait" && (entry & (kInTrigger | kInDialog))) {
    CreateWaitNode(parent, element);
  } else if (element.tagName == "Choose" && entry == kInDialog) {
    CreateChooseNode(parent, element);
  } else {
    return false;
  }
  // Also true when a method above has logged and dropped the element, so ReadGroup() does not
  // report it a second time as unknown.
  return true;
}

bool DialogReader::CreateGroupNodes(Node& parent, const Element& element, EntryKind entry) {
  const std::string& tag = element.tagName;
  NodePtr group;
  if (tag == "If" || tag == "Until") {
    group = tag == "If" ? NodePtr(std::make_shared<IfNode>()) : std::make_shared<UntilNode>();
    // An invalid Out is only logged: the group is kept and its children are still read.
    if (std::string out = element.GetAttribute("Out", {}, "None"); !Parse(out, group->OutModifier)) {
      QCon::LogError(At(element, fmt::format("Unknown attribute value (@Create{0}Node): Out={1} of {0}", tag, out)));
    }
  } else if (tag == "Rand") {
    group = WithID<RandNode>(element);
  } else if (tag == "Seq" && entry == kInDialog) {
    group = WithID<SeqNode>(element);
  } else {
    return false;
  }
  // Passes on the bit of the top-level entry, so a Say in an If in a bubble is as unknown as one
  // directly in the bubble.
  ReadGroup(parent, group, element, entry);
  return true;
}

void DialogReader::CreateWaitNode(Node& parent, const Element& element) {
  std::string eventID = element.GetAttribute("EventID");
  // Even a Set in front of a Wait causes the Wait to be dropped, while an unknown element does
  // not, since it adds no child. If this leaves a trigger without a Wait, ReadTrigger() removes
  // the whole trigger.
  if (parent.GetChildCount() > 0) {
    return QCon::LogWarning(At(element, "Skipped a Wait is not the first child in Trigger. EventID=" + eventID));
  }
  if (eventID.empty()) return QCon::LogError(At(element, "WaitNode is required EventID attribute."));
  std::optional<EventBits> mask = ParseEventMask(eventID);
  if (!mask) return QCon::LogError(At(element, "No matched EventID=" + eventID));

  auto wait = std::make_shared<WaitNode>(*mask);
  // One condition can stand on the Wait itself. It comes before those of the Cond elements in
  // `Conditions`.
  if (!element.GetAttribute("P", "Property").empty()) ReadCondition(*wait, element);
  parent.AddChild(wait);
  for (auto& child : element.children) {
    if (child->tagName == "Cond") {
      ReadCondition(*wait, *child);
    } else {
      QCon::LogError(At(*child, "Unknown node (@CreateWaitNode): " + child->tagName));
    }
  }
}

void DialogReader::CreateChooseNode(Node& parent, const Element& element) {
  auto choose = std::make_shared<ChooseNode>();
  choose->Shuffle = element.GetAttributeAsBool("Shuffle");
  for (auto& child : element.children) {
    if (child->tagName == "S" || child->tagName == "Say") {
      // If there are several, the last one stays.
      choose->OriginText = child->textValue;
    } else if (child->tagName == "Option") {
      // The order has to be that of Option's fields. All five are strings, so a swap would compile
      // unnoticed.
      choose->Options.push_back({child->textValue, child->GetAttribute("RefID"), child->GetAttribute("EventID"),
                                 child->GetAttribute("Param"), child->GetAttribute("DisableIf")});
    } else {
      PrintUnknownNode(*child, "CreateChooseNode");
    }
  }
  parent.AddChild(choose);
}

void DialogReader::CreateSetNode(Node& parent, const Element& element) {
  using BehaviorTree::BType;
  std::optional<BType> kind;
  if (std::string type; element.TryGetAttribute("Type", type)) {
    // emplace() gives Parse() a value to fill in, so it has to run before the comparisons. They
    // accept the types from Bool to Reference, so the order of BType's members matters here. For a
    // bad type, no node is added.
    if (!Parse(type, kind.emplace()) || kind < BType::Bool || kind > BType::Reference) {
      return QCon::LogError(At(element, "Unsupported type. (@CreateSetNode): Type=" + type));
    }
  }
  parent.AddChild(std::make_shared<SetNode>(NameIn(element), ValueIn(element), kind));
}

std::string DialogReader::At(const Element& element, std::string_view message) const {
  return fmt::format("{} [{}, line {}]", message, filename_, element.line);
}

// `funcName` is a label for the message and need not be a real method: ReadGroup() builds it from
// the group's name. A Foo in an If in dialog 5 gives "Unknown node (@CreateIfNode): Foo of
// DialogNode (ID=5)", followed by the file and line.
void DialogReader::PrintUnknownNode(const Element& element, std::string_view funcName) const {
  QCon::LogError(
      At(element, fmt::format("Unknown node (@{}): {}{}", funcName, element.tagName, EnclosingEntry(element))));
}

}  // namespace Verbosa
