#pragma once

#include "game/data/player/TItemType.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

namespace engine {
class SceneObject;
class Texture;
namespace thrift {
class Record;
}
}  // namespace engine
class TooltipStorageItem;

// So many of something: a reward, a price, a piece in a store. Whatever shows goods asks it for their picture, name and
// tooltip; StoreRoom tells whether they can be kept.
//
//   TItem prize = TItem::Of(reward->RewardType(), reward->ItemRef(), reward->Count());
//   for (const TItem& item : TItem::ListOf(*mail)) ...
struct TItem {
  TItemType type = TItemType::None;
  std::int32_t itemRef = 0;  // its design, if it has one
  std::int32_t count = 0;

  // By any of the enumerations in which tables and servers name kinds of goods.
  template <class Kind>
    requires std::is_enum_v<Kind>
  static TItem Of(Kind kind, std::int32_t itemRef, std::int32_t count) {
    return {KindOf(NameOf(kind)), itemRef, count};
  }
  // By the name of a kind, of a design table, or of a field of rewards: "Stuff", "Crop", "FurnitureReward". None for
  // others.
  static TItemType KindOf(std::string_view name);
  // All that a record gives, in the order of its fields: amounts of money, marks, and lists of rewards.
  static std::vector<TItem> ListOf(const engine::thrift::Record& record);

  // Where prizes are praised, money and tickets look more splendid. An unknown item has a stand-in for a picture, or
  // nothing for those who only look for one.
  enum class Pictures { Plain, Splendid };
  std::shared_ptr<engine::Texture> Picture(Pictures pictures = Pictures::Plain) const;
  std::shared_ptr<engine::Texture> FindPicture(Pictures pictures = Pictures::Plain) const;
  std::string Name() const;
  std::string Description() const;
  // From 1 for plain to the rarest clothes.
  int Quality() const;
  // That it adds to whoever wears it, to the room or to the town.
  std::optional<int> Points() const;

  // Explains it beside an object, while a finger lies there.
  struct Tip {
    bool offersShortCut = false;  // to where it is made
    bool tellsStock = false;      // how many the player has
    bool opensLook = true;        // clothes are shown whole, instead of being explained like goods
  };
  // Returns the tooltip of goods, for what a screen adds to it; nothing for others.
  TooltipStorageItem* ShowTooltip(engine::SceneObject* target, Tip tip) const;
  TooltipStorageItem* ShowTooltip(engine::SceneObject* target) const { return ShowTooltip(target, Tip()); }
  // That of goods can stay, so that its short cut can be touched.
  static void HideTooltip(bool keepsGoods = false);
};
