#pragma once

#include "game/npc/behaviortree/Values.h"

// Comparisons and arithmetic for scripts. If the result is Exception, `message` tells why, and names the script node
// `nodeName`. Operands given as text are evaluated as expressions; operands given as values are not.
namespace BehaviorTree::Operators {

enum class CompareOp { Greater, GreaterOrEqual, Less, LessOrEqual };
enum class OpResult { True, False, Exception };

OpResult AreEqual(ValuePtr a, ValuePtr b, std::string_view nodeName, std::string& message);
OpResult AreEqual(Blackboard&, std::string_view a, std::string_view b, std::string_view nodeName, std::string& message);
OpResult CompareNumber(ValuePtr a, ValuePtr b, CompareOp, std::string_view nodeName, std::string& message);
OpResult CompareNumber(Blackboard&, std::string_view a, std::string_view b, CompareOp, std::string_view nodeName,
                       std::string& message);
// Sets `sum` to a + b * sign, in the type of the first operand that is a number. Whole numbers wrap around.
OpResult AddNumber(ValuePtr a, ValuePtr b, int sign, ValuePtr& sum, std::string_view nodeName, std::string& message);
// Adds value * sign to the variable or the entry that the expression `variable` names, such as "$apples[red]".
OpResult AddVarNumber(Blackboard&, std::string_view variable, const ValuePtr& value, int sign,
                      std::string_view nodeName, std::string& message);

}  // namespace BehaviorTree::Operators
