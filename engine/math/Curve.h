#pragma once

#include <vector>

namespace engine {

// A value that changes over time, such as the brightness of a light, defined by keys.
class Curve {
 public:
  struct Key {
    float time = 0, value = 0;
    float in = 0, out = 0;  // the slopes before and after the key

    bool operator==(const Key&) const = default;
  };

  // A curve without keys is 0 at all times.
  Curve() = default;
  explicit Curve(std::vector<Key> keys);
  // Connects the keys with straight lines.
  static Curve Linear(std::vector<Key> keys);
  // Connects the keys with a smooth line that is level at both ends.
  static Curve Smooth(std::vector<Key> keys);

  // Returns the value at `time`. Before the first key and after the last one, it is the value of that key.
  float At(float time) const;

  const std::vector<Key>& Keys() const { return keys_; }
  // The time of the last key.
  float Length() const { return keys_.empty() ? 0 : keys_.back().time; }
  bool operator==(const Curve&) const = default;

 private:
  std::vector<Key> keys_;  // sorted by time
};

}  // namespace engine
