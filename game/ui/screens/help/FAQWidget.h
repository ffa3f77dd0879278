#pragma once

#include "game/ui/framework/layouts/PopupBaseType1.h"

#include <cstdint>

// The answers to frequent questions. (The beginning of it.)
class FAQWidget final : public PopupBaseType1 {
 public:
  static constexpr std::string_view kID = "FAQ Widget";
  // With the questions of that group first.
  static void Open(std::int32_t group = 0);

  std::int32_t faqGroupID = 0;
};
