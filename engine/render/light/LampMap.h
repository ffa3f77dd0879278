#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/render/materials/Texture.h"

#include <memory>
#include <vector>

namespace engine {

// A map of the lamps' light on the ground, seen from above. Each pixel on the screen looks its light up there, so the
// number of lamps does not matter.
class LampMap {
 public:
  struct Lamp {
    Vector3 position;
    Color color;
    float range = 0;
    bool operator==(const Lamp&) const = default;
  };
  // The brightness that a white pixel of the map stands for.
  static constexpr float kBrightest = 1.2f;

  // Draws the map anew if the lamps have changed. An empty list changes nothing: the next camera may need the map.
  void Show(const std::vector<Lamp>& lamps);
  const Texture& Picture() const { return *picture_; }
  // The map's corner in the world (the lowest x and z), and its width there.
  Vector2 Corner() const { return corner_; }
  float Width() const { return texel_ * kSide; }
  // The average height of the lamps, and how far up and down they shine.
  float Height() const { return height_; }
  float Reach() const { return reach_; }

 private:
  static constexpr int kSide = 128;

  void Fit();
  std::vector<Vector3> Add() const;

  std::vector<Lamp> lamps_;
  std::shared_ptr<Texture> picture_ = std::make_shared<Texture>(kSide, kSide);
  Vector2 corner_;
  float texel_ = 1, height_ = 0, reach_ = 1;
};

}  // namespace engine
