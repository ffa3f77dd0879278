#pragma once

#include "engine/widgets/Atlas.h"
#include "engine/widgets/BasicSprite.h"

#include <memory>
#include <string>

namespace engine {

// A small picture of the interface from an atlas, such as a frame, a button or an icon. Shows nothing if the atlas has
// no sprite of that name.
class Sprite : public BasicSprite {
 public:
  Property<std::shared_ptr<engine::Atlas>> atlas{this};
  Property<std::string> spriteName{this};

  // Returns the atlas's entry for the sprite, or nullptr.
  const Atlas::Sprite* Entry() const;
  // Sets the widget to the size of the picture.
  void FitToContent() override;

 protected:
  Atlas::Piece GetPiece() const override;
  void Fill(Corners& corners) override;
  const std::shared_ptr<engine::Texture>& Picture() const override;
};

}  // namespace engine
