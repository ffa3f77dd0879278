#pragma once

#include "game/npc/behaviortree/VariableExprParser.h"

#include <map>
#include <optional>

namespace BehaviorTree {

// Named variables for scripts, texts and the developer console. It also evaluates expressions that use them. Several
// blackboards can share a variable. A static variable hides a local one of the same name.
class Blackboard {
 public:
  // Returns a blackboard that shares these variables: if the value of one changes, it changes on both. A variable that
  // is added later is on one blackboard only.
  std::shared_ptr<Blackboard> Clone() const;
  void Clear(bool onlyLocals = false);
  void ClearLocals() { Clear(true); }

  VariablePtr GetVar(std::string_view name) const;
  // SetStaticVar() and SetVar() replace the variable with this name, or remove it if `variable` is nullptr.
  VariablePtr SetStaticVar(std::string_view name, VariablePtr variable);
  VariablePtr SetVar(std::string_view name, VariablePtr variable);
  void UnsetVar(std::string_view name);

  // Returns the variable that owns the last of the `properties`.
  VariablePtr GetVariable(std::string_view name, std::span<const std::string> properties) const;
  // Reads the variable `name`, follows the properties and calls in `chain`, and returns the value at the end.
  ValuePtr GetValue(std::string_view name, std::span<const TokenValue> chain);

  // Evaluates the expression only for the effects of the methods that it calls.
  void Evaluate(std::string_view expression);
  ValuePtr GetValueFromExpr(std::string_view expression);
  ValuePtr GetValueFromExpr(std::string_view expression, BType kind);
  // The next three functions return nullptr if the result cannot be converted to their type.
  std::shared_ptr<BoolValue> GetBoolFromExpr(std::string_view expression);
  std::shared_ptr<IntValue> GetIntFromExpr(std::string_view expression);
  std::shared_ptr<LongValue> GetLongFromExpr(std::string_view expression);
  ValuePtr GetReferenceFromExpr(std::string_view expression);

  using Parameter = std::optional<std::string>;
  std::string GetStringFromExpr(std::string_view expression);
  // Sets the local variables "0" to "4" to the parameters first. An empty optional leaves its variable unchanged. The
  // parameters are never evaluated as expressions, because they may be other players' names.
  std::string GetStringFromExpr(std::string_view expression, const Parameter& param1, const Parameter& param2 = "",
                                const Parameter& param3 = "", const Parameter& param4 = "",
                                const Parameter& param5 = "");

  static ValuePtr Value(std::string text) { return MakeString(std::move(text)); }

  // Evaluates one expression at a time. So a variable's method must not evaluate another expression on the blackboard
  // that calls it.
  VariableExprParser ExprParser;

 private:
  using Variables = std::map<std::string, VariablePtr, std::less<>>;
  static VariablePtr Set(Variables& variables, std::string_view name, VariablePtr variable);
  // Returns false if the call has failed.
  bool Call(std::string_view name, std::span<const TokenValue> call, ValuePtr& current);

  Variables staticVars_, localVars_;
};

}  // namespace BehaviorTree
