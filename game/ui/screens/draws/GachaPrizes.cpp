/*
 * Looks up the contents of card bags in the design tables and puts a prize onto a scene item. One
 * lookup gathers a bag's prizes in display order, others find a single prize or the equipment
 * behind it. SetAwardItem serves both previews and drawn prizes, and copes with layouts that lack
 * some of the labels.
 */
#include "engine/scene/SceneObject.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/TextureWidget.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/draws/GachaController.h"
#include "schema/design/Clothing.h"
#include "schema/design/Event.h"
#include "schema/design/Gacha.h"

#include <fmt/format.h>

#include <algorithm>

std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> GachaController::GetCardBagContents(std::int32_t id) {
  std::vector<std::shared_ptr<Kivra::Blueprint::CardBagContent>> contents;
  for (const auto& [key, content] : Designs().CardBagContent->Records()) {
    if (content->CardID() == id) contents.push_back(content);
  }
  // Sorts by Rare upwards and, within the same Rare, by ID downwards: IDs 7 and 9 are compared as
  // -7 and -9, so 9 comes first.
  std::ranges::sort(contents, {}, [](auto& content) { return std::pair(content->Rare(), -content->ID()); });
  return contents;
}

std::shared_ptr<Kivra::Blueprint::CardBagContent> GachaController::GetBagContent(std::int32_t id) {
  return Designs().CardBagContent->Item(id);
}

std::shared_ptr<Kivra::Blueprint::Equipment> GachaController::EquipmentOf(
    const Kivra::Blueprint::CardBagContent& prize) {
  using Kivra::Blueprint::ContentType;
  const BlueprintTables& tables = Designs();
  if (prize.ContentType() == ContentType::Equipment) return tables.Equipment->Item(prize.ArticleID());
  if (prize.ContentType() != ContentType::EquipmentFragment) return nullptr;
  // A fragment takes two lookups, first its own record and then the equipment that EquipID names.
  // A missing fragment gives null, as other content types do, so callers must expect it.
  auto fragment = tables.EquipmentFragment->Item(prize.ArticleID());
  return fragment ? tables.Equipment->Item(fragment->EquipID()) : nullptr;
}

void GachaController::SetAwardItem(engine::SceneObject* item, const Kivra::Blueprint::CardBagContent& data,
                                   bool isPerview) {
  using Kivra::Blueprint::ContentType;
  TItem prize = TItem::Of(data.ContentType(), data.ArticleID(), data.Amount());
  auto points = prize.Points();
  // Skips a path that the layout lacks. A path that exists must carry a Label, because the
  // component is used without a check.
  auto write = [item](std::string_view path, std::string text) {
    if (engine::SceneObject* label = item->Find(path)) label->GetComponent<engine::Label>()->text = std::move(text);
  };
  item->At<engine::TextureWidget>("Child/Icon")->texture = prize.FindPicture(TItem::Pictures::Splendid);
  item->At<engine::Sprite>("Child/BG")->spriteName = GUIUtil::GetEquipmentQualitySpriteName(prize.Quality());
  item->At("Child/ChipTag")->SetActive(data.ContentType() == ContentType::EquipmentFragment);
  if (engine::SceneObject* add = item->Find("Child/Add")) add->SetActive(points.has_value());
  write("Child/Add/LimitLevel", std::to_string(points.value_or(0)));
  write("Child/Name", data.ContentType() == ContentType::Crystal ? StringUtil::GetUIString("Crystal") : prize.Name());
  // A multiplier replaces the amount only in a preview, and only if it is not 0. ShowPrize passes
  // false, so drawn prizes show their Amount.
  write("Child/Count", isPerview && data.ReturnMultiplier() != 0
                           ? StringUtil::GetUIString("Roulette_Rate", fmt::format("{}", data.ReturnMultiplier()))
                           : std::to_string(data.Amount()));
}
