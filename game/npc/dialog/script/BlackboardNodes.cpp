/*
 * Lets scripts change and test the variables of a blackboard. An Execute ends with a true or false
 * result, or with an exception that carries a message. The parser keeps the last resolved
 * expression, so whatever is needed from one has to be fetched before the next Resolve. Operators
 * does the counting and comparing, and Conclude turns its three-way result into that of the node.
 */
#include "game/npc/dialog/script/BlackboardNodes.h"

#include "game/npc/behaviortree/Blackboard.h"
#include "game/npc/behaviortree/Context.h"
#include "game/npc/behaviortree/Operators.h"
#include "game/npc/behaviortree/ScriptVariables.h"

#include <fmt/format.h>

namespace Verbosa {
namespace {

namespace Operators = BehaviorTree::Operators;
using BehaviorTree::BType;
using BehaviorTree::IsMissing;
using BehaviorTree::ValuePtr;
using BehaviorTree::VariablePtr;
using Operators::CompareOp;
using Operators::OpResult;

// `element` is matched against the node's Name, and `nodeName` is handed to CompareNumber.
constexpr struct {
  std::string_view element, nodeName;
  CompareOp op;
} kOrderings[] = {{"Greater", "GreaterNode", CompareOp::Greater},
                  {"GreaterOrEqual", "GreaterOrEqualNode", CompareOp::GreaterOrEqual},
                  {"Less", "Less", CompareOp::Less},
                  {"LessOrEqual", "LessOrEqual", CompareOp::LessOrEqual}};

FlowControl Conclude(Context& context, OpResult result, std::string message, OpResult wanted = OpResult::True) {
  // With `wanted` set to False, a result of True makes the node return false. An exception is
  // passed on whatever is wanted.
  return result == OpResult::Exception ? context.Exception(std::move(message)) : context.Return(result == wanted);
}

// Returns the variable that owns the last property of `path`, and creates the dictionaries that are missing on the way.
// Returns nullptr if a plain value is in the way.
VariablePtr MakeWay(VariablePtr variable, std::span<const std::string> path) {
  // Stops before the last name. For the path a, b, c it walks through a and b and returns the
  // variable that holds c. An empty path returns the variable itself.
  for (std::size_t i = 0; variable && i + 1 < path.size(); i++) {
    ValuePtr step = variable->GetProperty(path[i]);
    if (IsMissing(step)) variable->SetProperty(path[i], step = std::make_shared<BehaviorTree::DictionaryVariable>());
    // A plain value has no reference, which ends the loop with nullptr.
    variable = step->GetReference();
  }
  return variable;
}

}  // namespace

SetNode::SetNode(std::string name, std::string value, std::optional<BType> typeID)
    : Node("Set"), name_(std::move(name)), value_(std::move(value)), typeID_(typeID) {}

FlowControl SetNode::Execute(Context& context) {
  BehaviorTree::Blackboard& blackboard = *context.Blackboard;
  BehaviorTree::VariableExprParser& parser = blackboard.ExprParser;
  std::string rootName;
  std::vector<std::string> path;
  if (!parser.Resolve(blackboard, name_, false).GetResolvedVariableTokens(name_, rootName, path)) {
    return context.Exception("Requires a variable expr (@SetNode): VarName=" + rootName);
  }
  VariablePtr root = blackboard.GetVar(rootName);
  // Replaces the resolved name in the parser, so rootName and path had to be read first. The
  // result is fetched below, once the wanted type is known.
  parser.Resolve(blackboard, value_, true);

  VariablePtr owner = MakeWay(root, path);
  // Without a root, `owner` is nullptr too, but that is no error: the variable is created below.
  if (root && !owner) return context.Exception("Invalid properties (@SetNode): VarName=" + rootName);
  if (owner && !typeID_) {
    ValuePtr current = path.empty() ? owner->GetValue() : owner->GetProperty(path.back());
    // If the script gives no type, the new value takes that of the current one, so a variable that
    // holds a bool stays a bool. The type is stored in the node and applies to its later runs as
    // well.
    if (!IsMissing(current) && !IsRefValue(current)) typeID_ = current->GetTypeID();
  }

  ValuePtr value = typeID_ ? parser.GetResolvedValue(*typeID_) : parser.GetResolvedValue();
  if (!value) {
    return context.Exception(fmt::format("Cannot resolve value string (@SetNode): Value={}TypeID={}", value_,
                                         typeID_ ? static_cast<int>(*typeID_) : -1));
  }
  // Stores a string rather than a TextValue, a type that the IsNull and IsNotNull tests refuse.
  if (dynamic_cast<BehaviorTree::TextValue*>(value.get())) value = BehaviorTree::MakeString(value->ToString());

  if (path.empty()) {
    // A reference is stored as the variable it refers to, any other value in a new
    // PrimitiveVariable.
    blackboard.SetStaticVar(
        rootName, IsRefValue(value) ? value->GetReference() : std::make_shared<BehaviorTree::PrimitiveVariable>(value));
  } else {
    // The root dictionary is created only now, so a value that cannot be resolved leaves no empty
    // variable behind.
    if (!root) {
      owner = MakeWay(blackboard.SetStaticVar(rootName, std::make_shared<BehaviorTree::DictionaryVariable>()), path);
    }
    if (!owner) return context.Exception("Invalid properties (@SetNode): VarName=" + rootName);
    owner->SetProperty(path.back(), value);
  }
  return context.Return(true);
}

FlowControl UnsetNode::Execute(Context& context) {
  context.Blackboard->UnsetVar(VarName);
  return context.Return(true);
}

FlowControl EvalNode::Execute(Context& context) {
  // The result is dropped. The expression is evaluated for its effects, and the node returns true
  // whatever it gives.
  context.Blackboard->Evaluate(Expr);
  return context.Return(true);
}

FlowControl ValueTestNode::Execute(Context& context) {
  auto refuse = [&](std::string_view why) {
    return context.Exception(fmt::format("{} (@{}Node): Value={}", why, Name, Value));
  };
  std::string_view noValue = Name == "IsTrue" ? "Requires variable expr" : "Requires variable expr.";
  // Only the first of the resolved values is tested below.
  auto values = context.Blackboard->ExprParser.Resolve(*context.Blackboard, Value, false).GetResolvedValues();
  if (values.empty()) return refuse(noValue);

  if (Name == "IsNull" || Name == "IsNotNull") {
    if (dynamic_cast<BehaviorTree::TextValue*>(values[0].get())) return refuse("Requires a variable, not text.");
    // A missing value gives true for IsNull and false for IsNotNull.
    return context.Return(IsMissing(values[0]) == (Name == "IsNull"));
  }
  ValuePtr truth = values[0]->ConvertTo(BType::Bool);
  if (!truth) return refuse(noValue);
  if (IsMissing(truth)) return refuse("Expr is not valid or variable is not existed");
  // Any name other than IsTrue asks for false here, so a value of false then makes the node return
  // true.
  return context.Return(BehaviorTree::ValueOf<BehaviorTree::BoolValue>(truth) == (Name == "IsTrue"));
}

FlowControl ComparisonNode::Execute(Context& context) {
  std::string message;
  for (auto& ordering : kOrderings) {
    if (Name != ordering.element) continue;
    // This is a statement of its own because Conclude takes the message by value, and C++ does not
    // fix the order in which arguments are evaluated. In a single call the message could be copied
    // before it is filled.
    OpResult result =
        Operators::CompareNumber(*context.Blackboard, Value1, Value2, ordering.op, ordering.nodeName, message);
    return Conclude(context, result, message);
  }
  // Reached when no ordering has this name. For any name but AreEqual, equal values make the node
  // return false.
  OpResult result = Operators::AreEqual(*context.Blackboard, Value1, Value2, Name + "Node", message);
  return Conclude(context, result, message, Name == "AreEqual" ? OpResult::True : OpResult::False);
}

FlowControl CountingNode::Execute(Context& context) {
  BehaviorTree::Blackboard& blackboard = *context.Blackboard;
  // The amount is fetched as a string, and AddVarNumber receives it in that form.
  ValuePtr amount = blackboard.ExprParser.Resolve(blackboard, Value, true).GetResolvedValue(BType::String);
  std::string message;
  OpResult result = Operators::AddVarNumber(blackboard, VarName, amount, Sign, Name + "Node", message);
  return Conclude(context, result, message);
}

}  // namespace Verbosa
