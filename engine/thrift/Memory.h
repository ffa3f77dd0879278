#pragma once

#include "engine/thrift/OrderedMap.h"
#include "engine/thrift/RecordType.h"

#include <cstddef>
#include <cstdint>
#include <cstring>
#include <memory>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

// Access to the fields of any record through its RecordType.
namespace engine::thrift {

template <class T>
T Load(const std::byte* from) {
  T value;
  std::memcpy(&value, from, sizeof(T));
  return value;
}

template <class T>
void Store(std::byte* to, T value) {
  std::memcpy(to, &value, sizeof(T));
}

// This file accesses lists, maps and pointers without their exact types: in memory, a std::shared_ptr to any record is
// the same as one to a Record, and an enumeration the same as its number. The optimiser cannot draw wrong conclusions
// from that, because the generated classes are compiled apart from the files that include this one.
using Pointer = std::shared_ptr<Record>;
using Records = std::vector<Pointer>;

template <class T>
T& As(std::byte* at) {
  return *reinterpret_cast<T*>(at);
}
template <class T>
const T& As(const std::byte* at) {
  return *reinterpret_cast<const T*>(at);
}

// Calls `visitor` with a type that has the same layout in memory as the elements, keys and values of this kind.
template <class Visitor>
decltype(auto) WithType(Kind kind, Visitor&& visitor) {
  switch (kind) {
    case Kind::Bool:
    case Kind::Byte:
    case Kind::UByte:
      return visitor(std::type_identity<std::int8_t>());
    case Kind::I16:
      return visitor(std::type_identity<std::int16_t>());
    case Kind::I32:
    case Kind::U32:
    case Kind::Enum:
    case Kind::Float:
      return visitor(std::type_identity<std::int32_t>());
    case Kind::String:
      return visitor(std::type_identity<std::string>());
    case Kind::Record:
      return visitor(std::type_identity<Pointer>());
    default:
      return visitor(std::type_identity<std::int64_t>());
  }
}

// The elements of a list or the entries of a map, which lie one behind the other.
struct Items {
  std::byte* first = nullptr;
  std::size_t count = 0;
  std::size_t stride = 0;
  std::size_t value = 0;  // offset of the value within a map's entry
};

// A list or a map of any type, with its operations.
class Container {
 public:
  Container(const ValueType& type, std::byte* at) : type_(type), at_(at) {}

  Items All() const { return Sized(nullptr); }
  Items Resize(std::size_t size) { return Sized(&size); }

  // Call this after filling an entry of a map in place, so that it is found by its key.
  void Index(std::size_t position) {
    WithMap([&](auto& map) { map.Index(position); });
  }

 private:
  Items Sized(const std::size_t* size) const {
    if (type_.kind == Kind::List) {
      return WithType(type_.element, [&]<class T>(std::type_identity<T>) {
        auto& list = As<std::vector<T>>(at_);
        if (size) list.resize(*size);
        return Items{reinterpret_cast<std::byte*>(list.data()), list.size(), sizeof(T)};
      });
    }
    Items items;
    WithMap([&]<class Map>(Map& map) {
      if (size) map.Resize(*size);
      if (map.empty()) return;
      auto& entry = *map.begin();
      items = {reinterpret_cast<std::byte*>(&entry), map.size(), sizeof(entry)};
      items.value = static_cast<std::size_t>(reinterpret_cast<std::byte*>(&entry.second) - items.first);
    });
    return items;
  }

  template <class Visitor>
  void WithMap(Visitor&& visitor) const {
    const MapType& type = type_.Map();
    WithType(type.value.kind, [&]<class V>(std::type_identity<V>) {
      switch (type.key.kind) {
        case Kind::I16:
          return visitor(As<OrderedMap<std::int16_t, V>>(at_));
        case Kind::I64:
          return visitor(As<OrderedMap<std::int64_t, V>>(at_));
        case Kind::String:
          return visitor(As<OrderedMap<std::string, V>>(at_));
        default:
          return visitor(As<OrderedMap<std::int32_t, V>>(at_));
      }
    });
  }

  const ValueType& type_;
  std::byte* at_;
};

// Returns whether the value is empty. Empty values are not written, even if they were set. Numbers are never empty.
inline bool IsAbsent(const ValueType& type, const std::byte* value) {
  switch (type.kind) {
    case Kind::String:
      return As<std::string>(value).empty();
    case Kind::Record:
      return !As<Pointer>(value);
    case Kind::List:
      return As<std::vector<std::byte>>(value).empty();
    case Kind::Map:
      return As<OrderedMap<std::int32_t, std::int32_t>>(value).empty();
    default:
      return false;
  }
}

// Return the flags in `isset`, one for each field.
inline const bool* Flags(const Record& record) {
  return reinterpret_cast<const bool*>(reinterpret_cast<const std::byte*>(&record) + record.GetRecordType().flags);
}
inline bool* Flags(Record& record) { return const_cast<bool*>(Flags(std::as_const(record))); }

// Calls `visitor` with each field that has to be written, and its value.
template <class Visitor>
void ForEachGiven(const Record& record, Visitor&& visitor) {
  const RecordType& type = record.GetRecordType();
  for (std::size_t i = 0; i < type.fields.size(); ++i) {
    const Field& field = type.fields[i];
    const std::byte* value = reinterpret_cast<const std::byte*>(&record) + field.offset;
    // Only numbers need their flag: texts, records, lists and maps can be filled without their setter.
    if (field.type.kind < Kind::String ? Flags(record)[i] : !IsAbsent(field.type, value)) visitor(field, value);
  }
}

// Creates the records of one message. They lie one behind the other in pages of memory. Each record is counted and
// destroyed on its own, and a page is freed when its last record is gone.
class RecordArena {
 public:
  RecordArena() = default;
  ~RecordArena() { Leave(); }
  RecordArena(const RecordArena&) = delete;

  std::shared_ptr<Record> Make(const RecordType& type);

 private:
  struct Page;
  template <class T>
  struct Allocator;
  struct Holder;

  void Leave();

  Page* page_ = nullptr;
  std::byte* next_ = nullptr;
  std::byte* end_ = nullptr;
  std::size_t size_ = 0;  // size of the page in bytes
  std::uint32_t made_ = 0;
};

}  // namespace engine::thrift
