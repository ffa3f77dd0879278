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

// Many small pictures of the interface in one texture, by name. The file beside the texture lists them, in pixels from
// the texture's upper left corner:
//
//   <atlas texture="UI/Style" pixelsPerPoint="2">
//     <sprite name="Button" place="0 0 96 96" border="24 24 24 24"/>
//   </atlas>
//
// The border (left, bottom, right, top) is what keeps its size when the sprite is drawn sliced.
//
// An atlas can also give other names to the sprites of another one, wherever they lie in it:
//
//   <atlas of="UI/Style"><sprite name="BlueButton" like="Button"/></atlas>
class Atlas final : public Asset {
 public:
  struct Sprite {
    std::string name;
    Rect picture;  // in texture coordinates
    // The rest in points.
    Vector2 size;
    float left = 0, bottom = 0, right = 0, top = 0;                      // the border
    float leftSpace = 0, bottomSpace = 0, rightSpace = 0, topSpace = 0;  // empty space around it that was cut off
  };

  Atlas(std::shared_ptr<engine::Texture> texture, float pixelsPerPoint = 1);
  // Throws std::runtime_error with file and line when something in it is wrong.
  static std::shared_ptr<Atlas> Read(std::string_view xml, const std::string& fileName = "atlas");

  const std::shared_ptr<engine::Texture>& Texture() const { return texture_; }
  // Nothing when there is none of that name.
  const Sprite* Find(std::string_view name) const;
  // In the order of their names; with a prefix those whose names begin with it.
  std::vector<std::string> Names(std::string_view prefix = {}) const;
  // Space: what was cut off around it. Both as left, bottom, right and top, in pixels like the place.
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
