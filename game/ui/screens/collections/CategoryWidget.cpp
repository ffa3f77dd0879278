/*
 * Lets the player choose a catalogue and then shows its collectable items by category.
 * CategoryWidget opens AllCategoryWidget with a collection type, which decides the design table,
 * names and icons used from then on. InitTab sorts the items of that table into subTabData, and
 * ChangeTab shows either the overview, with a row of progress for each category, or the items of
 * one category. The cells of the grid are AllCategoryItemSlot objects, which draw an icon and open
 * a tooltip. The functions in the collections namespace give cells their common look and tooltip.
 */
#include "game/ui/screens/collections/CategoryWidget.h"

#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TextureWidget.h"
#include "engine/widgets/controls/Button.h"
#include "engine/widgets/controls/ProgressBar.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorgeEquipmentData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/collections/TooltipCollection.h"
#include "schema/design/Artifact.h"
#include "schema/design/Clothing.h"
#include "schema/design/Furniture.h"
#include "schema/text/Item.h"
#include "schema/wire/Artifact.h"
#include "schema/wire/Equipment.h"

#include <fmt/format.h>

#include <algorithm>
#include <set>

using CollectionType = Kivra::Blueprint::ItemCountCollectionType;

static const engine::Declares<CategoryWidget, PopupBaseType1> declaredCategoryWidget("CategoryWidget", [](auto& type) {
  type.Operation("OnClickEquipment", &CategoryWidget::OnClickEquipment);
  type.Operation("OnClickFurniture", &CategoryWidget::OnClickFurniture);
  type.Operation("OnClickClose", &CategoryWidget::OnClickClose);
});
static const engine::Declares<AllCategoryWidget, PopupBaseType1> declaredAllCategoryWidget(
    "AllCategoryWidget", [](auto& type) {
      type.Field("tabGridRoot", &AllCategoryWidget::tabGridRoot);
      type.Field("typeGridRoot", &AllCategoryWidget::typeGridRoot);
      type.Field("curTypeItem", &AllCategoryWidget::curTypeItem);
      type.Field("uiGrid", &AllCategoryWidget::uiGrid);
      type.Operation("OnClickClose", &AllCategoryWidget::OnClickClose);
      type.Operation("OnNavigateBack", &AllCategoryWidget::OnNavigateBack);
    });
static const engine::Declares<AllCategoryItemSlot> declaredAllCategoryItemSlot("AllCategoryItemSlot", [](auto& type) {
  type.Field("iconTexture", &AllCategoryItemSlot::iconTexture);
  type.Operation("ShowTooltip", &AllCategoryItemSlot::ShowTooltip);
  type.Operation("HideTooltip", &AllCategoryItemSlot::HideTooltip);
});

void collections::Light(engine::TextureWidget& icon, bool isCollected) {
  icon.material =
      engine::Resources::Load<engine::Material>(isCollected ? "Materials/EquipmentOn" : "Materials/EquipmentOff");
}

void collections::ShowTooltip(engine::SceneObject* slot, const std::string& title, bool isCollected) {
  auto* tooltip = WidgetManager::Instance().Show<TooltipCollection>();
  // Show may return no tooltip, and then nothing is filled in.
  if (tooltip) tooltip->UpdateView(slot, title, isCollected);
}

void collections::HideTooltip() { WidgetManager::Instance().Hide(TooltipCollection::kID); }

// -- The choice of a catalogue.

static void OpenCatalogue(CollectionType type) {
  // InitTab chooses its table by this type, so it has to be set by the time the view is updated.
  UIManager::Instance().ChangeToGUIView<AllCategoryWidget>(
      [type](AllCategoryWidget& view) { view.collectionType = type; });
}

void CategoryWidget::Start() { SetupViewTransform(object->At("Child")); }
void CategoryWidget::OnClickEquipment() { OpenCatalogue(CollectionType::Equipment); }
void CategoryWidget::OnClickFurniture() { OpenCatalogue(CollectionType::Furniture); }
void CategoryWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

// -- A catalogue.

void AllCategoryWidget::Start() { SetupViewTransform(object->At("Child")); }
// Leaves the catalogue for the basic state and does not go back to the choice of catalogues.
void AllCategoryWidget::OnClickClose() { UIManager::Instance().ChangeToBasicState(); }

void AllCategoryWidget::OnUpdateView() {
  // Builds the categories anew from the player's present items. ChangeTab draws from them, so it
  // has to come second.
  InitTab();
  ChangeTab(kAllCategories);
}

// Returns Undefined for things that are only held in a hand.
static EquipmentSocket CategoryOf(const Kivra::Blueprint::Equipment& piece) {
  using enum EquipmentSocket;
  EquipmentSocket socket = EquipmentExtensionMethods::GetSocket(piece);
  // Parts of a set have sockets of their own but are listed with the clothes for the body.
  if (EquipmentExtensionMethods::IsSetParts(socket)) return Body;
  return socket == RightHand || socket == LeftHand ? Undefined : socket;
}

void AllCategoryWidget::InitTab() {
  const auto& tables = Designs();
  const MyAvatarData& me = Me();
  // Only kinds 1 to 6 have a category. An item of kind 0 or 7 is left out of both the list and the
  // totals.
  auto isKind = [](auto kind) { return static_cast<int>(kind) >= 1 && static_cast<int>(kind) <= 6; };
  // Drops the former categories, or a second update would list everything twice. The entry for all
  // categories must stay first, because UpdateTypeGrid skips it by its position.
  subTabData = {{kAllCategories, {}}};

  if (collectionType == CollectionType::Equipment) {
    // The player can own several pieces with the same design number. The set keeps each number
    // once and makes the check for every design quick.
    std::set<std::int32_t> owned;
    for (const auto& piece : me.Equipment->GetEquipments(EquipmentSocket::All)) owned.insert(piece->Data->Ref());
    for (const auto& [id, piece] : tables.Equipment->Records()) {
      // Leaves out pieces that do not count for the collection and those held in a hand, for which
      // CategoryOf returns Undefined.
      if (!piece->Collect() || CategoryOf(*piece) == EquipmentSocket::Undefined) continue;
      File(static_cast<int>(CategoryOf(*piece)), id, owned.contains(id), piece->DecoOrder());
    }
  } else if (collectionType == CollectionType::Furniture) {
    for (const auto& [id, piece] : tables.Furniture->Records()) {
      if (!piece->Collect() || !isKind(piece->Fillter())) continue;
      File(static_cast<int>(piece->Fillter()), id, me.CheckExistFurnitureItem(id), piece->DecoOrder());
    }
  } else if (collectionType == CollectionType::Artifact) {
    for (const auto& [id, piece] : tables.Artifact->Records()) {
      if (!piece->Collect() || !isKind(piece->Type())) continue;
      // Without a record, every decoration counts as not collected.
      bool isRecorded = me.ArtifactRecord && std::ranges::count(me.ArtifactRecord->ArtifactList(), id) > 0;
      File(static_cast<int>(piece->Type()), id, isRecorded, piece->DecoOrder());
    }
  }
}

// Adds an item to its category and creates the category at the first item. With keys 3, 5 and 3,
// the first two calls create categories and the third adds to the first of them. So a category
// other than the one for all never stands empty.
void AllCategoryWidget::File(int key, std::int32_t refID, bool isRecorded, std::int32_t decoOrder) {
  auto category = std::ranges::find(subTabData, key, &Category::key);
  // Inserting can move the whole vector, so the iterator has to be taken from the result.
  if (category == subTabData.end()) category = subTabData.insert(category, {key, {}});
  auto cell = std::make_shared<AllCategoryItemCellData>();
  cell->RefID = refID;
  cell->IsRecorded = isRecorded;
  // Tells the cell which table its RefID belongs to, since the number alone does not say.
  cell->CategoryType = collectionType;
  cell->DecoOrder = decoOrder;
  category->items.push_back(std::move(cell));
}

std::string AllCategoryWidget::GetTabName(int key) const {
  if (key == kAllCategories) return StringUtil::GetUIString("Master_Filter_All");
  // The same key means a different thing in each catalogue: here a socket, below a kind of
  // furniture.
  if (collectionType == CollectionType::Equipment) return GUIUtil::GetEquipmentSocketName(EquipmentSocket(key));
  if (collectionType != CollectionType::Furniture) return "";
  return GUIUtil::GetFurnitureTypeName(Kivra::Blueprint::FurnitureFillterType(key));
}

std::shared_ptr<engine::Texture> AllCategoryWidget::GetTabIcon(int key) const {
  auto load = [](const std::string& name) { return engine::Resources::Load<engine::Texture>("Textures/Tab/" + name); };
  if (collectionType == CollectionType::Equipment)
    return load(GUIUtil::GetEquipmentSocketTextureName(EquipmentSocket(key)));
  if (collectionType != CollectionType::Furniture) return nullptr;
  return load(GUIUtil::GetFurnitureTypeTextureName(Kivra::Blueprint::FurnitureFillterType(key)));
}

void AllCategoryWidget::LeadToTab(engine::SceneObject& button, int key) {
  engine::Event& onClick = button.GetComponent<engine::Button>()->onClick;
  // Removes the handler of an earlier update. Otherwise a button that is used again would also
  // lead to its former tab.
  onClick.Clear();
  onClick.Add([this, key] { ChangeTab(key); });
}

void AllCategoryWidget::ChangeTab(int key) {
  // Set before the updates below, because UpdateTabGrid and UpdateCategory read it.
  curTabName = key;
  UpdateTabGrid();
  bool isOverview = key == kAllCategories;
  // Hides or shows the parents, so that what surrounds each grid goes with it. Just one of the two
  // grids is visible at a time.
  uiGrid->object->Parent()->SetActive(!isOverview);
  typeGridRoot->Parent()->SetActive(isOverview);
  curTypeItem->SetActive(!isOverview);
  isOverview ? UpdateTypeGrid() : UpdateCategory();
}

void AllCategoryWidget::UpdateTabGrid() {
  // One tab for each entry, including the one for all categories.
  auto tabs = GUIUtil::CreateItem(tabGridRoot.Get(), static_cast<int>(subTabData.size()), true);
  for (std::size_t i = 0; i < tabs.size(); i++) {
    int key = subTabData[i].key;
    tabs[i]->SetName(fmt::format("Tab {}", key));
    tabs[i]->At("On")->SetActive(key == curTabName);
    tabs[i]->At("Off")->SetActive(key != curTabName);
    // Only the half that is visible gets its icon and name. A change of tab runs through here
    // again and fills the other one.
    engine::SceneObject* shown = tabs[i]->At(key == curTabName ? "On" : "Off");
    shown->At<engine::TextureWidget>("Icon")->texture = GetTabIcon(key);
    shown->At<engine::Label>("Label")->text = GetTabName(key);
    LeadToTab(*tabs[i], key);
  }
  tabGridRoot->GetComponent<engine::Grid>()->Reposition();
}

void AllCategoryWidget::UpdateTypeGrid() {
  // The overview has no row for itself. Four entries make three rows, and row 0 shows
  // subTabData[1].
  auto rows = GUIUtil::CreateItem(typeGridRoot.Get(), static_cast<int>(subTabData.size()) - 1, true);
  for (std::size_t i = 0; i < rows.size(); i++) {
    const Category& category = subTabData[i + 1];
    rows[i]->SetName(fmt::format("Row {}", category.key));
    UpdateTypeItem(*rows[i], category);
    LeadToTab(*rows[i], category.key);
  }
  typeGridRoot->GetComponent<engine::Grid>()->Reposition();
}

void AllCategoryWidget::UpdateCategory() {
  auto category = std::ranges::find(subTabData, curTabName, &Category::key);
  // A key without a category leaves the header and the grid as they were.
  if (category == subTabData.end()) return;
  UpdateTypeItem(*curTypeItem, *category);
  uiGrid->Fill(category->items);
}

// Fills both the rows of the overview and the header above a single category, so the two need
// children with the same names.
void AllCategoryWidget::UpdateTypeItem(engine::SceneObject& row, const Category& category) const {
  auto count = std::ranges::count_if(category.items, [](const auto& item) { return item->IsRecorded; });
  // An empty category gives 0 and avoids a division by zero.
  float part = category.items.empty() ? 0 : static_cast<float>(count) / static_cast<float>(category.items.size());
  row.At<engine::TextureWidget>("Icon")->texture = GetTabIcon(category.key);
  row.At<engine::Label>("Name")->text = GetTabName(category.key);
  row.At<engine::Label>("Count")->text = fmt::format("{}/{}", count, category.items.size());
  row.At<engine::ProgressBar>("Progress")->SetValue(part);
  // The cast cuts off the fraction: 7 of 12 gives 58%, and 199 of 200 gives 99%. So 100% appears
  // only once everything has been collected.
  row.At<engine::Label>("Progress/Percent")->text = fmt::format("{}%", static_cast<int>(part * 100));
}

// -- The cells of a catalogue.

void AllCategoryItemSlot::UpdateData(const std::shared_ptr<IReuseCellData>& cellData) {
  // Data of another type becomes null. UpdateView then leaves the icon alone, and ShowTooltip does
  // nothing.
  data = std::dynamic_pointer_cast<AllCategoryItemCellData>(cellData);
  UpdateView();
}

void AllCategoryItemSlot::UpdateView() {
  if (!data) return;
  // The material depends only on whether the item is collected, the texture on the catalogue. A
  // cell used again for another item needs both set.
  collections::Light(*iconTexture, data->IsRecorded);
  if (data->CategoryType == CollectionType::Equipment) {
    iconTexture->texture = ResourceHelper::GetEquipmentIconTextureByIdNew(data->RefID);
  } else if (data->CategoryType == CollectionType::Furniture) {
    iconTexture->texture = ResourceHelper::GetFurnitureIconTextureById(data->RefID);
  } else if (data->CategoryType == CollectionType::Artifact) {
    iconTexture->texture = ResourceHelper::GetFieldDecoIconTextureById(data->RefID);
  }
}

void AllCategoryItemSlot::ShowTooltip(engine::SceneObject* slot) {
  if (!data) return;
  const auto& tables = Designs();
  // InitTab took RefID from the records of this same table, so the table must match CategoryType.
  auto nameIn = [this](const auto& table) { return BlueprintExtensions::L10N(table->Item(data->RefID))->ExtName(); };
  // Every type other than equipment and furniture is looked up among the artifacts.
  std::string title = data->CategoryType == CollectionType::Equipment   ? nameIn(tables.Equipment)
                      : data->CategoryType == CollectionType::Furniture ? nameIn(tables.Furniture)
                                                                        : nameIn(tables.Artifact);
  collections::ShowTooltip(slot, title, data->IsRecorded);
}

void AllCategoryItemSlot::HideTooltip() { collections::HideTooltip(); }
