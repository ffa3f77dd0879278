/*
 * Describes a part of a texture as a piece of an atlas, so that BasicSprite can draw it like a
 * sprite. GetPiece() builds the piece from the widget's own fields each time, and FitToContent()
 * takes the size from it.
 */
#include "engine/widgets/TextureWidget.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"

#include <cmath>

namespace engine {
namespace {

const DeclaresRecord<Rect> rect("Rect", [](auto& type) {
  type.Field("x", &Rect::x);
  type.Field("y", &Rect::y);
  type.Field("width", &Rect::width);
  type.Field("height", &Rect::height);
});

}  // namespace

static const Declares<TextureWidget, BasicSprite> declaredTextureWidget("TextureWidget", [](auto& type) {
  type.Field("texture", &TextureWidget::texture);
  type.Field("uvRect", &TextureWidget::uvRect);
  type.Field("borderLeft", &TextureWidget::borderLeft);
  type.Field("borderBottom", &TextureWidget::borderBottom);
  type.Field("borderRight", &TextureWidget::borderRight);
  type.Field("borderTop", &TextureWidget::borderTop);
});

void TextureWidget::FitToContent() {
  // Without a texture the piece has no size taken from a picture, so the widget keeps its own.
  if (texture) SetSize(GetPiece().size);
}

Atlas::Piece TextureWidget::GetPiece() const {
  Atlas::Piece piece;
  piece.picture = uvRect;
  if (texture) {
    // A negative width or height only mirrors the picture, so the size ignores the sign: -0.5 of a
    // texture 256 pixels wide gives 128.
    piece.size = {std::fabs(uvRect->width) * static_cast<float>(texture->Width),
                  std::fabs(uvRect->height) * static_cast<float>(texture->Height)};
  }
  piece.left = borderLeft;
  piece.bottom = borderBottom;
  piece.right = borderRight;
  piece.top = borderTop;
  return piece;
}

void TextureWidget::Fill(Corners& corners) {
  if (texture || material) BasicSprite::Fill(corners);
}

}  // namespace engine
