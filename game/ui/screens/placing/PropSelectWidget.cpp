/*
 * Keeps the state of the catalogue's tabs, category and themes, and fills the scrolling list to
 * match. OnUpdateView() reads the stored choices from UIManager's tab indices, and
 * RememberChoices() writes them back when the slide begins in either direction. A change of tab or
 * category updates its member first, clears UIManager's panel offset and then calls
 * FetchDataToGrids(), which rebuilds the cards from PropCatalogue and refreshes the views around
 * them. LeaveTab() has to run while currentTabIndex still names the old tab. CatalogueScroll saves
 * the scrolling when the catalogue shrinks and restores it after each refill.
 */
#include "game/ui/screens/placing/PropSelectWidget.h"

#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "game/data/DataManager.h"
#include "game/data/local/PlayerLocalData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/PropManageData.h"
#include "game/data/town/TownData.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/services/SoundManager.h"
#include "game/text/StringUtil.h"
#include "game/tutorial/CutsceneUITrigger.h"
#include "game/ui/framework/GUIUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/framework/components/buttons/TButtonScale.h"
#include "game/ui/framework/lists/UIReuseGrid.h"
#include "game/ui/screens/factory/FactoryFunctionWidget.h"
#include "game/ui/screens/hud/MainHUDWidget.h"
#include "game/ui/screens/placing/CatalogueScroll.h"
#include "game/ui/screens/placing/PropSelectSlot.h"
#include "game/ui/screens/shared/ShortSlide.h"
#include "schema/design/Level.h"

static const engine::Declares<PropSelectWidget, PopupBaseSlideV> declaredPropSelectWidget(
    "PropSelectWidget", [](auto& type) {
      type.Field("uiGrid", &PropSelectWidget::uiGrid);
      type.Field("artifactTypeView", &PropSelectWidget::artifactTypeView);
      type.Field("artifactTypeTooltip", &PropSelectWidget::artifactTypeTooltip);
      type.Field("artifactTypeGrid", &PropSelectWidget::artifactTypeGrid);
      type.Field("themeFilterSlot", &PropSelectWidget::themeFilterSlot);
      type.Field("themeFilterTooltip", &PropSelectWidget::themeFilterTooltip);
      type.Field("themeFilterGrid", &PropSelectWidget::themeFilterGrid);
      type.Field("maxThemePage", &PropSelectWidget::maxThemePage);
      type.Operation("ChangeTab", &PropSelectWidget::ChangeTab);
      type.Operation("OnClickPropCategory", &PropSelectWidget::OnClickPropCategory);
      type.Operation("OnClickCategorySelect", &PropSelectWidget::OnClickCategorySelect);
      type.Operation("OnClickThemeFilter", &PropSelectWidget::OnClickThemeFilter);
      type.Operation("OnClickFilterChange", &PropSelectWidget::OnClickFilterChange);
      type.Operation("OnClickThemeTooltipLeft", &PropSelectWidget::OnClickThemeTooltipLeft);
      type.Operation("OnClickThemeTooltipRight", &PropSelectWidget::OnClickThemeTooltipRight);
      type.Operation("OnClickTooltipEmpty", &PropSelectWidget::OnClickTooltipEmpty);
      type.Operation("OnClickFactoryFunction", &PropSelectWidget::OnClickFactoryFunction);
      type.Operation("OnClickClose", &PropSelectWidget::OnClickClose);
      type.Operation("OnNavigateBack", &PropSelectWidget::OnNavigateBack);
    });

namespace {

// Indexed by PropCatalogue::Category.
constexpr struct PropCategoryLook {
  // `text` is a key for StringUtil::GetUIString() and `icon` a sprite name. The icon of the first
  // entry is not used, because UpdateCategorySelect() sets a sprite only for the other categories.
  const char *text, *icon;
} kPropCategoryLooks[] = {
    {"Prop_Category_All", ""},
    {"Prop_Category_Have", "Main_BuildingType_OrdinaryBuildings"},
    {"Prop_Category_Floor", "Main_BuildingType_Roads"},
    {"Prop_Category_Prop", "Main_BuildingType_Amenities"},
    {"Prop_Category_Fence", "Main_BuildingType_Fences"},
    {"Prop_Category_Deco", "Main_BuildingType_Decorations"},
    {"Prop_Category_Plant", "Main_BuildingType_Plants"},
    {"Prop_Category_Building", "Main_BuildingType_OrdinaryBuildings"},
    {"Prop_Category_NamePlate", "BtBg_06_LockBg002_9ic"},
};

}  // namespace

void PropSelectWidget::Start() { SetupViewTransform(object->At("Child")); }

void PropSelectWidget::OnSetupViewTransform() { UseShortSlide(*this); }

void PropSelectWidget::OnSetupView() {
  viewTransform->At("Switch")->SetActive(false);
  // This is where the tween in OnEndExpand() starts. OnBeginShrink() scales the switch back down,
  // so the next opening grows it from nothing again.
  viewTransform->At("Switch")->SetLocalScale({});
  uiGrid->InitData();
}

void PropSelectWidget::OnUpdateView() {
  UIManager& ui = UIManager::Instance();
  // All choices are loaded before UpdateTab() and FetchDataToGrids(), because the refill reads the
  // tab and the category from these members.
  currentTabIndex = ui.GetTabIndex(UITabs::Props);
  currentCategory = ui.GetTabIndex(UITabs::FieldProps);
  currentArtifactType = ui.GetTabIndex(UITabs::ArtifactShop);
  currentTheme = ui.GetTabIndex(UITabs::ThemeFilter);
  currentThemePage = ui.GetTabIndex(UITabs::ThemeFilterPage);
  isThemeFilter = ui.GetTabIndex(UITabs::PropsType) != 0;
  CreateThemeTooltip();
  UpdateTab();
  // The search has no upper bound, so each land must show at least one tab from TabFarmTree
  // upwards.
  if (!PropCatalogue::IsTabShown(currentTabIndex)) {
    // The last tab was opened on another land, where more can be built. Opens the first tab that this land has.
    for (currentTabIndex = TabFarmTree; !PropCatalogue::IsTabShown(currentTabIndex);) currentTabIndex++;
    UIManager::Instance().SetPanelOffset({});
  }
  FetchDataToGrids();
}

// Must mirror the reads in OnUpdateView(): each member uses the same UITabs key there. The bool
// isThemeFilter is stored as 0 or 1 and read back with `!= 0`.
void PropSelectWidget::RememberChoices() const {
  UIManager& ui = UIManager::Instance();
  ui.SetTabIndex(UITabs::Props, currentTabIndex);
  ui.SetTabIndex(UITabs::FieldProps, currentCategory);
  ui.SetTabIndex(UITabs::ArtifactShop, currentArtifactType);
  ui.SetTabIndex(UITabs::ThemeFilter, currentTheme);
  ui.SetTabIndex(UITabs::ThemeFilterPage, currentThemePage);
  ui.SetTabIndex(UITabs::PropsType, isThemeFilter);
}

void PropSelectWidget::OnBeginExpand() {
  SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideUp", 0.3f, false);
  RememberChoices();
}

void PropSelectWidget::OnEndExpand() {
  engine::SceneObject* toggle = viewTransform->At("Switch");
  // The button component is added only after the tween has finished, so the switch has its full
  // size by then. GetOrAddComponent() keeps later openings from adding a second one.
  engine::Tweens::Scale(toggle, engine::Vector3::One(), 0.3f).Ease(engine::EaseType::easeOutExpo).OnComplete([toggle] {
    GOHelper::GetOrAddComponent<TButtonScale>(toggle);
  });
}

void PropSelectWidget::OnBeginShrink() {
  // Saves the choices now and not when the catalogue has closed, because it may be opened again while it slides down.
  RememberChoices();
  CatalogueScroll::Save(*uiGrid);
  LeaveTab();
  engine::Tweens::Scale(viewTransform->At("Switch"), {}, 0.3f).Ease(engine::EaseType::easeInExpo);
  SoundManager::Instance().PlayUI(-1, "2D-HudMenu-SlideDown", 0.5f, false);
}

void PropSelectWidget::UpdateTab() {
  auto* tabs = viewTransform->At<engine::Grid>("Container/Tabs");
  for (engine::SceneObject* tab : tabs->object->Children()) {
    tab->SetActive(PropCatalogue::IsTabShown(GUIUtil::NumberOf(*tab)));
  }
  // Lays out the row once, after every tab has been switched on or off.
  tabs->Reposition();
}

// Finds the tabs by name, counting from 0 up to the number of children, so their names must be
// consecutive. With three tabs named 0, 1 and 3, the number 2 is logged as missing and tab 3 is
// not reached.
void PropSelectWidget::SetTabView() {
  engine::SceneObject* tabs = viewTransform->At("Container/Tabs");
  for (int number = 0; number < tabs->ChildCount(); number++) {
    engine::SceneObject* tab = tabs->Find(std::to_string(number));
    if (!tab) {
      DCon::LogWarning("not found tab name:{}", number);
      continue;
    }
    int news = PropCatalogue::NewCountOf(number);
    tab->At("On")->SetActive(number == currentTabIndex);
    tab->At("Off")->SetActive(number != currentTabIndex);
    // The badge is hidden when nothing is new, so the "0" written to its label below is not seen.
    tab->At("New")->SetActive(news > 0);
    tab->At<engine::Label>("New/Icon")->text = std::to_string(news);
  }
}

// Rebuilds everything that depends on the tab or category. Set currentTabIndex and
// currentArtifactType before calling it.
void PropSelectWidget::FetchDataToGrids() {
  DataManager& data = DataManager::Instance();
  SetTabView();
  uiGrid->EmptyList();
  // Numbers the cards in list order, and after the loop it equals the number of cards. The label
  // for an empty list relies on that.
  int index = 0;
  for (const auto& entry : PropCatalogue::ListOf(currentTabIndex, currentArtifactType)) {
    // An entry with a propId other than 0 stands in the town already, so its card is marked for
    // moving.
    uiGrid->AddItem(std::make_shared<PropCellData>(index++, entry, entry->propId != 0), false);
  }
  // Comes after the loop, because a scroll position only makes sense once the list has its cards.
  CatalogueScroll::Restore(*uiGrid);

  // Notes when the trees were last shown. SetTabView() and ListOf() have run by now, so both still
  // worked with the earlier time.
  if (currentTabIndex == TabFarmTree) data.Local->Set(PlayerLocalData::Key::Timestamp_Tree, ServerNow());
  themeFilterTooltip->SetActive(false);
  artifactTypeView->SetActive(currentTabIndex == TabArtifactShop);
  // The factory button needs both the factory tab and the level. If the permit level is 10, a
  // player at level 10 sees it and one at level 9 does not.
  int skillLevel =
      BlueprintStorage::Instance().GetActionPermitLevel(Kivra::Blueprint::PermitActionType::FactoryFunction);
  viewTransform->At("FactorySkill")->SetActive(currentTabIndex == TabFactory && Me().Level >= skillLevel);
  UpdateCategorySelect();

  auto* empty = viewTransform->At<engine::Label>("Empty");
  empty->object->SetActive(index == 0);
  empty->text = StringUtil::GetUIString("Empty_Facility");
}

// Reveal() gets a test for the cards of the open tab only, since the list holds no others. Cards
// without data are skipped before their refId is read.
engine::SceneObject* PropSelectWidget::FindSlot(std::int32_t refId) const {
  return uiGrid->Reveal<PropCellData>(
      [refId](const PropCellData& card) { return card.Data && card.Data->refId == refId; });
}

void PropSelectWidget::ChangeTab(engine::SceneObject* tab) {
  // During the tutorial the arrow stays, even when the player changes the tab.
  if (!UIManager::Instance().IsTutorialMode()) WidgetManager::Instance().Hide("Touch Arrow Surface Widget");
  ChangeTabIndex(GUIUtil::NumberOf(*tab));
}

// Called when the player leaves a tab or closes the catalogue. Counts the trees anew if they were shown.
void PropSelectWidget::LeaveTab() {
  DataManager& data = DataManager::Instance();
  // Both pointers are checked because either may be null. The HUD is marked for a refresh below
  // whichever tab was open.
  if (currentTabIndex == TabFarmTree && data.PropInfo && data.Town)
    data.PropInfo->RefreshTreeData(data.Town->TownRefID);
  MainHUDWidget::SetDirtyView();
}

void PropSelectWidget::ChangeTabIndex(int tab) {
  // Must come before the assignment, since LeaveTab() refreshes the trees only if currentTabIndex
  // is still TabFarmTree.
  LeaveTab();
  currentTabIndex = tab;
  UIManager::Instance().SetPanelOffset({});
  FetchDataToGrids();
}

void PropSelectWidget::UpdateCategorySelect() {
  if (currentTabIndex != TabArtifactShop) return;
  auto category = static_cast<std::size_t>(currentArtifactType);
  // The cast to an unsigned type lets one comparison catch both ends: -1 becomes the largest
  // size_t, which is beyond the nine entries just as 9 is. Every such value is shown as the entry
  // for all categories.
  bool isAll = category == PropCatalogue::CategoryAll || category >= std::size(kPropCategoryLooks);
  const PropCategoryLook& look = kPropCategoryLooks[isAll ? 0 : category];
  artifactTypeView->At("Selected/Text")->SetActive(isAll);
  artifactTypeView->At("Selected/Icon")->SetActive(!isAll);
  artifactTypeView->At("Selected/Text1")->SetActive(!isAll);
  artifactTypeView->At<engine::Label>(isAll ? "Selected/Text" : "Selected/Text1")->text =
      StringUtil::GetUIString(look.text);
  if (!isAll) artifactTypeView->At<engine::Sprite>("Selected/Icon")->spriteName = look.icon;
}

// Gives the chosen category the background `sprite` and all others the green one. The callers pass
// different sprites for opening the list and for having just chosen.
void PropSelectWidget::MarkCategory(const char* sprite) {
  for (engine::SceneObject* entry : artifactTypeGrid->Children()) {
    entry->At<engine::Sprite>("BG")->spriteName =
        GUIUtil::NumberOf(*entry) == currentArtifactType ? sprite : "BtBgH60Green";
  }
}

void PropSelectWidget::OnClickCategorySelect() {
  if (currentTabIndex != TabArtifactShop) return;
  artifactTypeTooltip->SetActive(true);
  MarkCategory("BtBgH60Green_2");
}

void PropSelectWidget::OnClickPropCategory(engine::SceneObject* entry) {
  // Choosing the current category again does nothing, so the list of categories stays open in that
  // case.
  if (currentTabIndex != TabArtifactShop || GUIUtil::NumberOf(*entry) == currentArtifactType) return;
  // Set before the calls below, because FetchDataToGrids() and MarkCategory() both read it.
  currentArtifactType = GUIUtil::NumberOf(*entry);
  UIManager::Instance().SetPanelOffset({});
  FetchDataToGrids();
  MarkCategory("BtBgH60Red");
  artifactTypeTooltip->SetActive(false);
}

// Adds the entry for all themes, which is the only one because the game has no themes.
void PropSelectWidget::CreateThemeTooltip() {
  constexpr std::string_view kAllThemes = "1000";
  // OnUpdateView() calls this each time, so the entry's name serves as the mark that it has been
  // created already.
  if (themeFilterGrid->Find(kAllThemes)) return;
  auto* entry = engine::SceneObject::Instantiate(*themeFilterSlot, themeFilterGrid.Get());
  entry->SetName(std::string(kAllThemes));
  entry->SetActive(true);
}

// Flips a flag that is only remembered, then shows the category list, which opens on the artifact
// shop tab alone.
void PropSelectWidget::OnClickFilterChange() {
  isThemeFilter = !isThemeFilter;
  OnClickCategorySelect();
}

void PropSelectWidget::OnClickThemeTooltipLeft() {
  if (currentThemePage > 0) currentThemePage--;
  OnClickCategorySelect();
}

void PropSelectWidget::OnClickThemeTooltipRight() {
  // Pages run from 0 to maxThemePage - 1. With the default of 1 the page stays at 0, because 0 < 0
  // is false.
  if (currentThemePage < maxThemePage - 1) currentThemePage++;
  OnClickCategorySelect();
}

void PropSelectWidget::OnClickTooltipEmpty() {
  artifactTypeTooltip->SetActive(false);
  themeFilterTooltip->SetActive(false);
}

void PropSelectWidget::OnClickFactoryFunction() {
  UIManager::Instance().ChangeToGUIView(FactoryFunctionWidget::kID, GUIViewOption::Default);
}

void PropSelectWidget::OnClickClose() {
  // The catalogue stays open while a lesson points into it, because that lesson would only open it again. All other
  // lessons wait until it is closed.
  engine::SceneObject* shown = CutsceneUITrigger::GetExclusiveTouchTarget();
  // A null target means that no lesson claims the touch, so the catalogue closes.
  if (!shown || !shown->IsChildOf(object)) UIManager::Instance().ChangeToBasicState();
}

void PropSelectWidget::OnNavigateBack() {
  // Going back first closes an open tooltip, and only the next time the catalogue itself.
  artifactTypeTooltip->IsActiveSelf() || themeFilterTooltip->IsActiveSelf() ? OnClickTooltipEmpty() : OnClickClose();
}
