#pragma once

#include "game/npc/behaviortree/VariableExprParser.h"

#include <map>
#include <optional>

namespace BehaviorTree {

// The named variables that scripts, texts and the developer console can speak of, and the evaluation of expressions
// over them. Variables are shared: one may stand on several blackboards. A static name hides a local one.
class Blackboard {
 public:
  // Has the same variables: a change to one is seen on both, a new one only where it is put.
  std::shared_ptr<Blackboard> Clone() const;
  void Clear(bool onlyLocals = false);
  void ClearLocals() { Clear(true); }

  VariablePtr GetVar(std::string_view name) const;
  // The variable gets the name; without one the name is free again.
  VariablePtr SetStaticVar(std::string_view name, VariablePtr variable);
  VariablePtr SetVar(std::string_view name, VariablePtr variable);
  void UnsetVar(std::string_view name);

  // The variable that has the last property of a path.
  VariablePtr GetVariable(std::string_view name, std::span<const std::string> properties) const;
  // The value at the end of the steps that follow a name.
  ValuePtr GetValue(std::string_view name, std::span<const TokenValue> chain);

  // For what its methods do.
  void Evaluate(std::string_view expression);
  ValuePtr GetValueFromExpr(std::string_view expression);
  ValuePtr GetValueFromExpr(std::string_view expression, BType kind);
  // Each gives nothing when the result is of another kind.
  std::shared_ptr<BoolValue> GetBoolFromExpr(std::string_view expression);
  std::shared_ptr<IntValue> GetIntFromExpr(std::string_view expression);
  std::shared_ptr<LongValue> GetLongFromExpr(std::string_view expression);
  ValuePtr GetReferenceFromExpr(std::string_view expression);

  using Parameter = std::optional<std::string>;
  std::string GetStringFromExpr(std::string_view expression);
  // The parameters become the locals "0" to "4"; an absent one leaves its variable as it was. They are never read as
  // expressions, for other players' names come this way.
  std::string GetStringFromExpr(std::string_view expression, const Parameter& param1, const Parameter& param2 = "",
                                const Parameter& param3 = "", const Parameter& param4 = "",
                                const Parameter& param5 = "");

  static ValuePtr Value(std::string text) { return MakeString(std::move(text)); }

  // Serves one expression at a time: a variable must not start another on the blackboard that asks it.
  VariableExprParser ExprParser;

 private:
  using Variables = std::map<std::string, VariablePtr, std::less<>>;
  static VariablePtr Set(Variables& variables, std::string_view name, VariablePtr variable);
  // False when it failed.
  bool Call(std::string_view name, std::span<const TokenValue> call, ValuePtr& current);

  Variables staticVars_, localVars_;
};

}  // namespace BehaviorTree
