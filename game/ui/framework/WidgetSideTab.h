#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace engine {
class Button;
class Sprite;
}  // namespace engine

// One of the tabs at the side of a screen. The name of the tab's object is its number.
class WidgetSideTab {
 public:
  WidgetSideTab() = default;
  explicit WidgetSideTab(engine::SceneObject* tabObject) : _tab(tabObject) {}

  engine::SceneObject* Tab() const { return _tab.Get(); }
  engine::Button* NonSelect() const { return _nonSelect.Get(); }
  engine::Sprite* SelectBg() const { return _selectBg.Get(); }
  engine::SceneObject* WindowFrame() const { return _windowFrame.Get(); }
  // Throws std::invalid_argument if the name of the tab's object is not a number.
  int TabNumber() const;

  void IsSelect(bool select) const;

  engine::Ref<engine::SceneObject> _tab;
  engine::Ref<engine::Button> _nonSelect;  // selects the tab; hidden while the tab is selected
  engine::Ref<engine::Sprite> _selectBg;   // visible while the tab is selected, as is _windowFrame
  engine::Ref<engine::SceneObject> _windowFrame;
};

// A row of side tabs, of which one is selected.
class WidgetSideTabController {
 public:
  const std::vector<WidgetSideTab>& Tabs() const { return _tabs; }
  // `tabNumber` is the index in Tabs().
  void Select(int tabNumber);

  std::vector<WidgetSideTab> _tabs;

 private:
  int _currentSelectTabNumber = 0;
};
