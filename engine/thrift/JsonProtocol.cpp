/*
 * Converts records to Thrift's JSON protocol and back by way of a JSON tree in memory. Writing
 * goes from RecordToJson() to ValueToJson() and back again for nested records, and the finished
 * tree is dumped as text. Reading first looks for the end of the object, parses just that part and
 * hands the tree to ReadRecord() and ReadValue(), which call each other in the same way. Both
 * directions take the names of types from NameOf(), so a field is found again only under the name
 * with which it was written.
 */
#include "engine/thrift/JsonProtocol.h"

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/Formats.h"
#include "engine/thrift/Memory.h"

#include <charconv>
#include <nlohmann/json.hpp>

namespace engine::thrift {

namespace {

using Json = nlohmann::ordered_json;

const char* NameOf(Kind kind) {
  switch (WireOf(kind)) {
    case Wire::Bool:
      return "tf";
    case Wire::Byte:
      return "i8";
    case Wire::Double:
      return "dbl";
    case Wire::I16:
      return "i16";
    case Wire::I32:
      return "i32";
    case Wire::I64:
      return "i64";
    case Wire::String:
      return "str";
    case Wire::Struct:
      return "rec";
    case Wire::Map:
      return "map";
    default:
      return "lst";
  }
}

Json RecordToJson(const Record& record, int depth);

Json ValueToJson(const ValueType& type, const std::byte* value, int depth) {
  switch (WireOf(type.kind)) {
    case Wire::Bool:
      // Written as a number, because ReadValue() refuses the JSON values true and false.
      return Load<bool>(value) ? 1 : 0;
    case Wire::Byte:
      return Load<std::int8_t>(value);
    case Wire::Double:
      return Load<double>(value);
    case Wire::I16:
      return Load<std::int16_t>(value);
    case Wire::I32:
      return Load<std::int32_t>(value);
    case Wire::I64:
      return Load<std::int64_t>(value);
    case Wire::String:
      return As<std::string>(value);
    case Wire::Struct:
      return RecordToJson(*As<Pointer>(value), depth);
    case Wire::Map: {
      const auto& [keyType, valueType] = type.Map();
      // The cast is only needed for the constructor: All() does not resize, so the record stays as
      // it is.
      Items items = Container(type, const_cast<std::byte*>(value)).All();
      Json entries = Json::object();
      for (std::size_t i = 0; i < items.count; ++i) {
        const std::byte* item = items.first + i * items.stride;
        Json key = ValueToJson(keyType, item, depth);
        // Keys of a JSON object must be texts, so the number 7 becomes "7". ReadValue() parses it
        // back.
        entries.emplace(key.is_string() ? key.get<std::string>() : key.dump(),
                        ValueToJson(valueType, item + items.value, depth));
      }
      // A map from 7 to "a" becomes ["i32","str",1,{"7":"a"}].
      return Json::array({NameOf(keyType.kind), NameOf(valueType.kind), items.count, entries});
    }
    default: {
      Items items = Container(type, const_cast<std::byte*>(value)).All();
      // The numbers 5 and 6 become ["i32",2,5,6], with the items directly behind the count.
      Json list = Json::array({NameOf(type.element), items.count});
      for (std::size_t i = 0; i < items.count; ++i) {
        list.push_back(ValueToJson(type.Element(), items.first + i * items.stride, depth));
      }
      return list;
    }
  }
}

// The outermost record has depth 0, so 64 records within one another pass and the next one throws.
// Lists and maps hand their depth on unchanged.
void CheckDepth(int depth) {
  if (depth >= kDepthLimit) throw ProtocolError(ProtocolError::DepthLimit, "Depth limit exceeded");
}

Json RecordToJson(const Record& record, int depth) {
  CheckDepth(depth);
  Json json = Json::object();
  ForEachGiven(record, [&](const Field& field, const std::byte* value) {
    json[std::to_string(field.id)] =
        Json::object({{NameOf(field.type.kind), ValueToJson(field.type, value, depth + 1)}});
  });
  return json;
}

[[noreturn]] void Refuse() { throw ProtocolError(ProtocolError::InvalidData, "A value has another type than it says"); }

void ReadRecord(Record& record, const Json& json, int depth);

template <class T>
void ReadNumber(const Json& json, std::byte* to) {
  // Without this check, get() would throw the library's own exception for a text instead of a
  // ProtocolError.
  if (!json.is_number()) Refuse();
  Store(to, json.get<T>());
}

void ReadValue(const ValueType& type, const Json& json, std::byte* to, int depth) {
  switch (WireOf(type.kind)) {
    case Wire::Bool:
      if (!json.is_number()) Refuse();
      return Store(to, json.get<int>() != 0);
    case Wire::Byte:
      return ReadNumber<std::int8_t>(json, to);
    case Wire::Double:
      return ReadNumber<double>(json, to);
    case Wire::I16:
      return ReadNumber<std::int16_t>(json, to);
    case Wire::I32:
      return ReadNumber<std::int32_t>(json, to);
    case Wire::I64:
      ReadNumber<std::int64_t>(json, to);
      if (type.kind == Kind::DateTime) CheckDate(Load<std::int64_t>(to));
      return;
    case Wire::String:
      if (!json.is_string()) Refuse();
      As<std::string>(to) = json.get<std::string>();
      return;
    case Wire::Struct:
      return ReadRecord(*(As<Pointer>(to) = type.Record().Make()), json, depth);
    case Wire::Map: {
      if (!json.is_array() || json.size() != 4 || !json[3].is_object()) Refuse();
      const auto& [keyType, valueType] = type.Map();
      Container map(type, to);
      // Drops the old entries first, so that each entry starts out empty.
      map.Resize(0);
      Items items = map.Resize(json[3].size());
      std::size_t i = 0;
      for (const auto& [key, value] : json[3].items()) {
        std::byte* item = items.first + i * items.stride;
        // A key that cannot be parsed becomes a discarded value, which is not a number and is
        // therefore refused.
        ReadValue(keyType, keyType.kind == Kind::String ? Json(key) : Json::parse(key, nullptr, false), item, depth);
        ReadValue(valueType, value, item + items.value, depth);
        // Must follow the reading of the key and go in order, since an entry is compared only with
        // those before it.
        map.Index(i++);
      }
      return;
    }
    default: {
      if (!json.is_array() || json.size() < 2) Refuse();
      Container list(type, to);
      list.Resize(0);
      // The first two elements are the type and the count, so ["i32",2,5,6] gives 4 - 2 = 2 items.
      Items items = list.Resize(json.size() - 2);
      for (std::size_t i = 0; i < items.count; ++i) {
        ReadValue(type.Element(), json[i + 2], items.first + i * items.stride, depth);
      }
    }
  }
}

void ReadRecord(Record& record, const Json& json, int depth) {
  CheckDepth(depth);
  if (!json.is_object()) Refuse();
  const RecordType& type = record.GetRecordType();
  auto base = reinterpret_cast<std::byte*>(&record);
  for (std::size_t i = 0; i < type.fields.size(); ++i) {
    const Field& field = type.fields[i];
    auto found = json.find(std::to_string(field.id));
    // A field that is missing or has another type name keeps its value and its flag. Ids that the
    // record does not know are never looked up.
    if (found == json.end() || !found->is_object() || !found->contains(NameOf(field.type.kind))) continue;
    ReadValue(field.type, found->at(NameOf(field.type.kind)), base + field.offset, depth + 1);
    Flags(record)[i] = true;
  }
}

// Returns the length of the JSON object at the start of `bytes`.
std::size_t EndOfObject(std::string_view bytes) {
  int open = 0;
  bool isText = false;
  for (std::size_t i = 0; i < bytes.size(); ++i) {
    char c = bytes[i];
    // Steps over the escaped character, so that \" does not end the text.
    if (isText && c == '\\') ++i;
    if (c == '"') isText = !isText;
    if (isText) continue;
    open += (c == '{') - (c == '}');
    // In {"a":"}"}x the first closing brace lies in a text and does not count; the second one
    // gives the length 9.
    if (c == '}' && open == 0) return i + 1;
  }
  throw TransportError();
}

}  // namespace

std::string WriteJsonProtocol(const Record& record) { return RecordToJson(record, 0).dump(); }

std::size_t ReadJsonProtocol(Record& record, std::string_view bytes) {
  // The parser accepts nothing behind the object, so whatever follows it has to be cut off first.
  std::size_t size = EndOfObject(bytes);
  Json json = Json::parse(bytes.substr(0, size), nullptr, false);
  if (json.is_discarded()) throw ProtocolError(ProtocolError::InvalidData, "The data is not JSON");
  ReadRecord(record, json, 0);
  return size;
}

}  // namespace engine::thrift
