/*
 * Pads a text to a width counted in columns, reading the format as an optional "L", an optional
 * "-" and the width, in that order.
 */
#include "game/text/PaddedString.h"

#include "game/text/StringUtil.h"

#include <charconv>

std::string PaddedString::ToString(std::string_view format) const {
  if (format.empty()) return value;
  bool isLine = format.starts_with('L');
  if (isLine) format.remove_prefix(1);
  bool isLeft = format.starts_with('-');
  if (isLeft) format.remove_prefix(1);
  int width = 0;
  auto [end, error] = std::from_chars(format.data(), format.data() + format.size(), width);
  if (error != std::errc() || end != format.data() + format.size()) throw fmt::format_error("a column needs a width");

  // A text wider than the column gets no fill and stays uncut.
  std::string fill(std::max(0, width - StringUtil::GetFixedWidth(value)), isLine ? '-' : ' ');
  return isLeft ? value + fill : fill + value;
}
