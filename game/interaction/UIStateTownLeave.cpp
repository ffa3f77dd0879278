/*
 * Applies the touch limits on entry, then calls engine::Pending().
 */
#include "game/interaction/UIStateTownLeave.h"

#include "engine/platform/Log.h"

void UIStateTownLeave::Enter() {
  UIStateBase::Enter();
  engine::Pending("UIStateTownLeave.Enter");
}
