#pragma once

#include "engine/platform/time/DateTime.h"

#include <memory>
#include <nlohmann/json.hpp>
#include <optional>
#include <string>
#include <vector>

namespace engine::thrift {
class Record;
struct RecordType;
}  // namespace engine::thrift

// Dates stand in JSON as text: thing["GrowAt"] = Now().
template <>
struct nlohmann::adl_serializer<engine::DateTime> {
  static void to_json(nlohmann::json& json, engine::DateTime date);
  static void from_json(const nlohmann::json& json, engine::DateTime& date);
};

// The sandbox keeps the records that travel as JSON, under the names that the schema gives their fields. So one piece
// of code serves the many kinds of things that differ in nothing but those names.
namespace sandbox {

using Json = nlohmann::json;

// The servers' clock is the engine's, which a test turns by hand. It shows UTC.
engine::DateTime Now();
// While this lives, it is that date for the thread that has made it: what is late is done as if it were in time. There
// is one at a time.
class Moment {
 public:
  explicit Moment(engine::DateTime date);
  ~Moment();
  Moment(const Moment&) = delete;
};

// A field that is absent is 0, the earliest date, or an empty list.
int Number(const Json& thing, const std::string& field);
engine::DateTime Date(const Json& thing, const std::string& field);
const Json& List(const Json& thing, const std::string& field);

// The item of a list whose field has this value, or null.
Json* Find(Json& list, const std::string& field, const Json& value);
void Erase(Json& list, const std::string& field, const Json& value);
// One more than the highest in the list.
int NextNumber(const Json& list, const std::string& field);

// Whether it is the text of a date, and one that counts: the first day of all stands for none.
bool IsDate(const Json& json);
// All dates within, into the future or the past. Those at midnight can go another way, by whole days.
void MoveDates(Json& json, engine::TimeSpan distance, engine::TimeSpan ofMidnights);
inline void MoveDates(Json& json, engine::TimeSpan distance) { MoveDates(json, distance, distance); }

// A file with comments. Throws, and names the file.
Json ReadJson(const std::string& file);
// The same for one whose text was read already, if there was any.
Json ParseJson(const std::string& file, const std::optional<std::string>& text);
// Objects merge, null removes a field, everything else replaces. An object over a list changes single items by their
// place, and "+" appends: {"2": {"Count": 0}, "+": [...]}.
void Patch(Json& json, const Json& patch);

// Throws for a name that no record has: "FarmChangeNoti".
const engine::thrift::RecordType& TypeNamed(const std::string& name);
// Throws for a field that the record lacks or a value that does not fit.
std::shared_ptr<engine::thrift::Record> MakeRecord(const engine::thrift::RecordType& type, const Json& fields);
template <class T>
std::shared_ptr<T> MakeRecord(const Json& fields) {
  return std::static_pointer_cast<T>(MakeRecord(T::kRecordType, fields));
}
Json FieldsOf(const engine::thrift::Record& record);
// Leaves out of the fields what the record lacks or what does not fit, and names it.
std::vector<std::string> Fit(const engine::thrift::RecordType& type, Json& fields);

}  // namespace sandbox
