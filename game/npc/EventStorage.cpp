/*
 * Keeps unread events in one list per kind. A kind's slot is the width of its bit, so kind 4 goes
 * to slot 3, and events without a kind go to slot 0. The mask of stored kinds and the total count
 * must change together with the lists.
 */
#include "game/npc/EventStorage.h"

#include "game/core/config/GameConfig.h"

#include <algorithm>

bool IsRangeEvent(EventBits mask) { return HasAny(mask, EventBits{GameConfig::Dialog::PeriEventMask}); }

void EventStorage::SetTriggered(::EventBits kind, Event event) {
  eventHistory.at(GetIndex(kind)).push_back(std::move(event));
  currentEventBits = currentEventBits | kind;
  eventCount++;
}

void EventStorage::RemoveEvent(::EventBits kind, const Event& event) {
  std::vector<Event>& events = eventHistory.at(GetIndex(kind));
  if (auto found = std::ranges::find(events, event); found != events.end()) {
    events.erase(found);
    eventCount--;
  }
  if (events.empty()) Empty(GetIndex(kind));
}

std::vector<std::pair<EventBits, EventStorage::Event>> EventStorage::Select(::EventBits mask) const {
  std::vector<std::pair<::EventBits, Event>> selected;
  // Events without a kind set no bit, so they come out only along with an event that the mask
  // matches.
  if (!HasAny(mask, currentEventBits)) return selected;
  for (int slot = 0; slot < kSlots; slot++) {
    if (slot > 0 && !HasAny(mask, KindAt(slot))) continue;
    for (const Event& event : eventHistory[slot]) selected.emplace_back(KindAt(slot), event);
  }
  return selected;
}

void EventStorage::Empty(int slot) {
  eventCount -= static_cast<int>(eventHistory[slot].size());
  eventHistory[slot].clear();
  // Slot 0 stands for kind 0, so emptying it leaves the mask as it is.
  currentEventBits = currentEventBits & ::EventBits{~static_cast<std::int32_t>(KindAt(slot))};
}

void EventStorage::Reset() { ResetExcept(::EventBits::None); }

void EventStorage::ResetExcept(::EventBits exceptEvents) {
  for (int slot = 0; slot < kSlots; slot++) {
    if (!HasAny(exceptEvents, KindAt(slot))) Empty(slot);
  }
}

void EventStorage::ResetRangeEvents() {
  for (int slot = 0; slot < kSlots; slot++) {
    if (IsRangeEvent(KindAt(slot))) Empty(slot);
  }
}
