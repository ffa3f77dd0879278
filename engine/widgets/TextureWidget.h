#pragma once

#include "engine/widgets/BasicSprite.h"

#include <memory>

namespace engine {

// A picture that stands alone: an item, a portrait, what a camera sees. With a `material` it is drawn through that.
class TextureWidget : public BasicSprite {
 public:
  std::shared_ptr<engine::Texture> texture;
  // The part of it that is shown.
  Rect uvRect{0, 0, 1, 1};
  // How far its edges go in when it is sliced: left, bottom, right and top, in pixels.
  float borderLeft = 0, borderBottom = 0, borderRight = 0, borderTop = 0;

  // To the size of its pixels.
  void FitToContent() override;

 protected:
  Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  bool TakeChanges() override;
  const std::shared_ptr<engine::Texture>& Picture() const override { return texture; }

 private:
  int drawnWidth_ = 0, drawnHeight_ = 0;
  Rect drawnRect_;
};

}  // namespace engine
