/*
 * Brings two script values to a common type, then compares or adds them. Operands given as text
 * first pass through ReadOperand(), and the conversions are made in Operands or, where one side's
 * type is fixed, directly. A value that is missing or cannot be converted ends in
 * OpResult::Exception with a message, never in False. AddVarNumber() differs in that it finds the
 * place a variable expression names and writes the sum back there.
 */
#include "game/npc/behaviortree/Operators.h"

#include "game/npc/behaviortree/Blackboard.h"

#include <fmt/format.h>

#include <compare>

namespace BehaviorTree::Operators {
namespace {

OpResult Verdict(bool holds) { return holds ? OpResult::True : OpResult::False; }

OpResult Fail(std::string& message, std::string text) {
  message = std::move(text);
  return OpResult::Exception;
}

// Two operands that are converted to the same type. Error messages show them as they were given.
struct Operands {
  // The given values are copied from the members, because `first` and `second` have been moved
  // from by then. This relies on `a` and `b` being declared before them.
  Operands(ValuePtr first, ValuePtr second) : a(std::move(first)), b(std::move(second)), givenA(a), givenB(b) {}

  bool Usable() const { return !IsMissing(a) && !IsMissing(b); }

  bool MakeNumbers() {
    if (!Usable()) return false;
    // The first operand that is a number sets the type, so a text and a Float are both made Float.
    // If neither is a number, both are tried as Long.
    BType kind = IsNumber(a) ? a->GetTypeID() : IsNumber(b) ? b->GetTypeID() : BType::Long;
    a = a->ConvertTo(kind);
    b = b->ConvertTo(kind);
    // Checked again, since a conversion can leave an operand missing.
    return Usable();
  }

  OpResult Refuse(std::string_view nodeName, std::string& message, std::string_view textA = {},
                  std::string_view textB = {}) const {
    auto shown = [](const ValuePtr& given, std::string_view text) {
      // An operand can be nullptr here, so Null stands in for it in the message.
      const ValuePtr& value = given ? given : Const::Null();
      return fmt::format("{}({})", text.empty() ? value->ToString() : text, static_cast<int>(value->GetTypeID()));
    };
    return Fail(message, fmt::format("Both values are not compatible. (@{}): {}, {}", nodeName, shown(givenA, textA),
                                     shown(givenB, textB)));
  }

  ValuePtr a, b;
  const ValuePtr givenA, givenB;
};

ValuePtr ReadOperand(Blackboard& blackboard, std::string_view text, int number, std::string_view nodeName,
                     std::string& message) {
  // Uses a parser of its own, which leaves the result held by the blackboard's ExprParser alone.
  VariableExprParser parser;
  if (!parser.Resolve(blackboard, text, false).GetResolvedValues().empty()) {
    return parser.GetResolvedValue(BType::String);
  }
  message = fmt::format("Empty Value{} parameter. (@{}): {}", number, nodeName, text);
  return nullptr;
}

// Compares two numbers of the same type.
bool Holds(const Operands& numbers, CompareOp op) {
  // Whole numbers are compared as Long, not as Float, which would lose digits of large values.
  auto whole = [](const ValuePtr& value) { return ValueOf<LongValue>(value->ConvertTo(BType::Long)); };
  // The ordering is partial because of NaN: it is unordered with every number, so all four
  // comparisons are then false.
  std::partial_ordering order = numbers.a->GetTypeID() == BType::Float
                                    ? ValueOf<FloatValue>(numbers.a) <=> ValueOf<FloatValue>(numbers.b)
                                    : whole(numbers.a) <=> whole(numbers.b);
  switch (op) {
    case CompareOp::Greater:
      return order > 0;
    case CompareOp::GreaterOrEqual:
      return order >= 0;
    case CompareOp::Less:
      return order < 0;
    case CompareOp::LessOrEqual:
      return order <= 0;
  }
  return false;
}

ValuePtr Sum(const ValuePtr& a, const ValuePtr& b, int sign) {
  if (a->GetTypeID() == BType::Float) return MakeFloat(ValueOf<FloatValue>(a) + ValueOf<FloatValue>(b) * sign);
  // Adds as unsigned, where overflow wraps instead of being undefined. A sign of -1 works too: 5 +
  // 3 * -1 wraps around to 2.
  auto bits = [](const ValuePtr& value) -> std::uint64_t { return ValueOf<LongValue>(value->ConvertTo(BType::Long)); };
  return MakeLong(static_cast<std::int64_t>(bits(a) + bits(b) * sign))->ConvertTo(a->GetTypeID());
}

}  // namespace

OpResult AreEqual(ValuePtr a, ValuePtr b, std::string_view nodeName, std::string& message) {
  Operands both(std::move(a), std::move(b));
  if (!both.Usable()) return both.Refuse(nodeName, message);
  // The type of `a` decides, unless it is a String; then that of `b` does. So 5 and "5" are
  // compared as numbers in either order.
  if (both.a->GetTypeID() != BType::String) {
    both.b = both.b->ConvertTo(both.a->GetTypeID());
  } else {
    both.a = both.a->ConvertTo(both.b->GetTypeID());
  }
  return both.Usable() ? Verdict(both.a->Equals(both.b)) : both.Refuse(nodeName, message);
}

OpResult AreEqual(Blackboard& blackboard, std::string_view a, std::string_view b, std::string_view nodeName,
                  std::string& message) {
  ValuePtr first = ReadOperand(blackboard, a, 1, nodeName, message);
  // The second operand is read only if the first succeeded, so the message about the first is not
  // overwritten.
  ValuePtr second = first ? ReadOperand(blackboard, b, 2, nodeName, message) : nullptr;
  return second ? AreEqual(first, second, nodeName, message) : OpResult::Exception;
}

OpResult CompareNumber(ValuePtr a, ValuePtr b, CompareOp op, std::string_view nodeName, std::string& message) {
  Operands both(std::move(a), std::move(b));
  return both.MakeNumbers() ? Verdict(Holds(both, op)) : both.Refuse(nodeName, message);
}

OpResult CompareNumber(Blackboard& blackboard, std::string_view a, std::string_view b, CompareOp op,
                       std::string_view nodeName, std::string& message) {
  ValuePtr first = ReadOperand(blackboard, a, 1, nodeName, message);
  ValuePtr second = first ? ReadOperand(blackboard, b, 2, nodeName, message) : nullptr;
  if (!second) return OpResult::Exception;
  // Does not pass on to the overload for values, because the message should show the expressions
  // as written in the script.
  Operands both(first, second);
  return both.MakeNumbers() ? Verdict(Holds(both, op)) : both.Refuse(nodeName, message, a, b);
}

OpResult AddNumber(ValuePtr a, ValuePtr b, int sign, ValuePtr& sum, std::string_view nodeName, std::string& message) {
  Operands both(std::move(a), std::move(b));
  // Set before the check, so that a refusal leaves Null and not an earlier sum.
  sum = Const::Null();
  if (!both.MakeNumbers()) return both.Refuse(nodeName, message);
  sum = Sum(both.a, both.b, sign);
  return OpResult::True;
}

OpResult AddVarNumber(Blackboard& blackboard, std::string_view variable, const ValuePtr& value, int sign,
                      std::string_view nodeName, std::string& message) {
  std::string name;
  std::vector<std::string> path;
  // Captures `name` by reference, so the later messages show the name that has been resolved by
  // then.
  auto refuse = [&](std::string_view why) {
    return Fail(message, fmt::format("{} (@{}): VarName={}", why, nodeName, name));
  };
  if (!VariableExprParser().Resolve(blackboard, variable, false).GetResolvedVariableTokens(variable, name, path)) {
    return refuse("Requires a variable expr");
  }
  VariablePtr owner = blackboard.GetVariable(name, path);
  if (!owner) return refuse("Variable expr is not valid");
  // An empty path means the variable itself. Otherwise `owner` holds the last entry of the path,
  // and the sum is written to the same place below.
  ValuePtr current = path.empty() ? owner->GetValue() : owner->GetProperty(path.back());
  if (!IsNumber(current)) return refuse("Variable expr must be numeric type");
  // The operand takes the variable's type, not the other way round, so adding a Float to an Int
  // variable leaves it an Int. `value` must not be nullptr.
  ValuePtr operand = value->ConvertTo(current->GetTypeID());
  if (IsMissing(operand)) {
    return Fail(message, fmt::format("Cannot cast operand2 to operand1 type (@{}): Name={} Value={}", nodeName,
                                     variable, value->ToString()));
  }
  ValuePtr sum = Sum(current, operand, sign);
  path.empty() ? owner->SetValue(sum) : owner->SetProperty(path.back(), sum);
  return OpResult::True;
}

}  // namespace BehaviorTree::Operators
