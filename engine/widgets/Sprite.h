#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/BasicSprite.h"

#include <memory>
#include <string>

namespace engine {

// A small picture of the interface: a frame, a button, an icon. Shows nothing when its atlas has no such sprite.
class Sprite : public BasicSprite {
 public:
  Noticed<std::shared_ptr<engine::Atlas>> atlas{this};
  Noticed<std::string> spriteName{this};

  // What the atlas tells of it; nothing when there is none.
  const Atlas::Sprite* Entry() const;
  // To the size of its pixels.
  void FitToContent() override;

 protected:
  Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Texture>& Picture() const override;
};

}  // namespace engine
