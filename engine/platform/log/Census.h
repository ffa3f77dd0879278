#pragma once

#include <cstddef>
#include <string>

// How many there are right now of the things that a game can pile up unnoticed: what nobody can reach any more a leak
// checker finds, but not a subscription that is merely never ended.
namespace engine::Census {

enum class Kind { Objects, Components, Routines, Subscriptions, Tweens, Materials, Textures };
inline constexpr std::size_t kKinds = 7;

// From any thread.
void Add(Kind kind, int number) noexcept;

// As a member, it counts the objects of its class.
template <Kind kind>
struct Entry {
  Entry() { Add(kind, 1); }
  Entry(const Entry&) : Entry() {}
  Entry& operator=(const Entry&) = default;
  ~Entry() { Add(kind, -1); }
};

// The objects of loaded templates are among them; timers count as subscriptions.
struct Counts {
  int operator[](Kind kind) const { return numbers[static_cast<std::size_t>(kind)]; }
  int numbers[kKinds] = {};
};
Counts Take();

// What there is more of than before, as in "Objects +12, Routines +1"; empty when nothing has grown.
std::string GrowthSince(const Counts& before);

}  // namespace engine::Census
