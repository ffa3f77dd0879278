/*
 * Encodes and decodes numbers, lengths and headers for Thrift's compact and binary protocols.
 * Compact and Binary share the names and parameters of their main functions, so a template can
 * take either one. Put functions write at a position, Take functions read from one, and both
 * return the position after the bytes. The free WireOf turns a Kind into a Wire, and CodeOf turns
 * that into the protocol's number. Nothing is stored between calls, so for Compact the caller
 * carries the previous field's id along.
 */
#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/thrift/Protocol.h"
#include "engine/thrift/RecordType.h"

#include <bit>
#include <cstring>

// How single values are written and read in the two binary protocols. The caller has to make room before writing:
// kMostBytes for a number or a length together with its field's header. Reading throws if the bytes end too early.
namespace engine::thrift {

// The type of a value on the wire, which several types in memory may share. The numbers are those of the binary
// protocol.
enum class Wire : std::uint8_t {
  Stop = 0,
  Bool = 2,
  Byte = 3,
  Double = 4,
  I16 = 6,
  I32 = 8,
  I64 = 10,
  String = 11,
  Struct = 12,
  Map = 13,
  Set = 14,
  List = 15,
};

// Indexed by the number of a Kind, so the entries have to stay in the order of that enumeration.
constexpr Wire kWireOf[] = {Wire::Bool,   Wire::Byte,   Wire::Byte, Wire::I16, Wire::I32, Wire::I32,
                            Wire::I32,    Wire::I32,    Wire::I64,  Wire::I64, Wire::I64, Wire::Double,
                            Wire::String, Wire::Struct, Wire::List, Wire::Map};
constexpr Wire WireOf(Kind kind) { return kWireOf[static_cast<int>(kind)]; }

// The longest case is a compact field with its id written out: one byte of type, three of id and
// ten of a 64-bit number.
constexpr std::size_t kMostBytes = 14;

// Stands in front of each field. `code` is the type in the protocol's own numbers; 0 ends the record.
struct FieldHeader {
  std::uint8_t code = 0;
  std::int16_t id = 0;
};

// `at` must not lie beyond `end`, as the negative difference would turn into a huge size.
// Returning `at` lets a check and a read share one expression.
inline const std::uint8_t* Need(const std::uint8_t* at, const std::uint8_t* end, std::size_t size) {
  if (static_cast<std::size_t>(end - at) < size) throw TransportError();
  return at;
}

// A length is a signed 32-bit number in the protocol, so one with the top bit set is refused:
// 0xFFFFFFFF would be -1.
inline std::uint32_t CheckedSize(std::uint32_t size) {
  if (size > 0x7FFFFFFF) throw ProtocolError(ProtocolError::NegativeSize, "A length is negative");
  return size;
}

inline void CheckDate(std::int64_t ticks) {
  if (ticks < 0 || ticks > DateTime::kMaxTicks) throw std::out_of_range("A date lies outside the calendar");
}

struct Compact {
  // The value of a bool field is part of its header: 1 is true, 2 is false.
  static constexpr bool kBoolInHeader = true;

  // Indexed by Wire, with kWires as the way back, so the two have to change together: Double is
  // Wire 4, kCodes[4] is 7 and kWires[7] is Double. Positions 1, 5, 7 and 9 belong to no Wire.
  static constexpr std::uint8_t kCodes[] = {0, 0, 2, 3, 7, 0, 4, 0, 5, 0, 6, 8, 12, 11, 10, 9};
  static constexpr Wire kWires[] = {Wire::Stop, Wire::Bool, Wire::Bool,   Wire::Byte,   Wire::I16,
                                    Wire::I32,  Wire::I64,  Wire::Double, Wire::String, Wire::List,
                                    Wire::Set,  Wire::Map,  Wire::Struct};
  static constexpr std::uint8_t CodeOf(Wire wire) { return kCodes[static_cast<int>(wire)]; }
  static Wire WireOf(int code) {
    if (code < static_cast<int>(std::size(kWires))) return kWires[code];
    throw ProtocolError(ProtocolError::InvalidData, "Unknown type of value");
  }

  // -- writing
  static std::uint8_t* PutVarint(std::uint8_t* at, std::uint64_t value) {
    // Seven bits go into each byte, lowest first, and the top bit says that more follow: 300
    // becomes 0xAC 0x02.
    for (; value >= 0x80; value >>= 7) *at++ = static_cast<std::uint8_t>(value | 0x80);
    *at++ = static_cast<std::uint8_t>(value);
    return at;
  }
  // Folds the sign into the lowest bit, so that small negative numbers stay short: 0, -1, 1, -2
  // become 0, 1, 2, 3. The shift by 63 gives all ones for a negative value.
  static std::uint8_t* PutInteger(std::uint8_t* at, std::int64_t value) {
    return PutVarint(at, static_cast<std::uint64_t>(value) << 1 ^ static_cast<std::uint64_t>(value >> 63));
  }
  static std::uint8_t* PutHeader(std::uint8_t* at, int code, std::int16_t id, std::int16_t last) {
    // `last` is the id of the field written before. A step of 1 to 15 shares a byte with the type:
    // id 5 after 3 with code 8 gives 0x28. For other steps, also backward ones, the type stands
    // alone and the full id follows.
    int step = id - last;
    if (step > 0 && step < 16) {
      *at++ = static_cast<std::uint8_t>(step << 4 | code);
      return at;
    }
    *at++ = static_cast<std::uint8_t>(code);
    return PutInteger(at, id);
  }
  static std::uint8_t* PutByte(std::uint8_t* at, std::uint8_t value) { return *at++ = value, at; }
  static std::uint8_t* Put(std::uint8_t* at, std::int16_t value) { return PutInteger(at, value); }
  static std::uint8_t* Put(std::uint8_t* at, std::int32_t value) { return PutInteger(at, value); }
  static std::uint8_t* Put(std::uint8_t* at, std::int64_t value) { return PutInteger(at, value); }
  static std::uint8_t* Put(std::uint8_t* at, double value) {
    auto bits = std::bit_cast<std::uint64_t>(value);
    for (int i = 0; i < 8; ++i) *at++ = static_cast<std::uint8_t>(bits >> 8 * i);
    return at;
  }
  static std::uint8_t* Put(std::uint8_t* at, bool value) { return *at++ = value ? 1 : 2, at; }
  static std::uint8_t* PutLength(std::uint8_t* at, std::size_t size) { return PutVarint(at, size); }
  // A size up to 14 shares a byte with the type, so a list of three I32 starts with 0x35. The
  // upper half 15 announces a separate size.
  static std::uint8_t* PutList(std::uint8_t* at, Wire element, std::size_t size) {
    if (size < 15) return PutByte(at, static_cast<std::uint8_t>(size << 4 | CodeOf(element)));
    return PutVarint(PutByte(at, 0xF0 | CodeOf(element)), size);
  }
  static std::uint8_t* PutMap(std::uint8_t* at, Wire key, Wire value, std::size_t size) {
    at = PutVarint(at, size);
    return size == 0 ? at : PutByte(at, static_cast<std::uint8_t>(CodeOf(key) << 4 | CodeOf(value)));
  }

  // -- reading
  static const std::uint8_t* TakeVarint(const std::uint8_t* at, const std::uint8_t* end, std::uint64_t& value) {
    value = 0;
    // Ten bytes of seven bits cover 64 bits, so the loop gives up if the tenth still announces
    // another.
    for (int shift = 0; shift < 70; shift += 7) {
      std::uint8_t byte = *Need(at, end, 1);
      ++at;
      value |= static_cast<std::uint64_t>(byte & 0x7F) << shift;
      if (byte < 0x80) return at;
    }
    throw ProtocolError(ProtocolError::InvalidData, "A number takes more than ten bytes");
  }
  template <class Integer>
  static const std::uint8_t* TakeInteger(const std::uint8_t* at, const std::uint8_t* end, Integer& value) {
    std::uint64_t raw;
    at = TakeVarint(at, end, raw);
    // Shorter numbers are folded within 32 bits. Without the mask, the shift below would move bit
    // 32 into the sign of a 32-bit result.
    if (sizeof(Integer) < 8) raw &= 0xFFFFFFFF;
    value = static_cast<Integer>(raw >> 1 ^ (0 - (raw & 1)));
    return at;
  }
  // header.id has to come in with the id of the previous field, since the short form holds only
  // the step from it: 0x28 after id 3 gives code 8 and id 5. A zero byte ends the record and
  // leaves the id alone.
  static const std::uint8_t* TakeHeader(const std::uint8_t* at, const std::uint8_t* end, FieldHeader& header) {
    std::uint8_t first = *Need(at, end, 1);
    ++at;
    header.code = first & 15;
    if (first >= 16) {
      header.id = static_cast<std::int16_t>(header.id + (first >> 4));
    } else if (header.code != 0) {
      at = TakeInteger(at, end, header.id);
    }
    return at;
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, std::int16_t& value) {
    return TakeInteger(at, end, value);
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, std::int32_t& value) {
    return TakeInteger(at, end, value);
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, std::int64_t& value) {
    return TakeInteger(at, end, value);
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, double& value) {
    std::uint64_t bits = 0;
    Need(at, end, 8);
    for (int i = 0; i < 8; ++i) bits |= static_cast<std::uint64_t>(*at++) << 8 * i;
    value = std::bit_cast<double>(bits);
    return at;
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, bool& value) {
    value = *Need(at, end, 1) == 1;
    return at + 1;
  }
  static const std::uint8_t* TakeLength(const std::uint8_t* at, const std::uint8_t* end, std::uint32_t& size) {
    std::uint64_t raw;
    at = TakeVarint(at, end, raw);
    size = CheckedSize(static_cast<std::uint32_t>(raw));
    return at;
  }
  static const std::uint8_t* TakeList(const std::uint8_t* at, const std::uint8_t* end, Wire& element,
                                      std::uint32_t& size) {
    std::uint8_t first = *Need(at, end, 1);
    ++at;
    element = WireOf(first & 15);
    size = first >> 4;
    return size == 15 ? TakeLength(at, end, size) : at;
  }
  static const std::uint8_t* TakeMap(const std::uint8_t* at, const std::uint8_t* end, Wire& key, Wire& value,
                                     std::uint32_t& size) {
    at = TakeLength(at, end, size);
    // An empty map has no byte of types, so `key` and `value` stay as the caller left them.
    if (size == 0) return at;
    std::uint8_t types = *Need(at, end, 1);
    key = WireOf(types >> 4);
    value = WireOf(types & 15);
    return at + 1;
  }
};

// Numbers have fixed widths with the highest byte first, and types are written as their Wire
// number. Ids are written in full, so PutHeader ignores the previous one.
struct Binary {
  static constexpr bool kBoolInHeader = false;

  static constexpr std::uint8_t CodeOf(Wire wire) { return static_cast<std::uint8_t>(wire); }
  static Wire WireOf(int code) { return static_cast<Wire>(code); }

  template <class Integer>
  static std::uint8_t* Put(std::uint8_t* at, Integer value) {
    for (int i = sizeof(Integer) - 1; i >= 0; --i) *at++ = static_cast<std::uint8_t>(value >> 8 * i);
    return at;
  }
  static std::uint8_t* Put(std::uint8_t* at, double value) { return Put(at, std::bit_cast<std::int64_t>(value)); }
  static std::uint8_t* Put(std::uint8_t* at, bool value) { return PutByte(at, value); }
  static std::uint8_t* PutByte(std::uint8_t* at, std::uint8_t value) { return *at++ = value, at; }
  static std::uint8_t* PutHeader(std::uint8_t* at, int code, std::int16_t id, std::int16_t) {
    return Put(PutByte(at, static_cast<std::uint8_t>(code)), id);
  }
  static std::uint8_t* PutLength(std::uint8_t* at, std::size_t size) {
    return Put(at, static_cast<std::int32_t>(size));
  }
  static std::uint8_t* PutList(std::uint8_t* at, Wire element, std::size_t size) {
    return PutLength(PutByte(at, CodeOf(element)), size);
  }
  static std::uint8_t* PutMap(std::uint8_t* at, Wire key, Wire value, std::size_t size) {
    return PutLength(PutByte(PutByte(at, CodeOf(key)), CodeOf(value)), size);
  }

  template <class Integer>
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, Integer& value) {
    std::uint64_t raw = 0;
    Need(at, end, sizeof(Integer));
    // Each byte pushes the earlier ones up, and the cast then restores the sign: 0xFF 0xFE read as
    // 16 bits gives -2.
    for (std::size_t i = 0; i < sizeof(Integer); ++i) raw = raw << 8 | *at++;
    value = static_cast<Integer>(raw);
    return at;
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, double& value) {
    std::int64_t bits;
    at = Take(at, end, bits);
    value = std::bit_cast<double>(bits);
    return at;
  }
  static const std::uint8_t* Take(const std::uint8_t* at, const std::uint8_t* end, bool& value) {
    value = *Need(at, end, 1) != 0;
    return at + 1;
  }
  static const std::uint8_t* TakeWire(const std::uint8_t* at, const std::uint8_t* end, Wire& wire) {
    wire = static_cast<Wire>(*Need(at, end, 1));
    return at + 1;
  }
  static const std::uint8_t* TakeHeader(const std::uint8_t* at, const std::uint8_t* end, FieldHeader& header) {
    header.code = *Need(at, end, 1);
    ++at;
    // The end of a record is a single zero byte, so no id may be read after it.
    return header.code == 0 ? at : Take(at, end, header.id);
  }
  static const std::uint8_t* TakeLength(const std::uint8_t* at, const std::uint8_t* end, std::uint32_t& size) {
    // `size` is unsigned, so a negative length arrives as a number above 0x7FFFFFFF and
    // CheckedSize throws.
    at = Take(at, end, size);
    CheckedSize(size);
    return at;
  }
  static const std::uint8_t* TakeList(const std::uint8_t* at, const std::uint8_t* end, Wire& element,
                                      std::uint32_t& size) {
    return TakeLength(TakeWire(at, end, element), end, size);
  }
  static const std::uint8_t* TakeMap(const std::uint8_t* at, const std::uint8_t* end, Wire& key, Wire& value,
                                     std::uint32_t& size) {
    // The innermost call runs first: key type, value type, then size. Unlike in Compact, the types
    // are there even for an empty map.
    return TakeLength(TakeWire(TakeWire(at, end, key), end, value), end, size);
  }
};

}  // namespace engine::thrift
