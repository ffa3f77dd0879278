#pragma once

#include "schema/map/Forward.h"

#include <cstdint>
#include <span>

// Access to the cells of a map's layers. Cells outside of a layer or beyond the end of its data are read as 0, and
// setting them does nothing.

// Layers with one byte for each cell.
namespace GridByteDataExtensions {

void Initialize(CData::GridByteData& data, int width, int height);
void Set(CData::GridByteData& data, int x, int y, std::uint8_t value);
std::uint8_t Get(const CData::GridByteData& data, int x, int y);
// Returns the cells of row `y`; fewer than the width if the data ends before.
std::span<const std::int8_t> GetRow(const CData::GridByteData& data, int y);
void Clear(CData::GridByteData& data);

}  // namespace GridByteDataExtensions

// Layers with one bit for each cell. Each row begins with a new 32-bit word, and the lowest bit is the first cell.
namespace GridBitDataExtensions {

void Initialize(CData::GridBitData& data, int width, int height);
void Set(CData::GridBitData& data, int x, int y, bool value);
bool Get(const CData::GridBitData& data, int x, int y);
// Returns the 32 cells of the word in which cell `x` is.
std::uint32_t GetWord(const CData::GridBitData& data, int x, int y);
void Clear(CData::GridBitData& data);

}  // namespace GridBitDataExtensions
