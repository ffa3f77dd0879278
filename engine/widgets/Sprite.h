#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/BasicSprite.h"

#include <memory>
#include <string>

namespace engine {

// A small picture of the interface: a frame, a button, an icon. Shows nothing when its atlas has no such sprite.
class Sprite : public BasicSprite {
 public:
  std::shared_ptr<engine::Atlas> atlas;
  std::string spriteName;

  // What the atlas tells of it; nothing when there is none.
  const Atlas::Sprite* Entry() const;
  // To the size of its pixels.
  void FitToContent() override;

 protected:
  Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  bool TakeChanges() override;
  const std::shared_ptr<engine::Texture>& Picture() const override;

 private:
  std::shared_ptr<engine::Atlas> drawnAtlas_;
  std::string drawnName_;
};

}  // namespace engine
