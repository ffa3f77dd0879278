#pragma once

#include "engine/scene/Component.h"
#include "game/data/player/TItemType.h"
#include "game/foundation/Action.h"
#include "game/ui/screens/shared/RewardItemData.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <string_view>

namespace engine {
class EventTrigger;
class Label;
class Sprite;
class Texture;
class TextureWidget;
}  // namespace engine

using ItemIconType = TItemType;

// The icon of a reward, a price or something to deliver, with its count. Its template is UI/Slots/CommonItemIcon.
class CommonItemIcon final : public engine::Component {
 public:
  using Reward = std::shared_ptr<Kivra::RewardItem>;

  void SetItem(ItemIconType type, std::int32_t itemRef, std::int32_t count);
  // Shows the first amount or item that is not 0 or nullptr: currencies before items, and free crystals after crystals.
  // If there is none, the icon keeps its item.
  void SetItem(std::int32_t Coin, std::int32_t Crystal, std::int32_t Heart, std::int32_t Ep, const Reward& Stuff,
               const Reward& Equipment, const Reward& Furniture, const Reward& Artifact, const Reward& Ticket,
               const Reward& Specialty, std::int32_t FreeCrystal);
  // If `textureName` is given, that picture is shown instead of the item's own.
  void SetItemByContentType(Kivra::Blueprint::ContentType type, std::int32_t itemRef, std::int32_t count,
                            std::string_view textureName = {});
  void SetItemByRewardCategory(RewardCategory category, std::int32_t itemRef, std::int32_t count);
  static ItemIconType ConvertContentTypeToTItemType(Kivra::Blueprint::ContentType type);
  static ItemIconType ConvertRewardCategoryToItemType(RewardCategory category);

  void SetStuffItem(std::int32_t id, std::int32_t count) { SetItem(ItemIconType::Stuff, id, count); }
  void SetEquipmentItem(std::int32_t id, std::int32_t count) { SetItem(ItemIconType::Equipment, id, count); }
  void SetFurnitureItem(std::int32_t id, std::int32_t count) { SetItem(ItemIconType::Furniture, id, count); }
  void SetTicketItem(std::int32_t id, std::int32_t count) { SetItem(ItemIconType::Ticket, id, count); }
  void SetCoinItem(std::int32_t count) { SetItem(ItemIconType::Coin, 0, count); }
  void SetHeartItem(std::int32_t count) { SetItem(ItemIconType::Heart, 0, count); }
  void SetEventPointItem(std::int32_t count) { SetItem(ItemIconType::EventPoints, 0, count); }
  void SetCrystalItem(std::int32_t count, bool isFree) {
    SetItem(isFree ? ItemIconType::FreeCrystal : ItemIconType::Crystal, 0, count);
  }

  void SetDisplayOptions(bool countIsShown, bool backgroundIsShown);
  // Empties the icon, but the functions below still return its item.
  void ClearItem();
  ItemIconType GetCurrenItemIconType() const { return currentItemType; }
  std::int32_t GetCurrentItemRef() const { return currentItemRef; }
  std::int32_t GetCurrentItemCount() const { return currentItemCount; }

  // Listens for the touches that have a callback at this time. Call this again after adding one.
  void SetupClick();
  void Start() override { SetupClick(); }

  // Any of these references may be empty.
  engine::Ref<engine::EventTrigger> eventTrigger;
  engine::Ref<engine::TextureWidget> iconTexture;
  engine::Ref<engine::Label> countLabel;
  engine::Ref<engine::Sprite> backgroundSprite;
  bool showCount = true, showBackground = true;

  Core::Action<> OnClickIcon, OnReleaseIcon;
  Core::Action<engine::SceneObject*> OnPressIcon;  // called with the icon's object

 private:
  void UpdateItemDisplay();

  ItemIconType currentItemType = ItemIconType::None;
  std::int32_t currentItemRef = 0, currentItemCount = 0;
};
