#include "engine/widgets/Sprite.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"

namespace engine {

static const Declares<Sprite, BasicSprite> declaredSprite("Sprite", [](auto& type) {
  type.Field("atlas", &Sprite::atlas);
  type.Field("spriteName", &Sprite::spriteName);
});

const Atlas::Sprite* Sprite::Entry() const { return atlas ? atlas->Find(*spriteName) : nullptr; }

void Sprite::FitToContent() {
  auto* entry = Entry();
  if (!entry) return;
  SetSize({entry->size.x + entry->leftSpace + entry->rightSpace, entry->size.y + entry->bottomSpace + entry->topSpace});
}

Atlas::Piece Sprite::GetPiece() const {
  if (auto* entry = Entry()) return *entry;
  return {};
}

void Sprite::Fill(Corners& corners) {
  if (Entry()) BasicSprite::Fill(corners);
}

const std::shared_ptr<engine::Texture>& Sprite::Picture() const {
  return atlas ? atlas->Texture() : BasicSprite::Picture();
}

}  // namespace engine
