#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/ShelfPacker.h"

#include <cstdint>
#include <map>
#include <memory>

namespace engine {

class Texture;

// A texture with copies of the interface's small pictures side by side, so that a list with many icons is drawn in one
// call.
class IconAtlas {
 public:
  IconAtlas();

  // Returns the place of the picture's copy, in texture coordinates; nullptr if the atlas does not take the picture,
  // for example because it is too large.
  const Rect* Find(const std::shared_ptr<Texture>& picture);
  const std::shared_ptr<Texture>& Picture() const { return atlas_; }
  // Changes when all copies get new places.
  std::uint32_t Version() const { return version_; }

 private:
  struct Place {
    std::weak_ptr<Texture> picture;
    std::uint32_t version = 0;
    Rect place;
  };
  void Copy(const Texture& picture, Vector2 corner);

  std::shared_ptr<Texture> atlas_;
  ShelfPacker shelves_;
  std::map<const Texture*, Place> places_;
  std::uint32_t version_ = 0;
};

}  // namespace engine
