#pragma once

#include "game/ui/framework/layouts/PopupBaseSlideV.h"
#include "game/ui/screens/placing/PropCatalogue.h"

#include <string>
#include <string_view>

class UIReuseGrid;

// The catalogue of what can be put into the town, along the lower edge of the screen. It opens with the tab, the
// category and the scrolling with which it was closed.
class PropSelectWidget final : public PopupBaseSlideV {
 public:
  using enum PropCatalogue::Tab;
  static constexpr std::string_view kID = "PropSelect Widget";

  void ChangeTabIndex(int tab);
  // The card of that design, brought into view. Nothing when this tab has none.
  engine::SceneObject* FindSlot(std::int32_t refId) const;

  // Tabs and categories are named by their numbers.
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
  int currentArtifactType = 0;  // the category
  // These are only remembered: there are no themes.
  int currentCategory = 0, currentTheme = 0, currentThemePage = 0;
  bool isThemeFilter = false;
};
