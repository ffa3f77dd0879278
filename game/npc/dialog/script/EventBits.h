#pragma once

#include "engine/scene/EnumTable.h"

#include <optional>

// The kinds of events that dialogue triggers and agents wait for. Several kinds can be combined to a mask.
enum class EventBits : std::int32_t {
  None = 0,
  Click = 1,
  PlayerApproached = 2,
  PlayerInRange = 4,
  PlayerOutOfRange = 8,
  PlayerNearItem = 16,
  PlayerNearPlant = 32,
  PlayerNearBuilding = 64,
  TimedOut = 128,
  SpeakMessage = 256,
  ChatMessage = 512,
  WidgetActivated = 1024,
  WidgetDeactivated = 2048,
  WorldAction = 16384,
  SystemAction = 32768,
  PlayerAction = 65536,
  CharacterAction = 131072,
  UIAction = 262144,
  NoPermitAction = 524288,
  Max = 4194304,
};
ENUM_NAMES(EventBits, None, Click, PlayerApproached, PlayerInRange, PlayerOutOfRange, PlayerNearItem, PlayerNearPlant,
           PlayerNearBuilding, TimedOut, SpeakMessage, ChatMessage, WidgetActivated, WidgetDeactivated, WorldAction,
           SystemAction, PlayerAction, CharacterAction, UIAction, NoPermitAction, Max)

constexpr EventBits operator|(EventBits a, EventBits b) {
  return static_cast<EventBits>(static_cast<std::int32_t>(a) | static_cast<std::int32_t>(b));
}
constexpr EventBits operator&(EventBits a, EventBits b) {
  return static_cast<EventBits>(static_cast<std::int32_t>(a) & static_cast<std::int32_t>(b));
}
constexpr bool HasAny(EventBits mask, EventBits bits) { return (mask & bits) != EventBits::None; }

// A mask is written as names with commas between them, or as a number. ParseEventMask() returns an empty optional if a
// name is unknown.
std::optional<EventBits> ParseEventMask(std::string_view text);
std::string EventMaskNames(EventBits mask);
