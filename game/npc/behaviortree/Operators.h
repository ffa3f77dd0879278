#pragma once

#include "game/npc/behaviortree/Values.h"

// Comparing and counting for scripts. Each is told the name of the node that asks, and leaves a message when its result
// is Exception. Those that take texts read them as expressions; values are never read again.
namespace BehaviorTree::Operators {

enum class CompareOp { Greater, GreaterOrEqual, Less, LessOrEqual };
enum class OpResult { True, False, Exception };

OpResult AreEqual(ValuePtr a, ValuePtr b, std::string_view nodeName, std::string& message);
OpResult AreEqual(Blackboard&, std::string_view a, std::string_view b, std::string_view nodeName, std::string& message);
OpResult CompareNumber(ValuePtr a, ValuePtr b, CompareOp, std::string_view nodeName, std::string& message);
OpResult CompareNumber(Blackboard&, std::string_view a, std::string_view b, CompareOp, std::string_view nodeName,
                       std::string& message);
// a + b * sign, in the kind of the first that is a number. Whole numbers wrap around.
OpResult AddNumber(ValuePtr a, ValuePtr b, int sign, ValuePtr& sum, std::string_view nodeName, std::string& message);
// The same on a variable, or on what a path of indices leads to.
OpResult AddVarNumber(Blackboard&, std::string_view variable, const ValuePtr& value, int sign,
                      std::string_view nodeName, std::string& message);

}  // namespace BehaviorTree::Operators
