/*
 * Gives FloatingSign a test that reads isOutdoor on each call, so a SetData that comes after Awake
 * still decides which view counts for the hand.
 */
#include "game/world/workshops/SpecialtyHandWidget.h"

#include "engine/scene/Declare.h"
#include "game/world/effects/icons/FloatingSign.h"

static const engine::Declares<SpecialtyHandWidget> declaredSpecialtyHandWidget("SpecialtyHandWidget");

void SpecialtyHandWidget::Awake() {
  drt = object->Find("Child");
  FloatingSign::ShowWhile(this, ViewIsDirty, [this] { return FloatingSign::IsInView(isOutdoor); });
}

void SpecialtyHandWidget::SetData(float height, bool outdoor, float width) {
  isOutdoor = outdoor;
  if (drt) drt->SetLocalPosition({width, height, 0});
}
