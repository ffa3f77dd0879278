#pragma once

#include "engine/render/camera/Display.h"
#include "engine/render/gl/ShadowMap.h"
#include "engine/render/painter/DrawList.h"

#include <cstdint>
#include <span>
#include <vector>

namespace engine {
namespace gl {
class ScenePrograms;
}

// The sun's shadows for one camera. Things that stand still have a shadow map of their own, and moving things are drawn
// over a copy of it, so that one walking person does not make the whole town be drawn again.
class Shadows {
 public:
  // Updates the shadows of these items, which come from GeometryCache::Survey. Draws only if something has changed.
  void Update(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Camera& camera, const Quaternion& sun,
              gl::ScenePrograms& programs, Display::Costs& costs);

  const Matrix& Place() const { return place_; }
  GLuint Picture() { return moving_.empty() ? stillMap_.Picture() : wholeMap_.Picture(); }

 private:
  void FindCasters(GeometryCache& cache, std::span<const std::uint32_t> numbers, const Camera& camera);
  // Returns whether the map of still things can be kept. Fills `moving_` with the items that are not in that map.
  bool KeepStill(GeometryCache& cache);
  void ChooseStill(GeometryCache& cache);
  void Draw(GeometryCache& cache, DrawList& list, gl::ShadowMap& map, Display::Costs& costs);
  Rect AreaOfMoving(GeometryCache& cache) const;

  Matrix place_;
  std::vector<std::uint32_t> casters_, still_, moving_;
  std::vector<std::uint64_t> stillForms_;  // by item number: the item's `form` when it was drawn into stillMap_
  std::uint64_t movingVersion_ = 0;
  DrawList stillList_{DrawList::Kind::Shadows}, movingList_{DrawList::Kind::Shadows};
  gl::ShadowMap stillMap_, wholeMap_;
  Rect different_;  // the part in which wholeMap_ differs from stillMap_
};

}  // namespace engine
