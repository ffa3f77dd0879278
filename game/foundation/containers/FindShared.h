#pragma once

// What a map of shared things holds under a key; nothing when it holds none.
template <class Map, class Key>
auto FindShared(const Map& map, const Key& key) {
  auto* found = map.Find(key);
  return found ? *found : nullptr;
}
