#pragma once

#include <algorithm>
#include <functional>
#include <memory>
#include <vector>

// These functions return nullptr if there is no such object. GetOrNull() does the same for maps.

// Returns the first object of the list for which the condition holds.
template <class T, class Condition>
std::shared_ptr<T> FirstWhere(const std::vector<std::shared_ptr<T>>& list, Condition holds) {
  auto found = std::ranges::find_if(list, [&](const auto& entry) { return holds(*entry); });
  return found == list.end() ? nullptr : *found;
}

// Returns the first object of the list whose key has this value. A key is a getter or a field.
template <class T, class Key, class Value>
std::shared_ptr<T> FindBy(const std::vector<std::shared_ptr<T>>& list, Key key, const Value& value) {
  return FirstWhere(list, [&](T& entry) { return std::invoke(key, entry) == value; });
}
