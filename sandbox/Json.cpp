/*
 * Handles JSON for the sandbox: dates as text, lookups in things and lists, patches, and the way
 * to and from typed records. ParseJson() turns a parse failure into an error with the file's name.
 * Patch() walks the patch and its target together and calls itself for nested parts. Records are
 * made from a copy without null fields, so that a field which code merely looked up counts as
 * absent. The only changing state is the date that a Moment sets for its own thread.
 */
#include "sandbox/Json.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/time/Clock.h"
#include "engine/thrift/Json.h"
#include "engine/thrift/RecordType.h"
#include "schema/Registry.h"

#include <fmt/format.h>

#include <algorithm>
#include <cstdio>
#include <stdexcept>

void nlohmann::adl_serializer<engine::DateTime>::to_json(nlohmann::json& json, engine::DateTime date) {
  json = fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", date.Year(), date.Month(), date.Day(), date.Hour(),
                     date.Minute(), date.Second());
}

void nlohmann::adl_serializer<engine::DateTime>::from_json(const nlohmann::json& json, engine::DateTime& date) {
  int year = 0, month = 0, day = 0, hour = 0, minute = 0, second = 0;
  // Parts that do not match stay 0, and whatever follows the seconds is ignored. A value that is
  // no string throws in get().
  std::sscanf(json.get<std::string>().c_str(), "%4d-%2d-%2dT%2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second);
  date = engine::DateTime(year, month, day, hour, minute, second);
}

namespace sandbox {
namespace {

thread_local std::optional<engine::DateTime> moment;

}  // namespace

engine::DateTime Now() { return moment ? *moment : engine::Clock::UtcNow(); }

Moment::Moment(engine::DateTime date) { moment = date; }
Moment::~Moment() { moment.reset(); }

int Number(const Json& thing, const std::string& field) {
  if (!thing.contains(field)) return 0;
  const Json& value = thing[field];
  if (value.is_string()) throw std::invalid_argument(fmt::format("{}: {} is no number", field, value.dump()));
  return value.get<int>();
}

engine::DateTime Date(const Json& thing, const std::string& field) {
  return thing.contains(field) ? thing[field].get<engine::DateTime>() : engine::DateTime();
}

const Json& List(const Json& thing, const std::string& field) {
  static const Json none = Json::array();
  return thing.contains(field) && !thing[field].is_null() ? thing[field] : none;
}

// The pointer leads into the list itself, so it is good only until items are added or erased.
Json* Find(Json& list, const std::string& field, const Json& value) {
  for (Json& item : list) {
    if (item.contains(field) && item[field] == value) return &item;
  }
  return nullptr;
}

void Erase(Json& list, const std::string& field, const Json& value) {
  // A JSON array keeps its items side by side, so the distance from the first one is the index.
  // Only the first match goes.
  if (Json* item = Find(list, field, value)) list.erase(static_cast<std::size_t>(item - &list[0]));
}

int NextNumber(const Json& list, const std::string& field) {
  int highest = 0;
  for (const Json& item : list) highest = std::max(highest, Number(item, field));
  return highest + 1;
}

bool IsDate(const Json& json) {
  if (!json.is_string()) return false;
  int year = 0, month = 0, day = 0, hour = 0, length = 0;
  const char* text = json.get_ref<const std::string&>().c_str();
  // "2024-01-02T03:" has 14 characters, and %n stores that count only if the colon matched. A
  // shorter form such as "2024-1-02T03:" gives 13 and is refused.
  bool isDate = std::sscanf(text, "%4d-%2d-%2dT%2d:%n", &year, &month, &day, &hour, &length) == 4 && length == 14;
  return isDate && year > 1;
}

void MoveDates(Json& json, engine::TimeSpan distance, engine::TimeSpan ofMidnights) {
  if (json.is_structured()) {
    for (auto& part : json) MoveDates(part, distance, ofMidnights);
  } else if (IsDate(json)) {
    auto date = json.get<engine::DateTime>();
    // With a distance of 30 hours and one day for midnights, the 1st at 05:00 becomes the 2nd at
    // 11:00, but the 1st at 00:00 becomes the 2nd at 00:00.
    json = date + (date == date.Date() ? ofMidnights : distance);
  }
}

Json ReadJson(const std::string& file) { return ParseJson(file, engine::Files::Read(file)); }

Json ParseJson(const std::string& file, const std::optional<std::string>& text) {
  if (!text) throw std::runtime_error(file + " is missing");
  try {
    return Json::parse(*text, nullptr, true, true);
  } catch (const std::exception& error) {
    throw std::runtime_error(file + ": " + error.what());
  }
}

static Json& ItemNamed(Json& list, const std::string& name) {
  auto equals = name.find('=');
  if (equals == std::string::npos) return list.at(std::stoul(name));
  std::string text = name.substr(equals + 1);
  // What follows the sign is tried as JSON first: "FarmNo=3" looks for the number 3, while a bare
  // word is no JSON and is compared as text.
  Json value = Json::parse(text, nullptr, false);
  Json* item = Find(list, name.substr(0, equals), value.is_discarded() ? Json(text) : value);
  if (!item) throw std::runtime_error("No item of the list has " + name);
  return *item;
}

void Patch(Json& json, const Json& patch) {
  if (json.is_null() && patch.contains("+")) json = Json::array();
  if (!patch.is_object() || !json.is_structured()) {
    json = patch;
    return;
  }
  // Keys come in sorted order, and "+" sorts before digits and letters. So new items are appended
  // first, and in a list of two, "2" already names the first of them.
  for (auto& [key, part] : patch.items()) {
    if (json.is_array() && key == "+") {
      json.insert(json.end(), part.begin(), part.end());
    } else if (json.is_array()) {
      Patch(ItemNamed(json, key), part);
    } else if (part.is_null()) {
      if (json.erase(key) == 0) throw std::runtime_error("There is no " + key + " to remove");
    } else {
      // [] adds a missing field as null, which the nested call then fills.
      Patch(json[key], part);
    }
  }
}

const engine::thrift::RecordType& TypeNamed(const std::string& name) {
  const auto* type = Kivra::FindRecordType("Kivra." + name);
  if (!type) throw std::invalid_argument("There is no " + name);
  return *type;
}

namespace {

// Returns a copy without null fields. Code adds such fields when it looks for a missing field with [].
nlohmann::ordered_json WithoutNulls(const Json& json) {
  if (!json.is_structured()) return json;
  auto copy = json.is_array() ? nlohmann::ordered_json::array() : nlohmann::ordered_json::object();
  for (auto part = json.begin(); part != json.end(); ++part) {
    // Nulls in a list stay, because dropping them would shift the items behind them.
    if (json.is_array()) copy.push_back(WithoutNulls(*part));
    if (json.is_object() && !part->is_null()) copy[part.key()] = WithoutNulls(*part);
  }
  return copy;
}

}  // namespace

std::shared_ptr<engine::thrift::Record> MakeRecord(const engine::thrift::RecordType& type, const Json& fields) {
  auto record = type.Make();
  engine::thrift::FromJson(*record, WithoutNulls(fields));
  return record;
}

Json FieldsOf(const engine::thrift::Record& record) { return Json(engine::thrift::ToJson(record)); }

std::vector<std::string> Fit(const engine::thrift::RecordType& type, Json& fields) {
  auto record = type.Make();
  auto leftOut = engine::thrift::FromOldJson(*record, WithoutNulls(fields));
  if (!leftOut.empty()) fields = FieldsOf(*record);
  return leftOut;
}

}  // namespace sandbox
