#pragma once

// Returns the shared object under `key`, nullptr if there is none.
template <class Map, class Key>
auto FindShared(const Map& map, const Key& key) {
  auto* found = map.Find(key);
  return found ? *found : nullptr;
}
