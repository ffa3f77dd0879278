/*
 * Adds up frame times and shows the sum as the fill of a sprite, starting empty at each showing.
 */
#include "game/ui/framework/manager/LongPressWidget.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Sprite.h"

static const engine::Declares<LongPressWidget> declaredLongPressWidget("LongPressWidget");

static constexpr float kSecondsToFill = 0.3f;

void LongPressWidget::Awake() {
  // The path must match the object's name exactly, odd spelling included.
  engine::SceneObject* ring = object->Find("Child/ForeGounnd");
  foreground = ring ? ring->GetComponent<engine::Sprite>() : nullptr;
  OnShow();
}

void LongPressWidget::OnShow() {
  startTime = 0;
  if (foreground) foreground->fillAmount = 0;
}

void LongPressWidget::Update() {
  WidgetBase::Update();
  startTime += engine::Clock::DeltaTime();
  // After 0.15 seconds the fill is 0.5.
  if (foreground) foreground->fillAmount = startTime / kSecondsToFill;
}
