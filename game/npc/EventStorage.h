#pragma once

#include "game/npc/dialog/script/EventBits.h"

#include <array>
#include <bit>
#include <memory>
#include <vector>

class EventBase;

// The events that have come since scripts last looked, by their kinds and in the order in which they came.
class EventStorage {
 public:
  using Event = std::shared_ptr<const EventBase>;

  // The kinds of which there is one at least.
  ::EventBits EventBits() const { return currentEventBits; }
  int GetCount() const { return eventCount; }
  // These take exactly one kind.
  const std::vector<Event>& GetEvents(::EventBits kind) const { return eventHistory.at(GetIndex(kind)); }
  void SetTriggered(::EventBits kind, Event event);
  void RemoveEvent(::EventBits kind, const Event& event);

  // Those without a kind, and then those of the mask's kinds from the lowest bit up. A copy: it can be handed out.
  std::vector<std::pair<::EventBits, Event>> Select(::EventBits mask) const;

  void Reset();
  void ResetExcept(::EventBits exceptEvents);
  // Forgets who and what has come near the player.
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

// Somebody or something is near the player, or no longer.
bool IsRangeEvent(EventBits mask);
