/*
 * Copies the text letter by letter and, at each "]", cuts the last eight letters kept if they form
 * a tag.
 */
#include "game/text/ColourTags.h"

#include <algorithm>
#include <cctype>

std::string WithoutColourTags(std::string_view text) {
  constexpr std::ptrdiff_t kTagLength = std::ssize(std::string_view("[RRGGBB]"));
  std::string kept;
  for (char letter : text) {
    kept += letter;
    if (letter != ']' || std::ssize(kept) < kTagLength) continue;
    // Looking at the kept text catches joined tags: "[00[ff0000]ff00]" shrinks to "[00ff00]", then
    // to nothing.
    auto tag = kept.end() - kTagLength;
    if (*tag == '[' && std::all_of(tag + 1, kept.end() - 1, [](unsigned char c) { return std::isxdigit(c); })) {
      kept.erase(tag, kept.end());
    }
  }
  return kept;
}
