/*
 * Turns rows of the card bag table into what a prize slot shows. SetAwardItem gets icon, name,
 * points and quality from LookOfPrize and writes them into the slot's children; LookOfPrize tries
 * the content types in turn and leaves clothing and its fragments to EquipmentOf.
 * GetCardBagContents gathers and sorts the prizes of one bag. The functions read the design tables
 * and keep no state between calls.
 */
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/screens/shop/GachaController.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Event.h"
#include "schema/design/Furniture.h"
#include "schema/design/Gacha.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

namespace {

// The defaults let a prize without points give only an icon and a name: Points stays empty, which
// hides the slot's Add part, and Quality stays 1.
struct PrizeLook {
  std::shared_ptr<engine::Texture> Icon;
  std::string Name;
  std::optional<int> Points = {};  // that it adds to the avatar, the room or the town
  int Quality = 1;
};

std::shared_ptr<engine::Texture> PrizeIconOf(const Kivra::Blueprint::Ticket& ticket) {
  using Kivra::Blueprint::TicketType;
  if (ticket.Type() == TicketType::ElPay) return ResourceHelper::GetItemIconTextureByName("AD_EP");
  // This icon depends on the ticket itself; for the types below, the name of the type is enough.
  if (ticket.Type() == TicketType::MasterHire) return ResourceHelper::GetTicketIconTextureByTicketRef(ticket);
  return ResourceHelper::GetItemIconTextureByName(fmt::format("AD_{}", NameOf(ticket.Type())));
}

PrizeLook LookOfPrize(const Kivra::Blueprint::CardBagContent& prize) {
  using namespace ResourceHelper;
  using BlueprintExtensions::L10N;
  using enum Kivra::Blueprint::ContentType;
  const BlueprintTables& tables = BlueprintStorage::Instance().Tables;
  auto type = prize.ContentType();
  std::int32_t id = prize.ArticleID();
  if (type == Coin) return {GetItemIconTextureByName("AD_Coin"), StringUtil::GetUIString("Coin")};
  if (type == Crystal) return {GetItemIconTextureByName("AD_Dia"), StringUtil::GetUIString("Crystal")};
  if (type == Heart) return {GetItemIconTextureByName("AD_Heart"), StringUtil::GetUIString("Heart")};
  if (type == Stuff) return {GetStuffIconTextureById(id), L10N(tables.Stuff->Item(id))->ExtName()};
  // Covers two content types at once, so a fragment takes the icon, name, points and rarity of the
  // whole piece.
  if (auto piece = GachaController::EquipmentOf(prize)) {
    return {GetEquipmentIconTextureByIdNew(piece->ID()), L10N(piece)->ExtName(), piece->Prosperity(), piece->Rarity()};
  }
  // The row is looked up only if the type fits; otherwise the pointer is null and the next kind is
  // tried. The two checks below work the same way.
  if (auto furniture = type == Furniture ? tables.Furniture->Item(id) : nullptr) {
    return {GetFurnitureIconTextureById(id), L10N(furniture)->ExtName(), furniture->InteriorPoint()};
  }
  if (auto artifact = type == Artifact ? tables.Artifact->Item(id) : nullptr) {
    return {GetFieldDecoIconTextureById(id), L10N(artifact)->ExtName(), artifact->FieldPoint()};
  }
  if (auto ticket = type == Ticket ? tables.Ticket->Item(id) : nullptr) {
    return {PrizeIconOf(*ticket), L10N(ticket)->ExtName()};
  }
  // Reached by a type that is not handled, or when the row of a piece, furniture, artifact or
  // ticket is missing: the slot then gets no icon and an empty name.
  return {};
}

}  // namespace

std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> GachaController::GetCardBagContents(std::int32_t id) {
  std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> contents;
  for (const auto& [key, content] : BlueprintStorage::Instance().Tables.CardBagContent->Records()) {
    if (content->CardID() == id) contents.push_back(content);
  }
  // Pairs compare Rare first. Among equals the negated number decides: IDs 7 and 12 become -7 and
  // -12, so 12 comes first.
  std::ranges::sort(contents, {}, [](auto& content) { return std::pair(content->Rare(), -content->ID()); });
  return contents;
}

std::shared_ptr<Kivra::Blueprint::Equipment> GachaController::EquipmentOf(
    const Kivra::Blueprint::CardBagContent& prize) {
  using Kivra::Blueprint::ContentType;
  const BlueprintTables& tables = BlueprintStorage::Instance().Tables;
  if (prize.ContentType() == ContentType::Equipment) return tables.Equipment->Item(prize.ArticleID());
  if (prize.ContentType() != ContentType::EquipmentFragment) return nullptr;
  // A fragment names its piece only through its own table, so it takes two lookups; a missing
  // fragment row gives null.
  auto fragment = tables.EquipmentFragment->Item(prize.ArticleID());
  return fragment ? tables.Equipment->Item(fragment->EquipID()) : nullptr;
}

void GachaController::SetAwardItem(engine::SceneObject* item, const Kivra::Blueprint::CardBagContent& data,
                                   bool isPerview) {
  PrizeLook look = LookOfPrize(data);
  auto write = [item](std::string_view path, std::string text) {
    // Labels are optional: a slot template without one of these paths simply skips the text.
    if (engine::SceneObject* label = item->Find(path)) label->GetComponent<engine::Label>()->text = std::move(text);
  };
  item->At<engine::TextureWidget>("Child/Icon")->texture = look.Icon;
  item->At<engine::Sprite>("Child/BG")->spriteName = GUIUtil::GetEquipmentQualitySpriteName(look.Quality);
  item->At("Child/ChipTag")->SetActive(data.ContentType() == Kivra::Blueprint::ContentType::EquipmentFragment);
  // Points that are present but 0 still show the part; only a prize without points hides it.
  if (engine::SceneObject* add = item->Find("Child/Add")) add->SetActive(look.Points.has_value());
  write("Child/Add/LimitLevel", std::to_string(look.Points.value_or(0)));
  write("Child/Name", look.Name);
  // In a preview, a multiplier of 2 puts "2" into the Roulette_Rate text. A multiplier of 0, or a
  // slot outside a preview, shows the plain amount.
  write("Child/Count", isPerview && data.ReturnMultiplier() != 0
                           ? StringUtil::GetUIString("Roulette_Rate", fmt::format("{}", data.ReturnMultiplier()))
                           : std::to_string(data.Amount()));
}
