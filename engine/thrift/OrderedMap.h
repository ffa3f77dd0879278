#pragma once

#include <bit>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <stdexcept>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

namespace engine {

// A map with unique keys that keeps its entries in the order in which they were added, and finds them in constant time.
// The entries lie in one vector, so adding one may move the others.
template <class K, class V>
class OrderedMap {
 public:
  using Key = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, K>;
  using value_type = std::pair<K, V>;

  OrderedMap() = default;
  OrderedMap(std::initializer_list<value_type> entries) {
    for (const value_type& entry : entries) Add(entry.first, entry.second);
  }

  // Go through the entries in the order in which they were added. Change only the values, never the keys.
  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  std::size_t size() const { return entries_.size(); }
  bool empty() const { return entries_.empty(); }

  // Returns nullptr if no entry has the key.
  V* Find(Key key) {
    std::size_t position = PositionOf(key);
    return position == kNone ? nullptr : &entries_[position].second;
  }
  const V* Find(Key key) const { return const_cast<OrderedMap*>(this)->Find(key); }
  bool Contains(Key key) const { return PositionOf(key) != kNone; }

  // Throws std::out_of_range if no entry has the key.
  V& At(Key key) {
    if (V* value = Find(key)) return *value;
    throw std::out_of_range("The map has no such key");
  }
  const V& At(Key key) const { return const_cast<OrderedMap*>(this)->At(key); }

  // Returns the value under the key. A new key is added at the end.
  V& operator[](Key key) {
    if (V* value = Find(key)) return *value;
    return Add(K(key), V());
  }

  // Throws std::invalid_argument if the map already has the key.
  V& Add(K key, V value) {
    if (Contains(key)) Refuse();
    entries_.emplace_back(std::move(key), std::move(value));
    Index(entries_.size() - 1);
    return entries_.back().second;
  }

  bool Remove(Key key) {
    std::size_t position = PositionOf(key);
    if (position == kNone) return false;
    entries_.erase(entries_.begin() + static_cast<std::ptrdiff_t>(position));
    slots_.clear();
    if (entries_.size() > kSearched) Index(entries_.size() - 1);
    return true;
  }

  void swap(OrderedMap& other) {
    entries_.swap(other.entries_);
    slots_.swap(other.slots_);
  }
  void clear() {
    entries_.clear();
    slots_.clear();
  }

  // For code that fills entries in place: adds empty entries at the end or removes the last ones. Call Index() for each
  // new entry once its key is set.
  void Resize(std::size_t size) {
    if (size < entries_.size()) slots_.clear();  // the slots would point at entries that are gone
    entries_.resize(size);
  }
  // Makes an entry known by its key. Throws std::invalid_argument if an earlier entry has the same key.
  void Index(std::size_t position) {
    if (position < kSearched) {
      for (std::size_t i = 0; i < position; ++i) {
        if (entries_[i].first == entries_[position].first) Refuse();
      }
    } else if (slots_.size() < 2 * (position + 1)) {
      slots_.assign(std::bit_ceil(2 * entries_.size()), 0);
      for (std::size_t i = 0; i <= position; ++i) Place(i);
    } else {
      Place(position);
    }
  }

 private:
  static constexpr std::size_t kNone = ~std::size_t{0};
  static constexpr std::size_t kSearched = 8;  // up to this many entries are searched one by one, without slots

  std::size_t PositionOf(Key key) const {
    if (slots_.empty()) {
      for (std::size_t i = 0; i < entries_.size(); ++i) {
        if (entries_[i].first == key) return i;
      }
      return kNone;
    }
    for (std::size_t slot = SlotOf(key);; slot = (slot + 1) & (slots_.size() - 1)) {
      if (slots_[slot] == 0) return kNone;
      if (entries_[slots_[slot] - 1].first == key) return slots_[slot] - 1;
    }
  }

  std::size_t SlotOf(Key key) const {
    std::uint64_t hash;
    if constexpr (std::is_class_v<K>) {
      hash = std::hash<Key>()(key);
    } else {
      hash = static_cast<std::uint64_t>(key);
    }
    hash *= 0x9E3779B97F4A7C15u;
    return static_cast<std::size_t>(hash ^ hash >> 32) & (slots_.size() - 1);
  }

  void Place(std::size_t position) {
    std::size_t slot = SlotOf(entries_[position].first);
    for (; slots_[slot] != 0; slot = (slot + 1) & (slots_.size() - 1)) {
      if (entries_[slots_[slot] - 1].first == entries_[position].first) Refuse();
    }
    slots_[slot] = static_cast<std::uint32_t>(position + 1);
  }

  [[noreturn]] static void Refuse() { throw std::invalid_argument("An entry with the same key is already in the map"); }

  std::vector<value_type> entries_;
  std::vector<std::uint32_t> slots_;  // hash table with open addressing: an entry's position plus one, or 0
};

}  // namespace engine
