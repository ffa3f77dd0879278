/*
 * Converts numbers to bytes and back, with all access to the buffer going through Write() and
 * Read(). Floats travel as their exact 32-bit patterns.
 */
#include "engine/pathfinding/GraphData.h"

#include <bit>
#include <stdexcept>

namespace engine {

void GraphData::Write(std::uint32_t value, int size) {
  for (int i = 0; i < size; i++) bytes_.push_back(static_cast<std::uint8_t>(value >> 8 * i));
}

std::uint32_t GraphData::Read(std::size_t size) {
  // Checked before `at_` moves, so a failed read consumes nothing.
  if (Left() < size) throw std::out_of_range("The data of a path graph ends too early");
  std::uint32_t value = 0;
  // The lowest byte comes first: 0x34, 0x12 gives 0x1234.
  for (std::size_t i = 0; i < size; i++) value |= static_cast<std::uint32_t>(bytes_[at_++]) << 8 * i;
  return value;
}

void GraphData::WriteFloat(float value) { WriteUInt32(std::bit_cast<std::uint32_t>(value)); }
float GraphData::ReadFloat() { return std::bit_cast<float>(ReadUInt32()); }

void GraphData::WriteVector3(const Vector3& value) {
  WriteFloat(value.x);
  WriteFloat(value.y);
  WriteFloat(value.z);
}

Vector3 GraphData::ReadVector3() {
  // Separate declarations fix the reading order, which function arguments in parentheses would
  // not.
  float x = ReadFloat(), y = ReadFloat();
  return {x, y, ReadFloat()};
}

}  // namespace engine
