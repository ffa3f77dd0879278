#pragma once

#include "engine/math/Color.h"
#include "engine/math/Vector.h"
#include "engine/render/materials/Texture.h"

#include <memory>
#include <vector>

namespace engine {

// How brightly the lamps shine on the ground, seen from above: a pixel looks it up, however many lamps there are.
class LampMap {
 public:
  struct Lamp {
    Vector3 position;
    Color color;
    float range = 0;
    bool operator==(const Lamp&) const = default;
  };
  // How bright the picture's white is.
  static constexpr float kBrightest = 1.2f;

  // Draws them anew when anything about them has changed. A camera that sees none leaves them to the next one.
  void Show(const std::vector<Lamp>& lamps);
  const Texture& Picture() const { return *picture_; }
  // Its corner in the world, and how wide it is there.
  Vector2 Corner() const { return corner_; }
  float Width() const { return texel_ * kSide; }
  // At which height its lamps hang, and how far up and down they shine.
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
