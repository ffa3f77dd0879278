#pragma once

#include "engine/math/Bounds.h"

#include <cstdint>
#include <limits>
#include <optional>

namespace engine {
class Widget;
}

// The room on the screen that something takes which hangs over the town. All of these keep clear of the HUD and of each
// other, in the order of their ranks: first the menu that the player has opened, then what can be touched, then what
// only tells. Among equals the one that hangs where it belongs comes first, then the older one. Whoever has to make way
// moves a little, stays there while that is a good place, and goes away when there is none nearby.
class HangingPlace {
 public:
  enum class Rank { Menu, Sign, Mark, Speech, Name };

  explicit HangingPlace(Rank rank) : rank_(rank) {}
  ~HangingPlace() { Leave(); }
  HangingPlace(const HangingPlace&) = delete;
  HangingPlace& operator=(const HangingPlace&) = delete;

  // How far it may be from where it belongs.
  struct Reach {
    float aside, above, below = above;
  };
  // In each frame: where the middle of something of that size can be that belongs at the wish. Nothing when there is no
  // room within its reach; it takes none then.
  std::optional<engine::Vector2> Find(engine::Vector2 wish, engine::Vector2 size, Reach reach);
  // For one that lies over all others: takes the widget's place while that is to be seen.
  void Take(const engine::Widget& widget);
  // It is not to be seen any more.
  void Leave();

  void SetRank(Rank rank) { rank_ = rank; }
  const engine::Rect& Area() const { return area_; }
  // So far from where it belongs that it could be taken for a neighbour's.
  bool IsAside() const { return isAside_; }

 private:
  static constexpr std::int64_t kLast = std::numeric_limits<std::int64_t>::max();

  void Occupy(engine::Vector2 middle, engine::Vector2 size);
  bool ComesBefore(const HangingPlace& other) const;
  const HangingPlace* FindInTheWay(const engine::Rect& area) const;
  bool IsFree(engine::Vector2 middle, engine::Vector2 size) const;
  // The free place that is nearest to there.
  std::optional<engine::Vector2> FindFree(engine::Vector2 from, engine::Vector2 wish, engine::Vector2 size,
                                          const Reach& reach) const;
  void GlideTo(engine::Vector2 wish, engine::Vector2 shift);

  Rank rank_;
  bool isThere_ = false, isAside_ = true;
  std::int64_t turn_ = kLast;  // the order in which they came
  engine::Rect area_;
  engine::Vector2 wish_, shift_;  // where it belonged in the last frame, and how far it was from there
  engine::Vector2 lag_;           // how far it still has to glide
};
