#pragma once

#include <array>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

namespace BehaviorTree {

// A value of a script's expression.
class IBValue {
 public:
  virtual ~IBValue() = default;
  virtual std::string ToString() const = 0;
};

class BoolValue final : public IBValue {
 public:
  explicit BoolValue(bool value) : Value(value) {}
  std::string ToString() const override { return Value ? "True" : "False"; }
  const bool Value;
};

// Something of the game that expressions can name.
class IBVariable {
 public:
  virtual ~IBVariable() = default;
  std::string Name;
};

// The named variables that scripts, texts and the developer console can speak of, and the evaluation of expressions
// over them. (The beginning of it: an expression is a text with its parameters so far.)
class Blackboard {
 public:
  // The variable gets the name; without one the name is free again.
  void SetStaticVar(std::string_view name, std::shared_ptr<IBVariable> variable);
  std::shared_ptr<IBVariable> GetStaticVar(std::string_view name) const;
  void Clear();
  // The same for variables that come and go with what a script is doing; GetVar looks for them last.
  void SetVar(std::string_view name, std::shared_ptr<IBVariable> variable);
  std::shared_ptr<IBVariable> GetVar(std::string_view name) const;

  // Nothing when the result is no truth value.
  std::shared_ptr<BoolValue> GetBoolFromExpr(std::string_view expression);
  // The parameters, expressions themselves, become the variables "0" to "4"; an absent one leaves its variable as it
  // was.
  std::string GetStringFromExpr(std::string_view expression, const std::optional<std::string>& param1 = {},
                                const std::optional<std::string>& param2 = {},
                                const std::optional<std::string>& param3 = {},
                                const std::optional<std::string>& param4 = {},
                                const std::optional<std::string>& param5 = {});
  std::shared_ptr<IBValue> GetValueFromExpr(std::string_view expression);

 private:
  std::string Resolve(std::string_view expression) const;

  std::array<std::string, 5> parameters_;
  using Variables = std::map<std::string, std::shared_ptr<IBVariable>, std::less<>>;
  static void Set(Variables& variables, std::string_view name, std::shared_ptr<IBVariable> variable);

  Variables staticVars_, localVars_;
};

}  // namespace BehaviorTree
