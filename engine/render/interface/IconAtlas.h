#pragma once

#include "engine/math/Bounds.h"
#include "engine/render/interface/Shelves.h"

#include <cstdint>
#include <map>
#include <memory>

namespace engine {

class Texture;

// Copies of the interface's small pictures side by side in one texture, so that a list of many icons is drawn at once.
class IconAtlas {
 public:
  IconAtlas();

  // Where the picture is, in texture coordinates; nothing for one that is too large or is drawn into.
  const Rect* Find(const std::shared_ptr<Texture>& picture);
  const std::shared_ptr<Texture>& Picture() const { return atlas_; }
  // Another one when all places have changed.
  std::uint32_t Version() const { return version_; }

 private:
  struct Place {
    std::weak_ptr<Texture> picture;
    std::uint32_t version = 0;
    Rect place;
  };
  void Copy(const Texture& picture, Vector2 corner);

  std::shared_ptr<Texture> atlas_;
  Shelves shelves_;
  std::map<const Texture*, Place> places_;
  std::uint32_t version_ = 0;
};

}  // namespace engine
