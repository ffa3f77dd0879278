#pragma once

#include "game/data/player/TItemType.h"

#include <cstddef>
#include <cstdint>
#include <iterator>
#include <string_view>

// The kinds of rewards in mail, in lists of prizes and in the guild's activities.
enum class RewardCategory : std::int32_t {
  Coin = 0,
  Crystal = 1,
  Heart = 2,
  Stuff = 3,
  Equipment = 4,
  Furniture = 5,
  Artifact = 6,
  Ticket = 7,
  Specialty = 8
};
constexpr std::string_view NameOf(RewardCategory category) {
  constexpr std::string_view kNames[] = {"Coin",      "Crystal",  "Heart",  "Stuff",    "Equipment",
                                         "Furniture", "Artifact", "Ticket", "Specialty"};
  auto number = static_cast<std::size_t>(category);
  return number < std::size(kNames) ? kNames[number] : "";
}

// One of several rewards that a screen gathers before it shows them.
struct RewardItemData {
  const TItemType Type;
  const std::int32_t ItemRef, Count;
};
