/*
 * Computes the Jaro-Winkler similarity on decoded characters rather than bytes, so a letter of
 * several bytes counts once.
 */
#include "game/text/JaroWinklerDistance.h"

#include "engine/platform/formats/Unicode.h"

#include <algorithm>
#include <vector>

namespace {
constexpr double mWeightThreshold = 0.7;
constexpr int mNumChars = 4;
}  // namespace

double JaroWinklerDistance::proximity(std::string_view aString1, std::string_view aString2) {
  std::u32string first = engine::Unicode::Decode(aString1), second = engine::Unicode::Decode(aString2);
  int length1 = static_cast<int>(first.size()), length2 = static_cast<int>(second.size());
  if (length1 == 0) return length2 == 0 ? 1 : 0;

  // Two characters match if they are equal and not too far apart. Each is matched only once.
  int range = std::max(0, std::max(length1, length2) / 2 - 1);
  std::vector<bool> isMatched(length2);
  std::u32string common1, common2;
  for (int i = 0; i < length1; ++i) {
    for (int j = std::max(0, i - range); j < std::min(i + range + 1, length2); ++j) {
      if (isMatched[j] || first[i] != second[j]) continue;
      isMatched[j] = true;
      common1 += first[i];
      break;
    }
  }
  if (common1.empty()) return 0;
  // Collects the matches in the order of the second text; comparing them with common1 shows which
  // ones changed places.
  for (int j = 0; j < length2; ++j) {
    if (isMatched[j]) common2 += second[j];
  }
  int different = 0;
  for (std::size_t k = 0; k < common1.size(); ++k) different += common1[k] != common2[k];

  auto common = static_cast<double>(common1.size());
  // For "MARTHA" and "MARHTA" all 6 match and 2 differ in order: (1 + 1 + 5/6) / 3 = 0.944. No
  // length can be 0 here, as there is a match.
  double weight = (common / length1 + common / length2 + (common - different / 2) / common) / 3;
  if (weight <= mWeightThreshold) return weight;
  int prefix = 0;
  while (prefix < std::min({mNumChars, length1, length2}) && first[prefix] == second[prefix]) ++prefix;
  // A common beginning of up to four characters closes part of the gap to 1. The example shares
  // three: 0.944 + 0.3 * 0.056 = 0.961.
  return weight + prefix * 0.1 * (1 - weight);
}
