/*
 * Works out where, with which part of the texture, and in which colour and material a sprite is
 * drawn. Fill() gathers area, picture and colour, then lets SpriteShapes add the corners for the
 * chosen style. The picture comes from GetPiece(), which derived classes override; it is asked
 * several times during one Fill(), so its answer must not change in between.
 */
#include "engine/widgets/BasicSprite.h"

#include "engine/render/materials/Material.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/SpriteShapes.h"

#include <algorithm>

namespace engine {
namespace {

// The brightness of pictures that are shown in gray.
constexpr float kGrayedLight = 0.75f;

const std::shared_ptr<Material>& GrayMaterial() {
  // Made at first use, shared by the grayed sprites and never deleted, so the returned reference
  // stays valid.
  static const auto& material = *new auto([] {
    auto made = std::make_shared<Material>("Unlit/Transparent Grayscaled");
    made->Set("_Ratio", 1.0f);
    return made;
  }());
  return material;
}

}  // namespace

ENUM_NAMES(BasicSprite::Style, Simple, Sliced, Tiled, Filled)
ENUM_NAMES(BasicSprite::Flip, Nothing, Horizontally, Vertically, Both)
ENUM_NAMES(BasicSprite::FillDirection, Horizontal, Vertical, Radial90, Radial180, Radial360)

template <class Declaration>
void BasicSprite::Declare(Declaration& type) {
  type.Field("style", &BasicSprite::style);
  type.Field("flip", &BasicSprite::flip);
  type.Field("hasCenter", &BasicSprite::hasCenter);
  type.Field("fillDirection", &BasicSprite::fillDirection);
  type.Field("fillAmount", &BasicSprite::fillAmount);
  type.Field("isFillInverted", &BasicSprite::isFillInverted);
}

static const Declares<BasicSprite, Widget> declaredBasicSprite("BasicSprite",
                                                               [](auto& type) { BasicSprite::Declare(type); });

// DrawnColor() and DrawnMaterial() both ask this, so colour and material switch together. Black
// without a Picture() stays black.
bool BasicSprite::IsGrayed() const { return color == engine::Color::Black() && !material && Picture(); }

std::uint32_t BasicSprite::DrawnColor() const {
  return PackColor(IsGrayed() ? engine::Color{kGrayedLight, kGrayedLight, kGrayedLight, 1} : *color);
}

const std::shared_ptr<engine::Material>& BasicSprite::DrawnMaterial() const {
  return IsGrayed() ? GrayMaterial() : material;
}

Rect BasicSprite::DrawnArea() const {
  Rect area = Area();
  // Narrows the area to drawnPart. An area 200 wide with a drawnPart width of 0.5 becomes 100
  // wide.
  area = {area.x + area.width * drawnPart->x, area.y + area.height * drawnPart->y, area.width * drawnPart->width,
          area.height * drawnPart->height};
  Atlas::Piece piece = GetPiece();
  // Sliced and Tiled keep the factor 1, so their empty space stays at its size in points.
  float wide = 1, high = 1;
  if (style == Style::Simple || style == Style::Filled) {
    // The empty space around the picture is stretched with it.
    float width = piece.size.x + piece.leftSpace + piece.rightSpace;
    float height = piece.size.y + piece.bottomSpace + piece.topSpace;
    // A piece 80 wide with 10 of empty space on each side counts as 100. In an area 200 wide the
    // factor is 2, so the picture starts 20 from the left and is 160 wide. The check avoids a
    // division by 0.
    wide = width > 0 ? area.width / width : 1;
    high = height > 0 ? area.height / height : 1;
  }
  // Where the empty space is larger than the area, the size becomes 0 and Fill() adds nothing.
  return {area.x + piece.leftSpace * wide, area.y + piece.bottomSpace * high,
          std::max(area.width - (piece.leftSpace + piece.rightSpace) * wide, 0.0f),
          std::max(area.height - (piece.bottomSpace + piece.topSpace) * high, 0.0f)};
}

Rect BasicSprite::DrawnPicture() const {
  Rect picture = GetPiece().picture;
  if (flip == Flip::Horizontally || flip == Flip::Both) {
    // Mirroring starts at the far edge and runs backwards: x 0.25 with width 0.5 becomes x 0.75
    // with width -0.5. Fill() recognises a mirrored picture by the negative size.
    picture.x += picture.width;
    picture.width = -picture.width;
  }
  if (flip == Flip::Vertically || flip == Flip::Both) {
    picture.y += picture.height;
    picture.height = -picture.height;
  }
  return picture;
}

void BasicSprite::Fill(Corners& corners) {
  SpriteShapes::Paint paint{DrawnArea(), DrawnPicture(), DrawnColor()};
  if (paint.area.width <= 0 || paint.area.height <= 0) return;
  Atlas::Piece piece = GetPiece();
  // In a mirrored picture, the borders change sides, too.
  if (paint.picture.width < 0) std::swap(piece.left, piece.right);
  // `piece` is a copy, so the swap changes neither the atlas nor later calls.
  if (paint.picture.height < 0) std::swap(piece.bottom, piece.top);
  switch (style) {
    case Style::Simple:
      return SpriteShapes::AddPart(corners, paint);
    case Style::Sliced:
      return SpriteShapes::AddSliced(corners, paint, piece, hasCenter);
    case Style::Tiled:
      return SpriteShapes::AddTiled(corners, paint, piece.size);
    case Style::Filled:
      // fillAmount can be set to any number, so it is limited to the range from 0 to 1 here.
      return SpriteShapes::AddFilled(corners, paint, fillDirection, Clamp01(fillAmount), isFillInverted);
  }
}

}  // namespace engine
