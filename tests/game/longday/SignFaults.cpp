#include "tests/game/longday/SignFaults.h"

#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/Widget.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/components/placement/TFollowObject.h"
#include "game/world/objects/PhysicalObject.h"
#include "tests/support/AllActive.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

namespace {

using engine::Rect;
using engine::Vector2;

struct Hanging {
  std::string Name;
  Rect Area;
};

Rect AreaOf(const engine::Widget& widget) {
  const engine::SceneObject& screen = *engine::InterfaceRoot::Of(*widget.object)->object;
  Vector2 middle = widget.BoundsIn(screen).center.XY(), size = widget.Size();
  return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

bool IsHanging(const engine::Widget& widget) {
  return widget.object->IsActive() && widget.GetPanel() && widget.object->WorldScale().x > 0.5f;
}

// Returns the point of the screen over the sign's thing at which the sign should hang.
Vector2 WhereItBelongs(const TFollowObject& sign) {
  engine::SceneObject* target = sign.Target();
  auto* thing = target->GetComponent<PhysicalObject>();
  engine::Vector3 point = thing ? thing->GetTargetLookAtPosition() : target->Position();
  return GUIUtil::TownWorldToUIScreenPoint(point + engine::Vector3(sign.side, sign.height)) +
         sign.sign->object->LocalPosition().XY();
}

bool Covers(const Rect& one, const Rect& other) {
  constexpr float kSlack = 2;
  Rect less{one.x + kSlack, one.y + kSlack, one.width - kSlack * 2, one.height - kSlack * 2};
  return less.Overlaps(other);
}

}  // namespace

std::vector<std::string> FaultsOfSigns() {
  constexpr float kFarthest = 150;  // in points: from farther away a sign would hang over the next house
  // In points, below the middle of its own thing: a lower sign would hang over the next one.
  constexpr float kBelow = 16;
  std::vector<std::string> faults;
  std::vector<Hanging> all;
  auto add = [&](const std::string& name, const Rect& area) {
    for (const Hanging& other : all) {
      if (Covers(area, other.Area)) faults.push_back(fmt::format("{} lies over {}", name, other.Name));
    }
    all.push_back({name, area});
  };
  for (auto* follow : AllActive<TFollowObject>()) {
    if (!follow->sign || !follow->Target() || !IsHanging(*follow->sign)) continue;
    Rect area = AreaOf(*follow->sign);
    std::string name = fmt::format("The sign of {}", follow->Target()->Name());
    Vector2 way = area.Center() - WhereItBelongs(*follow);
    float distance = std::max(std::abs(way.x), way.y);
    if (distance > std::min(area.width, kFarthest) + 2)
      faults.push_back(fmt::format("{} hangs {:.0f} points from there", name, distance));
    // A sign may cover its own thing, but must not hang lower.
    float below = GUIUtil::TownWorldToUIScreenPoint(follow->Target()->Position()).y - area.Max().y;
    if (below > kBelow) faults.push_back(fmt::format("{} hangs {:.0f} points below it", name, below));
    add(name, area);
  }
  return faults;
}
