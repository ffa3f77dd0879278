/*
 * Reads and writes map layers kept as flat arrays, row after row, with a byte or a bit per cell.
 * Access to single cells goes through Find, which checks the coordinates against the layer and the
 * index against the stored data, so callers just handle nullptr. Initialize sets the dimensions
 * that this arithmetic depends on and fills the layer with zeros.
 */
#include "game/data/grid/GridLayers.h"

#include "schema/map/Grid.h"

#include <algorithm>

namespace {

// Returns the element of the layer's data that holds the cell. nullptr if the cell is outside of the layer, or if a
// damaged file has too little data.
template <class Layer>
auto* Find(Layer& data, int x, int y, std::int64_t rowLength, int column) {
  bool isInside = x >= 0 && y >= 0 && x < data.Width() && y < data.Height();
  // The 64-bit row length keeps the product from overflowing int. -1 marks a cell outside, which
  // the check below rejects.
  std::int64_t index = isInside ? y * rowLength + column : -1;
  return index >= 0 && index < std::ssize(data.Data()) ? &data.Data()[index] : nullptr;
}

auto* FindByte(auto& data, int x, int y) { return Find(data, x, y, data.Width(), x); }
// With 3 words per row, cell 40 of row 2 is in word 2 * 3 + 1 = 7, at bit 8.
auto* FindWord(auto& data, int x, int y) { return Find(data, x, y, data.DataWidth(), x / 32); }
constexpr std::uint32_t Bit(int x) { return std::uint32_t{1} << (x & 31); }

}  // namespace

namespace GridByteDataExtensions {

void Initialize(CData::GridByteData& data, int width, int height) {
  data.SetWidth(width);
  data.SetHeight(height);
  data.SetData(std::vector<std::int8_t>(static_cast<std::size_t>(width) * height));
}

void Set(CData::GridByteData& data, int x, int y, std::uint8_t value) {
  // The bytes are stored signed: 200 is kept as -56, and the cast in Get turns it back into 200.
  if (auto* cell = FindByte(data, x, y)) *cell = static_cast<std::int8_t>(value);
}

std::uint8_t Get(const CData::GridByteData& data, int x, int y) {
  auto* cell = FindByte(data, x, y);
  return cell ? static_cast<std::uint8_t>(*cell) : 0;
}

std::span<const std::int8_t> GetRow(const CData::GridByteData& data, int y) {
  std::span<const std::int8_t> cells = data.Data();
  std::int64_t begin = y >= 0 && y < data.Height() ? std::int64_t{y} * data.Width() : -1;
  if (begin < 0 || begin >= std::ssize(cells)) return {};
  // Cuts the row where the data ends: with width 10 and 25 bytes, row 2 starts at 20 and has 5
  // cells.
  return cells.subspan(begin, std::min<std::int64_t>(data.Width(), std::ssize(cells) - begin));
}

void Clear(CData::GridByteData& data) { std::ranges::fill(data.Data(), 0); }

}  // namespace GridByteDataExtensions

namespace GridBitDataExtensions {

void Initialize(CData::GridBitData& data, int width, int height) {
  data.SetWidth(width);
  data.SetHeight(height);
  // Rounds up to whole words: width 32 takes one, width 33 takes two.
  data.SetDataWidth((width + 31) / 32);
  data.SetData(std::vector<std::int32_t>(static_cast<std::size_t>(data.DataWidth()) * height));
}

void Set(CData::GridBitData& data, int x, int y, bool value) {
  auto* word = FindWord(data, x, y);
  if (!word) return;
  // Works on unsigned bits, so that the 32nd cell of a word is not treated as a sign.
  auto bits = static_cast<std::uint32_t>(*word);
  *word = static_cast<std::int32_t>(value ? bits | Bit(x) : bits & ~Bit(x));
}

// Passes the first cell of the word, from which GetWord counts the cells left in the row. Negative
// `x` stays negative and so reads as unset.
bool Get(const CData::GridBitData& data, int x, int y) { return GetWord(data, x & ~31, y) & Bit(x); }

std::uint32_t GetWord(const CData::GridBitData& data, int x, int y) {
  auto* word = FindWord(data, x, y);
  if (!word) return 0;
  // Clears the bits past the end of the row. At width 40, the word at 32 has 8 cells, so 24 bits
  // are cut and the mask is 0xFF. For full words the difference can be negative, which is no valid
  // shift, hence the max.
  int beyond = std::max(32 - (data.Width() - x), 0);
  return static_cast<std::uint32_t>(*word) & ~std::uint32_t{0} >> beyond;
}

void Clear(CData::GridBitData& data) { std::ranges::fill(data.Data(), 0); }

}  // namespace GridBitDataExtensions
