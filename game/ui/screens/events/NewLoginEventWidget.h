#pragma once

#include "engine/platform/Log.h"
#include "engine/scene/Component.h"

enum class PayEventType : std::int32_t;

#include <string>

// The shop's page of events and offers. (The beginning of it.)
class NewLoginEventWidget final : public engine::Component {
 public:
  void InitialTabSelect(PayEventType, const std::string& /*tab*/) {
    engine::Pending("NewLoginEventWidget.InitialTabSelect");
  }

  // It opens with the first purchase, or with the offer of this type.
  bool isShowInitial = false;
  std::string openType;
};
