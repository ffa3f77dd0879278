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

// The sun's picture for one camera. What stands still is drawn into it once, and what moves over a copy of that, so
// that somebody's walk does not cost the whole town.
class Shadows {
 public:
  // Of these surveyed items. Draws only if something has changed.
  void Update(Stock& stock, std::span<const std::uint32_t> numbers, const Camera& camera, const Quaternion& sun,
              gl::ScenePrograms& programs, Display::Costs& costs);

  const Matrix& Place() const { return place_; }
  GLuint Picture() { return moving_.empty() ? stillMap_.Picture() : wholeMap_.Picture(); }

 private:
  void FindCasters(Stock& stock, std::span<const std::uint32_t> numbers, const Camera& camera);
  // Whether the picture of what stands still will do. Tells what is not in it.
  bool KeepStill(Stock& stock);
  void ChooseStill(Stock& stock);
  void Draw(Stock& stock, DrawList& list, gl::ShadowMap& map, Display::Costs& costs);
  Rect AreaOfMoving(Stock& stock) const;

  Matrix place_;
  std::vector<std::uint32_t> casters_, still_, moving_;
  std::vector<std::uint64_t> stillForms_;  // by the items' numbers, as they are in the picture
  std::uint64_t movingVersion_ = 0;
  DrawList stillList_{DrawList::Kind::Shadows}, movingList_{DrawList::Kind::Shadows};
  gl::ShadowMap stillMap_, wholeMap_;
  Rect different_;  // where the two are not the same
};

}  // namespace engine
