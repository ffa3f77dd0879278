#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>

namespace engine {
class Label;
class Sprite;
class TextureWidget;
}  // namespace engine

// Shows an item that the player gets or has: a reward, a price, a piece in a store. All parts but the picture are
// optional.
class TItemView final : public engine::Component {
 public:
  using Reward = std::shared_ptr<Kivra::RewardItem>;

  engine::Ref<engine::TextureWidget> uiTexture;  // if not set, the TextureWidget of this object is used
  engine::Ref<engine::Label> uiLabel, uiCount;
  engine::Ref<engine::Sprite> uiPiece;  // marks an item that is a piece of a larger decoration
  engine::Ref<engine::TextureWidget> bonusTexture;

  TItemType ItemType = TItemType::None;
  std::int32_t ItemRefID = 0;
  std::int32_t ItemCount = 0;

  void SetItem(TItemType itemType, std::int32_t itemRefID, std::int32_t count, bool isBonus);
  void SetItem(const TItem& item) { SetItem(item.type, item.itemRef, item.count, false); }
  // Shows the first amount that is not 0, or else the first reward. If there is neither, the item stays the same.
  void SetItem(std::int32_t coin, std::int32_t crystal, std::int32_t heart, const Reward& stuff,
               const Reward& equipment, const Reward& furniture, const Reward& artifact, const Reward& ticket,
               const Reward& specialty, std::int32_t freeCrystal);
};
