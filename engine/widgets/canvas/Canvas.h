#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"

namespace engine {

// Plain pictures and texts over the whole screen, for what has to be there before any screen is: the curtain between
// two places. Its points are pixels, with the middle of the screen at its object. Below it lie CanvasImages,
// TextureWidgets and Labels; Tweens::Alpha fades each of them.
class Canvas final : public Panel {
 public:
  // In pixels, from the lower left corner.
  Rect PixelRect() const;

  void OnEnable() override;
  void Update() override;

 protected:
  float FindPixelsPerPoint() const override { return 1; }

 private:
  void FitScale();
};

// A picture on a canvas. A material with a "_Radius" leaves a round hole in the middle: at 1 it reaches the edges, at 0
// it is closed.
class CanvasImage final : public TextureWidget {
 public:
  // A material does not tell that it has changed.
  void LateUpdate() override;

 protected:
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Material>& DrawnMaterial() const override;

 private:
  std::uint64_t drawnVersion_ = 0;
};

// Keeps the widget on its object in the shape of a picture.
class AspectRatioFitter final : public Component {
 public:
  enum class Mode { None, WidthControlsHeight, HeightControlsWidth, FitInParent, EnvelopeParent };

  Mode aspectMode = Mode::None;
  float aspectRatio = 1;  // width / height

  void OnEnable() override;
  void LateUpdate() override;

 private:
  void Fit();
};

}  // namespace engine
