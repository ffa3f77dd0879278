#pragma once

#include "game/npc/behaviortree/Values.h"
#include "game/npc/dialog/script/DialogNodes.h"

#include <optional>

// Script nodes that set, test and count variables. A test that is not met returns false. A test that cannot be
// evaluated ends the run with an exception.
namespace Verbosa {

class SetNode final : public Node {
 public:
  // Without `typeID`, the node keeps the type of the first value that it overwrites.
  SetNode(std::string name, std::string value, std::optional<BehaviorTree::BType> typeID);
  FlowControl Execute(Context& context) override;

 private:
  const std::string name_, value_;
  std::optional<BehaviorTree::BType> typeID_;
};

struct UnsetNode final : Node {
  explicit UnsetNode(std::string name) : Node("Unset"), VarName(std::move(name)) {}
  FlowControl Execute(Context& context) override;
  const std::string VarName;
};

struct EvalNode final : Node {
  explicit EvalNode(std::string expr) : Node("Eval"), Expr(std::move(expr)) {}
  FlowControl Execute(Context& context) override;
  const std::string Expr;
};

// A test with the name "IsNull", "IsNotNull", "IsTrue" or "IsFalse".
struct ValueTestNode final : Node {
  ValueTestNode(std::string name, std::string value) : Node(std::move(name)), Value(std::move(value)) {}
  FlowControl Execute(Context& context) override;
  const std::string Value;
};

// A comparison with the name "AreEqual", "AreNotEqual", "Greater", "GreaterOrEqual", "Less" or "LessOrEqual".
struct ComparisonNode final : Node {
  ComparisonNode(std::string name, std::string value1, std::string value2)
      : Node(std::move(name)), Value1(std::move(value1)), Value2(std::move(value2)) {}
  FlowControl Execute(Context& context) override;
  const std::string Value1, Value2;
};

// Changes a number. The node's name is "Add", "Subtract", "Inc" or "Dec".
struct CountingNode final : Node {
  CountingNode(std::string name, std::string varName, std::string value, int sign)
      : Node(std::move(name)), VarName(std::move(varName)), Value(std::move(value)), Sign(sign) {}
  FlowControl Execute(Context& context) override;
  const std::string VarName, Value;
  const int Sign;
};

}  // namespace Verbosa
