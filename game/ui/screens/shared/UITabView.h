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

// A tab with two looks. A touch turns it on; only its view turns it off again.
class UITabButton final : public engine::Component {
 public:
  void SetOn(bool isOn) { IsOn = isOn; }

  void Awake() override;

  engine::Ref<engine::SceneObject> onPanel, offPanel;
  engine::Ref<engine::EventTrigger> uiEventTrigger;
  engine::ReactiveValue<bool> IsOn;
};

// A row of tabs of which one is on, and the views that they show. It begins with the first.
class UITabView final : public engine::Component {
 public:
  struct UITabContents {
    std::string tabNameKey;
    std::string viewNameKey;  // tabs may share a view
    engine::Ref<UITabButton> uiTabButton;
    engine::Ref<engine::SceneObject> targetView;
    std::string tabUIStringKey;  // of the caption, if it has one
    engine::Ref<engine::Label> tabLabel;
  };

  // Tells the place of the first tab that shows the view which has come up.
  engine::Observable<int> OnTabChangedAsObservable() const { return onTabChangedSubject; }
  // Throws for a name that no tab has.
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
