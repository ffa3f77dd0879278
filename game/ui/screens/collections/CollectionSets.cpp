/*
 * Fills two lists of collectible sets, outfits and furniture, with the same templates, and takes
 * whatever differs between them from Rules. Data runs downward: the view makes one cell for each
 * set, a row turns its set into item cells and works out whether it is complete, and an item slot
 * draws itself as owned or dimmed. A claim runs the other way: the row sends the request, and the
 * answer marks the cell data and has the list redraw it by index. Apart from that, the description
 * above the list scrolls in a loop of tweens that runs from OnEnable to OnDisable.
 */
#include "game/ui/screens/collections/CollectionSets.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TextureWidget.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/net/requests/LevelRequests.h"
#include "game/net/requests/OutfitRequests.h"
#include "game/text/NumberExtensions.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/content/TLocalizedString.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/collections/AchieveWidget.h"
#include "game/ui/screens/collections/CategoryWidget.h"
#include "game/ui/screens/collections/EquipmentPreviewWidget.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"
#include "schema/wire/Collection.h"
#include "schema/wire/Common.h"
#include "schema/wire/Furniture.h"

#include <algorithm>

namespace {

// The scrolling of the description: its first and its last x, and the duration.
struct Marquee {
  float start, end, seconds;
};

// Holds what the two families do differently, so that the templates below need no branches for it.
// The general form has no body, so a family without its own version fails to compile.
template <class Family>
struct Rules;

template <>
struct Rules<OutfitFamily> {
  static const auto& Sets() { return *Designs().ClothCollection; }
  static const auto& Items() { return *Designs().Equipment; }
  static bool Has(std::int32_t itemID) { return Me().CheckExistClothItem(itemID); }
  static const auto& Claims() { return Me().ClothCollection; }
  static constexpr auto Icon = ResourceHelper::GetEquipmentIconTextureByName;
  static constexpr auto Claim = NetworkHelper::SendClothCollectionReward;
  // The distances are halved because the overhang is split over both sides of the middle. An
  // overhang of 100 runs from x 70 to -50 in 5 seconds.
  static Marquee Run(float overhang) { return {overhang / 2 + 20, -overhang / 2, overhang / 2 * 0.1f}; }
};

template <>
struct Rules<FurnitureFamily> {
  static const auto& Sets() { return *Designs().FurnitureCollection; }
  static const auto& Items() { return *Designs().Furniture; }
  static bool Has(std::int32_t itemID) { return Me().CheckExistFurnitureItem(itemID); }
  static const auto& Claims() { return Me().FurnitureCollection; }
  static constexpr auto Icon = ResourceHelper::GetFurnitureIconTextureByName;
  static constexpr auto Claim = NetworkHelper::SendFurnitureCollectionReward;
  // Leaves a margin of 10 at both ends and runs faster than the outfit text: an overhang of 100
  // goes from x 60 to -60 in 3 seconds.
  static Marquee Run(float overhang) { return {overhang / 2 + 10, -overhang / 2 - 10, (overhang / 2 + 10) * 0.05f}; }
};

// A set has twelve fixed columns, and 0 stands for an unused one. A set that fills only five
// columns gives five ids, in the order of the columns.
std::vector<std::int32_t> ItemsOfSet(const auto& set) {
  std::vector<std::int32_t> ids{set.Item1(), set.Item2(), set.Item3(), set.Item4(),  set.Item5(),  set.Item6(),
                                set.Item7(), set.Item8(), set.Item9(), set.Item10(), set.Item11(), set.Item12()};
  std::erase(ids, 0);
  return ids;
}

// Returns the icon and the amount of the set's reward. A row has room for only one.
std::pair<std::shared_ptr<engine::Texture>, std::int32_t> ShownRewardOf(const auto& set) {
  using namespace ResourceHelper;
  // Crystals come before the other rewards, so a set that gives both crystals and a ticket shows
  // only the crystals.
  if (set.RewardCrystal() >= 1) return {GetItemIconTextureByName("Crystal"), set.RewardCrystal()};
  // The order of this list is the order of preference, and the first reward that is not null wins.
  // The icon functions must share one signature, or the list has no common type.
  for (const auto& [reward, icon] : {std::pair{set.Equipment(), &GetEquipmentIconTextureById},
                                     {set.Furniture(), &GetFurnitureIconTextureById},
                                     {set.Artifact(), &GetFieldDecoIconTextureById},
                                     {set.Ticket(), &GetTicketIconTextureById},
                                     {set.Specialty(), &GetSpecialtyTextureById}}) {
    if (reward) return {icon(reward->ItemRef()), reward->Count()};
  }
  // A set without a reward gives a null texture and the amount 0, and callers must cope with both.
  return {};
}

constexpr std::string_view kMarqueeLabel = "Desc/Mask/Label";

}  // namespace

// The count reads the member Data, because the parameter has been moved from by then. This relies
// on Data being declared before ExistItemCount. The set must not be null.
template <class Family>
CollectionSortItem<Family>::CollectionSortItem(std::shared_ptr<typename Family::Set> set)
    : Data(std::move(set)),
      ExistItemCount(static_cast<std::int32_t>(std::ranges::count_if(ItemsOfSet(*Data), Rules<Family>::Has))) {}

// -- The list.

template <class Family>
void CollectionSetView<Family>::UpdateList() {
  std::vector<std::shared_ptr<CollectionSetCellData<Family>>> cells;
  const auto& claims = Rules<Family>::Claims();
  for (const auto& [id, set] : Rules<Family>::Sets().Records()) {
    auto& cell = *cells.emplace_back(std::make_shared<CollectionSetCellData<Family>>());
    // The claims may be null, and then every set counts as not yet rewarded.
    cell.IsRewarded = claims && std::ranges::count(claims->RewardedList(), id) > 0;
    cell.Data = set;
  }
  object->template At<UIReuseGrid>("Slots/View/Rows")->Fill(cells);
}

// Starts the scrolling only if the text is at least as wide as its mask. For a shorter text the
// overhang is negative, and the label stays where it is.
template <class Family>
void CollectionSetView<Family>::SetMarquee() {
  // The text has to be refreshed before its width is measured below.
  if (auto* text = object->Find(kMarqueeLabel)->template GetComponent<TLocalizedString>()) text->UpdateString();
  float overhang = object->At<engine::Label>(kMarqueeLabel)->Width() - object->At<engine::Panel>("Desc/Mask")->Size().x;
  if (overhang >= 0) Move(overhang);
}

// Puts the label back at its start and slides it to its end, then hands over to Stop. The two call
// each other without end, so only a cancelled tween breaks the loop.
template <class Family>
void CollectionSetView<Family>::Move(float overhang) {
  Marquee way = Rules<Family>::Run(overhang);
  engine::SceneObject* label = object->At(kMarqueeLabel);
  label->SetLocalPosition({way.start, label->LocalPosition().y, 0});
  engine::Tweens::MoveLocalX(label, way.end, way.seconds).OnComplete([=, this] { Stop(overhang, way.end); });
}

// Holds the label still for one second. The tween moves it to the x where it already is, which
// makes it a timer that OnDisable can cancel in the same way as the slide.
template <class Family>
void CollectionSetView<Family>::Stop(float overhang, float end) {
  engine::Tweens::MoveLocalX(object->At(kMarqueeLabel), end, 1).OnComplete([=, this] { Move(overhang); });
}

// The callbacks of Move and Stop capture `this` and start new tweens, so the loop must not outlive
// the view. OnEnable measures again and starts it afresh.
template <class Family>
void CollectionSetView<Family>::OnDisable() {
  if (engine::SceneObject* label = object->Find(kMarqueeLabel)) engine::Tweens::Cancel(label);
}

// -- A row.

template <class Family>
void CollectionSetSlot<Family>::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Cell data of another type gives null here. The row then keeps its old look, but a click on it
  // does nothing.
  data = std::dynamic_pointer_cast<CollectionSetCellData<Family>>(cellData);
  if (!data) return;
  object->At<engine::Label>("Title/Label")->text = BlueprintExtensions::L10N(data->Data)->ExtName();
  std::vector<std::shared_ptr<CollectionItemCellData<Family>>> cells;
  // Starts as true, and a single item that is not owned turns it off for good.
  isCompleted = true;
  for (std::int32_t id : ItemsOfSet(*data->Data)) {
    auto& cell = *cells.emplace_back(std::make_shared<CollectionItemCellData<Family>>());
    cell.ItemRef = Rules<Family>::Items().Item(id);
    // An item that the tables lack counts as not owned, so its set can't become complete.
    cell.Has = cell.ItemRef && Rules<Family>::Has(id);
    isCompleted &= cell.Has;
  }
  object->template At<UIReuseGrid>("Panel/View/Rows")->Fill(cells);
  UpdateRewardBtn();
}

// Exactly one of the three states is active: claimed, ready to claim, or incomplete. A claimed set
// stays claimed whatever `isCompleted` says.
template <class Family>
void CollectionSetSlot<Family>::UpdateRewardBtn() {
  RewardUpdate();  // also for a claimed reward, because the row may have shown another set before
  object->At("Reward/Complete")->SetActive(data->IsRewarded);
  object->At("Reward/On")->SetActive(!data->IsRewarded && isCompleted);
  object->At("Reward/Off")->SetActive(!data->IsRewarded && !isCompleted);
}

template <class Family>
void CollectionSetSlot<Family>::RewardUpdate() {
  auto [icon, amount] = ShownRewardOf(*data->Data);
  for (const char* path : {"Reward/On/Icon", "Reward/Off/Icon", "Reward/Complete/BG/Icon"}) {
    object->At<engine::TextureWidget>(path)->texture = icon;
  }
  // The claimed state gets only an icon, so it is left out here.
  for (const char* path : {"Reward/On/Label", "Reward/Off/Label"}) {
    object->At<engine::Label>(path)->text = NumberExtensions::ToNumberString(amount);
  }
}

template <class Family>
void CollectionSetSlot<Family>::OnClickReward() {
  if (!data) return;
  // By the time of the answer the set may have been scrolled into another row, or out of view.
  auto onClaimed = [this, claimed = data] {
    // Changes the cell that was captured at the click, not `data`, which may belong to another set
    // by now. The shared pointer keeps that cell alive even if the list has been filled anew.
    claimed->IsRewarded = true;
    if (auto* list = object->Parent()->template GetComponentInParent<UIReuseGrid>(true))
      list->UpdateItem(claimed->Index);
    if (auto* screen = GetComponentInParent<AchieveWidget>(true)) screen->UpdateTabNew();
  };
  Rules<Family>::Claim(data->Data->ID(), GOAction<>::New(object)->OnLive(onClaimed));
}

// For furniture the body is discarded at compile time, as the preview takes only an outfit set and
// the assignment would not compile. For outfits, a click while the preview is active is ignored.
template <class Family>
void CollectionSetSlot<Family>::OnClickPreview() {
  if constexpr (std::is_same_v<Family, OutfitFamily>) {
    WidgetManager& widgets = WidgetManager::Instance();
    if (!data || widgets.IsActive(EquipmentPreviewWidget::kID)) return;
    widgets.Show<EquipmentPreviewWidget>(
        [this](EquipmentPreviewWidget* preview) { preview->equipmentCategoryRef = data->Data; });
  }
}

// -- An item of a set.

template <class Family>
void CollectionItemSlot<Family>::OnDestroy() {
  // Undoes the graying that UpdateData may have left on the background.
  if (engine::SceneObject* back = object->Find("BG")) GUIUtil::ClearGrayByNode(back);
}

template <class Family>
void CollectionItemSlot<Family>::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // About 63% of full brightness. Alpha stays at 1, so a missing item looks darker but not
  // transparent.
  constexpr float kDimmed = 160 / 255.0f;
  data = std::dynamic_pointer_cast<CollectionItemCellData<Family>>(cellData);
  auto* icon = object->At<engine::TextureWidget>("Icon");
  // Cleared before the checks, so that a reused slot without an item does not keep the picture of
  // its former one.
  icon->texture = nullptr;
  if (!data || !data->ItemRef) return;
  icon->texture = Rules<Family>::Icon(data->ItemRef->BundleNumber(), data->ItemRef->Name());
  object->At<engine::Label>("Value")->text = "";
  collections::Light(*icon, data->Has);
  icon->color = data->Has ? engine::Color{1, 1, 1, 1} : engine::Color{kDimmed, kDimmed, kDimmed, 1};
  data->Has ? GUIUtil::SetNodeToColor(object->At("BG")) : GUIUtil::SetNodeToGray(object->At("BG"), true);
}

template <class Family>
void CollectionItemSlot<Family>::ShowTooltip(engine::SceneObject* slot) {
  if (!data || !data->ItemRef) return;
  collections::ShowTooltip(slot, BlueprintExtensions::L10N(data->ItemRef)->ExtName(), data->Has);
}

template <class Family>
void CollectionItemSlot<Family>::HideTooltip() {
  collections::HideTooltip();
}

// The bodies of the templates are visible only in this file, so other files can link only to the
// families listed here. A new family needs its own four lines, as well as its Rules.
template struct CollectionSortItem<OutfitFamily>;
template class CollectionSetView<OutfitFamily>;
template class CollectionSetSlot<OutfitFamily>;
template class CollectionItemSlot<OutfitFamily>;
template struct CollectionSortItem<FurnitureFamily>;
template class CollectionSetView<FurnitureFamily>;
template class CollectionSetSlot<FurnitureFamily>;
template class CollectionItemSlot<FurnitureFamily>;

static const engine::Declares<EquipmentCategoryView> declaredEquipmentCategoryView("EquipmentCategoryView");
static const engine::Declares<FurnitureCategoryView> declaredFurnitureCategoryView("FurnitureCategoryView");
static const engine::Declares<EquipmentCategorySlot> declaredEquipmentCategorySlot(
    "EquipmentCategorySlot", [](auto& type) {
      type.Operation("OnClickReward", &EquipmentCategorySlot::OnClickReward);
      type.Operation("OnClickPreview", &EquipmentCategorySlot::OnClickPreview);
    });
// OnClickPreview is not registered here, because it does nothing for furniture.
static const engine::Declares<FurnitureCategorySlot> declaredFurnitureCategorySlot(
    "FurnitureCategorySlot",
    [](auto& type) { type.Operation("OnClickReward", &FurnitureCategorySlot::OnClickReward); });
static const engine::Declares<EquipmentCategoryItemSlot> declaredEquipmentCategoryItemSlot(
    "EquipmentCategoryItemSlot", [](auto& type) {
      type.Operation("ShowTooltip", &EquipmentCategoryItemSlot::ShowTooltip);
      type.Operation("HideTooltip", &EquipmentCategoryItemSlot::HideTooltip);
    });
static const engine::Declares<FurnitureCategoryItemSlot> declaredFurnitureCategoryItemSlot(
    "FurnitureCategoryItemSlot", [](auto& type) {
      type.Operation("ShowTooltip", &FurnitureCategoryItemSlot::ShowTooltip);
      type.Operation("HideTooltip", &FurnitureCategoryItemSlot::HideTooltip);
    });
