#pragma once

#include "engine/widgets/BasicSprite.h"

#include <cstdint>

// The quads of pictures that fill their widget in different ways.
namespace engine::SpriteShapes {

struct Paint {
  Rect area;     // in the object's space
  Rect picture;  // in texture coordinates; turned over when a length is negative
  std::uint32_t color = 0xFFFFFFFF;
};
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
};

// A part of it, from 0 to 1 in both directions.
void AddPart(Widget::Corners& corners, const Paint& paint, const Rect& part = {0, 0, 1, 1});
// Size: of the whole picture where it is not stretched, as the border's.
void AddSliced(Widget::Corners& corners, const Paint& paint, Vector2 size, Border border, bool hasCenter);
void AddTiled(Widget::Corners& corners, const Paint& paint, Vector2 size);
void AddFilled(Widget::Corners& corners, const Paint& paint, BasicSprite::FillDirection direction, float amount,
               bool isInverted);

}  // namespace engine::SpriteShapes
