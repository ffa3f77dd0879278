/*
 * Links a row of tab buttons with the views they open, so that one tab is on and its view is
 * shown. A touch or FocusTab() turns a button's IsOn on, which leads to OnTurnedOn(); that sets
 * focusViewNameKey and turns the other buttons off. The change of focusViewNameKey in turn calls
 * ShowView(), which switches the views. Buttons and views are thus driven by two observed values,
 * and new code should set those instead of activating panels directly.
 */
#include "game/ui/screens/shared/UITabView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/controls/EventTrigger.h"
#include "game/text/StringUtil.h"

#include <algorithm>
#include <stdexcept>

namespace land {

static const engine::Declares<UITabButton> declaredUITabButton("UITabButton", [](auto& type) {
  type.Field("onPanel", &UITabButton::onPanel);
  type.Field("offPanel", &UITabButton::offPanel);
  type.Field("uiEventTrigger", &UITabButton::uiEventTrigger);
});

static const engine::DeclaresRecord<UITabView::UITabContents> declaredUITabContents("UITabContents", [](auto& type) {
  using Tab = UITabView::UITabContents;
  type.Field("tabNameKey", &Tab::tabNameKey);
  type.Field("viewNameKey", &Tab::viewNameKey);
  type.Field("uiTabButton", &Tab::uiTabButton);
  type.Field("targetView", &Tab::targetView);
  type.Field("tabUIStringKey", &Tab::tabUIStringKey);
  type.Field("tabLabel", &Tab::tabLabel);
});

static const engine::Declares<UITabView> declaredUITabView("UITabView", [](auto& type) {
  type.Field("uiTabContentList", &UITabView::uiTabContentList);
});

void UITabButton::Awake() {
  IsOn.Subscribe([this](bool isOn) {
        onPanel->SetActive(isOn);
        offPanel->SetActive(!isOn);
      })
      .EndWith(this);
  // Handlers already on the trigger are removed, so the touch does only what is added here.
  uiEventTrigger->onClick.Clear();
  // A touch never turns a tab off; that happens when another tab is turned on.
  uiEventTrigger->onClick.Add([this] { SetOn(true); });
}

void UITabView::Start() {
  for (std::size_t place = 0; place < uiTabContentList.size(); place++) {
    const UITabContents& tab = uiTabContentList[place];
    // Without a key the label keeps its text, and tabLabel isn't used.
    if (!tab.tabUIStringKey.empty()) tab.tabLabel->text = StringUtil::GetUIString(tab.tabUIStringKey);
    tab.uiTabButton->SetOn(place == 0);
    tab.uiTabButton->IsOn
        .Subscribe([this, place](bool isOn) {
          // Turning off is ignored, because OnTurnedOn() itself turns the other tabs off and would
          // otherwise be called for each of them.
          if (isOn) OnTurnedOn(uiTabContentList[place]);
        })
        .EndWith(this);
  }
  focusViewNameKey.Subscribe([this](const std::string& viewName) { ShowView(viewName); }).EndWith(this);
}

void UITabView::OnTurnedOn(const UITabContents& tab) {
  focusViewNameKey = tab.viewNameKey;
  for (const UITabContents& other : uiTabContentList) {
    // The tab that was turned on gets SetOn(true) once more, so this relies on a repeated value
    // not calling the subscribers again.
    other.uiTabButton->SetOn(other.uiTabButton.Get() == tab.uiTabButton.Get());
  }
}

// Tabs may share a view name: each matching view is shown, but ChangeTab() gets the place of the
// first. For an unknown name all views are hidden and ChangeTab() isn't called.
void UITabView::ShowView(const std::string& viewName) {
  for (const UITabContents& tab : uiTabContentList) tab.targetView->SetActive(tab.viewNameKey == viewName);
  auto first = std::ranges::find(uiTabContentList, viewName, &UITabContents::viewNameKey);
  if (first != uiTabContentList.end()) ChangeTab(static_cast<int>(first - uiTabContentList.begin()));
}

// Searches by tabNameKey, not by the viewNameKey that ShowView() uses. From SetOn() on, it takes
// the same path as a touch.
void UITabView::FocusTab(std::string_view tabName) {
  auto tab = std::ranges::find(uiTabContentList, tabName, &UITabContents::tabNameKey);
  if (tab == uiTabContentList.end()) throw std::invalid_argument("There is no tab " + std::string(tabName));
  tab->uiTabButton->SetOn(true);
}

}  // namespace land
