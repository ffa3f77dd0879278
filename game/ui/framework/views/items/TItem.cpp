/*
 * Turns an item's kind and id into what a screen shows: picture, name, description, points and
 * tooltip. The answers come from two sources: kValues for money and the like, and the tables of
 * Designs() for the rest. FindPicture, Name and ShowTooltip ask kValues first. ClothesOf leads
 * from a fragment to its clothes, so a fragment shows their picture and texts. On the way in,
 * KindOf maps names to kinds, and ListOf uses it to read items out of a record's fields.
 */
#include "game/ui/framework/views/items/TItem.h"

#include "engine/render/materials/Texture.h"
#include "engine/thrift/Memory.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/player/StorageStuffData.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/ItemTexts.h"
#include "game/ui/framework/views/tooltips/TooltipMessage.h"
#include "game/ui/framework/views/tooltips/TooltipStorageItem.h"
#include "game/ui/screens/avatar/EquipmentInfoWidget.h"
#include "game/ui/screens/town/TooltipPropAction.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/design/Specialty.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>
#include <utility>

namespace {

using Picture = std::shared_ptr<engine::Texture>;

// ShowTooltip opens the widgets by these ids and HideTooltip closes them by the same ids, so a new
// tooltip must be added in both places.
constexpr std::string_view kGoodsTooltip = "Tooltip Storage Item", kTextTooltip = "Tooltip Message",
                           kPropTooltip = "Tooltip Prop Action", kClothesTooltip = "Equipment/EquipmentInfoWidget";

// The names that tables, fields and servers' messages use for the kinds of items.
constexpr std::pair<std::string_view, TItemType> kNamesOfKinds[] = {
    {"Coin", TItemType::Coin},
    {"EAG", TItemType::Coin},
    {"Crystal", TItemType::Crystal},
    {"EAU", TItemType::Crystal},
    {"OtherPayCrystal", TItemType::Crystal},
    {"OtherPaymentCrystal", TItemType::Crystal},
    {"FreeCrystal", TItemType::FreeCrystal},
    {"Heart", TItemType::Heart},
    {"Exp", TItemType::Exp},
    {"Ep", TItemType::Ep},
    {"EventPoints", TItemType::EventPoints},
    {"RaftPoint", TItemType::RaftPoint},
    {"LuckPoint", TItemType::LuckPoint},
    {"Advert", TItemType::Advert},
    {"CurrencyShop", TItemType::CurrencyShop},
    {"SkinShop", TItemType::SkinShop},
    {"ElfToken", TItemType::ElfToken},
    {"Icon", TItemType::LvFrome},
    {"LvFrome", TItemType::LvFrome},
    {"Honor", TItemType::HonorFrome},
    {"HonorFrome", TItemType::HonorFrome},
    {"Stuff", TItemType::Stuff},
    {"Crop", TItemType::Stuff},
    {"Equipment", TItemType::Equipment},
    {"EquipmentFragment", TItemType::EquipmentFragment},
    {"Furniture", TItemType::Furniture},
    {"Ticket", TItemType::Ticket},
    {"Artifact", TItemType::Artifact},
    {"Specialty", TItemType::Specialty},
};

// Kinds without a design table: their pictures, and the keys of their names and tooltips.
struct Value {
  // The key of the row. FindValue takes the first match, so a second row for the same kind would
  // have no effect.
  TItemType type;
  // Both names are the same where a kind has no special picture for celebrations. An empty name
  // means no picture, as for RaftPoint.
  const char *picture, *splendid;
  const char *name, *tooltip;
};
// A row here has effects beyond its texts: ListOf accepts plain amounts only for kinds in this
// table, and FindPicture, Name and ShowTooltip then no longer look at itemRef.
constexpr Value kValues[] = {
    {TItemType::Coin, "Coin", "AD_Coin", "Coin", "Coin"},
    {TItemType::Heart, "Heart", "AD_Heart", "Heart", "Heart"},
    {TItemType::Crystal, "Crystal", "AD_Dia", "PaidCrystal", "PaidCrystal"},
    {TItemType::FreeCrystal, "Crystal", "AD_Dia", "FreeCrystal", "FreeCrystal"},
    {TItemType::Exp, "Exp", "AD_Exp", "", ""},
    {TItemType::Ep, "AD_EP", "AD_EP", "", ""},
    {TItemType::EventPoints, "EventPoints", "EventPoints", "", ""},
    {TItemType::RaftPoint, "", "", "", "RaftPoint"},
    {TItemType::LuckPoint, "LuckPoint", "LuckPoint", "Master_Lucky_Point_01", "Master_Lucky_Point_01"},
    {TItemType::Advert, "Notice_ads_Item", "Notice_ads_Item", "", ""},
    {TItemType::CurrencyShop, "StoreTab_01", "StoreTab_01", "", ""},
    {TItemType::LvFrome, "Alliance_Reward_01", "Alliance_Reward_01", "LvFrome", "LvFrome"},
    {TItemType::HonorFrome, "Alliance_Reward_02", "Alliance_Reward_02", "HonorFrome", "HonorFrome"},
    {TItemType::ElfToken, "Alliance_Reward_03", "Alliance_Reward_03", "ElfToken", "ElfToken"},
};

// Returns a pointer into the constant table, which stays valid. Callers take nullptr as the sign
// to try the design tables.
const Value* FindValue(TItemType type) {
  auto found = std::ranges::find(kValues, type, &Value::type);
  return found == std::end(kValues) ? nullptr : &*found;
}

// An empty key stands for "no text" in kValues, so it is not looked up.
std::string TextOf(std::string_view key) { return key.empty() ? "" : StringUtil::GetUIString(key); }

// Returns the clothes that the item is, or is a fragment of. nullptr for other items.
std::shared_ptr<Kivra::Blueprint::Equipment> ClothesOf(const TItem& item) {
  if (item.type == TItemType::Equipment) return Designs().Equipment->Item(item.itemRef);
  if (item.type != TItemType::EquipmentFragment) return nullptr;
  // A fragment has its own id, and its row names the clothes. If fragment 12 has EquipID 7, the
  // result is clothes 7. Either lookup can fail, and the result is then nullptr.
  auto fragment = Designs().EquipmentFragment->Item(item.itemRef);
  return fragment ? Designs().Equipment->Item(fragment->EquipID()) : nullptr;
}

Picture PictureOfTicket(const Kivra::Blueprint::Ticket& ticket, TItem::Pictures pictures) {
  using Kivra::Blueprint::TicketType;
  // Tickets of these two types keep their own picture even where a splendid one is asked for.
  bool isOwn = ticket.Type() == TicketType::ElPay || ticket.Type() == TicketType::MasterHire;
  if (pictures == TItem::Pictures::Plain || isOwn) return ResourceHelper::GetTicketIconTextureByTicketRef(ticket);
  // The splendid picture depends on the type alone, so all tickets of one type share it.
  return ResourceHelper::GetItemIconTextureByName(fmt::format("AD_{}", NameOf(ticket.Type())));
}

// Reads a plain field as a count: true is 1, a 32-bit integer is itself, and any other type is 0,
// which ListOf then leaves out.
std::int32_t Amount(const engine::thrift::Field& field, const std::byte* value) {
  using engine::thrift::Kind;
  if (field.type.kind == Kind::Bool) return engine::thrift::Load<bool>(value) ? 1 : 0;
  return field.type.kind == Kind::I32 ? engine::thrift::Load<std::int32_t>(value) : 0;
}

void ShowText(const std::string& text, engine::SceneObject* target) {
  constexpr float kSeconds = 2;
  auto* tooltip = WidgetManager::Instance().Show<TooltipMessage>(kTextTooltip);
  if (tooltip) tooltip->UpdateViewByText(text, target, kSeconds);
}

void ShowProp(std::int32_t itemRef, engine::SceneObject* target, IdentifierType type) {
  auto* tooltip = WidgetManager::Instance().Show<TooltipPropAction>(kPropTooltip);
  if (tooltip) tooltip->UpdateView(itemRef, target, type, false, false);
}

void ShowClothes(std::int32_t equipmentRef, engine::SceneObject* target) {
  // The widget is filled in the callback. It captures copies, so it does not refer to the
  // parameters of a call that may have ended.
  WidgetManager::Instance().Show<EquipmentInfoWidget>(kClothesTooltip, [=](EquipmentInfoWidget* widget) {
    if (!widget) return;
    widget->target = target;
    widget->equipmentRefId = equipmentRef;
  });
}

}  // namespace

TItemType TItem::KindOf(std::string_view name) {
  constexpr std::string_view kReward = "Reward";
  // Removes the suffix once, so "FurnitureReward" is found as "Furniture". The bare name "Reward"
  // becomes empty and ends as None. Upper and lower case must match the table.
  if (name.ends_with(kReward)) name.remove_suffix(kReward.size());
  auto found = std::ranges::find(kNamesOfKinds, name, [](const auto& row) { return row.first; });
  return found == std::end(kNamesOfKinds) ? TItemType::None : found->second;
}

std::vector<TItem> TItem::ListOf(const engine::thrift::Record& record) {
  using engine::thrift::As;
  std::vector<TItem> items;
  engine::thrift::ForEachGiven(record, [&](const engine::thrift::Field& field, const std::byte* value) {
    // The field's name alone decides the kind of everything in it. A reward in a field called
    // "Crop" becomes Stuff, whatever the reward itself may say.
    TItemType kind = KindOf(field.name);
    // Fields with unknown names are skipped whole, even if they hold rewards.
    if (kind == TItemType::None) return;
    auto add = [&](const engine::thrift::Pointer& each) {
      // The cast gives nullptr for an empty pointer and for records of other types, so both are
      // left out. A reward is taken with whatever count it has, even 0, unlike the plain amounts
      // below.
      if (auto* reward = dynamic_cast<const Kivra::RewardItem*>(each.get()))
        items.push_back({kind, reward->ItemRef(), reward->Count()});
    };
    if (field.type.kind == engine::thrift::Kind::Record) {
      add(As<engine::thrift::Pointer>(value));
    } else if (field.type.kind == engine::thrift::Kind::List) {
      // Lists of anything but records are ignored.
      if (field.type.element == engine::thrift::Kind::Record)
        std::ranges::for_each(As<engine::thrift::Records>(value), add);
    } else if (std::int32_t amount = FindValue(kind) ? Amount(field, value) : 0; amount > 0) {
      // Amounts have no design row, so the id is 0. A field "Coin" of 50 gives {Coin, 0, 50}, and
      // a Coin of 0 or less gives nothing.
      items.push_back({kind, 0, amount});
    }
  });
  return items;
}

std::shared_ptr<engine::Texture> TItem::Picture(Pictures pictures) const {
  auto found = FindPicture(pictures);
  return found ? found : ResourceHelper::GetMissingItemIconTexture();
}

std::shared_ptr<engine::Texture> TItem::FindPicture(Pictures pictures) const {
  if (const Value* value = FindValue(type)) {
    // Returning here keeps these kinds away from the switch, which reads itemRef as a design id.
    std::string_view name = pictures == Pictures::Plain ? value->picture : value->splendid;
    return name.empty() ? nullptr : ResourceHelper::GetItemIconTextureByName(name);
  }
  // Checks the id against the design table before asking for the picture, so an unknown id gives
  // nullptr. The leading colons are needed because Picture alone means the method inside this
  // struct.
  auto known = [this](const auto& table, ::Picture (*get)(std::int32_t)) {
    return table->Item(itemRef) ? get(itemRef) : nullptr;
  };
  switch (type) {
    case TItemType::Stuff:
      return known(Designs().Stuff, ResourceHelper::GetStuffIconTextureById);
    case TItemType::Furniture:
      return known(Designs().Furniture, ResourceHelper::GetFurnitureIconTextureById);
    case TItemType::Artifact:
      return known(Designs().Artifact, ResourceHelper::GetFieldDecoIconTextureById);
    case TItemType::Specialty:
      return known(Designs().Specialty, ResourceHelper::GetSpecialtyTextureById);
    case TItemType::SkinShop:
      return engine::Resources::Load<engine::Texture>("Textures/Tab/Tag_Warehouse_SkinFragments");
    case TItemType::Ticket: {
      // Needs the row itself and not just its id, because the choice of picture depends on the
      // ticket's type.
      auto ticket = Designs().Ticket->Item(itemRef);
      return ticket ? PictureOfTicket(*ticket, pictures) : nullptr;
    }
    // Takes clothes and fragments. For kinds such as None, ClothesOf returns nullptr, and so does
    // this.
    default: {
      auto clothes = ClothesOf(*this);
      return clothes ? ResourceHelper::GetEquipmentIconTextureByIdNew(clothes->ID()) : nullptr;
    }
  }
}

std::string TItem::Name() const {
  if (const Value* value = FindValue(type)) return TextOf(value->name);
  // Clothes and fragments are both looked up under Equipment with the id of the clothes. A
  // fragment thus has the name of the whole piece.
  if (auto clothes = ClothesOf(*this)) return ItemTexts::Of(TItemType::Equipment, clothes->ID()).name;
  return ItemTexts::Of(type, itemRef).name;
}

// Does not ask kValues, which has no descriptions. Money therefore gets the empty texts that
// ItemTexts gives for kinds without a design table.
std::string TItem::Description() const {
  if (auto clothes = ClothesOf(*this)) return ItemTexts::Of(TItemType::Equipment, clothes->ID()).desc;
  return ItemTexts::Of(type, itemRef).desc;
}

int TItem::Quality() const {
  auto clothes = ClothesOf(*this);
  // Clothes that are missing from the tables also count as 1, the same as other goods.
  return clothes ? static_cast<int>(clothes->Rarity()) : 1;
}

std::optional<int> TItem::Points() const {
  // A fragment gives the points of the whole piece. An id that is missing from its table falls
  // through to the empty optional.
  if (auto clothes = ClothesOf(*this)) return clothes->Prosperity();
  if (auto furniture = type == TItemType::Furniture ? Designs().Furniture->Item(itemRef) : nullptr)
    return furniture->InteriorPoint();
  if (auto artifact = type == TItemType::Artifact ? Designs().Artifact->Item(itemRef) : nullptr)
    return artifact->FieldPoint();
  return std::nullopt;
}

TooltipStorageItem* TItem::ShowTooltip(engine::SceneObject* target, Tip tip) const {
  // The old tooltip must go before the first return below. Otherwise one that HideTooltip(true)
  // left open would stay beside an item that shows another tooltip or none.
  WidgetManager& widgets = WidgetManager::Instance();
  if (widgets.IsActive(kGoodsTooltip)) widgets.Hide(kGoodsTooltip);  // it may still explain another item
  if (const Value* value = FindValue(type)) {
    // Kinds with an empty tooltip key, such as Exp, show nothing.
    if (*value->tooltip) ShowText(TextOf(value->tooltip), target);
    return nullptr;
  }
  constexpr std::pair<TItemType, IdentifierType> kProps[] = {{TItemType::Artifact, IdentifierType::FieldDeco},
                                                             {TItemType::Specialty, IdentifierType::SpecialtyMaker}};
  for (auto [kind, prop] : kProps) {
    // The comma runs ShowProp and then returns nullptr, since this tooltip is not the one for
    // goods.
    if (kind == type) return ShowProp(itemRef, target, prop), nullptr;
  }
  constexpr std::pair<TItemType, StorageType> kStores[] = {{TItemType::Stuff, StorageType::Stuff},
                                                           {TItemType::Furniture, StorageType::Furniture},
                                                           {TItemType::Ticket, StorageType::Ticket},
                                                           {TItemType::Equipment, StorageType::Equipment},
                                                           {TItemType::EquipmentFragment, StorageType::Equipment}};
  auto store = std::ranges::find(kStores, type, [](const auto& row) { return row.first; });
  // Kinds in none of the tables, such as SkinShop and None, have no tooltip.
  if (store == std::end(kStores)) return nullptr;
  auto clothes = ClothesOf(*this);
  // The tooltip needs the id of the clothes and not of the fragment. Other goods keep their own
  // id.
  std::int32_t shown = clothes ? clothes->ID() : itemRef;
  // opensLook is true by default, so clothes reach the goods tooltip below only if the caller
  // turns it off.
  if (store->second == StorageType::Equipment && tip.opensLook) return ShowClothes(shown, target), nullptr;

  auto* tooltip = widgets.Show<TooltipStorageItem>(kGoodsTooltip);
  if (!tooltip) return nullptr;
  tip.tellsStock ? tooltip->UpdateView(shown, target, store->second, tip.offersShortCut)
                 : tooltip->UpdateViewHideCount(shown, target, store->second, tip.offersShortCut);
  return tooltip;
}

void TItem::HideTooltip(bool keepsGoods) {
  WidgetManager& widgets = WidgetManager::Instance();
  if (!keepsGoods) widgets.Hide(kGoodsTooltip);
  // Closes all three, because nothing records which of them ShowTooltip opened.
  for (auto tooltip : {kTextTooltip, kPropTooltip, kClothesTooltip}) widgets.Hide(tooltip);
}
