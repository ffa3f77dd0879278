/*
 * Implements the plain values of scripts and how they are compared, converted and printed.
 * Comparison brings both sides to one type through ConvertTo(), and texts reach numbers and truth
 * values through the Parse() functions. Plain values cannot change, so a conversion to the own
 * type returns the same object and the constants are shared. A reference passes comparisons and
 * method calls on to its variable. A failed conversion gives nullptr or the null value depending
 * on the class; IsMissing() covers both.
 */
#include "game/npc/behaviortree/Values.h"

#include "game/design/ParseNumber.h"
#include "game/npc/behaviortree/ScriptText.h"

#include <fmt/format.h>

#include <cmath>
#include <limits>

namespace BehaviorTree {
namespace {

// Converts a number to a smaller type. Whole numbers lose their high bits. Fractions are cut off and limited to the
// type's range.
template <class To, class From>
To Narrowed(From value) {
  if constexpr (std::is_floating_point_v<From>) {
    using Limits = std::numeric_limits<To>;
    // Casting NaN or a fraction outside the range would be undefined. The limits are tested with
    // >= and <= because they may be rounded themselves: the largest 32-bit number becomes
    // 2147483648 as a float, which no longer fits.
    if (std::isnan(value)) return 0;
    if (value >= static_cast<From>(Limits::max())) return Limits::max();
    if (value <= static_cast<From>(Limits::min())) return Limits::min();
  }
  return static_cast<To>(value);
}

template <class T>
bool SameAs(BType kind, const ValuePtr& a, const ValuePtr& b) {
  // Both conversions must succeed, as ValueOf() dereferences the results. Equals() ensures this by
  // handling null values and texts first.
  return ValueOf<T>(a->ConvertTo(kind)) == ValueOf<T>(b->ConvertTo(kind));
}

}  // namespace

// Created on first use, so that other static objects can ask for it during their own
// initialization.
const ValuePtr& Const::Null() {
  static const ValuePtr value = std::make_shared<NullValue>();
  return value;
}

const std::shared_ptr<BoolValue>& Const::True() {
  static const auto value = std::make_shared<BoolValue>(true);
  return value;
}

const std::shared_ptr<BoolValue>& Const::False() {
  static const auto value = std::make_shared<BoolValue>(false);
  return value;
}

const ValuePtr& Const::EmptyString() {
  static const ValuePtr value = MakeString("");
  return value;
}

const ValuePtr& Const::Zero() {
  static const ValuePtr value = MakeInt(0);
  return value;
}

ValuePtr MakeBool(bool value) { return value ? Const::True() : Const::False(); }
ValuePtr MakeInt(std::int32_t value) { return std::make_shared<IntValue>(value); }
ValuePtr MakeLong(std::int64_t value) { return std::make_shared<LongValue>(value); }
ValuePtr MakeFloat(float value) { return std::make_shared<FloatValue>(value); }
ValuePtr MakeString(std::string value) { return std::make_shared<StringValue>(std::move(value)); }

bool IsMissing(const ValuePtr& value) { return !value || value->GetTypeID() == BType::Null; }
bool IsNumber(const ValuePtr& value) {
  // Relies on Int, Long and Float standing next to each other in BType.
  return value && value->GetTypeID() >= BType::Int && value->GetTypeID() <= BType::Float;
}
bool IsRefValue(const ValuePtr& value) { return dynamic_cast<IBRefValue*>(value.get()); }

// Converts both values to the same type before comparing them: to text if one of them is a text, otherwise to a truth
// value, a fraction or a whole number, in this order.
bool PlainValue::Equals(const ValuePtr& other) {
  // References, dictionaries and the game's own types come after String and are never equal to a
  // plain value from this side.
  if (!other || other->GetTypeID() > BType::String) return false;
  auto either = [&](BType kind) { return GetTypeID() == kind || other->GetTypeID() == kind; };
  if (either(BType::Null)) return GetTypeID() == other->GetTypeID();
  // Texts are compared exactly: the number 1 equals "1" but not "1.0".
  if (either(BType::String)) return ToString() == other->ToString();
  // A number other than zero counts as true here, so 5 equals True.
  if (either(BType::Bool)) return SameAs<BoolValue>(BType::Bool, shared_from_this(), other);
  // Large whole numbers lose digits here: 16777217 becomes 16777216 as a float and equals it.
  if (either(BType::Float)) return SameAs<FloatValue>(BType::Float, shared_from_this(), other);
  return SameAs<LongValue>(BType::Long, shared_from_this(), other);
}

MethodResult PlainValue::CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) {
  bool known = method == "GetType";
  result = known ? MakeString(BehaviorTree::ToString(GetTypeID())) : Const::Null();
  return known ? MethodResult::OK : MethodResult::MethodNotFound;
}

std::shared_ptr<BoolValue> BoolValue::Parse(std::string_view text) {
  std::optional<bool> truth = ParseTruth(text);
  if (!truth) return nullptr;
  return *truth ? Const::True() : Const::False();
}

ValuePtr BoolValue::ConvertTo(BType kind) {
  switch (kind) {
    case BType::Bool:
      return shared_from_this();
    case BType::Int:
    case BType::Long:
    case BType::Float:
      return MakeInt(Value)->ConvertTo(kind);
    case BType::String:
      return MakeString(ToString());
    default:
      return Const::Null();
  }
}

template <class T, BType kKind>
std::shared_ptr<NumberValue<T, kKind>> NumberValue<T, kKind>::Parse(std::string_view text) {
  T number{};
  return TryParseNumber(text, number) ? std::make_shared<NumberValue>(number) : nullptr;
}

template <class T, BType kKind>
std::string NumberValue<T, kKind>::ToString() const {
  if constexpr (std::is_floating_point_v<T>) {
    // Seven digits hide the rounding of a float: 0.1 prints as 0.1, while 12345678 prints as
    // 1.234568e+07.
    return fmt::format("{:.7g}", Value);
  } else {
    return fmt::to_string(Value);
  }
}

template <class T, BType kKind>
ValuePtr NumberValue<T, kKind>::ConvertTo(BType kind) {
  if (kind == kKind) return shared_from_this();
  switch (kind) {
    case BType::Bool:
      return MakeBool(Value != 0);
    case BType::Int:
      return MakeInt(Narrowed<std::int32_t>(Value));
    case BType::Long:
      return MakeLong(Narrowed<std::int64_t>(Value));
    case BType::Float:
      return MakeFloat(static_cast<float>(Value));
    case BType::String:
      return MakeString(ToString());
    default:
      return nullptr;
  }
}

// The header declares these as extern, so other files link to the member functions that are
// generated here. A further number type needs its own line.
template class NumberValue<std::int32_t, BType::Int>;
template class NumberValue<std::int64_t, BType::Long>;
template class NumberValue<float, BType::Float>;

ValuePtr StringValue::ConvertTo(BType kind) {
  switch (kind) {
    case BType::Bool:
      return BoolValue::Parse(Value);
    case BType::Int:
      return IntValue::Parse(Value);
    case BType::Long:
      return LongValue::Parse(Value);
    case BType::Float:
      return FloatValue::Parse(Value);
    case BType::String:
      return shared_from_this();
    default:
      return nullptr;
  }
}

bool ReferenceValue::Equals(const ValuePtr& other) {
  if (!Value) return false;
  VariablePtr behind = other ? other->GetReference() : nullptr;
  ValuePtr mine = Value->GetValue();
  // Compares the variables themselves if this one holds a reference, because it might refer to itself.
  if (!mine || mine->GetTypeID() == BType::Reference) return behind == Value;
  // Unwraps the other side too, so a reference to a variable that holds 3 equals the plain 3 and
  // also a reference to another variable that holds 3.
  return mine->Equals(behind ? behind->GetValue() : other);
}

MethodResult ReferenceValue::CallMethod(Blackboard& blackboard, std::string_view method, ValuePtr& result,
                                        Parameters parameters) {
  if (Value) return Value->CallMethod(blackboard, method, result, parameters);
  result = Const::Null();
  return MethodResult::MethodNotFound;
}

}  // namespace BehaviorTree
