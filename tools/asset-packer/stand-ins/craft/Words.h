#pragma once

#include <cstddef>
#include <string_view>

namespace standins {

// Returns the table's first entry whose word is in the name. If there is none, returns the last entry.
template <class Entry, std::size_t count>
const Entry& EntryFor(std::string_view name, const Entry (&table)[count]) {
  for (const Entry& entry : table) {
    if (name.find(entry.word) != name.npos) return entry;
  }
  return table[count - 1];
}

}  // namespace standins
