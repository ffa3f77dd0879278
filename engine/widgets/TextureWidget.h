#pragma once

#include "engine/widgets/BasicSprite.h"

#include <memory>

namespace engine {

// A picture that has its own texture, such as an item, a portrait or what a camera sees. Shows nothing if it has
// neither a texture nor a material.
class TextureWidget : public BasicSprite {
 public:
  Property<std::shared_ptr<engine::Texture>> texture{this};
  // The part of the texture that is shown.
  Property<Rect> uvRect{this, {0, 0, 1, 1}};
  // The widths of the border that the style Sliced does not stretch, in pixels.
  Property<float> borderLeft{this}, borderBottom{this}, borderRight{this}, borderTop{this};

  // Sets the widget to the size of the picture, with one point for each pixel.
  void FitToContent() override;

 protected:
  Atlas::Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Texture>& Picture() const override { return texture; }
};

}  // namespace engine
