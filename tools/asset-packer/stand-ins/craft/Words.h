#pragma once

#include <cstddef>
#include <string_view>

namespace standins {

// The first entry of a table whose word is in the name; the last one stands for all other names.
template <class Entry, std::size_t count>
const Entry& EntryFor(std::string_view name, const Entry (&table)[count]) {
  for (const Entry& entry : table) {
    if (name.find(entry.word) != name.npos) return entry;
  }
  return table[count - 1];
}

}  // namespace standins
