#pragma once

#include "engine/math/Bounds.h"
#include "engine/widgets/Widget.h"

#include <memory>

namespace engine {

// What sprites and texture widgets have in common. One that is coloured in opaque black is shown in shades of gray:
// that is how the interface shows what is not to be had.
class BasicSprite : public Widget {
 public:
  enum class Style {
    Simple,  // stretched
    Sliced,  // only its middle is stretched, corners and edges keep their size: frames, buttons
    Tiled,   // repeated in its own size
    Filled,  // shown in part: a clock, a bar
  };
  enum class FillDirection { Horizontal, Vertical, Radial90, Radial180, Radial360 };
  enum class Flip { Nothing, Horizontally, Vertically, Both };

  Noticed<Style> style{this, Style::Simple};
  Noticed<Flip> flip{this, Flip::Nothing};
  // Sliced: with its middle.
  Noticed<bool> hasCenter{this, true};
  // Filled.
  Noticed<FillDirection> fillDirection{this, FillDirection::Radial360};
  Noticed<float> fillAmount{this, 1};
  Noticed<bool> isFillInverted{this};
  // The part of the widget that it is drawn in, as bars use it.
  Noticed<Rect> drawnPart{this, {0, 0, 1, 1}};

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // What to show, and how far its edges go in: left, bottom, right and top, in points.
  struct Piece {
    Rect picture{0, 0, 1, 1};  // of the texture, in its coordinates
    Vector2 size;              // in points, when it is not stretched
    float left = 0, bottom = 0, right = 0, top = 0;
    // Empty space around it that was cut off, in points.
    float leftSpace = 0, bottomSpace = 0, rightSpace = 0, topSpace = 0;
  };
  virtual Piece GetPiece() const { return {}; }

  // Where the picture is drawn, in the object's space, and its part of the texture.
  Rect DrawnArea() const;
  Rect DrawnPicture() const;
  // The colour that its corners get.
  std::uint32_t DrawnColor() const;

  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Material>& DrawnMaterial() const override;

 private:
  bool IsGrayed() const;
};

}  // namespace engine
