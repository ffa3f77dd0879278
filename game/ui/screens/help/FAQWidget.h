#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// The answers to frequent questions. (The beginning of it.)
class FAQWidget final : public PopupBaseType1 {
 public:
  std::int32_t faqGroupID = 0;
};
