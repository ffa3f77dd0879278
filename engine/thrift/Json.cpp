/*
 * Turns records into JSON and back, led by the field tables of their types. ToJson goes through
 * the given fields, and ValueToJson calls itself for the parts of lists and maps; dates, durations
 * and named enum values become text. On the way back, JsonReader finds the field for each member
 * by name, writes the value straight into the record's memory and then marks the field as given.
 * At keeps the path to the current part and decides whether an unfit part throws or is skipped,
 * which is the difference between FromJson and FromOldJson.
 */
#include "engine/thrift/Json.h"

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/Memory.h"

#include <fmt/format.h>

#include <charconv>
#include <cstdio>
#include <limits>
#include <nlohmann/json.hpp>
#include <stdexcept>

namespace engine::thrift {

namespace {

using Json = nlohmann::ordered_json;

constexpr std::int64_t kTicksPerDay = 86400 * TimeSpan::kTicksPerSecond;

// Expects zero or more ticks, so SpanText removes the sign first. The seven digits suit ten
// million ticks to the second: 5,000,000 left over gives ".5000000".
std::string TimeText(std::int64_t ticks) {
  std::int64_t seconds = ticks / TimeSpan::kTicksPerSecond, rest = ticks % TimeSpan::kTicksPerSecond;
  std::string text = fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
  return rest == 0 ? text : text + fmt::format(".{:07}", rest);
}

std::string DateText(DateTime date) {
  return fmt::format("{:04}-{:02}-{:02}T{}", date.Year(), date.Month(), date.Day(), TimeText(date.TimeOfDay().Ticks));
}

// The sign is written once, in front, and whole days end with a dot: minus 26 hours splits into -1
// day and -2 hours and gives "-1.02:00:00".
std::string SpanText(std::int64_t ticks) {
  // The most negative duration has no positive counterpart, so the parts are made positive one by one.
  std::int64_t days = ticks / kTicksPerDay, rest = ticks % kTicksPerDay;
  std::string text = ticks < 0 ? "-" : "";
  if (days != 0) text += fmt::format("{}.", days < 0 ? -days : days);
  return text + TimeText(rest < 0 ? -rest : rest);
}

// Reads "08:30:00" or "08:30:00.5". Returns false if the text has another form or goes on after the time.
bool ParseTime(const char* text, std::int64_t& ticks) {
  int hour, minute, second, length = 0;
  if (std::sscanf(text, "%2d:%2d:%2d%n", &hour, &minute, &second, &length) != 3) return false;
  if (hour < 0 || hour > 23 || minute < 0 || minute > 59 || second < 0 || second > 59) return false;
  ticks = ((hour * 60 + minute) * 60 + second) * TimeSpan::kTicksPerSecond;
  text += length;
  if (*text == '.') {
    std::int64_t unit = TimeSpan::kTicksPerSecond;
    // Each digit is worth a tenth of the one before, down to a single tick. A further digit stays
    // unread, so the check for the end below refuses the text.
    for (++text; *text >= '0' && *text <= '9' && unit > 1; ++text) ticks += (*text - '0') * (unit /= 10);
  }
  return *text == 0;
}

bool ParseDate(const std::string& text, std::int64_t& ticks) {
  int year, month, day, length = 0;
  std::int64_t time = 0;
  if (std::sscanf(text.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &length) != 3) return false;
  const char* rest = text.c_str() + length;
  // A date alone means midnight. After a T, the time has to reach the end of the text, so a zone
  // such as "Z" is refused.
  if (*rest != 0 && (*rest != 'T' || !ParseTime(rest + 1, time))) return false;
  // An out_of_range from the constructor becomes a plain false, so that Value can report the text
  // with its path.
  try {
    ticks = DateTime(year, month, day).Ticks + time;
    return true;
  } catch (const std::out_of_range&) {
    return false;
  }
}

bool ParseSpan(const std::string& text, std::int64_t& ticks) {
  const char* at = text.c_str() + text.starts_with('-');
  std::int64_t days = 0, time = 0;
  // A dot before the first colon ends the days, as in "1.02:00:00". In "08:30:00.5" it starts the
  // fraction and is left to ParseTime.
  if (const char* dot = std::strchr(at, '.'); dot && dot < std::strchr(at, ':')) {
    if (std::from_chars(at, dot, days).ptr != dot || days < 0 || days > 10'000'000) return false;
    at = dot + 1;
  }
  if (!ParseTime(at, time)) return false;
  ticks = text.starts_with('-') ? -days * kTicksPerDay - time : days * kTicksPerDay + time;
  return true;
}

Json ValueToJson(const ValueType& type, const std::byte* value);

// Keys in JSON are texts, so a number is written out: 5 becomes "5". A string is taken as it is,
// since dump() would put quotes around it.
std::string KeyText(const ValueType& type, const std::byte* value) {
  Json key = ValueToJson(type, value);
  return key.is_string() ? key.get<std::string>() : key.dump();
}

Json ValueToJson(const ValueType& type, const std::byte* value) {
  switch (type.kind) {
    case Kind::Bool:
      return Load<bool>(value);
    case Kind::Byte:
      return Load<std::int8_t>(value);
    case Kind::UByte:
      return Load<std::uint8_t>(value);
    case Kind::I16:
      return Load<std::int16_t>(value);
    case Kind::I32:
      return Load<std::int32_t>(value);
    case Kind::U32:
      return Load<std::uint32_t>(value);
    case Kind::I64:
      return Load<std::int64_t>(value);
    case Kind::Double:
      return Load<double>(value);
    // Writes as few digits as single precision needs: 0.1, not 0.10000000149.
    case Kind::Float:
      return std::stod(fmt::format("{}", Load<float>(value)));
    case Kind::DateTime:
      return DateText(DateTime(Load<std::int64_t>(value)));
    case Kind::TimeSpan:
      return SpanText(Load<std::int64_t>(value));
    case Kind::String:
      return As<std::string>(value);
    case Kind::Record:
      return ToJson(*As<Pointer>(value));
    case Kind::Enum: {
      auto number = Load<std::int32_t>(value);
      std::string_view name = type.Names().NameOf(number);
      return name.empty() ? Json(number) : Json(name);
    }
    case Kind::List: {
      Json list = Json::array();
      Items items = Container(type, const_cast<std::byte*>(value)).All();
      for (std::size_t i = 0; i < items.count; ++i) {
        list.push_back(ValueToJson(type.Element(), items.first + i * items.stride));
      }
      return list;
    }
    case Kind::Map: {
      Json map = Json::object();
      Items items = Container(type, const_cast<std::byte*>(value)).All();
      for (std::size_t i = 0; i < items.count; ++i) {
        const std::byte* item = items.first + i * items.stride;
        // An item holds its key at the start and its value items.value bytes further on.
        map.emplace(KeyText(type.Map().key, item), ValueToJson(type.Map().value, item + items.value));
      }
      return map;
    }
  }
  return {};
}

// Reads JSON into records, and keeps the path to the current value for error messages.
class JsonReader {
 public:
  // With `leftOut`, a field or an item that does not fit is skipped and its error added to that list. Without it, the
  // error is thrown.
  explicit JsonReader(std::vector<std::string>* leftOut = nullptr) : leftOut_(leftOut) {}

  void Read(Record& record, const Json& json) {
    // At the root this throws even with `leftOut`, because no call of At surrounds it.
    if (!json.is_object()) Refuse(json);
    for (const auto& member : json.items()) {
      At(member.key(), [&] { Member(record, member.key(), member.value()); });
    }
  }

 private:
  void Member(Record& record, const std::string& name, const Json& json) {
    const RecordType& type = record.GetRecordType();
    std::size_t i = 0;
    while (i < type.fields.size() && type.fields[i].name != name) ++i;
    if (i == type.fields.size()) Fail(fmt::format("{} has no such field", type.ShortName()));
    Value(type.fields[i].type, json, reinterpret_cast<std::byte*>(&record) + type.fields[i].offset);
    // Set last, so that a field whose value did not fit does not become marked as given.
    Flags(record)[i] = true;
  }

  // Runs `step`, which reads the part of that name. Returns false if the part does not fit and is skipped.
  template <class Step>
  bool At(const std::string& name, Step&& step) {
    // The innermost call catches the error, so only the smallest unfit part is lost: a bad "a.b"
    // leaves "a.c" in place. Only invalid_argument counts as unfit; other exceptions pass through.
    std::size_t length = path_.size();
    path_ += (path_.empty() ? "" : ".") + name;
    bool fits = true;
    try {
      step();
    } catch (const std::invalid_argument& error) {
      if (!leftOut_) throw;
      leftOut_->emplace_back(error.what());
      fits = false;
    }
    path_.resize(length);
    return fits;
  }
  [[noreturn]] void Fail(const std::string& message) const { throw std::invalid_argument(path_ + ": " + message); }
  [[noreturn]] void Refuse(const Json& json) const {
    std::string text = json.dump();
    Fail((text.size() > 60 ? text.substr(0, 60) + "..." : text) + " does not fit");
  }

  template <class T>
  void Integer(const Json& json, std::byte* to) {
    // A number written as 3.0 is a floating-point one to the JSON library, so it is refused too.
    if (!json.is_number_integer()) Refuse(json);
    // Checked before the number is read as a signed one, which would make a very large number negative.
    if (json.is_number_unsigned() &&
        json.get<std::uint64_t>() > static_cast<std::uint64_t>(std::numeric_limits<T>::max())) {
      Refuse(json);
    }
    auto number = json.get<std::int64_t>();
    // Stops negative numbers that are too low: -129 for eight signed bits, or -1 for an unsigned
    // type.
    if (number < static_cast<std::int64_t>(std::numeric_limits<T>::min())) Refuse(json);
    Store(to, static_cast<T>(number));
  }

  // For a string key, "12" stays text. For other types, a text that is a whole number turns into
  // one, and the rest, such as the name of an enum member, goes to Value as text.
  void Key(const ValueType& type, const std::string& text, std::byte* to) {
    if (type.kind == Kind::String) {
      As<std::string>(to) = text;
      return;
    }
    std::int64_t number = 0;
    const char* end = text.data() + text.size();
    auto parsed = std::from_chars(text.data(), end, number);
    Value(type, parsed.ptr == end && parsed.ec == std::errc() ? Json(number) : Json(text), to);
  }

  void Value(const ValueType& type, const Json& json, std::byte* to) {
    std::int64_t ticks = 0;
    switch (type.kind) {
      case Kind::Bool:
        if (!json.is_boolean()) Refuse(json);
        return Store(to, json.get<bool>());
      case Kind::Byte:
        return Integer<std::int8_t>(json, to);
      case Kind::UByte:
        return Integer<std::uint8_t>(json, to);
      case Kind::I16:
        return Integer<std::int16_t>(json, to);
      case Kind::I32:
        return Integer<std::int32_t>(json, to);
      case Kind::U32:
        return Integer<std::uint32_t>(json, to);
      case Kind::I64:
        return Integer<std::int64_t>(json, to);
      case Kind::Double:
        if (!json.is_number()) Refuse(json);
        return Store(to, json.get<double>());
      case Kind::Float:
        if (!json.is_number()) Refuse(json);
        return Store(to, json.get<float>());
      case Kind::DateTime:
        if (!json.is_string() || !ParseDate(json.get<std::string>(), ticks)) Refuse(json);
        return Store(to, ticks);
      case Kind::TimeSpan:
        if (!json.is_string() || !ParseSpan(json.get<std::string>(), ticks)) Refuse(json);
        return Store(to, ticks);
      case Kind::Enum: {
        std::int32_t number;
        // A number is taken even if no member has it, which matches what ValueToJson writes for a
        // value without a name.
        if (!json.is_string()) return Integer<std::int32_t>(json, to);
        if (!type.Names().Parse(json.get<std::string>(), number)) {
          Fail(fmt::format("{} has no member {}", type.Names().name, json.dump()));
        }
        return Store(to, number);
      }
      case Kind::String:
        if (!json.is_string()) Refuse(json);
        As<std::string>(to) = json.get<std::string>();
        return;
      case Kind::Record: {
        // The new record takes the place of the old one only after it has been read to the end.
        Pointer record = type.Record().Make();
        Read(*record, json);
        As<Pointer>(to) = std::move(record);
        return;
      }
      case Kind::List: {
        if (!json.is_array()) Refuse(json);
        Container list(type, to);
        list.Resize(0);
        Items items = list.Resize(json.size());
        std::size_t count = 0;
        // `count` moves on only after an item that fits, so the next item overwrites a skipped
        // one: [1, "x", 3] read as integers ends as 1, 3. Error paths use `i`, the position in the
        // JSON.
        for (std::size_t i = 0; i < json.size(); ++i) {
          std::byte* item = items.first + count * items.stride;
          if (At(std::to_string(i), [&] { Value(type.Element(), json[i], item); })) ++count;
        }
        list.Resize(count);
        return;
      }
      case Kind::Map: {
        if (!json.is_object()) Refuse(json);
        Container map(type, to);
        map.Resize(0);
        Items items = map.Resize(json.size());
        std::size_t count = 0;
        for (const auto& entry : json.items()) {
          std::byte* item = items.first + count * items.stride;
          bool fits = At(entry.key(), [&] {
            Key(type.Map().key, entry.key(), item);
            Value(type.Map().value, entry.value(), item + items.value);
            try {
              // Comes after key and value, so an entry in which either did not fit is not indexed.
              // An error from here gets the path in front and, being inside At, can be skipped
              // like the others.
              map.Index(count);
            } catch (const std::invalid_argument& error) {
              Fail(error.what());
            }
          });
          if (fits) ++count;
        }
        map.Resize(count);
        return;
      }
    }
  }

  std::string path_;
  std::vector<std::string>* leftOut_;
};

}  // namespace

Json ToJson(const Record& record) {
  Json json = Json::object();
  ForEachGiven(record, [&](const Field& field, const std::byte* value) {
    json.emplace(field.name, ValueToJson(field.type, value));
  });
  return json;
}

// Writes into `record` while reading, so after an error the members read before it keep their new
// values.
void FromJson(Record& record, const Json& json) { JsonReader().Read(record, json); }

// An empty result means that everything fit. Otherwise each message starts with the path of a part
// that was skipped.
std::vector<std::string> FromOldJson(Record& record, const Json& json) {
  std::vector<std::string> leftOut;
  JsonReader(&leftOut).Read(record, json);
  return leftOut;
}

}  // namespace engine::thrift
