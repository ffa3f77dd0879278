#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "game/ui/screens/placing/PropCatalogue.h"

#include <string>
#include <string_view>

class UIReuseGrid;

// The catalogue of things that can be placed in the town, along the lower edge of the screen. It remembers its tab,
// category and scrolling when it closes.
class PropSelectWidget final : public PopupBaseSlideV {
 public:
  using enum PropCatalogue::Tab;
  static constexpr std::string_view kID = "PropSelect Widget";

  void ChangeTabIndex(int tab);
  // Scrolls the card of that design into view and returns it. nullptr if the open tab has none.
  engine::SceneObject* FindSlot(std::int32_t refId) const;

  // The object of a tab or category has its number as its name.
  void ChangeTab(engine::SceneObject* tab);
  void OnClickPropCategory(engine::SceneObject* entry);
  void OnClickCategorySelect();
  void OnClickThemeFilter(engine::SceneObject*) {}
  void OnClickFilterChange();
  void OnClickThemeTooltipLeft();
  void OnClickThemeTooltipRight();
  void OnClickTooltipEmpty();
  void OnClickFactoryFunction();
  void OnClickClose();
  void OnNavigateBack();

  void Start() override;
  void OnSetupViewTransform() override;
  void OnSetupView() override;
  void OnUpdateView() override;
  void OnBeginExpand() override;
  void OnEndExpand() override;
  void OnBeginShrink() override;

  engine::Ref<UIReuseGrid> uiGrid;
  engine::Ref<engine::SceneObject> artifactTypeView, artifactTypeTooltip, artifactTypeGrid;
  engine::Ref<engine::SceneObject> themeFilterSlot, themeFilterTooltip, themeFilterGrid;
  int maxThemePage = 1;

 private:
  void UpdateTab();
  void SetTabView();
  void FetchDataToGrids();
  void UpdateCategorySelect();
  void MarkCategory(const char* sprite);
  void CreateThemeTooltip();
  void LeaveTab();
  void RememberChoices() const;

  int currentTabIndex = 0;
  int currentArtifactType = 0;  // the chosen PropCatalogue::Category
  // These are only stored, because the game has no themes.
  int currentCategory = 0, currentTheme = 0, currentThemePage = 0;
  bool isThemeFilter = false;
};
