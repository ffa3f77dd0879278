#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"

namespace engine {

// A panel over the whole screen, for pictures and texts that are needed before any screen is loaded, such as the
// curtain between two scenes. Its points are pixels, and its object is in the middle of the screen. It shows
// CanvasImages, TextureWidgets and Labels; Tweens::Alpha fades each of them.
class Canvas final : public Panel {
 public:
  // Returns the area of the screen, in pixels from the lower left corner.
  Rect PixelRect() const;

  void OnEnable() override;
  void Update() override;

 protected:
  float FindPixelsPerPoint() const override { return 1; }

 private:
  void FitScale();
};

// A picture on a canvas. If its material has a "_Radius", the picture has a round hole in the middle: at 1 the hole
// reaches the nearest edges, at 0 it is closed.
class CanvasImage final : public TextureWidget {
 public:
  // Redraws the picture when its material has changed, because materials do not notify widgets.
  void LateUpdate() override;

 protected:
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Material>& DrawnMaterial() const override;

 private:
  std::uint64_t drawnVersion_ = 0;
};

// Keeps the widget on its object at a fixed ratio of width to height.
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
