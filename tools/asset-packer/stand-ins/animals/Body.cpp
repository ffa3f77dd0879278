/*
 * Names paired bones, supplies the soft curves that poses are built from, and samples pose
 * functions at even moments to make clips of keys.
 */
#include "tools/asset-packer/stand-ins/animals/Body.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace standins::animals {

std::string Paired(float side, std::string_view bone) {
  return fmt::format("{} {} {}", kHips, side < 0 ? 'L' : 'R', bone);
}

float Wave(float t, float times, float later) { return std::sin(2 * engine::kPi * (t * times - later)); }

float Rise(float t, float from, float to) {
  float part = engine::Clamp01((t - from) / (to - from));
  return part * part * (3 - 2 * part);
}

float Hump(float t, float from, float to, float rise) {
  // A slope takes at most half the span: from 0.2 to 0.6 the default rise of 1 shrinks to 0.2, and
  // the hump peaks at 0.4.
  rise = std::min(rise, (to - from) / 2);
  return Rise(t, from, from + rise) - Rise(t, to - rise, to);
}

std::vector<Clip> Animate(const Body& body, const std::vector<Move>& moves) {
  constexpr float kKeysPerSecond = 16, kFewestKeys = 12;
  std::vector<Clip> clips;
  for (const Move& move : moves) {
    // A 0.6 s move would get 10 steps, so it is raised to 12. Both ends are sampled, which makes
    // 13 keys.
    float steps = std::max(std::round(move.Length * kKeysPerSecond), kFewestKeys);
    std::vector<Skeleton::Key> keys;
    for (float step = 0; step <= steps; step++) keys.push_back({move.Length * step / steps, move.PoseAt(step / steps)});
    clips.push_back(body.Bones.Animate(move.Name, move.Wrap, keys));
  }
  return clips;
}

}  // namespace standins::animals
