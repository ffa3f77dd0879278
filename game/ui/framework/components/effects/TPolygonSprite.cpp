#include "game/ui/framework/components/effects/TPolygonSprite.h"

#include "engine/scene/Declare.h"

#include <algorithm>
#include <cmath>

using engine::InterfaceVertex;
using engine::Vector2;

static const engine::Declares<TPolygonSprite, engine::Sprite> declaredTPolygonSprite("TPolygonSprite", [](auto& type) {
  type.Field("PointsCount", &TPolygonSprite::PointsCount);
  type.Field("NormalizedValue", &TPolygonSprite::NormalizedValue);
});

void TPolygonSprite::Fill(Corners& corners) {
  if (!Entry() || PointsCount < 3 || static_cast<int>(NormalizedValue->size()) < PointsCount) return;
  engine::Rect area = DrawnArea(), picture = DrawnPicture();
  std::uint32_t color = DrawnColor();
  auto add = [&](Vector2 part) {
    corners.push_back(
        {engine::Vector3(area.Min() + area.Size() * part), picture.Min() + picture.Size() * part, color, {}});
  };
  // A polygon with an even number of corners has a flat top.
  float turn = 2 * engine::kPi / static_cast<float>(PointsCount);
  float first = engine::kPi + (PointsCount % 2 == 0 ? turn / 2 : 0);
  auto addCorner = [&](int corner) {
    corner %= PointsCount;
    float angle = first + turn * static_cast<float>(corner);
    float radius = engine::Clamp01((*NormalizedValue)[static_cast<std::size_t>(corner)]) / 2;
    add(Vector2(0.5f, 0.5f) - Vector2(std::sin(angle), std::cos(angle)) * radius);
  };
  // Adds two triangles at a time. With an odd number of corners, one triangle of the last two is empty.
  for (int corner = 0; corner < PointsCount; corner += 2) {
    add({0.5f, 0.5f});
    addCorner(corner);
    addCorner(corner + 1);
    addCorner(std::min(corner + 2, *PointsCount));
  }
}
