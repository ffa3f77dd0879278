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

// Writes dates into JSON as text, as in thing["GrowAt"] = Now().
template <>
struct nlohmann::adl_serializer<engine::DateTime> {
  static void to_json(nlohmann::json& json, engine::DateTime date);
  static void from_json(const nlohmann::json& json, engine::DateTime& date);
};

// The sandbox keeps records as JSON, under the field names of the schema. So one piece of code serves the many kinds of
// things that differ only in these names.
namespace sandbox {

using Json = nlohmann::json;

// Returns the time of the engine's clock in UTC. A test can turn that clock by hand.
engine::DateTime Now();
// While such an object lives, Now() returns its date on the thread that has made it. So late work is done as if it were
// in time. A thread can have only one at a time.
class Moment {
 public:
  explicit Moment(engine::DateTime date);
  ~Moment();
  Moment(const Moment&) = delete;
};

// These return 0, the earliest date or an empty list if the field is absent.
int Number(const Json& thing, const std::string& field);
engine::DateTime Date(const Json& thing, const std::string& field);
const Json& List(const Json& thing, const std::string& field);

// Returns the item of the list whose field has this value, or nullptr.
Json* Find(Json& list, const std::string& field, const Json& value);
void Erase(Json& list, const std::string& field, const Json& value);
// Returns one more than the highest number that the field has in the list.
int NextNumber(const Json& list, const std::string& field);

// Whether this is the text of a date. False for dates in the year 1, because the earliest date stands for none.
bool IsDate(const Json& json);
// Moves all dates in the JSON by `distance`, which may be negative. Dates at midnight move by `ofMidnights`, so that
// they can move by whole days.
void MoveDates(Json& json, engine::TimeSpan distance, engine::TimeSpan ofMidnights);
inline void MoveDates(Json& json, engine::TimeSpan distance) { MoveDates(json, distance, distance); }

// Reads a JSON file, which may have comments. If it is missing or invalid, throws an error that names the file.
Json ReadJson(const std::string& file);
// Like ReadJson, for a file whose text has already been read. Throws if `text` has no value.
Json ParseJson(const std::string& file, const std::optional<std::string>& text);
// Applies a patch: objects merge, null removes a field, everything else replaces. An object that patches a list changes
// single items, by their index or by a field as in "FarmNo=3", and "+" appends: {"2": {"Count": 0}, "+": [...]}.
void Patch(Json& json, const Json& patch);

// Returns the type of a record, such as "FarmChangeNoti". Throws if there is none of this name.
const engine::thrift::RecordType& TypeNamed(const std::string& name);
// Throws if the record lacks one of the fields or a value does not fit.
std::shared_ptr<engine::thrift::Record> MakeRecord(const engine::thrift::RecordType& type, const Json& fields);
template <class T>
std::shared_ptr<T> MakeRecord(const Json& fields) {
  return std::static_pointer_cast<T>(MakeRecord(T::kRecordType, fields));
}
Json FieldsOf(const engine::thrift::Record& record);
// Removes the fields that the record lacks or whose values do not fit. Returns their names.
std::vector<std::string> Fit(const engine::thrift::RecordType& type, Json& fields);

}  // namespace sandbox
