/*
 * Shows one tab of a row as selected. Select switches off the tab chosen last, switches on the new
 * one and stores its index. It touches no other tab, so the rest must already look unselected.
 */
#include "game/ui/framework/WidgetSideTab.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/controls/Button.h"
#include "game/foundation/Debug.h"

#include <string>

static const engine::DeclaresRecord<WidgetSideTab> tab("WidgetSideTab", [](auto& type) {
  type.Field("_tab", &WidgetSideTab::_tab);
  type.Field("_nonSelect", &WidgetSideTab::_nonSelect);
  type.Field("_selectBg", &WidgetSideTab::_selectBg);
  type.Field("_windowFrame", &WidgetSideTab::_windowFrame);
});

static const engine::DeclaresRecord<WidgetSideTabController> tabs("WidgetSideTabController", [](auto& type) {
  type.Field("_tabs", &WidgetSideTabController::_tabs);
});

int WidgetSideTab::TabNumber() const { return std::stoi(_tab->Name()); }

void WidgetSideTab::IsSelect(bool select) const {
  if (_selectBg) _selectBg->object->SetActive(select);
  if (_windowFrame) _windowFrame->SetActive(select);
  if (_nonSelect) _nonSelect->object->SetActive(!select);
}

void WidgetSideTabController::Select(int tabNumber) {
  // With an empty row each number is refused, so _tabs[0] is not read.
  if (tabNumber < 0 || tabNumber >= static_cast<int>(_tabs.size())) {
    DCon::LogError("Out Of Range List");
    return;
  }
  // Off comes before on, so that choosing the current tab again leaves it selected.
  _tabs[_currentSelectTabNumber].IsSelect(false);
  _tabs[tabNumber].IsSelect(true);
  _currentSelectTabNumber = tabNumber;
}
