/*
 * Draws the joystick: the base is put where it is told, and the knob is offset from its middle by
 * the direction and length of a drag. Start has to run first, because it derives the drag length
 * that counts as full.
 */
#include "game/ui/screens/hud/JoyStickWidget.h"

#include "engine/platform/device/Screen.h"
#include "engine/scene/Declare.h"
#include "engine/scene/SceneObject.h"

#include <algorithm>

static const engine::Declares<JoyStickWidget, WidgetBase> declaredJoyStickWidget("JoyStickWidget", [](auto& type) {
  type.Field("thumbRange", &JoyStickWidget::thumbRange);
  type.Field("touchMoveRang", &JoyStickWidget::touchMoveRang);
  type.Field("thumb", &JoyStickWidget::thumb);
  type.Field("thumbBG", &JoyStickWidget::thumbBG);
});

void JoyStickWidget::Start() {
  thumb->SetLocalPosition({});
  // A screen of 1920 by 1080 gives min(192, 216), so 192 pixels.
  threshold =
      std::min(static_cast<float>(engine::Screen::Width()) / 10, static_cast<float>(engine::Screen::Height()) / 5);
}

void JoyStickWidget::SetStartPos(const engine::Vector3& position) { thumbBG->SetPosition(position); }

void JoyStickWidget::SetThumBgActive(bool active) { thumbBG->SetActive(active); }

void JoyStickWidget::SetThumbByDir(engine::Vector2 dir) {
  // A drag of almost no length has no direction, and a threshold of 0 can't be divided by.
  if (dir.SquareLength() < 1e-10f || threshold <= 0) return thumb->SetLocalPosition({});
  // With a range of 100 and a threshold of 192, a drag of 96 pixels moves the knob by 50, and one
  // of 400 by 100.
  engine::Vector2 place = dir.Normalized() * thumbRange * engine::Clamp01(dir.Length() / threshold);
  thumb->SetLocalPosition({place.x, place.y, thumb->LocalPosition().z});
}
