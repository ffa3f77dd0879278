/*
 * Looks up in the design tables what pays for a turn. Both public functions call FindPayItem and
 * take one half of its result, so they agree on which items are known.
 */
#include "game/ui/screens/wheels/RouletteUtils.h"

#include "engine/platform/log/Log.h"
#include "engine/render/materials/Texture.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "schema/design/Gacha.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"

#include <optional>

namespace {

struct PayItem {
  std::string picture, name;
};

std::optional<PayItem> FindPayItem(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId) {
  using Kivra::Blueprint::CurrencyType;
  const BlueprintTables& tables = Designs();
  // Goods and tickets have different types but answer the same calls, hence the generic function.
  // Name() serves as the name of the picture, while the name to display comes from L10N.
  auto describe = [](const auto& design) {
    return PayItem{design->Name(), BlueprintExtensions::L10N(design)->ExtName()};
  };
  // Other kinds of money leave here, before the error below is logged, because having no item is
  // normal for them.
  if (payWay != CurrencyType::Stuff && payWay != CurrencyType::Ticket) return std::nullopt;
  if (payWay == CurrencyType::Stuff) {
    if (auto stuff = tables.Stuff->Item(itemId)) return describe(stuff);
  } else if (auto ticket = tables.Ticket->Item(itemId)) {
    return describe(ticket);
  }
  engine::LogError("RouletteUtils: itemId {} not found", itemId);
  return std::nullopt;
}

}  // namespace

std::shared_ptr<engine::Texture> RouletteUtils::GetPayItemTexture(Kivra::Blueprint::CurrencyType payWay,
                                                                  std::int32_t itemId) {
  auto item = FindPayItem(payWay, itemId);
  return item ? ResourceHelper::GetItemIconTextureByName(item->picture) : nullptr;
}

std::string RouletteUtils::GetPayItemName(Kivra::Blueprint::CurrencyType payWay, std::int32_t itemId) {
  auto item = FindPayItem(payWay, itemId);
  return item ? item->name : "";
}
