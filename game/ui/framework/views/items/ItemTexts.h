#pragma once

#include <cstdint>
#include <string>

enum class TItemType : std::int32_t;

// What the design tables call an item, and what they tell of it.
struct ItemTexts {
  std::string name, desc;

  // Empty ones for kinds that have no design, and for items that are unknown.
  static ItemTexts Of(TItemType kind, std::int32_t itemRef);
};
