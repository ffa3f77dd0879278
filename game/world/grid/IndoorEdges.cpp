/*
 * Packs the state of a cell's four sides into one byte and reads it back. Reading and writing both
 * get the side's mask from GetDirectionMask(), and the number of zero bits below that mask is the
 * shift.
 */
#include "game/world/grid/IndoorEdges.h"

#include "engine/scene/Declare.h"
#include "game/foundation/Debug.h"
#include "schema/design/Building.h"

#include <bit>

static const engine::Declares<IndoorEdges, IndoorLayer> declaredIndoorEdges("IndoorEdges");

std::uint8_t IndoorEdges::GetDirectionMask(Direction direction) {
  constexpr std::pair<Direction, std::uint8_t> kMasks[] = {
      {Direction::East, 0x03}, {Direction::West, 0x0C}, {Direction::South, 0x30}, {Direction::North, 0xC0}};
  for (auto [side, mask] : kMasks) {
    if (side == direction) return mask;
  }
  return 0;
}

IndoorEdges::EdgeAttr IndoorEdges::GetAttribute(std::uint8_t edges, Direction direction) {
  std::uint8_t mask = GetDirectionMask(direction);
  // Edges of 0x20 give (0x20 & 0x30) >> 4 = 2 for South, which is Blocked. Two bits can also hold
  // 3, which EdgeAttr lacks, so that reads as None.
  auto attr = static_cast<EdgeAttr>((edges & mask) >> std::countr_zero(mask));
  return attr <= EdgeAttr::Blocked ? attr : EdgeAttr::None;
}

std::uint8_t IndoorEdges::SetAttribute(std::uint8_t edges, Direction direction, EdgeAttr attr) {
  std::uint8_t mask = GetDirectionMask(direction);
  if (!mask) return edges;
  // Clears the old bits first, or they would mix with the new ones: 0xFF with a Wall to the West
  // becomes 0xF3 | 0x04 = 0xF7.
  return static_cast<std::uint8_t>((edges & ~mask) | static_cast<int>(attr) << std::countr_zero(mask));
}

void IndoorEdges::WarnOfMismatch() const { Core::Debug::LogWarning("IndoorEdge dimension mismatched."); }
