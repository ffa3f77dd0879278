#include "game/ui/screens/shared/WorldMarker.h"

#include "engine/scene/Declare.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/effects/icons/FloatingSign.h"

static const engine::Declares<WorldMarker, WidgetBase> declaredWorldMarker("WorldMarker");

void WorldMarker::Awake() {
  FloatingSign::ShowWhile(this, ViewIsDirty, [this] { return IsSeen(); });
}

bool WorldMarker::IsSeen() const { return FloatingSign::IsInView(true); }

bool WorldMarker::IsViewOpen(std::string_view widgetID) {
  return UIManager::Instance().GetCurrentState() == UIState::GUIView && WidgetManager::Instance().IsActive(widgetID);
}
