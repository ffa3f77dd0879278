#pragma once

#include "game/npc/behaviortree/Values.h"

#include <utility>
#include <vector>

namespace BehaviorTree {

// A variable that holds one plain value.
class PrimitiveVariable final : public IBVariable {
 public:
  // Throws std::invalid_argument if `value` stands for a variable.
  explicit PrimitiveVariable(ValuePtr value);

  ValuePtr GetValue() override { return value_; }
  ValuePtr GetProperty(std::string_view) override { return Const::Null(); }
  ValuePtr SetValue(ValuePtr value) override { return value_ = std::move(value); }
  ValuePtr SetProperty(std::string_view, ValuePtr) override { return Const::Null(); }
  MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) override;

 private:
  ValuePtr value_;
};

// A variable that is its own value, such as a dictionary or an object of the game. It is only equal to itself.
class ObjectVariable : public IBVariable, public IBRefValue {
 public:
  bool Equals(const ValuePtr& other) override { return other.get() == this; }
  VariablePtr GetReference() override { return VariablePtr(shared_from_this(), this); }
  ValuePtr GetValue() override { return shared_from_this(); }
  ValuePtr SetValue(ValuePtr) override { return Const::Null(); }
  MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) override = 0;
};

// Values with keys, in the order in which they were added.
class DictionaryVariable final : public ObjectVariable {
 public:
  BType GetTypeID() const override { return BType::Dictionary; }
  std::string ToString() const override { return "BehaviorTree.DictionaryVariable"; }
  ValuePtr ConvertTo(BType kind) override;
  ValuePtr GetProperty(std::string_view name) override;
  // A null value removes the key.
  ValuePtr SetProperty(std::string_view name, ValuePtr value) override;
  MethodResult CallMethod(Blackboard&, std::string_view method, ValuePtr& result, Parameters) override;

 private:
  using Entries = std::vector<std::pair<std::string, ValuePtr>>;
  Entries::iterator Entry(std::string_view key);
  bool Remove(std::string_view key);
  ValuePtr KeyOf(const ValuePtr& value) const;
  ValuePtr RandomKey() const;

  Entries values_;
};

}  // namespace BehaviorTree
