#include "engine/widgets/SpriteShapes.h"

#include <algorithm>
#include <cmath>

namespace engine::SpriteShapes {
namespace {

using Corners = Widget::Corners;

// Returns the corner of a quad at a point of the picture, given from 0 to 1 in both directions.
InterfaceVertex CornerAt(const Paint& paint, Vector2 part) {
  auto& [area, picture, color] = paint;
  return {Vector3(area.Min() + part * area.Size()), picture.Min() + part * picture.Size(), color, {}};
}

// A piece of a picture along one direction: `at` and `length` are in the widget, `from` and `part` in the texture.
struct Stretch {
  float at = 0, length = 0;
  float from = 0, part = 0;
};

// Divides a picture along one direction into its two borders and the middle between them.
void Slice(Stretch (&pieces)[3], float at, float length, float from, float part, float low, float high, float whole) {
  // If the widget is smaller than both borders together, they are squeezed.
  float squeeze = low + high > length ? length / (low + high) : 1;
  float lowPart = whole > 0 ? part * low / whole : 0, highPart = whole > 0 ? part * high / whole : 0;
  low *= squeeze;
  high *= squeeze;
  pieces[0] = {at, low, from, lowPart};
  pieces[1] = {at + low, length - low - high, from + lowPart, part - lowPart - highPart};
  pieces[2] = {at + length - high, high, from + part - highPart, highPart};
}

// Returns the direction at an angle that is measured clockwise from the top.
Vector2 Direction(float degrees) { return {std::sin(degrees / kDegrees), std::cos(degrees / kDegrees)}; }

// Returns where a ray from a point in the unit square leaves the square.
Vector2 EdgeOfSquare(Vector2 from, Vector2 way) {
  auto reach = [](float at, float step) { return step > 1e-6f ? (1 - at) / step : step < -1e-6f ? -at / step : 1e6f; };
  return from + way * std::min(reach(from.x, way.x), reach(from.y, way.y));
}

// Adds the part of the picture that a clock's hand passes while it turns around `center` by `sweep` degrees.
void AddSector(Corners& corners, const Paint& paint, Vector2 center, float start, float sweep) {
  constexpr float kStep = 45;  // a quad covers at most this many degrees, and ends at a corner of the picture
  constexpr Vector2 kCorners[] = {{0, 0}, {0, 1}, {1, 1}, {1, 0}};
  std::vector<float> turns{0, std::fabs(sweep)};
  for (Vector2 corner : kCorners) {
    Vector2 way = corner - center;
    if (way.SquareLength() == 0) continue;
    float angle = std::atan2(way.x, way.y) * kDegrees;
    float turn = sweep < 0 ? start - angle : angle - start;
    turn -= std::floor(turn / 360) * 360;
    if (turn < std::fabs(sweep)) turns.push_back(turn);
  }
  for (float turn = kStep; turn < std::fabs(sweep); turn += kStep) turns.push_back(turn);
  std::ranges::sort(turns);
  auto edge = [&](float turn) {
    return CornerAt(paint, EdgeOfSquare(center, Direction(start + (sweep < 0 ? -turn : turn))));
  };
  for (std::size_t i = 1; i < turns.size(); i++) {
    if (turns[i] - turns[i - 1] < 1e-3f) continue;
    InterfaceVertex last = edge(turns[i]);
    corners.insert(corners.end(), {CornerAt(paint, center), edge(turns[i - 1]), last, last});
  }
}

}  // namespace

void AddPart(Corners& corners, const Paint& paint, const Rect& part) {
  if (part.width <= 0 || part.height <= 0) return;
  Vector2 low = part.Min(), high = part.Max();
  corners.insert(corners.end(), {CornerAt(paint, low), CornerAt(paint, {low.x, high.y}), CornerAt(paint, high),
                                 CornerAt(paint, {high.x, low.y})});
}

void AddSliced(Corners& corners, const Paint& paint, const Atlas::Piece& whole, bool hasCenter) {
  auto& [area, picture, color] = paint;
  Stretch columns[3], rows[3];
  Slice(columns, area.x, area.width, picture.x, picture.width, whole.left, whole.right, whole.size.x);
  Slice(rows, area.y, area.height, picture.y, picture.height, whole.bottom, whole.top, whole.size.y);
  for (int row = 0; row < 3; row++) {
    for (int column = 0; column < 3; column++) {
      if (row == 1 && column == 1 && !hasCenter) continue;
      const Stretch &x = columns[column], &y = rows[row];
      if (x.length <= 0 || y.length <= 0) continue;
      AddPart(corners, {{x.at, y.at, x.length, y.length}, {x.from, y.from, x.part, y.part}, color});
    }
  }
}

void AddTiled(Corners& corners, const Paint& paint, Vector2 size) {
  constexpr int kMost = 10'000;
  auto& [area, picture, color] = paint;
  if (size.x < 1 || size.y < 1 || area.width * area.height > size.x * size.y * kMost) return AddPart(corners, paint);
  for (float y = 0; y < area.height; y += size.y) {
    for (float x = 0; x < area.width; x += size.x) {
      Vector2 seen{std::min(1.0f, (area.width - x) / size.x), std::min(1.0f, (area.height - y) / size.y)};
      AddPart(corners, {{area.x + x, area.y + y, size.x, size.y}, picture, color}, {0, 0, seen.x, seen.y});
    }
  }
}

void AddFilled(Corners& corners, const Paint& paint, BasicSprite::FillDirection direction, float amount,
               bool isInverted) {
  using enum BasicSprite::FillDirection;
  if (amount <= 0) return;
  float from = isInverted ? 1 - amount : 0;
  if (direction == Horizontal) return AddPart(corners, paint, {from, 0, amount, 1});
  if (direction == Vertical) return AddPart(corners, paint, {0, from, 1, amount});
  if (amount >= 1) return AddPart(corners, paint);

  // A clock's hand uncovers the picture: it turns around `center`, begins at the angle `start` and turns by `sweep`,
  // both in degrees.
  struct Hand {
    Vector2 center;
    float start, sweep;
  };
  constexpr Hand kHands[] = {{{0, 0}, 0, 90}, {{0.5f, 0}, -90, 180}, {{0.5f, 0.5f}, 0, 360}};
  auto [center, start, sweep] = kHands[direction == Radial90 ? 0 : direction == Radial180 ? 1 : 2];
  if (isInverted) {
    start += sweep;
    sweep = -sweep;
  }
  AddSector(corners, paint, center, start, sweep * amount);
}

}  // namespace engine::SpriteShapes
