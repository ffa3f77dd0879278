/*
 * Measures the content and, only when that has changed, works out anew how far its right edge has
 * to move to reach the width of the view.
 */
#include "game/ui/framework/components/paging/TFactoryScrollView.h"

#include "engine/scene/Declare.h"
#include "engine/widgets/Panel.h"

static const engine::Declares<TFactoryScrollView, engine::ScrollView> declaredTFactoryScrollView("TFactoryScrollView");

engine::Bounds TFactoryScrollView::ContentBounds() {
  engine::Bounds content = ScrollView::ContentBounds();
  if (content == measured) return widened;
  measured = widened = content;
  engine::Rect view = GetPanel()->ClipArea();
  if (view.Center().x > 0 || content.Max().x >= view.width) return widened;
  float added = view.width - content.Max().x;
  // Shifting the centre and growing the half-width by the same amount leaves the left edge where
  // it is.
  widened.center.x += added / 2;
  widened.extents.x += added / 2;
  return widened;
}
