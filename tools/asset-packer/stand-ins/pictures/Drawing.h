#pragma once

#include "engine/platform/formats/Image.h"
#include "tools/painting/Shapes.h"

#include <vector>

namespace painting {
class Picture;
}

namespace standins::pictures {

// A flat picture of coloured shapes, one over the other. It has the same dark edge and the same light from above as the
// snapshots of three-dimensional things, so that the two go together. Its coordinates reach from -30 to 30 both ways,
// whatever size it is painted in.
class Drawing {
 public:
  // Adds a shape with a dark edge.
  Drawing& Body(painting::Shape shape, int color);
  // Adds a shape without an edge.
  Drawing& Mark(painting::Shape shape, int color);
  Drawing& Add(const Drawing& other, engine::Vector2 at = {}, float scale = 1);

  bool IsEmpty() const { return layers_.empty(); }
  void PaintOn(painting::Picture& picture, engine::Vector2 at, float scale) const;
  // Returns a square picture with `side` pixels a side.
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
