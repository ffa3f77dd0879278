/*
 * Keeps two maps of named variables and reads values out of them. The expression functions pass
 * their text to the one ExprParser and take the result from it in the same statement, before
 * another expression can replace it. GetValue() instead starts at a variable and walks a chain of
 * tokens, with Call() handling each method in it. Lookups by name go through GetVar(), which tries
 * the static variables first.
 */
#include "game/npc/behaviortree/Blackboard.h"

#include "engine/scene/ComponentType.h"
#include "game/foundation/Debug.h"
#include "game/npc/behaviortree/ScriptVariables.h"

namespace BehaviorTree {
namespace {

constexpr std::size_t kMostParameters = 7;

// Names the variable behind a reference where there is one, as that says more in a log than the
// type of the wrapper. `value` must not be nullptr.
std::string ClassNameOf(const ValuePtr& value) {
  VariablePtr variable = value->GetReference();
  return engine::ReadableName(variable ? typeid(*variable) : typeid(*value));
}

}  // namespace

// Copies the maps but not the variables that they point to. The clone gets its own parser, so the
// two can evaluate independently.
std::shared_ptr<Blackboard> Blackboard::Clone() const {
  auto clone = std::make_shared<Blackboard>();
  clone->staticVars_ = staticVars_;
  clone->localVars_ = localVars_;
  return clone;
}

void Blackboard::Clear(bool onlyLocals) {
  if (!onlyLocals) staticVars_.clear();
  localVars_.clear();
  ExprParser.Reset();
}

VariablePtr Blackboard::GetVar(std::string_view name) const {
  for (const Variables* variables : {&staticVars_, &localVars_}) {
    if (auto found = variables->find(name); found != variables->end()) return found->second;
  }
  return nullptr;
}

// The name is written into the variable itself, so one object stored as "a" and then as "b" stays
// under both keys but is called "b".
VariablePtr Blackboard::Set(Variables& variables, std::string_view name, VariablePtr variable) {
  if (variable) {
    variable->Name = name;
    variables[variable->Name] = variable;
  } else if (auto found = variables.find(name); found != variables.end()) {
    variables.erase(found);
  }
  return variable;
}

VariablePtr Blackboard::SetStaticVar(std::string_view name, VariablePtr variable) {
  return Set(staticVars_, name, std::move(variable));
}

VariablePtr Blackboard::SetVar(std::string_view name, VariablePtr variable) {
  return Set(localVars_, name, std::move(variable));
}

// Both maps must be cleared of the name: removing only the static variable would uncover a local
// one that it had hidden.
void Blackboard::UnsetVar(std::string_view name) {
  SetStaticVar(name, nullptr);
  SetVar(name, nullptr);
}

VariablePtr Blackboard::GetVariable(std::string_view name, std::span<const std::string> properties) const {
  VariablePtr owner = GetVar(name);
  // Stops one short of the end, because the last property is left for the caller to read or write.
  // For {"a", "b", "c"} it follows a and b. Writing i + 1 on the left keeps an empty list from
  // wrapping around, as size() - 1 would.
  for (std::size_t i = 0; owner && i + 1 < properties.size(); i++) {
    if (ValuePtr value = owner->GetProperty(properties[i]); IsRefValue(value)) owner = value->GetReference();
  }
  return owner;
}

ValuePtr Blackboard::GetValue(std::string_view name, std::span<const TokenValue> chain) {
  VariablePtr variable = GetVar(name);
  if (!variable) {
    // Only a method call on a missing variable is logged. Reading it or one of its properties
    // quietly gives Null.
    if (!chain.empty() && chain[0].type == Token::Method) {
      Core::Debug::LogError(fmt::format("Variable not exists: Name={} NextToken={}", name, chain[0].value->ToString()));
    }
    return Const::Null();
  }
  if (chain.empty()) return variable->GetValue();

  // The loop needs a value that has a reference, so a variable that is not one itself is wrapped.
  ValuePtr current = std::dynamic_pointer_cast<IBRefValue>(variable);
  if (!current) current = std::make_shared<ReferenceValue>(variable);
  for (std::size_t i = 0; current && i < chain.size(); i++) {
    if (chain[i].type == Token::Property || chain[i].type == Token::Index) {
      // A value without a reference has no properties. That sets `current` to nullptr, which ends
      // the loop and is logged below.
      VariablePtr owner = current->GetReference();
      current = owner ? owner->GetProperty(chain[i].value->ToString()) : nullptr;
    } else if (chain[i].type == Token::Method && !Call(name, chain.subspan(i), current)) {
      return Const::Null();
    }
  }
  if (!current) Core::Debug::LogError(fmt::format("Invalid operation: Name={}", name));
  return current;
}

bool Blackboard::Call(std::string_view name, std::span<const TokenValue> call, ValuePtr& current) {
  std::string method = call[0].value->ToString();
  std::vector<ValuePtr> parameters;
  for (std::size_t i = 1; i < call.size() && call[i].type == Token::Param; i++) parameters.push_back(call[i].value);
  // CallMethod() can replace `current`, so the value that was called is kept for the error
  // message.
  ValuePtr called = current;
  auto place = [&] { return fmt::format("Name={} VarType={} Method={}", name, ClassNameOf(called), method); };
  if (parameters.size() > kMostParameters) {
    Core::Debug::LogError("Too many parameter: " + place());
    return false;
  }
  MethodResult result = called->CallMethod(*this, method, current, parameters);
  if (result == MethodResult::OK) return true;
  Core::Debug::LogError(fmt::format("Method call failed: {} Result={}", place(), ToString(result)));
  return false;
}

void Blackboard::Evaluate(std::string_view expression) { ExprParser.Resolve(*this, expression, true); }

ValuePtr Blackboard::GetValueFromExpr(std::string_view expression) {
  return ExprParser.Resolve(*this, expression, false).GetResolvedValue();
}

ValuePtr Blackboard::GetValueFromExpr(std::string_view expression, BType kind) {
  return ExprParser.Resolve(*this, expression, false).GetResolvedValue(kind);
}

std::shared_ptr<BoolValue> Blackboard::GetBoolFromExpr(std::string_view expression) {
  return std::dynamic_pointer_cast<BoolValue>(GetValueFromExpr(expression, BType::Bool));
}

std::shared_ptr<IntValue> Blackboard::GetIntFromExpr(std::string_view expression) {
  return std::dynamic_pointer_cast<IntValue>(GetValueFromExpr(expression, BType::Int));
}

std::shared_ptr<LongValue> Blackboard::GetLongFromExpr(std::string_view expression) {
  return std::dynamic_pointer_cast<LongValue>(GetValueFromExpr(expression, BType::Long));
}

ValuePtr Blackboard::GetReferenceFromExpr(std::string_view expression) {
  return GetValueFromExpr(expression, BType::Reference);
}

std::string Blackboard::GetStringFromExpr(std::string_view expression) {
  // Looks for either character, not for the pair. Text with neither, such as "Hello", is returned
  // without using the parser.
  if (expression.find_first_of("${") == std::string_view::npos) return std::string(expression);
  return ExprParser.Resolve(*this, expression, true).GetResolvedValue(BType::String)->ToString();
}

std::string Blackboard::GetStringFromExpr(std::string_view expression, const Parameter& param1, const Parameter& param2,
                                          const Parameter& param3, const Parameter& param4, const Parameter& param5) {
  char name = '0';
  for (const Parameter* parameter : {&param1, &param2, &param3, &param4, &param5}) {
    // The variables stay set after the call. Parameters that the caller leaves out default to a
    // text, not to an empty optional, so they overwrite their variables too.
    if (*parameter) SetVar({&name, 1}, std::make_shared<PrimitiveVariable>(MakeString(**parameter)));
    // Counts skipped parameters as well: if param1 is an empty optional, param2 still goes to "1".
    name++;
  }
  return GetStringFromExpr(expression);
}

}  // namespace BehaviorTree
