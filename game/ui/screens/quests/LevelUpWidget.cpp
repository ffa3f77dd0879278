/*
 * Builds two rows of slots for one level: what it unlocks, found by searching the design tables,
 * and what it gives. OnUpdateView drives this, so viewType, level and, for a new level, the
 * rewards must be set before it runs. Both lists are first made as RewardOpenSlot records. Fill
 * then creates a LevelUpSlot for each record, and the slot picks its icon and its tooltip by the
 * record's slotType.
 */
#include "game/ui/screens/quests/LevelUpWidget.h"

#include "engine/scene/Declare.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/scroll/DragScrollView.h"
#include "engine/widgets/scroll/ScrollView.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/services/SoundManager.h"
#include "game/text/NumberExtensions.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/views/items/TItem.h"
#include "game/ui/screens/quests/QuestViews.h"
#include "game/ui/screens/town/TooltipPropAction.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Crop.h"
#include "schema/design/Factory.h"
#include "schema/design/Furniture.h"
#include "schema/design/Level.h"
#include "schema/design/Livestock.h"
#include "schema/design/Stuff.h"
#include "schema/design/Ticket.h"
#include "schema/text/Item.h"
#include "schema/text/World.h"
#include "schema/wire/Common.h"

#include <fmt/format.h>

#include <algorithm>
#include <optional>

static const engine::Declares<LevelUpWidget, PopupBaseType1> declaredLevelUpWidget("LevelUpWidget", [](auto& type) {
  type.Field("itemSlot", &LevelUpWidget::itemSlot);
  type.Field("newItemGrid", &LevelUpWidget::newItemGrid);
  type.Field("rewardItemGrid", &LevelUpWidget::rewardItemGrid);
  type.Operation("OnClose", &LevelUpWidget::OnClose);
  type.Operation("OnNavigateBack", &LevelUpWidget::OnNavigateBack);
});
static const engine::Declares<LevelUpSlot> declaredLevelUpSlot("LevelUpSlot", [](auto& type) {
  type.Field("itemTexture", &LevelUpSlot::itemTexture);
  type.Field("count", &LevelUpSlot::count);
  type.Operation("OnPressSlot", &LevelUpSlot::OnPressSlot);
  type.Operation("OnReleaseSlot", &LevelUpSlot::OnReleaseSlot);
});

namespace {

using LevelGift = LevelUpWidget::RewardOpenSlot;
using GiftType = LevelUpWidget::REWARD_OPEN_TYPE;

// Gifts whose tooltip is that of an item. Both kinds of ticket lead to the same item type. A gift
// type that is in neither this table nor the next, such as COIN, has no tooltip.
constexpr std::pair<GiftType, TItemType> kItemGifts[] = {
    {GiftType::STUFF, TItemType::Stuff},          {GiftType::FURNITURE, TItemType::Furniture},
    {GiftType::EQUIPMENT, TItemType::Equipment},  {GiftType::FIELDPROP, TItemType::Artifact},
    {GiftType::DWELLERTICKET, TItemType::Ticket}, {GiftType::NORMALTICKET, TItemType::Ticket}};
constexpr std::pair<GiftType, IdentifierType> kFacilityGifts[] = {{GiftType::FACTORY, IdentifierType::Factory},
                                                                  {GiftType::RANCH, IdentifierType::Ranch},
                                                                  {GiftType::FARM, IdentifierType::Farm}};

// The design must not be null. The icon and bundle number are passed in because the tables differ:
// some name their icon by Name(), others by Exterior(), and some callers give -1 as the bundle
// number.
template <class Design>
LevelGift GiftOf(GiftType type, const std::shared_ptr<Design>& design, std::string icon, std::int32_t bundleNumber,
                 std::int64_t count) {
  return {type, design->ID(), std::move(icon), bundleNumber, BlueprintExtensions::L10N(design)->ExtName(), count};
}

// Returns 0 if the level unlocks the first building of a kind, 1 if it unlocks one more, and an empty optional if it
// unlocks neither.
std::optional<int> OpenedCount(int level, int firstLevel, const std::vector<BlueprintStorage::OpenLevelLimit>& more) {
  // With a first level of 5 and a further entry for level 8, level 5 gives 0, level 8 gives 1 and
  // level 6 gives nothing. The number becomes the slot's count, so the first building shows no
  // number and a later one shows "+ 1".
  if (firstLevel == level) return 0;
  bool opensMore = firstLevel < level && std::ranges::count(more, level, &BlueprintStorage::OpenLevelLimit::level) > 0;
  return opensMore ? std::optional(1) : std::nullopt;
}

// Returns how far the farm limit rises at this level, or an empty optional if no row is for this
// level. With a limit of 3 at level 1 and 5 at level 4, level 4 gives 5 - 3 = 2. The greatest
// earlier limit is searched for in the whole table, so the rows may come in any order.
std::optional<int> MoreFarmsAt(int level) {
  std::optional<int> most;
  int before = 0;
  for (const auto& [id, limit] : Designs().FarmQty->Records()) {
    if (limit->Lv() == level) most = limit->MaxQty();
    if (limit->Lv() < level) before = std::max<int>(before, limit->MaxQty());
  }
  return most ? std::optional(*most - before) : std::nullopt;
}

// Turns an owned asset into a slot record. An asset of another kind, or one whose row is not in
// its table, gives an empty optional, and MakeRewardItemSlots then leaves it out.
std::optional<LevelGift> GiftOfItem(const MyAvatarData::AssetAcquisition& item) {
  namespace Design = Kivra::Blueprint;
  const BlueprintTables& tables = Designs();
  // Kinds are compared by address, so blueprintType must point to the kRecordType objects
  // themselves, not to copies of them.
  const auto* kind = item.blueprintType;
  if (kind == &Design::Stuff::kRecordType || kind == &Design::Crop::kRecordType) {
    // A crop is also looked up in the stuff table and shown as stuff.
    if (auto row = tables.Stuff->Item(item.refID)) return GiftOf(GiftType::STUFF, row, row->Name(), -1, item.count);
  } else if (kind == &Design::Furniture::kRecordType) {
    auto row = tables.Furniture->Item(item.refID);
    if (row) return GiftOf(GiftType::FURNITURE, row, row->Name(), row->BundleNumber(), item.count);
  } else if (kind == &Design::Equipment::kRecordType) {
    auto row = tables.Equipment->Item(item.refID);
    if (row) return GiftOf(GiftType::EQUIPMENT, row, row->Name(), row->BundleNumber(), item.count);
  } else if (kind == &Design::Artifact::kRecordType) {
    auto row = tables.Artifact->Item(item.refID);
    if (row) return GiftOf(GiftType::FIELDPROP, row, row->Exterior(), row->BundleNumber(), item.count);
  } else if (auto row = kind == &Design::Ticket::kRecordType ? tables.Ticket->Item(item.refID) : nullptr) {
    // The two kinds are told apart because a dweller ticket shows the picture of an NPC, while
    // other tickets have an ordinary item icon.
    bool isDweller = row->Type() == Design::TicketType::Dweller;
    return GiftOf(isDweller ? GiftType::DWELLERTICKET : GiftType::NORMALTICKET, row, row->Name(), -1, item.count);
  }
  return std::nullopt;
}

// The name must fit the type, since each case looks it up among different icons. The bundle number
// is ignored for dweller tickets and in the default case.
std::shared_ptr<engine::Texture> IconOfGift(GiftType type, int bundleNumber, const std::string& name) {
  switch (type) {
    case GiftType::NONE:
      return nullptr;
    case GiftType::FURNITURE:
      return ResourceHelper::GetFurnitureIconTextureByName(bundleNumber, name);
    case GiftType::EQUIPMENT:
      return ResourceHelper::GetEquipmentIconTextureByName(bundleNumber, name);
    case GiftType::FACTORY:
      return ResourceHelper::GetFactoryIconTextureByName(bundleNumber, name);
    case GiftType::FIELDPROP:
      return ResourceHelper::GetFieldDecoIconTextureByName(bundleNumber, name);
    case GiftType::DWELLERTICKET:
      return ResourceHelper::GetNpcIconTexture(name);
    case GiftType::RANCH:
    case GiftType::FARM:
      return ResourceHelper::GetPropIconTextureByName(bundleNumber, name);
    default:
      // Serves CRYSTAL, COIN, HEART, STUFF and NORMALTICKET. A gift type added later also ends up
      // here unless it gets its own case.
      return ResourceHelper::GetItemIconTextureByName(name);
  }
}

}  // namespace

void LevelUpWidget::Start() {
  SetupViewTransform(object->Find("Child"));
  CutsceneUITrigger::ClearTrigger(true);
}

void LevelUpWidget::OnUpdateView() {
  DataManager::Instance().Local->Set(PlayerLocalData::Key::Timestamp_LevelUp, ServerNow());
  bool isReached = viewType == VIEW_TYPE::LEVEL_UP;
  viewTransform->At("Deco")->SetActive(isReached);
  viewTransform->At("Label")->SetActive(!isReached);
  if (isReached) {
    QuestViews::Write(viewTransform.Get(), "Deco/Star/LV", std::to_string(level));
  } else {
    // Must come before MakeRewardItemSlots, which reads the reward fields that this sets. For a
    // new level the caller's values are left as they are.
    CollectPreviewRewards();
  }
  MakeNewItemSlots();
  Fill(*newItemGrid, newItemSlots);
  MakeRewardItemSlots();
  Fill(*rewardItemGrid, rewardItemSlots);
  SoundManager::Instance().PlayUI(-1, "2D-Avatar-LevelUp", 0.4f, false);
}

void LevelUpWidget::CollectPreviewRewards() {
  namespace Design = Kivra::Blueprint;
  auto design = Designs().UserLevel->Item(static_cast<std::int16_t>(level));
  if (!design) return;
  rewardCrystal = design->Crystal();
  rewardCoin = design->Coin();
  rewardHeart = design->Heart();
  rewardItems.clear();
  auto add = [this](const auto& items, const engine::thrift::RecordType& kind) {
    // Stores the address of the record type, so only objects that live as long as the program,
    // such as the static kRecordType members, may be passed to add.
    for (const auto& item : items) rewardItems.push_back({&kind, item->ItemRef(), item->Count()});
  };
  add(design->FurnitureReward(), Design::Furniture::kRecordType);
  add(design->ArtifactReward(), Design::Artifact::kRecordType);
  add(design->StuffReward(), Design::Stuff::kRecordType);
  add(design->TicketReward(), Design::Ticket::kRecordType);
}

// The order of the loops is the order of the slots: factories, ranches, farms, stuff, then
// decorations.
void LevelUpWidget::MakeNewItemSlots() {
  const BlueprintStorage& designs = BlueprintStorage::Instance();
  const BlueprintTables& tables = designs.Tables;
  newItemSlots.clear();
  for (const auto& [id, factory] : tables.Factory->Records()) {
    auto count = OpenedCount(level, factory->LevLimit1(), designs.GetFactoryOpenValue(id));
    // A factory gets its icon from its default skin, so one without such a skin is left out even
    // if the level opens it.
    auto skin = count ? QuestViews::DefaultSkinOf(id) : nullptr;
    if (skin) newItemSlots.push_back(GiftOf(GiftType::FACTORY, factory, skin->Name(), skin->BundleNumber(), *count));
  }
  for (const auto& [id, ranch] : tables.Ranch->Records()) {
    auto count = OpenedCount(level, ranch->LevLimit1(), designs.GetRanchOpenValue(id));
    if (count) newItemSlots.push_back(GiftOf(GiftType::RANCH, ranch, ranch->Exterior(), ranch->BundleNumber(), *count));
  }
  if (auto more = MoreFarmsAt(level)) {
    // The limit belongs to no particular farm record, so each record gets a slot with the same
    // increase.
    for (const auto& [id, farm] : tables.Farm->Records()) {
      newItemSlots.push_back(GiftOf(GiftType::FARM, farm, farm->Exterior(), -1, *more));
    }
  }
  for (const auto& [id, stuff] : tables.Stuff->Records()) {
    // Stuff and decorations are only unlocked, not given, so their count is 0 and no number is
    // shown.
    if (stuff->LevLimit() == level) newItemSlots.push_back(GiftOf(GiftType::STUFF, stuff, stuff->Name(), -1, 0));
  }
  std::int32_t decorations = 0;
  for (const auto& [id, artifact] : tables.Artifact->Records()) {
    if (artifact->LevLimit() != level) continue;
    newItemSlots.push_back(GiftOf(GiftType::FIELDPROP, artifact, artifact->Exterior(), artifact->BundleNumber(), 0));
    decorations++;
  }
  // Runs for a preview as well as for a new level, and also passes on a count of zero.
  DataManager::Instance().Local->SetNewProp({{PlayerLocalData::Key::Timestamp_FieldDeco, decorations}});
}

void LevelUpWidget::MakeRewardItemSlots() {
  rewardItemSlots.clear();
  auto addMoney = [this](GiftType type, const char* name, std::int32_t amount) {
    // A currency that the level does not give gets no slot. The reference ID stays 0, which is
    // enough because currencies have no tooltip.
    if (amount != 0) rewardItemSlots.push_back({.slotType = type, .resourceName = name, .count = amount});
  };
  addMoney(GiftType::CRYSTAL, "Crystal", rewardCrystal);
  addMoney(GiftType::COIN, "Coin", rewardCoin);
  addMoney(GiftType::HEART, "Heart", rewardHeart);
  for (const auto& item : rewardItems) {
    if (auto gift = GiftOfItem(item)) rewardItemSlots.push_back(*gift);
  }
}

void LevelUpWidget::Fill(engine::Grid& grid, const std::vector<RewardOpenSlot>& slots) {
  // The view can be updated more than once, so the earlier cells are removed before new ones are
  // added.
  TransformExtensions::RemoveChildren(grid.object);
  auto* scrollView = grid.GetComponentInParent<engine::ScrollView>(true);
  for (int place = 0; const RewardOpenSlot& slot : slots) {
    // Two digits keep the names in slot order when sorted as text, up to 99: "02" comes before
    // "10", whereas "2" would come after it.
    auto* entry = QuestViews::AddCell(grid, *itemSlot, fmt::format("{:02}", place++))->GetComponent<LevelUpSlot>();
    entry->UpdateView(scrollView);
    entry->SetSlotItem(level, slot);
  }
  // Done once, after all cells have been added, so that the grid places them together.
  grid.Reposition();
}

void LevelUpWidget::OnClose() {
  if (!IsExpanded()) return;
  // The handler is taken out before anything else happens, so it runs at most once. It is called
  // last, when the popup has already given way to the basic state, and may therefore open another
  // screen or set a new closeHandler.
  Core::Action<> closed = std::exchange(closeHandler, {});
  UIManager::Instance().ChangeToBasicState();
  if (closed) closed();
}

void LevelUpSlot::UpdateView(engine::ScrollView* scrollView) {
  GetComponent<engine::DragScrollView>()->scrollView = scrollView;
}

void LevelUpSlot::SetSlotItem(std::int32_t level, LevelUpWidget::RewardOpenSlot slot) {
  constexpr int kLevelOfFirstArchives = 6;
  object->SetActive(true);
  slotInfo = std::move(slot);
  // At this level every icon is requested with bundle number -1, whatever the design says.
  // slotInfo keeps its own number.
  int bundleNumber = level == kLevelOfFirstArchives ? -1 : slotInfo.bundleNumber;
  itemTexture->texture = IconOfGift(slotInfo.slotType, bundleNumber, slotInfo.resourceName);
  count->text = slotInfo.count != 0 ? "+ " + ToNumberString(slotInfo.count) : "";
}

// Each gift type occurs at most once in the two tables together, so one press opens at most one
// tooltip. For a currency it only hides the one that was open.
void LevelUpSlot::OnPressSlot() {
  WidgetManager& widgets = WidgetManager::Instance();
  TItem::HideTooltip();
  for (auto [type, kind] : kItemGifts) {
    if (type == slotInfo.slotType)
      TItem{kind, slotInfo.refId}.ShowTooltip(object, {.tellsStock = true, .opensLook = false});
  }
  for (auto [type, identifier] : kFacilityGifts) {
    if (type != slotInfo.slotType) continue;
    auto* tooltip = widgets.Show<TooltipPropAction>();
    // Show may return no widget, in which case the press has no further effect.
    if (tooltip) tooltip->UpdateView(slotInfo.refId, object, identifier, false, false);
  }
}

void LevelUpSlot::OnReleaseSlot() { WidgetManager::Instance().Hide(TooltipPropAction::kID); }
