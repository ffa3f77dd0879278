#include "game/ui/framework/locators/HangingPlace.h"

#include "engine/platform/time/Clock.h"
#include "engine/widgets/InterfaceRoot.h"
#include "engine/widgets/Widget.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/locators/ClearOfHud.h"

#include <algorithm>
#include <cmath>
#include <tuple>
#include <utility>
#include <vector>

using engine::Rect;
using engine::Vector2;

// So much better another place has to be, in points, before somebody moves there or comes back: two at the limit would
// change their minds with each step of the camera.
constexpr float kGain = 16;

// Those that are to be seen. They do not lie over each other, so the screen has room for a few dozen at most.
static std::vector<const HangingPlace*>& Taken() {
  static auto& taken = *new std::vector<const HangingPlace*>;
  return taken;
}

// Of how far it may go.
static float PartOfReach(Vector2 way, Vector2 reach) { return Vector2(way.x / reach.x, way.y / reach.y).Length(); }

static Rect AreaAround(Vector2 middle, Vector2 size) {
  return {middle.x - size.x / 2, middle.y - size.y / 2, size.x, size.y};
}

void HangingPlace::Occupy(Vector2 middle, Vector2 size) {
  area_ = AreaAround(middle, size);
  if (std::exchange(isThere_, true)) return;
  static std::int64_t turns = 0;
  turn_ = ++turns;
  Taken().push_back(this);
}

void HangingPlace::Leave() {
  if (!std::exchange(isThere_, false)) return;
  std::erase(Taken(), this);
  turn_ = kLast;
  isAside_ = true;
  area_ = {};
  shift_ = lag_ = {};
}

void HangingPlace::Take(const engine::Widget& widget) {
  if (!widget.object->IsActive()) return Leave();
  engine::Bounds bounds = widget.BoundsIn(*engine::InterfaceRoot::Of(*widget.object)->object);
  Occupy(bounds.center.XY(), bounds.Size().XY());
}

bool HangingPlace::ComesBefore(const HangingPlace& other) const {
  return std::tie(rank_, isAside_, turn_) < std::tie(other.rank_, other.isAside_, other.turn_);
}

const HangingPlace* HangingPlace::FindInTheWay(const Rect& area) const {
  for (const HangingPlace* other : Taken()) {
    if (other != this && other->area_.Overlaps(area) && other->ComesBefore(*this)) return other;
  }
  return nullptr;
}

bool HangingPlace::IsFree(Vector2 middle, Vector2 size) const {
  return !FindInTheWay(AreaAround(middle, size)) && IsClearOfHud(middle, size);
}

std::optional<Vector2> HangingPlace::FindFree(Vector2 from, Vector2 size, Vector2 reach) const {
  constexpr int kMostInARow = 4;
  constexpr float kGap = 4;
  Vector2 clear = ClearOfHud(from, size);
  if (IsFree(clear, size)) return clear;
  Rect safe = WidgetManager::Instance().GetSafeRect({0, 0, size.x, size.y});
  safe = AreaAround(safe.Center(), safe.Size() + Vector2(1, 1));
  std::optional<Vector2> best;
  // Past whoever is there, and past the next one behind.
  for (Vector2 way : {Vector2(0, 1), Vector2(0, -1), Vector2(-1, 0), Vector2(1, 0)}) {
    Vector2 place = clear;
    const HangingPlace* other = FindInTheWay(AreaAround(place, size));
    for (int passed = 0; other && passed < kMostInARow && PartOfReach(place - from, reach) <= 1; passed++) {
      Vector2 apart = (other->area_.Size() + size) / 2 + Vector2(kGap, kGap), middle = other->area_.Center();
      if (way.x != 0) place.x = middle.x + way.x * apart.x;
      if (way.y != 0) place.y = middle.y + way.y * apart.y;
      place = ClearOfHud(place, size);
      other = FindInTheWay(AreaAround(place, size));
    }
    bool isBetter = PartOfReach(place - from, reach) < (best ? PartOfReach(*best - from, reach) : 1);
    if (isBetter && safe.Contains(place) && IsFree(place, size)) best = place;
  }
  return best;
}

// The rest of the way is made up for in a moment, unless the camera has jumped, too.
void HangingPlace::GlideTo(Vector2 wish, Vector2 shift) {
  constexpr float kSeconds = 0.12f, kCut = 100, kSlack = 2;
  float seconds = engine::Clock::UnscaledDeltaTime(), moved = (wish - wish_).Length();
  Vector2 step = shift - shift_;
  if (!isThere_ || seconds <= 0 || moved > kCut) {
    lag_ = {};
  } else {
    // At the edge of what it keeps clear of, it is pushed as fast as the town moves.
    if (step.Length() > moved * 2 + kSlack) lag_ -= step;
    lag_ *= std::exp(-seconds / kSeconds);
    if (lag_.Length() < 0.5f) lag_ = {};
  }
  wish_ = wish;
  shift_ = shift;
}

std::optional<Vector2> HangingPlace::Find(Vector2 wish, Vector2 size, Vector2 reach) {
  std::optional<Vector2> found;
  bool wasAside = shift_ != Vector2();
  if (IsFree(wish, wasAside ? size + Vector2(kGain, kGain) : size)) {
    found = wish;
  } else if (wasAside && wish == wish_ && IsFree(wish + shift_, size)) {
    found = wish + shift_;  // nothing has moved
  } else {
    found = FindFree(wish, size, reach);
    auto same = wasAside ? FindFree(wish + shift_, size, reach) : std::nullopt;
    if (same && (!found || (*same - wish).Length() < (*found - wish).Length() + kGain)) found = same;
  }
  if (!isThere_) reach -= Vector2(kGain, kGain);
  if (!found || (*found != wish && (reach.x <= 0 || reach.y <= 0 || PartOfReach(*found - wish, reach) > 1))) {
    Leave();
    return std::nullopt;
  }
  GlideTo(wish, *found - wish);
  isAside_ = (*found - wish).Length() > size.x / 4 - (isAside_ ? kGain / 2 : 0);
  Occupy(*found, size);
  return *found + lag_;
}
