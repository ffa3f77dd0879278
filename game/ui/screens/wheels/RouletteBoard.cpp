/*
 * Builds the face of a wheel from the prizes of a card bag. SetRouletteItems() finds the bag's
 * deck and groups its prizes into segments by picture name, and IconBoxPlaceSet() keeps the groups
 * in segments_ and places one slot for each on a circle. SegmentOf() searches the same segments_,
 * so its answers hold only for the board that was set last.
 */
#include "game/ui/screens/wheels/RouletteBoard.h"

#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/text/NumberExtensions.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/world/helpers/GOHelper.h"
#include "schema/design/Event.h"
#include "schema/design/Gacha.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <numbers>

using Kivra::Blueprint::ContentType;

static const engine::Declares<RouletteBoardItemSlot> declaredRouletteBoardItemSlot(
    "RouletteBoardItemSlot", [](auto& type) {
      type.Field("itemIcon", &RouletteBoardItemSlot::_itemIcon);
      type.Field("itemAmount", &RouletteBoardItemSlot::_itemAmount);
      type.Field("chipTag", &RouletteBoardItemSlot::_chipTag);
      type.Field("edge", &RouletteBoardItemSlot::edge);
    });
static const engine::Declares<RouletteBoardItemPlacer> declaredRouletteBoardItemPlacer(
    "RouletteBoardItemPlacer", [](auto& type) { type.Field("itemSlot", &RouletteBoardItemPlacer::_itemSlot); });

static std::shared_ptr<engine::Texture> PictureOnBoard(ContentType type, std::int32_t itemId, std::int32_t amount) {
  // Equipment and its fragments share one picture here, whatever the item is; the chip tag tells
  // them apart.
  if (type == ContentType::Equipment || type == ContentType::EquipmentFragment) {
    return ResourceHelper::GetItemIconTextureByName("Roulette_icon_skin");
  }
  auto picture = TItem::Of(type, itemId, amount).FindPicture(TItem::Pictures::Splendid);
  return picture ? picture : ResourceHelper::GetItemIconTextureByName("MultiMailBox");
}

void RouletteBoardItemSlot::SetSlotIconAndAmount(ContentType itemType, std::int32_t itemId, std::int32_t amount,
                                                 const std::string& textureName, float returnMultiplier) {
  // A multiplier of 0 means a plain prize, whose amount is shown. Any other value replaces the
  // amount with the rate text.
  _itemAmount->text = returnMultiplier == 0
                          ? ToNumberString(amount)
                          : StringUtil::GetUIString("Roulette_Rate", fmt::format("{}", returnMultiplier));
  auto picture = ResourceHelper::GetItemIconTextureByName(textureName);
  // The tag is needed only with the shared picture, so a fragment that has a picture of its own
  // goes without it.
  _chipTag->SetActive(!picture && itemType == ContentType::EquipmentFragment);
  _itemIcon->texture = picture ? picture : PictureOnBoard(itemType, itemId, amount);
}

// Returns the number of segments, or -1 if the bag is no roulette. In that case the old board
// stays.
int RouletteBoardItemPlacer::SetRouletteItems(std::int32_t rouletteID) {
  constexpr std::int32_t kLastDeckOfCards = 999;
  const BlueprintTables& tables = Designs();
  auto bag = tables.CardBag->Item(rouletteID);
  bool isRoulette = bag && bag->GachaType() == Kivra::Blueprint::GachaType::Roulette;
  // A missing bag and a bag of another type both become -1, so the one test below rejects them
  // together with decks up to 999.
  std::int32_t deck = isRoulette ? bag->DeckID() : -1;
  if (deck <= kLastDeckOfCards) {
    DCon::LogError("[roulette] not roulette ID : {}, the deck of {}", deck, rouletteID);
    return -1;
  }
  std::vector<Segment> segments;
  for (const auto& [id, prize] : tables.CardBagContent->Records()) {
    if (prize->CardID() != deck) continue;
    // Segments keep the order in which their pictures first appear: A, B, A gives two segments, A
    // with two prizes and B with one. A new segment goes to the end, and insert() returns its new
    // place, as the old iterator may no longer be valid.
    auto segment = std::ranges::find(segments, prize->ItemDetails(), &Segment::picture);
    if (segment == segments.end()) segment = segments.insert(segment, {prize->ItemDetails(), {}});
    segment->prizes.push_back(prize);
  }
  IconBoxPlaceSet(std::move(segments));
  // Counts segments_, because the local list has been moved away.
  return static_cast<int>(segments_.size());
}

bool RouletteBoardItemPlacer::IsItemsCategorySame(const std::vector<Prize>& prizes) {
  return std::ranges::all_of(prizes,
                             [&](const auto& prize) { return prize->ContentType() == prizes.front()->ContentType(); });
}

void RouletteBoardItemPlacer::IconBoxPlaceSet(std::vector<Segment> segments) {
  constexpr float BOARD_RADIUS = 30;
  // The old slots go at once, so they never share the board with the new ones.
  for (engine::SceneObject* slot : object->Children()) slot->DestroyNow();
  segments_ = std::move(segments);
  float width = 360 / static_cast<float>(segments_.size());
  for (std::size_t i = 0; i < segments_.size(); i++) {
    const auto& prizes = segments_[i].prizes;
    const auto& prize = *prizes.front();
    auto* slot = engine::SceneObject::Instantiate(_itemSlot->Root(), object)->GetComponent<RouletteBoardItemSlot>();
    GOHelper::SetLayerRecursively(slot->object, object->Layer());
    // A segment with prizes of different types gets None, so it is not drawn as equipment just
    // because its first prize is. The number, amount and multiplier still come from that first
    // prize.
    slot->SetSlotIconAndAmount(IsItemsCategorySame(prizes) ? prize.ContentType() : ContentType::None, prize.ArticleID(),
                               prize.Amount(), prize.ItemDetails(), prize.ReturnMultiplier());
    // Sine for x and cosine for y put segment 0 at the top and count clockwise. With 8 segments
    // each is 45 degrees wide, so the slot with index 2 is at 90 degrees, at (30, 0), and is
    // turned by -90 to point outwards.
    float angle = width * static_cast<float>(i), radians = angle * std::numbers::pi_v<float> / 180;
    slot->object->SetLocalPosition({std::sin(radians) * BOARD_RADIUS, std::cos(radians) * BOARD_RADIUS, 0});
    slot->object->SetLocalAngles({0, 0, -angle});
    // Half a segment further on, at 22.5 degrees for 8 segments, lies the border with the next
    // one.
    slot->edge->SetLocalAngles({0, 0, -width / 2});
  }
}

// Returns the segment's number counted from 1, or 0 if the prize is unknown or not on this board.
// The picture name decides, so all prizes of a group give the same number.
int RouletteBoardItemPlacer::SegmentOf(std::int32_t contentID) const {
  auto prize = Designs().CardBagContent->Item(contentID);
  auto segment = prize ? std::ranges::find(segments_, prize->ItemDetails(), &Segment::picture) : segments_.end();
  return segment == segments_.end() ? 0 : static_cast<int>(segment - segments_.begin()) + 1;
}
