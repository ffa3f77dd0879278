#include "game/ui/framework/locators/ClearOfHud.h"

#include "engine/math/Bounds.h"
#include "engine/physics/Collider2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/scene/SceneObject.h"
#include "engine/widgets/InterfaceRoot.h"
#include "game/foundation/LayerDef.h"
#include "game/ui/framework/WidgetManager.h"

#include <algorithm>
#include <array>
#include <bit>
#include <cmath>
#include <cstdint>
#include <optional>
#include <utility>
#include <vector>

using engine::Vector2;
using engine::Vector3;

// A mark moves past up to this many parts of the HUD: behind one button of a row there may be another.
constexpr int kMostParts = 8;
constexpr Vector2 kGaps(8, 8);  // sum of the gaps on both sides

// Returns how far `place` has to move towards 0 along one axis until it is `distance` away from the middle of the part.
static float WayOut(float place, float part, float distance) {
  return place > 0 ? place - part + distance : part - place + distance;
}

namespace {

enum class Way { Shortest, Aside, Upright };

bool LeavePart(Vector2& place, Vector2 part, Vector2 distance, Way way) {
  constexpr float kTouching = 0.01f;
  if (std::abs(place.x - part.x) > distance.x - kTouching || std::abs(place.y - part.y) > distance.y - kTouching) {
    return false;
  }
  float aside = WayOut(place.x, part.x, distance.x), upright = WayOut(place.y, part.y, distance.y);
  if (way == Way::Aside || (way == Way::Shortest && aside < upright)) {
    place.x -= std::copysign(aside, place.x);
  } else {
    place.y -= std::copysign(upright, place.y);
  }
  return true;
}

struct Part {
  Vector2 middle, extents;
};

// Returns all parts of the HUD. They are only collected again if `changes` has changed, because moving marks ask for
// them many times per frame.
const std::vector<Part>& PartsOfHud(std::uint32_t changes) {
  constexpr float kEverywhere = 1e6f;
  static std::vector<Part> parts;
  static std::optional<std::uint32_t> known;
  if (std::exchange(known, changes) == changes) return parts;
  parts.clear();
  const engine::SceneObject& screen = *WidgetManager::Instance().GetUIRoot()->object;
  float scale = screen.WorldScale().x;
  for (auto* part : engine::Physics2D::OverlapCircle({}, kEverywhere, LayerDef::maskForHUD)) {
    engine::Bounds bounds = part->WorldBounds();
    parts.push_back({screen.PointToLocal(bounds.center).XY(), bounds.extents.XY() / scale});
  }
  return parts;
}

// Moves `place` past the parts of the HUD that cover the mark. Returns false if none does.
bool LeavePartsNow(Vector2& place, Vector2 size, Way way, std::uint32_t changes) {
  const Vector2 from = place;
  const float reach = size.Length() / 2;
  bool isCovered = false;
  for (const Part& part : PartsOfHud(changes)) {
    float aside = std::abs(from.x - part.middle.x) - part.extents.x;
    float upright = std::abs(from.y - part.middle.y) - part.extents.y;
    if (aside > reach || upright > reach) continue;
    if (Vector2(std::max(aside, 0.0f), std::max(upright, 0.0f)).Length() > reach) continue;
    if (LeavePart(place, part.middle, part.extents + size / 2, way)) isCovered = true;
  }
  return isCovered;
}

// Does the same as LeavePartsNow, but remembers the answers: marks that do not move ask the same in each frame, and the
// HUD seldom changes.
bool LeaveParts(Vector2& place, Vector2 size, Way way) {
  struct Answer {
    Vector2 from, size, to;
    Way way;
    bool isCovered, isKnown;
    std::uint32_t changes;  // state of the HUD for which the answer is right
  };
  // Each question has a fixed slot in this table and overwrites the one before. So the table does not grow while a mark
  // moves.
  static constinit std::array<Answer, 64> answers{};
  std::uint32_t sum = static_cast<std::uint32_t>(way);
  for (float part : {place.x, place.y, size.x, size.y}) sum = (sum ^ std::bit_cast<std::uint32_t>(part)) * 0x9E3779B1u;
  Answer& answer = answers[sum >> 26];
  std::uint32_t changes = engine::Physics2D::ChangesOn(LayerDef::maskForHUD);
  bool isSame = answer.isKnown && answer.changes == changes && answer.from == place && answer.size == size;
  if (!isSame || answer.way != way) {
    answer = {place, size, place, way, false, true, changes};
    answer.isCovered = LeavePartsNow(answer.to, size, way, changes);
  }
  place = answer.to;
  return answer.isCovered;
}

// Returns false if a part was in the way at each of kMostParts steps.
bool LeaveHud(Vector2& place, Vector2 size, Way way) {
  for (int parts = 0; parts < kMostParts; parts++) {
    if (!LeaveParts(place, size, way)) return true;
  }
  return false;
}

}  // namespace

Vector2 ClearOfHud(Vector2 place, Vector2 size) {
  if (!WidgetManager::Instance().GetUIRoot()) return place;
  size += kGaps;
  // Tries three ways, because the shortest way past each single part can lead along a whole row or column of buttons.
  Vector2 best = place;
  for (Way way : {Way::Shortest, Way::Aside, Way::Upright}) {
    Vector2 found = place;
    if (!LeaveHud(found, size, way)) continue;
    if (found == place) return place;
    if (best == place || (found - place).Length() < (best - place).Length()) best = found;
  }
  return best;
}

bool IsClearOfHud(Vector2 place, Vector2 size) {
  return !WidgetManager::Instance().GetUIRoot() || !LeaveParts(place, size + kGaps, Way::Shortest);
}

std::optional<std::array<Vector2, 2>> WaysOutOfHud(Vector2 place, Vector2 size) {
  if (IsClearOfHud(place, size)) return std::nullopt;
  for (const Part& part : PartsOfHud(engine::Physics2D::ChangesOn(LayerDef::maskForHUD))) {
    Vector2 aside = place, upright = place, distance = part.extents + (size + kGaps) / 2;
    if (!LeavePart(aside, part.middle, distance, Way::Aside)) continue;
    LeavePart(upright, part.middle, distance, Way::Upright);
    return {{aside, upright}};
  }
  return std::nullopt;
}
