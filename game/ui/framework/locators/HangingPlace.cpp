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

// A sign keeps its place unless another is better by this many points. Otherwise it would jump back and forth with each
// movement of the camera.
constexpr float kGain = 16;

// The places of all visible signs. There are a few dozen at most, because the signs do not overlap.
static std::vector<const HangingPlace*>& Taken() {
  static auto& taken = *new std::vector<const HangingPlace*>;
  return taken;
}

// Returns the length of `way` as a part of the allowed reach.
static float PartOfReach(Vector2 way, const HangingPlace::Reach& reach) {
  return Vector2(way.x / reach.aside, way.y / (way.y < 0 ? reach.below : reach.above)).Length();
}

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

std::optional<Vector2> HangingPlace::FindFree(Vector2 from, Vector2 wish, Vector2 size, const Reach& reach) const {
  constexpr std::size_t kMostLooks = 256;  // a long sentence in a crowd needs more than a hundred
  constexpr float kGap = 4;
  Rect safe = WidgetManager::Instance().GetSafeRect({0, 0, size.x, size.y});
  safe = AreaAround(safe.Center(), safe.Size() + Vector2(1, 1));
  std::vector<Vector2> places;
  auto add = [&](Vector2 place) {
    bool isNear = PartOfReach(place - wish, reach) <= 1;
    if (isNear && std::ranges::find(places, place) == places.end()) places.push_back(place);
  };
  add(from);
  // Looks at the nearest place first. If a sign or the HUD is in the way there, adds the places right beside that
  // obstacle to the list.
  for (std::size_t looks = 0; looks < std::min(places.size(), kMostLooks); looks++) {
    auto rest = std::ranges::subrange(places.begin() + static_cast<std::ptrdiff_t>(looks), places.end());
    std::iter_swap(rest.begin(),
                   std::ranges::min_element(rest, {}, [&](Vector2 one) { return (one - from).Length(); }));
    Vector2 place = places[looks];
    if (const HangingPlace* other = FindInTheWay(AreaAround(place, size))) {
      Vector2 apart = (other->area_.Size() + size) / 2 + Vector2(kGap, kGap), middle = other->area_.Center();
      for (Vector2 beside : {Vector2(place.x, middle.y + apart.y), Vector2(place.x, middle.y - apart.y),
                             Vector2(middle.x - apart.x, place.y), Vector2(middle.x + apart.x, place.y)}) {
        if (safe.Contains(beside)) add(beside);
      }
    } else if (auto ways = WaysOutOfHud(place, size)) {
      for (Vector2 out : *ways) add(out);
    } else {
      return place;
    }
  }
  return std::nullopt;
}

// Lets the sign glide to its new place in a moment, unless it has just appeared or its usual place has jumped.
void HangingPlace::GlideTo(Vector2 wish, Vector2 shift) {
  constexpr float kSeconds = 0.12f, kCut = 100, kSlack = 2;
  float seconds = engine::Clock::UnscaledDeltaTime(), moved = (wish - wish_).Length();
  Vector2 step = shift - shift_;
  if (!isThere_ || seconds <= 0 || moved > kCut) {
    lag_ = {};
  } else {
    // A sign that is pushed by the edge of another area moves as fast as the town, so it need not glide.
    if (step.Length() > moved * 2 + kSlack) lag_ -= step;
    lag_ *= std::exp(-seconds / kSeconds);
    if (lag_.Length() < 0.5f) lag_ = {};
  }
  wish_ = wish;
  shift_ = shift;
}

std::optional<Vector2> HangingPlace::Find(Vector2 wish, Vector2 size, Reach reach) {
  for (float* way : {&reach.aside, &reach.above, &reach.below}) *way = std::max(isThere_ ? *way : *way - kGain, 1.0f);
  std::optional<Vector2> found;
  bool wasAside = shift_ != Vector2();
  if (IsFree(wish, wasAside ? size + Vector2(kGain, kGain) : size)) {
    found = wish;
  } else if (wasAside && wish == wish_ && PartOfReach(shift_, reach) <= 1 && IsFree(wish + shift_, size)) {
    found = wish + shift_;  // the last frame's place is still free
  } else {
    found = FindFree(wish, wish, size, reach);
    auto same = wasAside ? FindFree(wish + shift_, wish, size, reach) : std::nullopt;
    if (same && (!found || (*same - wish).Length() < (*found - wish).Length() + kGain)) found = same;
  }
  if (!found) {
    Leave();
    return std::nullopt;
  }
  GlideTo(wish, *found - wish);
  isAside_ = (*found - wish).Length() > size.x / 4 - (isAside_ ? kGain / 2 : 0);
  Occupy(*found, size);
  return *found + lag_;
}
