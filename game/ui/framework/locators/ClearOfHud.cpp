#include "game/ui/framework/locators/ClearOfHud.h"

#include "engine/math/Bounds.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/WidgetManager.h"

#include <cmath>

using engine::Vector2;
using engine::Vector3;

// Past one part it may meet the next one: there are rows of buttons.
constexpr int kMostParts = 8;
constexpr float kGap = 4;

// Along one axis, how far a middle has to move towards 0 until it is so far away from that of the part.
static float WayOut(float place, float part, float distance) {
  return place > 0 ? place - part + distance : part - place + distance;
}

static bool LeavePart(Vector2& place, Vector2 part, Vector2 distance) {
  constexpr float kTouching = 0.01f;
  if (std::abs(place.x - part.x) > distance.x - kTouching || std::abs(place.y - part.y) > distance.y - kTouching) {
    return false;
  }
  float aside = WayOut(place.x, part.x, distance.x), upright = WayOut(place.y, part.y, distance.y);
  if (aside < upright) {
    place.x -= std::copysign(aside, place.x);
  } else {
    place.y -= std::copysign(upright, place.y);
  }
  return true;
}

Vector2 ClearOfHud(Vector2 place, Vector2 size) {
  const auto* root = WidgetManager::Instance().GetUIRoot();
  if (!root) return place;
  size += Vector2{kGap, kGap} * 2;
  const engine::SceneObject& screen = *root->object;
  float scale = screen.WorldScale().x;
  bool isCovered = true;
  for (int parts = 0; parts < kMostParts && isCovered; parts++) {
    isCovered = false;
    Vector2 middle = screen.PointToWorld(Vector3(place)).XY();
    for (auto* part : engine::Physics2D::OverlapCircle(middle, size.Length() / 2 * scale, LayerDef::maskForHUD)) {
      engine::Bounds bounds = part->WorldBounds();
      Vector2 distance = (bounds.Size().XY() / scale + size) / 2;
      if (LeavePart(place, screen.PointToLocal(bounds.center).XY(), distance)) isCovered = true;
    }
  }
  return place;
}
