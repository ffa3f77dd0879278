#pragma once

#include "engine/math/Bounds.h"
#include "engine/scene/Asset.h"

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

class Texture;

// Many small pictures of the interface in one texture, found by name. The file beside the texture lists them, in pixels
// from the texture's upper left corner:
//
//   <atlas texture="UI/Style" pixelsPerPoint="2">
//     <sprite name="Button" place="0 0 96 96" border="24 24 24 24"/>
//   </atlas>
//
// The border (left, bottom, right, top) keeps its size when the sprite is drawn with the style Sliced.
//
// An atlas can also give new names to the sprites of another atlas:
//
//   <atlas of="UI/Style"><sprite name="BlueButton" like="Button"/></atlas>
class Atlas final : public Asset {
 public:
  // The part of a texture that a widget shows.
  struct Piece {
    Rect picture{0, 0, 1, 1};  // in texture coordinates
    // All further measures are in points.
    Vector2 size;                                                        // without stretching
    float left = 0, bottom = 0, right = 0, top = 0;                      // widths of the border
    float leftSpace = 0, bottomSpace = 0, rightSpace = 0, topSpace = 0;  // widths of the empty space that was cut off
  };
  struct Sprite : Piece {
    std::string name;
  };

  Atlas(std::shared_ptr<engine::Texture> texture, float pixelsPerPoint = 1);
  // Throws std::runtime_error with file and line if the XML has a mistake.
  static std::shared_ptr<Atlas> Read(std::string_view xml, const std::string& fileName = "atlas");

  const std::shared_ptr<engine::Texture>& Texture() const { return texture_; }
  // Returns nullptr if there is no sprite of that name.
  const Sprite* Find(std::string_view name) const;
  // Returns the names that begin with `prefix`, in alphabetical order.
  std::vector<std::string> Names(std::string_view prefix = {}) const;
  // Widths at the four sides of a sprite, in pixels. `space` is the empty space that was cut off around the sprite.
  struct Margins {
    float left, bottom, right, top;
  };
  void Add(const std::string& name, const Rect& place, const Margins& border = {}, const Margins& space = {});

 private:
  std::shared_ptr<engine::Texture> texture_;
  float pixelsPerPoint_;
  std::map<std::string, Sprite, std::less<>> sprites_;
};

}  // namespace engine
