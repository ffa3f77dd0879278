#include "engine/render/light/LampMap.h"

#include <algorithm>
#include <cmath>
#include <cstdint>
#include <limits>

namespace engine {

void LampMap::Show(const std::vector<Lamp>& lamps) {
  if (lamps.empty() || lamps == lamps_) return;
  lamps_ = lamps;
  Fit();
  std::vector<std::uint8_t> pixels;
  pixels.reserve(kSide * kSide * 4);
  for (const Vector3& light : Add()) {
    // Scales very bright light down, so that many lamps side by side keep their colour and do not hide what they shine
    // on.
    float white = std::max({light.x, light.y, light.z, kBrightest});
    for (float part : {light.x, light.y, light.z, white}) {
      pixels.push_back(static_cast<std::uint8_t>(std::lround(Clamp01(part / white) * 255)));
    }
  }
  picture_->SetPart(0, 0, kSide, kSide, pixels.data());
}

void LampMap::Fit() {
  constexpr float kFinest = 0.25f, kFar = std::numeric_limits<float>::max();
  Vector2 low{kFar, kFar}, high{-kFar, -kFar};
  height_ = reach_ = 0;
  for (const auto& [position, color, range] : lamps_) {
    low = {std::min(low.x, position.x - range), std::min(low.y, position.z - range)};
    high = {std::max(high.x, position.x + range), std::max(high.y, position.z + range)};
    height_ += position.y / static_cast<float>(lamps_.size());
    reach_ = std::max(reach_, range);
  }
  // The map grows and moves in steps, so that the light does not flicker when other lamps come into view. Its outermost
  // pixels stay dark.
  texel_ = kFinest;
  while (texel_ * (kSide - 4) < std::max(high.x - low.x, high.y - low.y)) texel_ *= 2;
  corner_ = {(std::floor(low.x / texel_) - 1) * texel_, (std::floor(low.y / texel_) - 1) * texel_};
}

// Returns the light on each pixel of the map, from the top row down.
std::vector<Vector3> LampMap::Add() const {
  constexpr float kAboveGround = 1.25f;  // height at which every lamp is assumed to hang
  std::vector<Vector3> lights(static_cast<std::size_t>(kSide) * kSide);
  for (const auto& [position, color, range] : lamps_) {
    Vector2 place = (Vector2(position.x, position.z) - corner_) / texel_;
    auto first = [&](float at) { return std::max(static_cast<int>(at - range / texel_), 0); };
    auto last = [&](float at) { return std::min(static_cast<int>(at + range / texel_), kSide - 1); };
    for (int y = first(place.y); y <= last(place.y); y++) {
      for (int x = first(place.x); x <= last(place.x); x++) {
        Vector2 way = (Vector2(static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f) - place) * texel_;
        float far = std::sqrt(way.x * way.x + way.y * way.y + kAboveGround * kAboveGround);
        float near = std::max(1 - far * far / (range * range), 0.0f);
        float light = near * near * (0.4f + 0.6f * kAboveGround / far);
        lights[(kSide - 1 - y) * kSide + x] += Vector3(color.r, color.g, color.b) * light;
      }
    }
  }
  return lights;
}

}  // namespace engine
