#pragma once

#include "engine/widgets/BasicSprite.h"

#include <cstdint>

// Adds the quads of a picture to a widget. Each function fills the widget in its own way.
namespace engine::SpriteShapes {

struct Paint {
  Rect area;     // in the object's space
  Rect picture;  // in texture coordinates; a negative width or height mirrors the picture
  std::uint32_t color = 0xFFFFFFFF;
};
struct Border {
  float left = 0, bottom = 0, right = 0, top = 0;
};

// Adds a part of the picture, given from 0 to 1 in both directions.
void AddPart(Widget::Corners& corners, const Paint& paint, const Rect& part = {0, 0, 1, 1});
// `size` is the size of the whole picture without stretching, in points.
void AddSliced(Widget::Corners& corners, const Paint& paint, Vector2 size, Border border, bool hasCenter);
void AddTiled(Widget::Corners& corners, const Paint& paint, Vector2 size);
void AddFilled(Widget::Corners& corners, const Paint& paint, BasicSprite::FillDirection direction, float amount,
               bool isInverted);

}  // namespace engine::SpriteShapes
