#pragma once

#include "engine/widgets/Sprite.h"

#include <vector>

// A sprite that is cut to a polygon. Each corner's distance from the middle shows a value, as in a chart of talents.
class TPolygonSprite final : public engine::Sprite {
 public:
  engine::Property<int> PointsCount{this};
  // One value for each corner, clockwise from the top: 0 is the middle, 1 the edge. Nothing is drawn if there are fewer
  // values than corners.
  engine::Property<std::vector<float>> NormalizedValue{this};

 protected:
  void Fill(Corners& corners) override;
};
