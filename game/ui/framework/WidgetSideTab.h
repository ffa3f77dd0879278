#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"

#include <vector>

namespace engine {
class Button;
class Sprite;
}  // namespace engine

// One of the tabs at the side of a screen. The tab's object is named with its number.
class WidgetSideTab {
 public:
  WidgetSideTab() = default;
  explicit WidgetSideTab(engine::SceneObject* tabObject) : _tab(tabObject) {}

  engine::SceneObject* Tab() const { return _tab.Get(); }
  engine::Button* NonSelect() const { return _nonSelect.Get(); }
  engine::Sprite* SelectBg() const { return _selectBg.Get(); }
  engine::SceneObject* WindowFrame() const { return _windowFrame.Get(); }
  // Throws std::invalid_argument when the tab's name is no number.
  int TabNumber() const;

  void IsSelect(bool select) const;

  engine::Ref<engine::SceneObject> _tab;
  engine::Ref<engine::Button> _nonSelect;  // selects it; hidden while it is selected
  engine::Ref<engine::Sprite> _selectBg;   // these two are seen while it is selected
  engine::Ref<engine::SceneObject> _windowFrame;
};

// A row of side tabs, of which one is selected.
class WidgetSideTabController {
 public:
  const std::vector<WidgetSideTab>& Tabs() const { return _tabs; }
  // By its place in the row.
  void Select(int tabNumber);

  std::vector<WidgetSideTab> _tabs;

 private:
  int _currentSelectTabNumber = 0;
};
