#pragma once

#include "schema/map/Forward.h"

#include <cstdint>
#include <span>

// The cells of a map's layers. Outside of a layer, or beyond the end of its data, every cell is 0 and stays so.

// A byte a cell.
namespace GridByteDataExtensions {

void Initialize(CData::GridByteData& data, int width, int height);
void Set(CData::GridByteData& data, int x, int y, std::uint8_t value);
std::uint8_t Get(const CData::GridByteData& data, int x, int y);
// The cells of a row, as many of them as there is data for.
std::span<const std::int8_t> GetRow(const CData::GridByteData& data, int y);
void Clear(CData::GridByteData& data);

}  // namespace GridByteDataExtensions

// A bit a cell. Each row begins with a new word of 32 bits, the lowest first.
namespace GridBitDataExtensions {

void Initialize(CData::GridBitData& data, int width, int height);
void Set(CData::GridBitData& data, int x, int y, bool value);
bool Get(const CData::GridBitData& data, int x, int y);
// The 32 cells of a word, of which x is the first.
std::uint32_t GetWord(const CData::GridBitData& data, int x, int y);
void Clear(CData::GridBitData& data);

}  // namespace GridBitDataExtensions
