#pragma once

#include "engine/widgets/BasicSprite.h"

#include <memory>

namespace engine {

// A picture that stands alone: an item, a portrait, what a camera sees. With a `material` it is drawn through that.
class TextureWidget : public BasicSprite {
 public:
  Noticed<std::shared_ptr<engine::Texture>> texture{this};
  // The part of it that is shown.
  Noticed<Rect> uvRect{this, {0, 0, 1, 1}};
  // How far its edges go in when it is sliced: left, bottom, right and top, in pixels.
  Noticed<float> borderLeft{this}, borderBottom{this}, borderRight{this}, borderTop{this};

  // To the size of its pixels.
  void FitToContent() override;

 protected:
  Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Texture>& Picture() const override { return texture; }
};

}  // namespace engine
