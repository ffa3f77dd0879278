#pragma once

#include "game/data/log/EventLogNames.h"

#include <cstdint>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

// An entry of the client's event log, for example that the player has harvested or that the number of goods in the silo
// has changed. It has data and, if several things have changed at once, a set of data for each of them. It is written
// as a line of JSON.
//
//   EventLog(12, EventSources::SiloChanged).AddData(EventKeys::SourceRef, EventSources::FarmCropCollect)
class EventLog {
 public:
  // Texts are stored with JSON escapes.
  using Value = std::variant<std::int32_t, std::int64_t, float, std::string>;
  using Values = std::vector<std::pair<EventKeys, Value>>;

  // The constructor without parameters creates an entry that only holds data, for AddFrom() of other entries.
  EventLog() = default;
  EventLog(std::uint32_t seqID, EventSources source) : seqID(seqID), source(source) {}
  static EventLog WithData(EventKeys key, Value value);

  EventLog& AddData(EventKeys key, Value value);
  EventLog& AddData(EventKeys key, EventSources value);
  // Like AddData(), but texts have to be escaped already.
  EventLog& Add(EventKeys key, Value value);
  // Adds the data of another entry, without its sets.
  EventLog& AddFrom(const EventLog& el);

  std::int32_t GetSetCount() const { return multiset ? static_cast<std::int32_t>(multiset->size()) : 0; }
  std::int32_t GetNewSetIndex() const { return GetSetCount(); }
  // Adds data to the set `index`. GetNewSetIndex() starts a new set; higher indices are ignored.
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
