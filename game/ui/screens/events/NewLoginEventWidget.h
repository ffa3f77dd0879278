#pragma once

#include "engine/scene/Component.h"

#include <string>

// The shop's page of events and offers. (The beginning of it.)
class NewLoginEventWidget final : public engine::Component {
 public:
  // It opens with the first purchase, or with the offer of this type.
  bool isShowInitial = false;
  std::string openType;
};
