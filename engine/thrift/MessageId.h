#pragma once

#include <cstdint>
#include <string_view>

namespace engine::thrift {

// Returns the number that stands for a text on the wire: a hash that becomes hash * 33 + unit for each UTF-16 unit of
// the text and wraps at 32 bits.
constexpr std::int32_t HashText(std::string_view utf8) {
  std::uint32_t hash = 5381;
  for (std::size_t i = 0; i < utf8.size();) {
    auto lead = static_cast<unsigned char>(utf8[i++]);
    int more = lead < 0xC0 ? 0 : lead < 0xE0 ? 1 : lead < 0xF0 ? 2 : 3;
    std::uint32_t point = more ? lead & (0x3F >> more) : lead;
    for (; more > 0 && i < utf8.size(); --more) point = point << 6 | (static_cast<unsigned char>(utf8[i++]) & 0x3F);
    if (point >= 0x10000) {
      hash = hash * 33 + (0xD800 + ((point - 0x10000) >> 10));
      point = 0xDC00 + ((point - 0x10000) & 0x3FF);
    }
    hash = hash * 33 + point;
  }
  return static_cast<std::int32_t>(hash);
}

}  // namespace engine::thrift
