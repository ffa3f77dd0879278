#include "tools/table-compiler/TableText.h"

#include "engine/thrift/Json.h"
#include "engine/thrift/Record.h"
#include "engine/thrift/RecordType.h"

#include <charconv>
#include <iterator>
#include <map>
#include <set>

using engine::thrift::Kind;
using engine::thrift::RecordType;
using engine::thrift::ValueType;
using Json = nlohmann::ordered_json;

namespace {

// Hands out a text character by character and counts the lines that went by.
class CountingIterator {
 public:
  using iterator_category = std::input_iterator_tag;
  using value_type = char;
  using difference_type = std::ptrdiff_t;
  using pointer = const char*;
  using reference = const char&;

  CountingIterator(const char* at, int* line) : at_(at), line_(line) {}
  const char& operator*() const { return *at_; }
  CountingIterator& operator++() {
    if (*at_ == '\n') ++*line_;
    ++at_;
    return *this;
  }
  CountingIterator operator++(int) {
    CountingIterator before = *this;
    ++*this;
    return before;
  }
  bool operator==(const CountingIterator& other) const { return at_ == other.at_; }
  bool operator!=(const CountingIterator& other) const { return at_ != other.at_; }

 private:
  const char* at_;
  int* line_;
};

// The key of an entry as a value for a field.
Json KeyFor(const ValueType& field, const std::string& key) {
  std::int64_t number = 0;
  auto [end, error] = std::from_chars(key.data(), key.data() + key.size(), number);
  bool isNumber = error == std::errc() && end == key.data() + key.size();
  return isNumber && field.kind != Kind::String ? Json(number) : Json(key);
}

}  // namespace

void TableText::Read(const std::string& file, std::string_view text) {
  int line = 1;
  auto place = [&] { return file + ":" + std::to_string(line); };
  // Lines are known only while the text is being read: the keys of an entry stand at depth 1, of a field at depth 2.
  std::map<std::string, std::string> places;
  std::set<std::string> seen;
  std::string entry, errors;
  auto note = [&](int depth, Json::parse_event_t event, Json& parsed) {
    if (event != Json::parse_event_t::key || depth > 2) return true;
    std::string name = parsed.get<std::string>();
    if (depth == 1) entry = name;
    std::string path = depth == 1 ? name : entry + '\n' + name;
    if (!seen.insert(path).second) errors += place() + ": " + name + " is there twice\n";
    places.emplace(path, place());
    return true;
  };
  Json table;
  try {
    table = Json::parse(CountingIterator(text.data(), &line), CountingIterator(text.data() + text.size(), &line), note,
                        true, true);
  } catch (const Json::parse_error& error) {
    std::string message = error.what();
    throw TableError(place() + ": " + message.substr(message.find("] ") + 2));
  }
  if (!table.is_object()) throw TableError(file + ":1: a table is an object with an entry for each record");
  if (!errors.empty()) throw TableError(errors.substr(0, errors.size() - 1));

  for (const auto& [key, value] : table.items()) {
    Entry& known = entries_[key];
    if (known.place.empty()) known.place = places.at(key);
    if (!value.is_object()) {
      known.only = {places.at(key), value};
      known.fields.clear();
      continue;
    }
    for (const auto& [name, field] : value.items()) known.fields[name] = {places.at(key + '\n' + name), field};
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
    // Each field is tried out by itself, so that a mistake is told with its own line.
    auto set = [&](const std::string& name, const Value& value) {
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
    attempt(entry.place, [&, &key = key] { FromJson(*type.Make(), Json{{"Records", {{key, Json::object()}}}}); });
    records[key] = std::move(record);
  }
  auto table = type.Make();
  if (errors.empty() && !records.empty()) {
    attempt(entries_.begin()->second.place, [&] { FromJson(*table, Json{{"Records", std::move(records)}}); });
  }
  if (!errors.empty()) throw TableError(errors.substr(0, errors.size() - 1));
  return table;
}
