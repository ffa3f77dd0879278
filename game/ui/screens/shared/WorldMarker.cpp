#include "game/ui/screens/shared/WorldMarker.h"

#include "engine/scene/Declare.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/effects/icons/UIPropTweenShowHide.h"

static const engine::Declares<WorldMarker, WidgetBase> declaredWorldMarker("WorldMarker");

void WorldMarker::Awake() {
  auto soil = [this] { ViewIsDirty = true; };
  UIManager::Instance().State.Subscribe(soil).EndWith(this);
  WorldEventManager::Instance().OnScenePrepareAsObservable().Subscribe(soil).EndWith(this);
  ViewIsDirty.SampleFrame()
      .Where([](bool isDirty) { return isDirty; })
      .Subscribe([this] {
        ViewIsDirty = false;
        GetComponent<UIPropTweenShowHide>()->UpdateVisibility(IsSeen());
      })
      .EndWith(this);
}

bool WorldMarker::IsSeen() const {
  return DataManager::Instance().IsOutdoor() && UIManager::Instance().GetCurrentState() != UIState::BirdsEyeView;
}

bool WorldMarker::IsViewOpen(std::string_view widgetID) {
  return UIManager::Instance().GetCurrentState() == UIState::GUIView && WidgetManager::Instance().IsActive(widgetID);
}
