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

// Shows something that the player gets or has, wherever that is: a reward, a price, a piece in a store. All but the
// picture may be absent.
class TItemView final : public engine::Component {
 public:
  using Reward = std::shared_ptr<Kivra::RewardItem>;

  engine::Ref<engine::TextureWidget> uiTexture;  // on this object when none is given
  engine::Ref<engine::Label> uiLabel, uiCount;
  engine::Ref<engine::Sprite> uiPiece;  // marks parts that others have to be added to
  engine::Ref<engine::TextureWidget> bonusTexture;

  TItemType ItemType = TItemType::None;
  std::int32_t ItemRefID = 0;
  std::int32_t ItemCount = 0;

  void SetItem(TItemType itemType, std::int32_t itemRefID, std::int32_t count, bool isBonus);
  void SetItem(const TItem& item) { SetItem(item.type, item.itemRef, item.count, false); }
  // The first of these that there is; without any, what it shows already.
  void SetItem(std::int32_t coin, std::int32_t crystal, std::int32_t heart, const Reward& stuff,
               const Reward& equipment, const Reward& furniture, const Reward& artifact, const Reward& ticket,
               const Reward& specialty, std::int32_t freeCrystal);
};
