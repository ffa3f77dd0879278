/*
 * Strips white space, including Unicode's, from both ends by narrowing the view. Nothing is
 * copied, so the result must not outlive the caller's text.
 */
#include "game/foundation/Trim.h"

#include <algorithm>

static constexpr std::string_view kWhiteSpace[] = {
    " ",      "\t",     "\n",     "\v",     "\f",     "\r",     "\xC2\x85", "\u00A0", "\u1680",
    "\u2000", "\u2001", "\u2002", "\u2003", "\u2004", "\u2005", "\u2006",   "\u2007", "\u2008",
    "\u2009", "\u200A", "\u2028", "\u2029", "\u202F", "\u205F", "\u3000"};

// This quick test comes first because thousands of numbers are trimmed and hardly any of them has white space.
static bool IsPrintableAscii(char byte) { return byte > ' ' && byte <= '~'; }

std::string_view Trim(std::string_view text) {
  while (!text.empty() && !IsPrintableAscii(text.front())) {
    auto* blank = std::ranges::find_if(kWhiteSpace, [&](std::string_view one) { return text.starts_with(one); });
    // Other bytes, such as the start of an accented letter, end the trimming.
    if (blank == std::end(kWhiteSpace)) break;
    text.remove_prefix(blank->size());
  }
  // Text made only of white space is already empty here.
  while (!text.empty() && !IsPrintableAscii(text.back())) {
    auto* blank = std::ranges::find_if(kWhiteSpace, [&](std::string_view one) { return text.ends_with(one); });
    if (blank == std::end(kWhiteSpace)) break;
    text.remove_suffix(blank->size());
  }
  return text;
}
