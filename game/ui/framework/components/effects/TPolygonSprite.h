#pragma once

#include "engine/widgets/Sprite.h"

#include <vector>

// A sprite that is cut to a polygon whose corners lie nearer to its middle or further off: a chart of several talents.
class TPolygonSprite final : public engine::Sprite {
 public:
  int PointsCount = 0;
  // By corner, clockwise from the top: from 0 in the middle to 1 at the edge. Nothing is drawn when there are too few.
  std::vector<float> NormalizedValue;

 protected:
  void Fill(Corners& corners) override;
  bool TakeChanges() override;

 private:
  int drawnCount = 0;
  std::vector<float> drawnValue;
};
