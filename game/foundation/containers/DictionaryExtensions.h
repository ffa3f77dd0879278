#pragma once

#include "game/foundation/containers/Sequence.h"

#include <stdexcept>

namespace DictionaryTypes {

template <class D>
concept StandardMap = requires(D& dict, const typename D::value_type& entry) { dict.find(entry.first)->second; };
template <class D>
concept OrderedMap = requires(D& dict, const typename D::value_type& entry) { *dict.Find(entry.first); };
template <class D>
concept Dictionary = StandardMap<std::remove_cvref_t<D>> || OrderedMap<std::remove_cvref_t<D>>;

template <Dictionary D>
using KeyOf = std::remove_const_t<typename D::value_type::first_type>;
template <Dictionary D>
using ValueOf = typename D::value_type::second_type;

template <Dictionary D>
const ValueOf<D>* Find(const D& dict, const KeyOf<D>& key) {
  if constexpr (OrderedMap<D>) {
    return dict.Find(key);
  } else {
    auto found = dict.find(key);
    return found == dict.end() ? nullptr : &found->second;
  }
}

}  // namespace DictionaryTypes

// Helpers for the standard maps and engine::OrderedMap. KVList.h has the same helpers for KVList.
inline namespace DictionaryExtensions {

// Returns the value under `key`. If there is none, returns an empty one, such as nullptr, 0 or "".
template <DictionaryTypes::Dictionary D>
DictionaryTypes::ValueOf<D> GetOrNull(const D& dict, const DictionaryTypes::KeyOf<D>& key) {
  auto* value = DictionaryTypes::Find(dict, key);
  return value ? *value : DictionaryTypes::ValueOf<D>();
}

// Returns the value under `key`. If there is none, first adds the value that create(key) returns.
template <DictionaryTypes::Dictionary D, class Create>
DictionaryTypes::ValueOf<D> GetOrAdd(D& dict, const DictionaryTypes::KeyOf<D>& key, Create&& create) {
  auto* value = DictionaryTypes::Find(dict, key);
  return value ? *value : dict[key] = create(key);
}

// Adds the value that create(key) returns, and returns it. Returns an empty value if the key was there already.
template <DictionaryTypes::Dictionary D, class Create>
DictionaryTypes::ValueOf<D> AddOrNull(D& dict, const DictionaryTypes::KeyOf<D>& key, Create&& create) {
  return DictionaryTypes::Find(dict, key) ? DictionaryTypes::ValueOf<D>() : dict[key] = create(key);
}

// Calls the action with each entry, and with the entry's index if the action takes one. Throws std::logic_error if the
// action changes the number of entries.
template <DictionaryTypes::Dictionary D, class Action>
void ForEach(D&& dict, Action&& action) {
  [[maybe_unused]] int index = 0;
  const auto size = dict.size();
  for (auto entry = dict.begin(); entry != dict.end(); ++entry) {
    if constexpr (std::is_invocable_v<Action&, decltype(*entry), int>) {
      action(*entry, index++);
    } else {
      action(*entry);
    }
    if (dict.size() != size) throw std::logic_error("A dictionary was changed while it was walked");
  }
}

}  // namespace DictionaryExtensions
