#include "engine/math/Curve.h"

#include <algorithm>
#include <utility>

namespace engine {
namespace {

float Slope(const Curve::Key& from, const Curve::Key& to) {
  return to.time > from.time ? (to.value - from.value) / (to.time - from.time) : 0;
}

}  // namespace

Curve::Curve(std::vector<Key> keys) : keys_(std::move(keys)) {
  std::stable_sort(keys_.begin(), keys_.end(), [](const Key& a, const Key& b) { return a.time < b.time; });
}

Curve Curve::Linear(std::vector<Key> keys) {
  Curve curve(std::move(keys));
  for (std::size_t i = 1; i < curve.keys_.size(); i++) {
    curve.keys_[i - 1].out = curve.keys_[i].in = Slope(curve.keys_[i - 1], curve.keys_[i]);
  }
  return curve;
}

Curve Curve::Smooth(std::vector<Key> keys) {
  Curve curve(std::move(keys));
  auto& all = curve.keys_;
  for (std::size_t i = 0; i < all.size(); i++) {
    bool isEnd = i == 0 || i + 1 == all.size();
    all[i].in = all[i].out = isEnd ? 0 : Slope(all[i - 1], all[i + 1]);
  }
  return curve;
}

// Called thousands of times in a frame, and much slower at some addresses in memory. The alignment keeps changes
// elsewhere in the program from moving it to such an address.
[[gnu::aligned(64)]] float Curve::At(float time) const {
  if (keys_.empty()) return 0;
  if (time <= keys_.front().time) return keys_.front().value;
  if (time >= keys_.back().time) return keys_.back().value;
  auto next = std::upper_bound(keys_.begin(), keys_.end(), time, [](float t, const Key& key) { return t < key.time; });
  const Key &from = next[-1], &to = *next;
  float length = to.time - from.time;
  float t = (time - from.time) / length;
  float t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.out + (3 * t2 - 2 * t3) * to.value +
         (t3 - t2) * length * to.in;
}

}  // namespace engine
