#pragma once

#include "engine/math/Bounds.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Widget.h"

#include <memory>

namespace engine {

// What sprites and texture widgets have in common. If the colour is opaque black and no material is set, the picture is
// shown in shades of gray. The interface uses this for things that are not available.
class BasicSprite : public Widget {
 public:
  enum class Style {
    Simple,  // stretched to the widget's size
    Sliced,  // only the middle is stretched, corners and edges keep their size, as for frames and buttons
    Tiled,   // repeated in its own size
    Filled,  // only a part is shown, as for a clock or a bar
  };
  enum class FillDirection { Horizontal, Vertical, Radial90, Radial180, Radial360 };
  enum class Flip { Nothing, Horizontally, Vertically, Both };

  Property<Style> style{this, Style::Simple};
  Property<Flip> flip{this, Flip::Nothing};
  // For Sliced: whether the middle is drawn.
  Property<bool> hasCenter{this, true};
  // For Filled: the direction, and how much of the picture is shown, from 0 to 1.
  Property<FillDirection> fillDirection{this, FillDirection::Radial360};
  Property<float> fillAmount{this, 1};
  Property<bool> isFillInverted{this};
  // The part of the widget in which the picture is drawn, from 0 to 1 in both directions. Bars use this.
  Property<Rect> drawnPart{this, {0, 0, 1, 1}};

  template <class Declaration>
  static void Declare(Declaration& type);

 protected:
  // Returns the picture to show.
  virtual Atlas::Piece GetPiece() const { return {}; }

  // Return where the picture is drawn, in the object's space, and which part of the texture it shows.
  Rect DrawnArea() const;
  Rect DrawnPicture() const;
  // Returns the colour for the corners of the quads.
  std::uint32_t DrawnColor() const;

  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Material>& DrawnMaterial() const override;

 private:
  bool IsGrayed() const;
};

}  // namespace engine
