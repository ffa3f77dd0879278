#pragma once

#include "game/foundation/containers/Sequence.h"

#include <algorithm>
#include <bit>
#include <memory>
#include <optional>
#include <stdexcept>
#include <utility>
#include <vector>

// A small map that keeps its pairs in the order in which they were added, and searches from the front. A key can occur
// more than once; functions that take a key use its first pair.
//
// The list may be changed while a loop goes through it, also by the loop's body: the current pair stays as it was until
// the next step, which goes on with the changed list. (The loop shares ownership of the storage that it reads, and a
// change made meanwhile goes to a copy.)
template <class K, class V>
class KVList {
 public:
  using Pair = std::pair<K, V>;
  class Enumerator;
  struct End {};

  KVList() = default;
  explicit KVList(int capacity) { EnsureCapacity(capacity); }

  int Count() const { return items_ ? static_cast<int>(items_->size()) : 0; }
  // Throws std::out_of_range if there is no pair at this index; so do SetAt and RemoveAt.
  const Pair& operator[](int index) const { return Check(index), (*items_)[index]; }
  void SetAt(int index, K key, V value) {
    Check(index);
    if (missing_ == key) missing_.reset();
    Edit()[index] = {std::move(key), std::move(value)};
  }

  void Add(K key, V value) {
    if (missing_ == key) missing_.reset();
    if (!items_ || items_->size() == items_->capacity()) EnsureCapacity(Count() + 1);
    Edit().emplace_back(std::move(key), std::move(value));
  }
  // Replaces the value under `key`, or adds the pair if the key is new.
  void Set(K key, V value) {
    int index = FindIndex(key);
    index < 0 ? Add(std::move(key), std::move(value)) : SetAt(index, std::move(key), std::move(value));
  }
  bool Remove(const K& key) {
    int index = FindIndex(key);
    if (index >= 0) RemoveAt(index);
    return index >= 0;
  }
  void RemoveAt(int index) {
    Check(index);
    auto& items = Edit();
    Pair removed = std::move(items[index]);  // destroyed last, because its destructor may use this list
    items.erase(items.begin() + index);
  }
  void Clear() {
    if (Count() == 0) return;
    auto empty = std::make_shared<Items>();
    empty->reserve(items_->capacity());
    items_.swap(empty);
  }

  bool TryGetValue(const K& key, V& value) const {
    int index = FindIndex(key);
    value = index < 0 ? V() : (*items_)[index].second;
    return index >= 0;
  }
  // Returns the value under `key`, or an empty value.
  V Find(const K& key) const {
    int index = FindIndex(key);
    return index < 0 ? V() : (*items_)[index].second;
  }
  int FindIndex(const K& key) const {
    if (missing_ == key) return -1;
    for (int i = 0, count = Count(); i < count; ++i) {
      if ((*items_)[i].first == key) return i;
    }
    missing_ = key;
    return -1;
  }

  Enumerator begin() const { return Enumerator(*this); }
  End end() const { return {}; }

 private:
  using Items = std::vector<Pair>;

  void Check(int index) const {
    if (index < 0 || index >= Count()) throw std::out_of_range("The list has no pair at this position");
  }
  static unsigned GetNextPowerOf2(int n) { return n <= 0 ? 0 : std::bit_ceil(static_cast<unsigned>(n)); }
  void EnsureCapacity(int capacity) { Edit().reserve(GetNextPowerOf2(capacity)); }
  Items& Edit() {
    if (!items_) items_ = std::make_shared<Items>();
    if (items_.use_count() > 1) {
      auto copy = std::make_shared<Items>();
      copy->reserve(items_->capacity());
      copy->assign(items_->begin(), items_->end());
      items_ = std::move(copy);
    }
    return *items_;
  }

  std::shared_ptr<Items> items_;
  // The last key that was searched for and not found. Code that adds thousands of pairs often looks for the same
  // missing key before each of them.
  mutable std::optional<K> missing_;
};

// Goes through a list in a range-based for loop.
template <class K, class V>
class KVList<K, V>::Enumerator {
 public:
  explicit Enumerator(const KVList& list) : list_(list) { Hold(0); }

  const Pair& operator*() const { return *current_; }
  const Pair* operator->() const { return current_; }
  Enumerator& operator++() {
    ++current_;
    if (list_.items_ != items_) Hold(current_ - items_->data());
    return *this;
  }
  bool operator==(End) const { return current_ == end_; }

 private:
  void Hold(std::ptrdiff_t index) {
    items_ = list_.items_;
    if (!items_) return;
    end_ = items_->data() + items_->size();
    current_ = items_->data() + std::min<std::ptrdiff_t>(index, items_->size());
  }

  const KVList& list_;
  std::shared_ptr<const Items> items_;
  const Pair *current_ = nullptr, *end_ = nullptr;
};

inline namespace KVListExtensions {

using EnumerableExtensions::ForEach;

template <class K, class V>
V GetOrNull(const KVList<K, V>& list, const std::type_identity_t<K>& key) {
  return list.Find(key);
}

// Returns the value under `key`. If there is none, first adds the value that create(key) returns.
template <class K, class V, class Create>
V GetOrAdd(KVList<K, V>& list, const std::type_identity_t<K>& key, Create&& create) {
  int index = list.FindIndex(key);
  if (index >= 0) return list[index].second;
  V value = create(key);
  list.Add(key, value);
  return value;
}

// Adds the value that create(key) returns, and returns it. Returns an empty value if the key was there already.
template <class K, class V, class Create>
V AddOrNull(KVList<K, V>& list, const std::type_identity_t<K>& key, Create&& create) {
  if (list.FindIndex(key) >= 0) return V();
  V value = create(key);
  list.Add(key, value);
  return value;
}

}  // namespace KVListExtensions
