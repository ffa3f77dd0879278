#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/painting/Shapes.h"

#include <vector>

namespace painting {
class Picture;
}

namespace standins::pictures {

// A flat picture of coloured shapes, one over the other, that goes with the snapshots of kneaded things: it has their
// dark edge and their light from above. It reaches from -30 to 30 both ways, whatever size it is painted in.
class Drawing {
 public:
  // With an edge of its own.
  Drawing& Body(painting::Shape shape, int color);
  // Without one.
  Drawing& Mark(painting::Shape shape, int color);
  Drawing& Add(const Drawing& other, engine::Vector2 at = {}, float scale = 1);

  bool IsEmpty() const { return layers_.empty(); }
  void PaintOn(painting::Picture& picture, engine::Vector2 at, float scale) const;
  // Square, with so many pixels a side.
  engine::Image ToImage(int side) const;

 private:
  struct Layer {
    painting::Shape shape;
    int color;
    bool hasEdge;
  };
  std::vector<Layer> layers_;
};

// A part of a circle, in degrees clockwise from above.
painting::Shape Arc(engine::Vector2 center, float radius, float from, float to, float thickness);
painting::Shape HeartShape(engine::Vector2 center, float size);

}  // namespace standins::pictures
