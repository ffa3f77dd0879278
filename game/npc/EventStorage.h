#pragma once

#include "game/npc/dialog/script/EventBits.h"

#include <array>
#include <bit>
#include <memory>
#include <vector>

class EventBase;

// Events that the scripts have not read yet, sorted by kind and in order of arrival.
class EventStorage {
 public:
  using Event = std::shared_ptr<const EventBase>;

  // Returns the kinds of which at least one event is stored.
  ::EventBits EventBits() const { return currentEventBits; }
  int GetCount() const { return eventCount; }
  // These three take a single kind, not a mask of several.
  const std::vector<Event>& GetEvents(::EventBits kind) const { return eventHistory.at(GetIndex(kind)); }
  void SetTriggered(::EventBits kind, Event event);
  void RemoveEvent(::EventBits kind, const Event& event);

  // Returns the events without a kind, then those of the mask's kinds, from the lowest bit up. Empty if no event is of
  // the mask's kinds. The list is a copy, so events may be added or removed while it is used.
  std::vector<std::pair<::EventBits, Event>> Select(::EventBits mask) const;

  void Reset();
  void ResetExcept(::EventBits exceptEvents);
  // Removes the events about who or what is near the player, or no longer is.
  void ResetRangeEvents();

  static constexpr int GetIndex(::EventBits kind) { return std::bit_width(static_cast<std::uint32_t>(kind)); }

 private:
  static constexpr int kSlots = std::bit_width(static_cast<std::uint32_t>(::EventBits::Max));
  static constexpr ::EventBits KindAt(int slot) { return static_cast<::EventBits>((1 << slot) / 2); }
  void Empty(int slot);

  ::EventBits currentEventBits = ::EventBits::None;
  std::array<std::vector<Event>, kSlots> eventHistory;
  int eventCount = 0;
};

using DialogEventStorage = EventStorage;
using AgentEventStorage = EventStorage;

// Returns whether `mask` has a kind of event that ResetRangeEvents() removes.
bool IsRangeEvent(EventBits mask);
