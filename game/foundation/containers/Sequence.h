#pragma once

#include "game/foundation/Random.h"

#include <type_traits>
#include <utility>

// Helpers for everything that a range-based for loop can go through. The namespaces only group them: callers write
// ForEach(...).
inline namespace EnumerableExtensions {

// Calls the action with each element, and with the element's index if the action takes one.
template <class Sequence, class Action>
void ForEach(Sequence&& sequence, Action&& action) {
  [[maybe_unused]] int index = 0;
  for (auto&& element : sequence) {
    if constexpr (std::is_invocable_v<Action&, decltype(element), int>) {
      action(element, index++);
    } else {
      action(element);
    }
  }
}

}  // namespace EnumerableExtensions

inline namespace ArrayExtensions {
using EnumerableExtensions::ForEach;
}

inline namespace GenericExtensions {

template <class List>
List& Shuffle(List& list, Random random) {
  for (int n = static_cast<int>(list.size()); n > 1;) {
    int k = random.Next(n--);
    using std::swap;
    swap(list[k], list[n]);
  }
  return list;
}

template <class List>
List& Shuffle(List& list) {
  return Shuffle(list, Random());
}

// The same seed gives the same order on every device and on the servers.
template <class List>
List& Shuffle(List& list, int seed) {
  return Shuffle(list, Random(seed));
}

}  // namespace GenericExtensions
