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

// A kind of item and its count: a reward, a price, a piece in a store. Gives the picture, name and tooltip to all
// screens that show items. StoreRoom tells whether the player has room for them.
//
//   TItem prize = TItem::Of(reward->RewardType(), reward->ItemRef(), reward->Count());
//   for (const TItem& item : TItem::ListOf(*mail)) ...
struct TItem {
  TItemType type = TItemType::None;
  std::int32_t itemRef = 0;  // id in its design table, or 0
  std::int32_t count = 0;

  // `kind` is a value of any enumeration in which tables or servers name kinds of items.
  template <class Kind>
    requires std::is_enum_v<Kind>
  static TItem Of(Kind kind, std::int32_t itemRef, std::int32_t count) {
    return {KindOf(NameOf(kind)), itemRef, count};
  }
  // Returns the kind for any name that tables, servers or fields use for it, such as "Stuff", "Crop" or
  // "FurnitureReward". Returns None if the name is unknown.
  static TItemType KindOf(std::string_view name);
  // Returns all items in the record's fields, in the order of the fields: amounts, such as coins, and rewards.
  static std::vector<TItem> ListOf(const engine::thrift::Record& record);

  // Splendid pictures of money and tickets are for screens that celebrate a prize. For an unknown item, Picture returns
  // a stand-in and FindPicture nullptr.
  enum class Pictures { Plain, Splendid };
  std::shared_ptr<engine::Texture> Picture(Pictures pictures = Pictures::Plain) const;
  std::shared_ptr<engine::Texture> FindPicture(Pictures pictures = Pictures::Plain) const;
  std::string Name() const;
  std::string Description() const;
  // Returns the rarity of clothes, and 1 for everything else.
  int Quality() const;
  // Returns the prosperity points of clothes, furniture and decorations. Empty optional for other kinds.
  std::optional<int> Points() const;

  // Options of the tooltip.
  struct Tip {
    bool offersShortCut = false;  // has a button that leads to where the item is made
    bool tellsStock = false;      // tells how many the player has
    bool opensLook = true;        // shows clothes on an avatar instead of a text
  };
  // Shows the tooltip beside `target`. Returns the tooltip if it is the one for goods, so that a screen can add to it,
  // and otherwise nullptr.
  TooltipStorageItem* ShowTooltip(engine::SceneObject* target, Tip tip) const;
  TooltipStorageItem* ShowTooltip(engine::SceneObject* target) const { return ShowTooltip(target, Tip()); }
  // `keepsGoods` leaves the tooltip for goods open, so that its button can be touched.
  static void HideTooltip(bool keepsGoods = false);
};
