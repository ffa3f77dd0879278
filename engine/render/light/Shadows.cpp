/*
 * Keeps one camera's shadow map up to date with little drawing. Update fits the map's place,
 * collects the casters in it and splits them into still and moving ones. Still casters are drawn
 * into stillMap_ only when that map is out of date; moving ones go over a copy of it in wholeMap_.
 * An item's `form` tells whether it still matches what was drawn.
 */
#include "engine/render/light/Shadows.h"

#include "engine/render/camera/Frustum.h"
#include "engine/render/gl/ScenePrograms.h"
#include "engine/render/painter/Versions.h"

#include <algorithm>
#include <cstring>
#include <utility>

namespace engine {
namespace {

constexpr int kFramesToRest = 300;
// When more things than this have come to rest, the map of still things is drawn anew with them. Until then they are
// drawn along with the moving things.
constexpr int kMostLatecomers = 32;

// An item that last moved in frame 1000 is at rest from frame 1301; a negative `movedAt` counts as
// at rest.
bool IsAtRest(const GeometryCache& cache, const GeometryCache::Item& item) {
  return !item.isRestless && (item.movedAt < 0 || cache.Frame() - item.movedAt > kFramesToRest);
}

}  // namespace

void Shadows::Update(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Camera& camera,
                     const Quaternion& sun, gl::ScenePrograms& programs, Display::Costs& costs) {
  Matrix before = std::exchange(place_, gl::ShadowMap::Fit(camera, sun));
  FindCasters(cache, numbers, camera);
  programs.UseFlat(place_, Color::Clear());
  if (std::memcmp(&before, &place_, sizeof place_) != 0 || !KeepStill(cache)) {
    ChooseStill(cache);
    stillList_.Set(cache, still_);
    stillMap_.Clear();
    Draw(cache, stillList_, stillMap_, costs);
    // The still map is new everywhere, so the next copy must cover all of it, and the version of
    // the moving items drawn before no longer counts.
    different_ = {0, 0, 1, 1};
    movingVersion_ = 0;
  }

  std::uint64_t version = 0;
  for (std::uint32_t number : moving_) version = MixVersions(version, cache[number].form);
  if (std::exchange(movingVersion_, version) == version || moving_.empty()) return;
  movingList_.Set(cache, moving_);
  // Restores the area that was drawn over last time, which erases the old moving items, and
  // remembers the area that the new ones will cover.
  wholeMap_.Copy(stillMap_, std::exchange(different_, AreaOfMoving(cache)));
  Draw(cache, movingList_, wholeMap_, costs);
}

void Shadows::FindCasters(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Camera& camera) {
  casters_.clear();
  stillForms_.resize(cache.Items().size());
  Frustum frustum(place_);
  for (std::uint32_t number : numbers) {
    if (!cache[number].MayCastShadow() || !frustum.Sees(cache[number].bounds)) continue;
    if (std::ranges::any_of(cache.Prepare(number, camera).pieces, &GeometryCache::Piece::castsShadow))
      casters_.push_back(number);
  }
}

bool Shadows::KeepStill(GeometryCache& cache) {
  moving_.clear();
  int latecomers = 0;
  for (std::uint32_t number : casters_) {
    if (stillForms_[number] == cache[number].form) continue;
    moving_.push_back(number);
    latecomers += IsAtRest(cache, cache[number]);
  }
  // If one of 10 still items changes or leaves, only 9 casters match and the map must be redrawn.
  // 32 latecomers are accepted, 33 are not.
  return casters_.size() - moving_.size() == still_.size() && latecomers <= kMostLatecomers;
}

void Shadows::ChooseStill(GeometryCache& cache) {
  still_.clear();
  moving_.clear();
  std::ranges::fill(stillForms_, 0);
  for (std::uint32_t number : casters_) (IsAtRest(cache, cache[number]) ? still_ : moving_).push_back(number);
  for (std::uint32_t number : still_) stillForms_[number] = cache[number].form;
}

void Shadows::Draw(GeometryCache& cache, DrawList& list, gl::ShadowMap& map, Display::Costs& costs) {
  std::vector<DrawCall> calls;
  list.AddCalls(cache, calls);
  map.Begin();
  for (const DrawCall& call : calls) {
    call.Draw();
    costs.calls++;
    costs.triangles += call.triangles;
  }
  map.End();
}

// Needs at least one moving item. Maps clip space from -1..1 to 0..1: a span from -0.5 to 0 starts
// at 0.25 and is 0.25 wide, which is just its half-width `extents`.
Rect Shadows::AreaOfMoving(GeometryCache& cache) const {
  Bounds all = Transformed(cache[moving_[0]].bounds, place_);
  for (std::uint32_t number : moving_) all.Encapsulate(Transformed(cache[number].bounds, place_));
  return {all.Min().x / 2 + 0.5f, all.Min().y / 2 + 0.5f, all.extents.x, all.extents.y};
}

}  // namespace engine
