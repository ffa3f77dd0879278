#pragma once

#include "engine/thrift/EnumNames.h"
#include "engine/thrift/Record.h"

#include <cstddef>
#include <cstdint>
#include <memory>
#include <span>
#include <string_view>

// Describes the classes of records at run time. The protocols, the readable JSON and the log all use this description.
namespace engine::thrift {

struct MapType;

enum class Kind : std::uint8_t {
  Bool,
  Byte,
  UByte,
  I16,
  I32,
  U32,
  Enum,
  Float,
  I64,
  TimeSpan,
  DateTime,
  Double,
  String,
  Record,
  List,
  Map,
};

// The type of a field, an element, a key or a value.
struct ValueType {
  // The EnumNames, RecordType or MapType that belongs to `kind`; for a list, to `element`.
  const void* details = nullptr;
  Kind kind;
  Kind element{};  // the kind of a list's elements

  constexpr ValueType(Kind kind) : kind(kind) {}
  constexpr ValueType(const EnumNames& names) : details(&names), kind(Kind::Enum) {}
  constexpr ValueType(const RecordType& type) : details(&type), kind(Kind::Record) {}
  constexpr ValueType(const MapType& type) : details(&type), kind(Kind::Map) {}
  constexpr ValueType(const void* details, Kind kind, Kind element) : details(details), kind(kind), element(element) {}

  const EnumNames& Names() const { return *static_cast<const EnumNames*>(details); }
  const RecordType& Record() const { return *static_cast<const RecordType*>(details); }
  const MapType& Map() const { return *static_cast<const MapType*>(details); }
  ValueType Element() const { return {details, element, {}}; }
};

constexpr ValueType ListOf(ValueType element) { return {element.details, Kind::List, element.kind}; }

struct MapType {
  ValueType key;
  ValueType value;
};

struct Field {
  const char* name;
  std::int16_t id;
  std::uint32_t offset;
  ValueType type;
};

enum class Role : std::uint8_t { Data, Request, Answer, Notification, Route, Table };

struct RecordType {
  std::string_view name;   // with its namespaces: "Kivra.FarmCropAddReq"
  std::int32_t messageId;  // stands for the name on the wire
  Role role;
  std::uint32_t size;
  std::uint32_t flags;            // offset of `isset`, which has a bool for each field
  std::span<const Field> fields;  // in the order in which they are written
  Record* (*construct)(void* place);

  std::string_view ShortName() const { return name.substr(name.rfind('.') + 1); }
  std::shared_ptr<Record> Make() const;
};

}  // namespace engine::thrift
