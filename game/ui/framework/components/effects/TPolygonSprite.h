#pragma once

#include "engine/widgets/Sprite.h"

#include <vector>

// A sprite that is cut to a polygon whose corners lie nearer to its middle or further off: a chart of several talents.
class TPolygonSprite final : public engine::Sprite {
 public:
  engine::Noticed<int> PointsCount{this};
  // By corner, clockwise from the top: from 0 in the middle to 1 at the edge. Nothing is drawn when there are too few.
  engine::Noticed<std::vector<float>> NormalizedValue{this};

 protected:
  void Fill(Corners& corners) override;
};
