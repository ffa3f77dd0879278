/*
 * Holds a byte buffer that grows at its end when written and is read from a position that moves
 * forward. The bytes carry no marks of type or field, so values must be read in the order and
 * widths in which they were written.
 */
#pragma once

#include "engine/math/Vector.h"

#include <cstddef>
#include <cstdint>
#include <vector>

namespace engine {

// The bytes of a stored graph. Numbers are little-endian, and a bool takes one byte. Reading past the end throws.
class GraphData {
 public:
  GraphData() = default;
  explicit GraphData(std::vector<std::uint8_t> bytes) : bytes_(std::move(bytes)) {}
  const std::vector<std::uint8_t>& Bytes() const { return bytes_; }
  // Cannot wrap below 0, because Read() checks this before it moves `at_`.
  std::size_t Left() const { return bytes_.size() - at_; }

  void WriteInt32(std::int32_t value) { Write(static_cast<std::uint32_t>(value), 4); }
  void WriteUInt32(std::uint32_t value) { Write(value, 4); }
  void WriteUInt16(std::uint16_t value) { Write(value, 2); }
  void WriteBool(bool value) { Write(value, 1); }
  void WriteFloat(float value);
  void WriteVector3(const Vector3& value);

  std::int32_t ReadInt32() { return static_cast<std::int32_t>(Read(4)); }
  std::uint32_t ReadUInt32() { return Read(4); }
  std::uint16_t ReadUInt16() { return static_cast<std::uint16_t>(Read(2)); }
  // Accepts any byte other than 0 as true, though WriteBool() stores 1.
  bool ReadBool() { return Read(1) != 0; }
  float ReadFloat();
  Vector3 ReadVector3();

 private:
  void Write(std::uint32_t value, int size);
  std::uint32_t Read(std::size_t size);

  std::vector<std::uint8_t> bytes_;
  std::size_t at_ = 0;
};

}  // namespace engine
