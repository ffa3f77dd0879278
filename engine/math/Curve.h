#pragma once

#include <vector>

namespace engine {

// A value that changes over time, by keys: how a tween gains speed, how a light flickers.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  // the slopes before and after the key

    bool operator==(const Key&) const = default;
  };

  // Without keys, 0 at all times.
  Curve() = default;
  explicit Curve(std::vector<Key> keys);
  // Straight from key to key.
  static Curve Linear(std::vector<Key> keys);
  // Through the keys in soft bends, level at both ends.
  static Curve Smooth(std::vector<Key> keys);

  // Before the first key and after the last one the curve stays level.
  float At(float time) const;

  const std::vector<Key>& Keys() const { return keys_; }
  // The time of the last key.
  float Length() const { return keys_.empty() ? 0 : keys_.back().time; }
  bool operator==(const Curve&) const = default;

 private:
  std::vector<Key> keys_;  // in the order of their times
};

}  // namespace engine
