#pragma once

#include "game/data/log/EventLogNames.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// One entry of the client's event log, such as that the player has harvested, or that the silo holds more now. It has
// some data, and for several things that changed at once a set of data for each. It is written as a line of JSON.
//
//   EventLog(12, EventSources::SiloChanged).AddData(EventKeys::SourceRef, EventSources::FarmCropCollect)
class EventLog {
 public:
  // Texts are kept as they stand in JSON.
  using Value = std::variant<std::int32_t, std::int64_t, float, std::string>;
  using Values = std::vector<std::pair<EventKeys, Value>>;

  // Only data, for other entries to take over.
  EventLog() = default;
  EventLog(std::uint32_t seqID, EventSources source) : seqID(seqID), source(source) {}
  static EventLog WithData(EventKeys key, Value value);

  EventLog& AddData(EventKeys key, Value value);
  EventLog& AddData(EventKeys key, EventSources value);
  // A text that is escaped already.
  EventLog& Add(EventKeys key, Value value);
  // Another entry's data, without its sets.
  EventLog& AddFrom(const EventLog& el);

  std::int32_t GetSetCount() const { return multiset ? static_cast<std::int32_t>(multiset->size()) : 0; }
  std::int32_t GetNewSetIndex() const { return GetSetCount(); }
  // The index after the last set begins a new one; one beyond that adds nothing.
  void AddData(std::int32_t index, EventKeys key, Value value);
  void Add(std::int32_t index, EventKeys key, Value value);

  std::string ToJson() const;

  std::uint32_t seqID = 0;
  EventSources source = EventSources::None;
  Values values;
  std::optional<std::vector<Values>> multiset;

 private:
  static void AppendKeyValue(std::string& json, const Values::value_type& pair);
};
