#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// Celebrates a new rank of fame. (The beginning of it.)
class FameEffectWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "Fame Effect Widget";

  std::int32_t oldFameRef = 0;
};
