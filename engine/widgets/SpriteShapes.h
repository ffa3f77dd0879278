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

// Adds a part of the picture, given from 0 to 1 in both directions.
void AddPart(Widget::Corners& corners, const Paint& paint, const Rect& part = {0, 0, 1, 1});
// `whole` has the size of the whole picture and the widths of its border.
void AddSliced(Widget::Corners& corners, const Paint& paint, const Atlas::Piece& whole, bool hasCenter);
// `size` is the size of the whole picture without stretching, in points.
void AddTiled(Widget::Corners& corners, const Paint& paint, Vector2 size);
void AddFilled(Widget::Corners& corners, const Paint& paint, BasicSprite::FillDirection direction, float amount,
               bool isInverted);

}  // namespace engine::SpriteShapes
