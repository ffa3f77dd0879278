#include "game/core/events/EventParam.h"

#include "engine/platform/formats/Ascii.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/Trim.h"
#include "game/npc/behaviortree/Blackboard.h"
#include "game/text/StringUtil.h"

#include <fmt/format.h>

#include <stdexcept>

EventParam::EventParam(std::string_view expression, BehaviorTree::Blackboard& blackboard)
    : EventParam(StringUtil::ParseText(expression, ", ", '"'), blackboard) {}

EventParam::EventParam(std::vector<std::string> parameters, BehaviorTree::Blackboard& blackboard)
    : blackboard_(blackboard), rawParameters_(std::move(parameters)) {}

std::string EventParam::GetString(int index) const {
  return Has(index) ? blackboard_.GetStringFromExpr(Trim(rawParameters_[index])) : std::string();
}

bool EventParam::GetBool(int index) const {
  if (!Has(index)) return false;
  std::string text = GetString(index);
  std::string_view word = Trim(text);
  if (engine::Ascii::AreSame(word, "true")) return true;
  if (engine::Ascii::AreSame(word, "false")) return false;
  throw std::invalid_argument(fmt::format("\"{}\" is neither true nor false", word));
}

std::int32_t EventParam::GetInt(int index) const {
  return Has(index) ? ParseNumber<std::int32_t>(GetString(index)) : 0;
}
std::int64_t EventParam::GetLong(int index) const {
  return Has(index) ? ParseNumber<std::int64_t>(GetString(index)) : 0;
}
float EventParam::GetFloat(int index) const { return Has(index) ? ParseNumber<float>(GetString(index)) : 0; }

std::shared_ptr<BehaviorTree::IBValue> EventParam::GetValue(int index) const {
  return Has(index) ? blackboard_.GetValueFromExpr(Trim(rawParameters_[index])) : nullptr;
}
