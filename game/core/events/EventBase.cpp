#include "game/core/events/EventBase.h"

#include "engine/platform/log/Log.h"

#include <utility>

static constexpr std::size_t kMostParameters = 5;

EventBase::EventBase(std::int32_t type, std::vector<std::any> param) : mType(type) {
  if (param.size() <= kMostParameters) {
    param_ = std::move(param);
  } else {
    engine::LogError("Exceeds max param count");
  }
}

const std::any& EventBase::GetParam(int index) const {
  static const std::any none;
  return index >= 0 && index < ParamCount() ? param_[static_cast<std::size_t>(index)] : none;
}
