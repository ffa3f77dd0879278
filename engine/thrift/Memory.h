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

// The fields of any record, reached through its description.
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

// Lists, maps and pointers are seen here without their types: a std::shared_ptr to any record is in memory the same as
// one to a Record, and an enumeration the same as its number. The generated classes are compiled apart from what
// includes this file, so the optimiser draws no conclusions from the types.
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

// Calls with the type that such an element, key or value has in memory.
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

// The elements of a list or the entries of a map, one behind the other.
struct Items {
  std::byte* first = nullptr;
  std::size_t count = 0;
  std::size_t stride = 0;
  std::size_t value = 0;  // Where an entry's value stands.
};

// A list or a map of any type, with its operations.
class Container {
 public:
  Container(const ValueType& type, std::byte* at) : type_(type), at_(at) {}

  Items All() const { return Sized(nullptr); }
  Items Resize(std::size_t size) { return Sized(&size); }

  // Makes a map's entry known by its key.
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

// What holds nothing is not written, whether it was given or not. Numbers always hold something.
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

// The flags in `isset`, one for each field.
inline const bool* Flags(const Record& record) {
  return reinterpret_cast<const bool*>(reinterpret_cast<const std::byte*>(&record) + record.GetRecordType().flags);
}
inline bool* Flags(Record& record) { return const_cast<bool*>(Flags(std::as_const(record))); }

// Calls with each field that is to be written and its value.
template <class Visitor>
void ForEachGiven(const Record& record, Visitor&& visitor) {
  const RecordType& type = record.GetRecordType();
  for (std::size_t i = 0; i < type.fields.size(); ++i) {
    const Field& field = type.fields[i];
    const std::byte* value = reinterpret_cast<const std::byte*>(&record) + field.offset;
    // A list can be filled without its setter.
    if (field.type.kind < Kind::String ? Flags(record)[i] : !IsAbsent(field.type, value)) visitor(field, value);
  }
}

// Makes the records of one message. They stand one behind the other in pages of memory, and each is counted and
// destroyed by itself; a page is given back when the last record in it is gone.
class Supply {
 public:
  Supply() = default;
  ~Supply() { Leave(); }
  Supply(const Supply&) = delete;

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
  std::size_t size_ = 0;  // Of the page.
  std::uint32_t made_ = 0;
};

}  // namespace engine::thrift
