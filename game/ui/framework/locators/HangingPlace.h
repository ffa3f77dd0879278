#pragma once

#include "engine/math/Bounds.h"

#include <cstdint>
#include <limits>
#include <optional>

namespace engine {
class Widget;
}

// The area on the screen that a sign above the town takes. Signs keep clear of the HUD and of each other. Those with a
// lower Rank come first: the menu that the player has opened, then what can be touched, then what only informs. Within
// a rank, a sign at its usual place comes first, then the older one. A sign that has to make way moves a little and
// stays there while the place is good. It disappears if there is no place nearby.
class HangingPlace {
 public:
  enum class Rank { Menu, Sign, Mark, Speech };

  explicit HangingPlace(Rank rank) : rank_(rank) {}
  ~HangingPlace() { Leave(); }
  HangingPlace(const HangingPlace&) = delete;
  HangingPlace& operator=(const HangingPlace&) = delete;

  // How far a sign may be from its usual place, in points.
  struct Reach {
    float aside, above, below = above;
  };
  // Call this every frame. Returns where to put the middle of a sign of this size, whose usual place is `wish`. Returns
  // an empty optional if there is no room within `reach`; the sign then takes no area.
  std::optional<engine::Vector2> Find(engine::Vector2 wish, engine::Vector2 size, Reach reach);
  // For a widget that lies above all signs: takes the widget's area while it is active.
  void Take(const engine::Widget& widget);
  // Call this when the sign is hidden.
  void Leave();

  const engine::Rect& Area() const { return area_; }
  // Whether the sign is so far from its usual place that it could seem to belong to a neighbour.
  bool IsAside() const { return isAside_; }

 private:
  static constexpr std::int64_t kLast = std::numeric_limits<std::int64_t>::max();

  void Occupy(engine::Vector2 middle, engine::Vector2 size);
  bool ComesBefore(const HangingPlace& other) const;
  const HangingPlace* FindInTheWay(const engine::Rect& area) const;
  bool IsFree(engine::Vector2 middle, engine::Vector2 size) const;
  // Returns a free place near `from` and within `reach` of `wish`, or an empty optional.
  std::optional<engine::Vector2> FindFree(engine::Vector2 from, engine::Vector2 wish, engine::Vector2 size,
                                          const Reach& reach) const;
  void GlideTo(engine::Vector2 wish, engine::Vector2 shift);

  Rank rank_;
  bool isThere_ = false, isAside_ = true;
  std::int64_t turn_ = kLast;  // number in the order of appearance
  engine::Rect area_;
  engine::Vector2 wish_, shift_;  // usual place in the last frame, and the sign's distance from it
  engine::Vector2 lag_;           // distance that the sign still has to glide
};
