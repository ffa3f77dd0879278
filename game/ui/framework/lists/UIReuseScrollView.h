#pragma once

#include "engine/widgets/scroll/ScrollView.h"

// Scrolls a list that uses its cells again. Its bounds are those of the whole list, not of the cells that exist.
class UIReuseScrollView final : public engine::ScrollView {
 public:
  // The side at which the player has pulled a horizontal list beyond its end.
  enum class ESPRING_DIRECTION { None = 0, Left = 1, Right = 2 };

  engine::Bounds ContentBounds() override { return mBounds; }
  void SetBounds(const engine::Bounds& bounds) { mBounds = bounds; }

  ESPRING_DIRECTION SpringDirection() const { return mSpringDirection; }
  bool IsInSpringMovement() const;
  void DisableSpring() override;
  // Stops the scrolling where it is.
  void StopScroll();

  void Drag() override;

 private:
  void CheckSpringDirection(const engine::Panel& panel);

  engine::Bounds mBounds;
  ESPRING_DIRECTION mSpringDirection = ESPRING_DIRECTION::None;
};
