/*
 * Registers the marker classes and ties a marker's visibility to FloatingSign. Awake hands over
 * ViewIsDirty and a call to the virtual IsSeen, so a subclass changes the rule by overriding
 * IsSeen alone.
 */
#include "game/ui/screens/shared/WorldMarker.h"

#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/effects/icons/FloatingSign.h"

static const engine::Declares<WorldMarker, WidgetBase> declaredWorldMarker("WorldMarker");
static const engine::Declares<TipsMarker, WorldMarker> declaredTipsMarker("TipsMarker", [](auto& type) {
  type.Field("Deliverable", &TipsMarker::Deliverable);
  type.Field("Acceptable", &TipsMarker::Acceptable);
});

void WorldMarker::Awake() {
  FloatingSign::ShowWhile(this, ViewIsDirty, [this] { return IsSeen(); });
}

bool WorldMarker::IsSeen() const { return FloatingSign::IsInView(true); }

bool WorldMarker::IsViewOpen(std::string_view widgetID) {
  // Both must hold: a widget that is active while the UI is in another state does not count.
  return UIManager::Instance().GetCurrentState() == UIState::GUIView && WidgetManager::Instance().IsActive(widgetID);
}

void TipsMarker::ShowFace(bool isAcceptable) {
  Acceptable->SetActive(isAcceptable);
  Deliverable->SetActive(!isAcceptable);
}
