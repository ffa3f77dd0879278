#pragma once

#include "engine/scene/EnumTable.h"

#include <cstdint>
#include <memory>
#include <span>
#include <string>
#include <string_view>

// The values that scripts and texts calculate with. A conversion that is not possible returns nullptr or the null
// value. The null value is an object that stands for something that does not exist.
namespace BehaviorTree {

class Blackboard;
class IBValue;
class IBVariable;
using ValuePtr = std::shared_ptr<IBValue>;
using VariablePtr = std::shared_ptr<IBVariable>;
using Parameters = std::span<const ValuePtr>;

// The types of values. Those of the game's own variables are numbered after Complex.
enum class BType { Null, Bool, Int, Long, Float, String, Reference, Dictionary, Complex };
ENUM_NAMES(BType, Null, Bool, Int, Long, Float, String, Reference, Dictionary, Complex)

enum class MethodResult { OK, MethodNotFound, InvalidParameter };
ENUM_NAMES(MethodResult, OK, MethodNotFound, InvalidParameter)

class IBValue : public std::enable_shared_from_this<IBValue> {
 public:
  virtual ~IBValue() = default;
  virtual BType GetTypeID() const = 0;
  virtual bool Equals(const ValuePtr& other) = 0;
  virtual std::string ToString() const = 0;
  virtual ValuePtr ConvertTo(BType kind) = 0;
  // Returns the variable that the value stands for, or nullptr.
  virtual VariablePtr GetReference() = 0;
  virtual MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) = 0;
};

// A value that stands for a variable.
class IBRefValue : public IBValue {};

// A variable that expressions can name.
class IBVariable {
 public:
  virtual ~IBVariable() = default;
  virtual ValuePtr GetValue() = 0;
  virtual ValuePtr GetProperty(std::string_view name) = 0;
  virtual ValuePtr SetValue(ValuePtr value) = 0;
  virtual ValuePtr SetProperty(std::string_view name, ValuePtr value) = 0;
  virtual MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) = 0;

  std::string Name;
};

// A value that never changes and stands for no variable. Its only method is "GetType".
class PlainValue : public IBValue {
 public:
  bool Equals(const ValuePtr& other) override;
  VariablePtr GetReference() override { return nullptr; }
  MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) override;
};

class NullValue final : public PlainValue {
 public:
  BType GetTypeID() const override { return BType::Null; }
  std::string ToString() const override { return "Null"; }
  ValuePtr ConvertTo(BType) override { return shared_from_this(); }
};

class BoolValue final : public PlainValue {
 public:
  explicit BoolValue(bool value) : Value(value) {}
  static std::shared_ptr<BoolValue> Parse(std::string_view text);
  BType GetTypeID() const override { return BType::Bool; }
  std::string ToString() const override { return Value ? "True" : "False"; }
  ValuePtr ConvertTo(BType kind) override;

  const bool Value;
};

template <class T, BType kKind>
class NumberValue final : public PlainValue {
 public:
  explicit NumberValue(T value) : Value(value) {}
  static std::shared_ptr<NumberValue> Parse(std::string_view text);
  BType GetTypeID() const override { return kKind; }
  std::string ToString() const override;
  ValuePtr ConvertTo(BType kind) override;

  const T Value;
};
using IntValue = NumberValue<std::int32_t, BType::Int>;
using LongValue = NumberValue<std::int64_t, BType::Long>;
using FloatValue = NumberValue<float, BType::Float>;
extern template class NumberValue<std::int32_t, BType::Int>;
extern template class NumberValue<std::int64_t, BType::Long>;
extern template class NumberValue<float, BType::Float>;

class StringValue : public PlainValue {
 public:
  explicit StringValue(std::string value) : Value(std::move(value)) {}
  BType GetTypeID() const override { return BType::String; }
  std::string ToString() const override { return Value; }
  ValuePtr ConvertTo(BType kind) override;

  const std::string Value;
};

// The plain text between the references in an expression.
class TextValue final : public StringValue {
 public:
  using StringValue::StringValue;
};

class ReferenceValue final : public IBRefValue {
 public:
  explicit ReferenceValue(VariablePtr value) : Value(std::move(value)) {}
  BType GetTypeID() const override { return BType::Reference; }
  bool Equals(const ValuePtr& other) override;
  std::string ToString() const override { return "Ref"; }
  ValuePtr ConvertTo(BType kind) override { return kind == BType::Reference ? shared_from_this() : nullptr; }
  VariablePtr GetReference() override { return Value; }
  MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) override;

  const VariablePtr Value;
};

namespace Const {
const ValuePtr& Null();
const std::shared_ptr<BoolValue>& True();
const std::shared_ptr<BoolValue>& False();
const ValuePtr& EmptyString();
const ValuePtr& Zero();
}  // namespace Const

ValuePtr MakeBool(bool value);
ValuePtr MakeInt(std::int32_t value);
ValuePtr MakeLong(std::int64_t value);
ValuePtr MakeFloat(float value);
ValuePtr MakeString(std::string value);

// Returns true for nullptr and for the null value.
bool IsMissing(const ValuePtr& value);
bool IsNumber(const ValuePtr& value);
bool IsRefValue(const ValuePtr& value);

// Returns the C++ value. `value` must be of the class T.
template <class T>
auto ValueOf(const ValuePtr& value) {
  return static_cast<const T&>(*value).Value;
}

}  // namespace BehaviorTree
