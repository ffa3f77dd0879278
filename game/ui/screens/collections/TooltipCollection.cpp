/*
 * Fills a tooltip with a name and a collected or uncollected state. UpdateView stores both before
 * it calls Open, because OnUpdateView reads them from the members.
 */
#include "game/ui/screens/collections/TooltipCollection.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Widget.h"
#include "game/text/StringUtil.h"

#include <utility>

static const engine::Declares<TooltipCollection, WidgetBaseEx> declaredTooltipCollection("TooltipCollection");

void TooltipCollection::UpdateView(engine::SceneObject* newTarget, std::string newTitle, bool collected) {
  title = std::move(newTitle);
  isCollected = collected;
  Open(newTarget);
}

void TooltipCollection::OnUpdateView() {
  if (!target) return Hide();
  Write("Title", title);
  Write("State", StringUtil::GetUIString(isCollected ? "collection_done" : "collection_undone"));
  // Measured after the texts are written, since they may change the frame.
  engine::Vector2 size = viewTransform->At<engine::Widget>("Frame")->Size();
  PlaceBesideTarget(static_cast<int>(size.x), static_cast<int>(size.y));
}
