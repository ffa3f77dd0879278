#pragma once

#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stream.h"
#include "engine/scene/Component.h"

#include <string>
#include <string_view>
#include <vector>

namespace engine {
class EventTrigger;
class Label;
}  // namespace engine

namespace land {

// A tab that looks different when it is on. A touch turns it on; only its UITabView turns it off again.
class UITabButton final : public engine::Component {
 public:
  void SetOn(bool isOn) { IsOn = isOn; }

  void Awake() override;

  engine::Ref<engine::SceneObject> onPanel, offPanel;
  engine::Ref<engine::EventTrigger> uiEventTrigger;
  engine::ReactiveValue<bool> IsOn;
};

// A row of tabs, of which one is on, and the views that they show. The first tab is on at the start.
class UITabView final : public engine::Component {
 public:
  struct UITabContents {
    std::string tabNameKey;
    std::string viewNameKey;  // tabs may share a view
    engine::Ref<UITabButton> uiTabButton;
    engine::Ref<engine::SceneObject> targetView;
    std::string tabUIStringKey;  // key of the caption; may be empty
    engine::Ref<engine::Label> tabLabel;
  };

  // When another view is shown, sends the index of the first tab that belongs to it.
  engine::Observable<int> OnTabChangedAsObservable() const { return onTabChangedSubject; }
  // Throws std::invalid_argument if no tab has that name.
  void FocusTab(std::string_view tabName);
  const std::vector<UITabContents>& GetUITabContentList() const { return uiTabContentList; }
  void ChangeTab(int index) { onTabChangedSubject.Send(index); }

  void Start() override;

  std::vector<UITabContents> uiTabContentList;

 private:
  void OnTurnedOn(const UITabContents& tab);
  void ShowView(const std::string& viewName);

  engine::ReactiveValue<std::string> focusViewNameKey;
  engine::Stream<int> onTabChangedSubject;
};

}  // namespace land
