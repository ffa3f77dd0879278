#include "tools/asset-packer/stand-ins/people/Head.h"

#include "tools/asset-packer/stand-ins/people/Curves.h"
#include "tools/asset-packer/stand-ins/people/Wear.h"

#include <algorithm>

namespace standins::people {
namespace {

constexpr Ring kOutline[] = {{0.9f, 0},       {0.915f, 0.12f}, {0.955f, 0.205f}, {1, 0.255f},    {1.05f, 0.283f},
                             {1.14f, 0.298f}, {1.23f, 0.295f}, {1.33f, 0.26f},   {1.42f, 0.17f}, {1.46f, 0}};
constexpr float kYaws[] = {-180, -150, -120, -92, -68, -46, -32, -18, 0, 18, 32, 46, 68, 92, 120, 150, 180};
constexpr float kDepth = 0.92f;

// The part of the head that shows a cell of the atlas. Its edges are among the rings and yaws above.
struct Window {
  float yaw, low, high;
  float mark;  // number by which the face shader recognises the window
  float left, width, height;

  bool Holds(float atYaw, float atHeight) const {
    return std::abs(atYaw) <= yaw && atHeight >= low && atHeight <= high;
  }
  Vector2 InAtlas(float atYaw, float atHeight, float side) const {
    return {(left + width * (yaw - atYaw) / (2 * yaw)) / side, 1 - height * (high - atHeight) / (high - low) / side};
  }
};

}  // namespace

Clay MakeHead(const FaceAtlas& atlas) {
  const Window windows[] = {
      {46, 1.05f, 1.33f, 1, 0, FaceAtlas::kEyeWidth, FaceAtlas::kEyeHeight},
      {18, 0.955f, 1.05f, 0.5f, static_cast<float>(atlas.mouthsLeft), FaceAtlas::kMouthWidth, FaceAtlas::kMouthHeight}};
  std::vector<std::vector<Vector3>> net;
  for (const Ring& ring : kOutline) {
    auto& row = net.emplace_back();
    for (float yaw : kYaws)
      row.emplace_back(Towards(yaw).x * ring.radius, ring.height, Towards(yaw).z * ring.radius * kDepth);
  }
  Clay clay;
  for (Patch& patch : PatchesOf(net)) {
    // The normals of cheeks and chin point upwards, so that a face is never in its own shade.
    for (Vector3& normal : patch.normals)
      normal = Vector3(normal.x, std::max(normal.y, 0.0f) + 0.45f, normal.z).Normalized();
    float from = kYaws[patch.column], to = kYaws[patch.column + 1];
    float low = kOutline[patch.row].height, high = kOutline[patch.row + 1].height;
    auto window = std::ranges::find_if(windows, [&](auto& one) { return one.Holds(from, low) && one.Holds(to, high); });
    if (window == std::end(windows)) {
      AddPatch(clay, patch, kUntinted);  // without uvs the patch shows the atlas's transparent corner
      continue;
    }
    auto side = static_cast<float>(atlas.side);
    std::array uvs{window->InAtlas(from, low, side), window->InAtlas(to, low, side), window->InAtlas(to, high, side),
                   window->InAtlas(from, high, side)};
    AddPatch(clay, patch, kUntinted, &uvs);
    clay.Marked(window->mark);
  }
  // The ears and the nose are made with Turn(), because a ball would show the whole atlas.
  for (float side : {-1.0f, 1.0f}) {
    clay.Add(Turn({{-0.052f, 0}, {-0.028f, 0.04f}, {0.028f, 0.044f}, {0.055f, 0}},
                  {.at = {side * 0.283f, 1.11f, 0}, .depth = 0.7f, .sides = 6}));
  }
  clay.Add(Turn({{-0.014f, 0, 0xFFEAE2}, {0, 0.021f, 0xFFEAE2}, {0.02f, 0}}, {.at = {0, 1.075f, 0.262f}, .sides = 6}));
  return clay.Follow("Head");
}

}  // namespace standins::people
