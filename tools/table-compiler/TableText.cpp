/*
 * Merges the entries of one or more files by key and turns them into a record of the given type.
 * Read() copies the values and their places, so the files need not outlive it, and the order of
 * the calls decides which value wins. Compile() leaves the entries unchanged and gathers mistakes
 * before it throws.
 */
#include "tools/table-compiler/TableText.h"

#include "engine/thrift/Json.h"
#include "engine/thrift/Record.h"
#include "engine/thrift/RecordType.h"

#include <charconv>

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

namespace {

// Returns an entry's key as a value for this field: as a number if it is one and the field is no text.
Json KeyFor(const ValueType& field, const std::string& key) {
  std::int64_t number = 0;
  auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), number);
  // The whole key must be a number that fits 64 bits: "12a" or a longer number stays text.
  bool isNumber = error == std::errc() && end == key.data() + key.size();
  return isNumber && field.kind != Kind::String ? Json(number) : Json(key);
}

}  // namespace

void TableText::Read(const std::string& file, std::string_view text) { Read(LinedJson(file, text)); }

void TableText::Read(const LinedJson& lined) {
  const Json& table = lined.Root();
  if (!table.is_object()) {
    throw TableError(lined.PlaceOf(table) + ": a table is an object with an entry for each record");
  }
  for (const auto& [key, value] : table.items()) {
    Entry& known = entries_[key];
    if (known.place.empty()) known.place = lined.PlaceOf(value);
    if (!value.is_object()) {
      known.only = {lined.PlaceOf(value), value};
      // Compile() sets the fields after the single value, so older fields left here would override
      // the newer value.
      known.fields.clear();
      continue;
    }
    for (const auto& [name, field] : value.items()) known.fields[name] = {lined.PlaceOf(field), field};
  }
}

std::shared_ptr<engine::thrift::Record> TableText::Compile(const RecordType& type) const {
  std::string errors;
  auto attempt = [&](const std::string& place, auto&& action) {
    try {
      action();
    } catch (const std::exception& error) {
      errors += place + ": " + error.what() + '\n';
    }
  };

  const RecordType& recordType = type.fields[0].type.Map().value.Record();
  const std::string first = recordType.fields[0].name;
  Json records = Json::object();
  for (const auto& [key, entry] : entries_) {
    Json record = Json::object();
    // Checks each field by itself, so that an error names the line of the field.
    auto set = [&](const std::string& name, const Value& value) {
      // Reads the field into a throwaway record, just to find errors.
      attempt(value.place, [&] { FromJson(*recordType.Make(), Json{{name, value.json}}); });
      record[name] = value.json;
    };
    if (entry.fields.find(first) == entry.fields.end()) {
      set(first, {entry.place, KeyFor(recordType.fields[0].type, key)});
    }
    if (!entry.only.place.empty()) {
      if (recordType.fields.size() == 2) {
        set(recordType.fields[1].name, entry.only);
      } else {
        errors +=
            entry.place + ": " + std::string(recordType.ShortName()) + " has more than one field besides its key\n";
      }
    }
    for (const auto& [name, value] : entry.fields) set(name, value);
    // Tries the key with an empty record, so that a bad key is reported at its own entry.
    attempt(entry.place, [&, &key = key] { FromJson(*type.Make(), Json{{"Records", {{key, Json::object()}}}}); });
    records[key] = std::move(record);
  }
  auto table = type.Make();
  // Faulty fields would fail here again, under the first entry's line, so the whole table is read
  // only if nothing failed before.
  if (errors.empty() && !records.empty()) {
    attempt(entries_.begin()->second.place, [&] { FromJson(*table, Json{{"Records", std::move(records)}}); });
  }
  if (!errors.empty()) throw TableError(errors.substr(0, errors.size() - 1));
  return table;
}
