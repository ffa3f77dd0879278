#pragma once

#include <cstdint>
#include <string>

enum class TItemType : std::int32_t;

// Name and description of an item, from the design tables.
struct ItemTexts {
  std::string name, desc;

  // Returns empty texts for kinds without a design table, and for unknown items.
  static ItemTexts Of(TItemType kind, std::int32_t itemRef);
};
