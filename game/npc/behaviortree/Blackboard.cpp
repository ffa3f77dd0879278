#include "game/npc/behaviortree/Blackboard.h"

#include "engine/platform/Log.h"

namespace BehaviorTree {
namespace {

class StringValue final : public IBValue {
 public:
  explicit StringValue(std::string text) : text_(std::move(text)) {}
  std::string ToString() const override { return text_; }

 private:
  std::string text_;
};

}  // namespace

void Blackboard::Set(Variables& variables, std::string_view name, std::shared_ptr<IBVariable> variable) {
  if (variable) {
    variable->Name = name;
    variables[std::string(name)] = std::move(variable);
  } else if (auto found = variables.find(name); found != variables.end()) {
    variables.erase(found);
  }
}

void Blackboard::SetStaticVar(std::string_view name, std::shared_ptr<IBVariable> variable) {
  Set(staticVars_, name, std::move(variable));
}

void Blackboard::SetVar(std::string_view name, std::shared_ptr<IBVariable> variable) {
  Set(localVars_, name, std::move(variable));
}

std::shared_ptr<IBVariable> Blackboard::GetVar(std::string_view name) const {
  if (auto variable = GetStaticVar(name)) return variable;
  auto found = localVars_.find(name);
  return found == localVars_.end() ? nullptr : found->second;
}

std::shared_ptr<IBVariable> Blackboard::GetStaticVar(std::string_view name) const {
  auto found = staticVars_.find(name);
  return found == staticVars_.end() ? nullptr : found->second;
}

void Blackboard::Clear() { staticVars_.clear(); }

std::shared_ptr<BoolValue> Blackboard::GetBoolFromExpr(std::string_view expression) {
  std::string text = GetStringFromExpr(expression);
  if (text == "True" || text == "true") return std::make_shared<BoolValue>(true);
  if (text == "False" || text == "false") return std::make_shared<BoolValue>(false);
  return nullptr;
}

std::string Blackboard::GetStringFromExpr(std::string_view expression, const std::optional<std::string>& param1,
                                          const std::optional<std::string>& param2,
                                          const std::optional<std::string>& param3,
                                          const std::optional<std::string>& param4,
                                          const std::optional<std::string>& param5) {
  int index = 0;
  for (auto* param : {&param1, &param2, &param3, &param4, &param5}) {
    if (*param) parameters_[index] = Resolve(**param);
    index++;
  }
  return Resolve(expression);
}

// Text stands for itself and "{$0}" for a parameter; the rest comes with the expression parser.
std::string Blackboard::Resolve(std::string_view expression) const {
  std::string text;
  for (std::size_t at = 0; at < expression.size(); at++) {
    std::string_view rest = expression.substr(at);
    if (rest.size() >= 4 && rest.starts_with("{$") && rest[2] >= '0' && rest[2] <= '4' && rest[3] == '}') {
      text += parameters_[rest[2] - '0'];
      at += 3;
      continue;
    }
    if (rest[0] == '$') engine::Pending("Blackboard.GetStringFromExpr");
    text += rest[0];
  }
  return text;
}

std::shared_ptr<IBValue> Blackboard::GetValueFromExpr(std::string_view expression) {
  return std::make_shared<StringValue>(GetStringFromExpr(expression));
}

}  // namespace BehaviorTree
