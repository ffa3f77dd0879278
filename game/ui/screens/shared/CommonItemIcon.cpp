/*
 * Draws one item as a picture with a count and passes touches on to callbacks. The setters turn
 * their various inputs into a type, a number and a count, store these three, and then draw them
 * through UpdateItemDisplay. The exception is a picture given by name, which is drawn directly.
 * Touches reach the callbacks only after SetupClick has attached the handlers.
 */
#include "game/ui/screens/shared/CommonItemIcon.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/views/items/TItem.h"
#include "schema/design/Event.h"
#include "schema/wire/Common.h"

#include <utility>

static const engine::Declares<CommonItemIcon> declaredCommonItemIcon("CommonItemIcon", [](auto& type) {
  type.Field("eventTrigger", &CommonItemIcon::eventTrigger);
  type.Field("iconTexture", &CommonItemIcon::iconTexture);
  type.Field("countLabel", &CommonItemIcon::countLabel);
  type.Field("backgroundSprite", &CommonItemIcon::backgroundSprite);
  type.Field("showCount", &CommonItemIcon::showCount);
  type.Field("showBackground", &CommonItemIcon::showBackground);
});

// The other setters end here, except when a picture is given by name or a reward is empty.
void CommonItemIcon::SetItem(ItemIconType type, std::int32_t itemRef, std::int32_t count) {
  currentItemType = type;
  currentItemRef = itemRef;
  currentItemCount = count;
  UpdateItemDisplay();
}

void CommonItemIcon::SetItem(std::int32_t Coin, std::int32_t Crystal, std::int32_t Heart, std::int32_t Ep,
                             const Reward& Stuff, const Reward& Equipment, const Reward& Furniture,
                             const Reward& Artifact, const Reward& Ticket, const Reward& Specialty,
                             std::int32_t FreeCrystal) {
  using Type = ItemIconType;
  const std::pair<Type, std::int32_t> amounts[] = {{Type::Coin, Coin},
                                                   {Type::Crystal, Crystal},
                                                   {Type::FreeCrystal, FreeCrystal},
                                                   {Type::Heart, Heart},
                                                   {Type::Ep, Ep}};
  // The first match wins and the rest is not shown: 50 coins with 3 crystals appear as 50 coins.
  // Currencies have no item number, so they pass 0.
  for (auto [type, amount] : amounts) {
    if (amount >= 1) return SetItem(type, 0, amount);
  }
  const std::pair<Type, Reward> things[] = {{Type::Stuff, Stuff},         {Type::Equipment, Equipment},
                                            {Type::Furniture, Furniture}, {Type::Artifact, Artifact},
                                            {Type::Ticket, Ticket},       {Type::Specialty, Specialty}};
  for (const auto& [type, thing] : things) {
    if (thing) return SetItem(type, thing->ItemRef(), thing->Count());
  }
  UpdateItemDisplay();
}

void CommonItemIcon::SetItemByContentType(Kivra::Blueprint::ContentType type, std::int32_t itemRef, std::int32_t count,
                                          std::string_view textureName) {
  // Without a picture name, the usual path draws the item's own picture.
  if (textureName.empty()) return SetItem(ConvertContentTypeToTItemType(type), itemRef, count);
  currentItemType = ConvertContentTypeToTItemType(type);
  currentItemRef = itemRef;
  currentItemCount = count;
  // The picture is set here and not through UpdateItemDisplay, which would put the item's own one
  // in its place. For the same reason, call SetDisplayOptions before this function: it redraws,
  // and the named picture would be lost.
  if (iconTexture) iconTexture->texture = ResourceHelper::GetItemIconTextureByName(textureName);
  if (countLabel && showCount) countLabel->text = ToNumberString(count);
}

void CommonItemIcon::SetItemByRewardCategory(RewardCategory category, std::int32_t itemRef, std::int32_t count) {
  SetItem(ConvertRewardCategoryToItemType(category), itemRef, count);
}

ItemIconType CommonItemIcon::ConvertContentTypeToTItemType(Kivra::Blueprint::ContentType type) {
  using enum ItemIconType;
  // The position in this table is the number of the content type, so the order must follow that
  // enum.
  constexpr ItemIconType kByNumber[] = {Stuff,     Coin,  Crystal,   Heart,    Stuff,
                                        Equipment, Stuff, Furniture, Artifact, Ticket};
  auto number = static_cast<std::size_t>(type);
  // A negative number turns into a huge unsigned one, so this single check covers both ends.
  // Unknown types are shown as Stuff.
  return number < std::size(kByNumber) ? kByNumber[number] : Stuff;
}

ItemIconType CommonItemIcon::ConvertRewardCategoryToItemType(RewardCategory category) {
  using enum ItemIconType;
  // This order differs from the table for content types: number 0 is Coin here but Stuff there.
  // The two conversions cannot stand in for each other.
  constexpr ItemIconType kByNumber[] = {Coin, Crystal, Heart, Stuff, Equipment, Furniture, Artifact, Ticket, Specialty};
  auto number = static_cast<std::size_t>(category);
  return number < std::size(kByNumber) ? kByNumber[number] : Stuff;
}

void CommonItemIcon::SetDisplayOptions(bool countIsShown, bool backgroundIsShown) {
  showCount = countIsShown;
  showBackground = backgroundIsShown;
  // An icon that has no item yet stays as it is, because a redraw would write its count of 0.
  if (currentItemType != ItemIconType::None) UpdateItemDisplay();
}

// The stored item is kept, so a later SetDisplayOptions draws it again.
void CommonItemIcon::ClearItem() {
  if (iconTexture) iconTexture->texture = nullptr;
  if (countLabel) countLabel->text = "";
  if (backgroundSprite) backgroundSprite->spriteName = "";
}

void CommonItemIcon::UpdateItemDisplay() {
  // Pieces of skins have no picture of this size.
  auto type = currentItemType == ItemIconType::SkinShop ? ItemIconType::None : currentItemType;
  if (iconTexture) iconTexture->texture = TItem{type, currentItemRef}.Picture();
  if (countLabel) countLabel->text = showCount ? ToNumberString(currentItemCount) : "";
}

void CommonItemIcon::SetupClick() {
  if (!eventTrigger) return;
  // The old handlers go first, so that calling this again does not make one touch run a callback
  // twice.
  eventTrigger->onClick.Clear();
  eventTrigger->onPress.Clear();
  eventTrigger->onRelease.Clear();
  // Each handler calls a copy, because a callback may replace itself.
  if (OnClickIcon) {
    // The handler reads the member at the time of the touch. Replacing a callback therefore needs
    // no new SetupClick, but setting one that was empty does.
    eventTrigger->onClick.Add([this] {
      if (auto callback = OnClickIcon) callback();
    });
  }
  if (OnPressIcon) {
    eventTrigger->onPress.Add([this] {
      if (auto callback = OnPressIcon) callback(object);
    });
  }
  if (OnReleaseIcon) {
    eventTrigger->onRelease.Add([this] {
      if (auto callback = OnReleaseIcon) callback();
    });
  }
}
