/*
 * Builds the lookup tables for joining floor and fence pieces from compact text while compiling.
 * Read cuts the text into fields of four characters and turns each into a piece number and a
 * direction; a field's position is the sum of its neighbour numbers. The accessors return
 * references to these constant tables, which last as long as the program.
 */
#include "game/data/grid/GridTiles.h"

#include "schema/design/Building.h"

#include <string_view>

namespace {

using Kivra::Blueprint::Direction;

// Letters other than S, E and N all give West.
constexpr Direction DirectionOf(char letter) {
  switch (letter) {
    case 'S':
      return Direction::South;
    case 'E':
      return Direction::East;
    case 'N':
      return Direction::North;
    default:
      return Direction::West;
  }
}

// Reads a list of pieces with four characters each. "13N" means piece 13, turned to the north.
template <std::size_t kCount>
constexpr std::array<GridFloorAttr, kCount> Read(std::string_view pieces) {
  std::array<GridFloorAttr, kCount> list{};
  for (std::size_t i = 0; i < kCount; ++i) {
    int number = 0;
    // In "13W " the digits build 1, then 13, and the letter stores the entry. Spaces and digits
    // sort before 'A', so they store nothing, and a field without a letter stays zero.
    for (char c : pieces.substr(i * 4, 4)) {
      if (c >= '0' && c <= '9') number = number * 10 + (c - '0');
      if (c >= 'A') list[i] = {number, DirectionOf(c)};
    }
  }
  return list;
}

// Sixteen fields per line. Neighbours above and to the right give 2 + 8 = 10, piece 5 facing west;
// with the corner between them it is 11, piece 13 facing west.
constexpr std::array kFloor = Read<256>(
    " 1S  1S  4S  4S  1S  1S  4S  4S  4E  4E  5W 13W  4E  4E  5W 13W "
    " 4W  4W  5N  5N  4W  4W 13N 13N  2E  2E 12W  6W  2E  2E  8W  7W "
    " 1S  1S  4S  4S  1S  1S  4S 13N  4E  4E  5W 13W  4E  4E  5W 13W "
    " 4W  4W  5N  5N  4W  4W 13N 13N  2E  2E 12W  6W  2E  2E  8W  7W "
    " 4N  4N  2N  2S  4N  5N  2S  2S  5S  5S 12S  8S  5S  5S 12S  8S "
    " 5E  5E 12N 12N  5E  5E  6N  6N 12E 12E  3S 16E 12E 12E 16S 10E "
    " 4N  4N  2S  2S  4N  4N  2S  2S 13S 13S  6S  7S 13S 13S  6S  7S "
    " 5E  5E 12N 12N  5E  5E  6N  6N  8E  8E 16N 10N  8E  8E 15S 11N "
    " 1S  1S  4S  4S  1S  4S  4S  1S  4E  4E  5E 13E  4E  4E  5E 13E "
    " 4W  4W  5N  5N  4W  4W 13N 13N  2E  2E 12W  6W  2E  2E  8W  7W "
    " 1S  1S  4S  4S  1S  1S  4S 13N  4E  4E  5E 13E  4E  4E  5E 13E "
    " 4W  4W  5N  5N  4W  4W 13N 13N  2E  2E 12W  6W  2W  2E  8W  7W "
    " 4N  4N  2N  2N  4N  4N  2N  2N  5S  5S 12S  8S  5S  5S 12S  8S "
    "13E  5E  8N  8N 13E 13E  7N  7N  6E  6E 16W 15E  6E  6E 10S  9S "
    " 4N  4N  2S  2S  4N  4N  2S  2S 13S 13S  6S  7S 13S 13S  6S  7S "
    "13E  5E  8N  8N 13E  5E  7N  7N  7E  7E 10W  9N  7E  7E  9W 14N ");
// Checks the last field, so a lost or added character that shifts the fields stops the build.
static_assert(kFloor[255].selectedNo == 14 && kFloor[255].selectedDir == Direction::North);

// The four lines are equal, so the 4 and 8 of the index have no effect: 3 and 7 both give piece 4
// facing west.
constexpr std::array kFence = Read<16>(
    " 1S  2W  2S  4W "
    " 1S  2W  2S  4W "
    " 1S  2W  2S  4W "
    " 1S  2W  2S  4W ");

}  // namespace

const std::array<GridFloorAttr, 256>& GridFloor::FloorAttrList() { return kFloor; }
const std::array<GridFenceAttr, 16>& GridFence::FenceAttrList() { return kFence; }
