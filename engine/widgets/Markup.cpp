#include "engine/widgets/Markup.h"

#include <algorithm>

namespace engine::Markup {
namespace {

bool IsSymbol(std::string_view inside) {
  if (inside == "-") return true;
  if (inside.starts_with('/'))
    inside.remove_prefix(1);
  else if (inside.size() == 6 || inside.size() == 8) {
    return std::all_of(inside.begin(), inside.end(), [](unsigned char c) { return std::isxdigit(c); });
  }
  return inside.size() == 1 && std::string_view("bius").find(inside[0]) != std::string_view::npos;
}

}  // namespace

std::string Strip(std::string_view text) {
  std::string plain;
  while (!text.empty()) {
    std::size_t end = text[0] == '[' ? text.find(']') : std::string_view::npos;
    if (end != std::string_view::npos && IsSymbol(text.substr(1, end - 1))) {
      text.remove_prefix(end + 1);
    } else {
      plain += text[0];
      text.remove_prefix(1);
    }
  }
  return plain;
}

}  // namespace engine::Markup
