/*
 * Collects key-value pairs in the order in which they are added and writes them as one JSON
 * object. Texts are escaped on the way in, by AddData(), and only put in quotes on the way out.
 * Pairs taken over by AddFrom() are therefore not escaped twice, while a raw text given to Add()
 * can break the line. Nothing merges equal keys: a key added twice is written twice.
 */
#include "game/data/log/EventLog.h"

#include "game/text/StringUtil.h"

#include <fmt/format.h>

#include <cmath>

static EventLog::Value Escape(EventLog::Value value) {
  if (auto* text = std::get_if<std::string>(&value)) return StringUtil::ToJsonString(*text);
  return value;
}

static std::string ToText(const std::string& text) { return '"' + text + '"'; }
// JSON has no notation for infinity or NaN, so these become null.
static std::string ToText(float number) { return std::isfinite(number) ? fmt::format("{}", number) : "null"; }
static std::string ToText(std::int64_t number) { return std::to_string(number); }
static std::string ToText(std::int32_t number) { return std::to_string(number); }

EventLog EventLog::WithData(EventKeys key, Value value) {
  EventLog log;
  log.AddData(key, std::move(value));
  return log;
}

EventLog& EventLog::AddData(EventKeys key, Value value) { return Add(key, Escape(std::move(value))); }
EventLog& EventLog::AddData(EventKeys key, EventSources value) { return AddData(key, ToString(value)); }

EventLog& EventLog::Add(EventKeys key, Value value) {
  values.emplace_back(key, std::move(value));
  return *this;
}

EventLog& EventLog::AddFrom(const EventLog& el) {
  Values others = el.values;  // a copy, because `el` may be this entry
  values.insert(values.end(), others.begin(), others.end());
  return *this;
}

void EventLog::AddData(std::int32_t index, EventKeys key, Value value) { Add(index, key, Escape(std::move(value))); }

void EventLog::Add(std::int32_t index, EventKeys key, Value value) {
  if (!multiset) multiset.emplace();
  // With two sets, index 2 starts a third and index 3 is ignored. `multiset` exists by now even if
  // the index is ignored, so ToJson() then writes an "Items" array, which may be empty.
  if (index < 0 || index > GetSetCount()) return;
  if (index == GetSetCount()) multiset->emplace_back();
  (*multiset)[static_cast<std::size_t>(index)].emplace_back(key, std::move(value));
}

std::string EventLog::ToJson() const {
  // Doubled braces stand for one brace in a format string. The object stays open until the return,
  // and as it already has two members, each pair below can start with a comma.
  std::string json = fmt::format(R"({{"Seq":{},"Source":"{}")", seqID, ToString(source));
  for (const auto& pair : values) {
    json += ',';
    AppendKeyValue(json, pair);
  }
  if (multiset) {
    json += R"(,"Items":[)";
    for (const Values& set : *multiset) {
      json += &set == &multiset->front() ? "{" : ",{";
      for (const auto& pair : set) {
        if (&pair != &set.front()) json += ',';
        AppendKeyValue(json, pair);
      }
      json += '}';
    }
    json += ']';
  }
  return json + '}';
}

void EventLog::AppendKeyValue(std::string& json, const Values::value_type& pair) {
  json += ToText(ToString(pair.first)) + ':' + std::visit([](const auto& value) { return ToText(value); }, pair.second);
}
