#pragma once

#include <cstddef>
#include <string>

// Counts living objects, to show when a game piles them up. A leak checker only finds memory that nobody can reach any
// more, but not a subscription that is never ended.
namespace engine::Census {

enum class Kind { Objects, Components, Routines, Subscriptions, Tweens, Materials, Textures };
inline constexpr std::size_t kKinds = 7;

// Any thread may call this, but only the main thread for Objects and Components.
void Add(Kind kind, int number) noexcept;

// A member of this type counts the objects of the class that contains it.
template <Kind kind>
struct Entry {
  Entry() { Add(kind, 1); }
  Entry(const Entry&) : Entry() {}
  Entry& operator=(const Entry&) = default;
  ~Entry() { Add(kind, -1); }
};

// Numbers of living objects by kind. Includes those of loaded templates; timers count as subscriptions.
struct Counts {
  int operator[](Kind kind) const { return numbers[static_cast<std::size_t>(kind)]; }
  int numbers[kKinds] = {};
};
Counts Take();

// Returns which counts have grown since `before`, as in "Objects +12, Routines +1", or an empty string.
std::string GrowthSince(const Counts& before);

}  // namespace engine::Census
