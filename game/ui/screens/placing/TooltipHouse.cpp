/*
 * Counts the shown prosperity from its old value to the current one, frame by frame. The closing
 * time of TimedTooltip runs only once both values are equal.
 */
#include "game/ui/screens/placing/TooltipHouse.h"

#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "engine/widgets/Label.h"
#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/text/NumberExtensions.h"

#include <algorithm>
#include <cmath>

static const engine::Declares<TooltipHouse, TimedTooltip> declaredTooltipHouse("TooltipHouse");

void TooltipHouse::UpdateView(std::int32_t before) {
  beforePoint = before;
  Open();
}

void TooltipHouse::OnUpdateView() {
  afterPoint = Me().Prosperity;
  ShowPoint();
}

void TooltipHouse::OnUpdateState() {
  beforePoint == afterPoint ? TimedTooltip::OnUpdateState() : UpdatePoint(afterPoint);
}

void TooltipHouse::UpdatePoint(std::int32_t targetPoint) {
  // Counting up is faster the more points are missing. Counting down has only two speeds.
  double way = targetPoint - beforePoint, length = std::abs(way);
  // A way of 60 gives 6 * 50 = 300 points per second, and 1000 gives 10 * 500 = 5000. Downwards,
  // max() yields 1, so the speed is 50 or 500.
  double perSecond = length < 100 ? std::max(way / 10, 1.0) * 50 : std::max(way / 100, 1.0) * 500;
  double step = perSecond * engine::Clock::DeltaTime();
  // Landing exactly on the target makes the comparison in OnUpdateState() true.
  beforePoint = step >= length ? targetPoint : beforePoint + std::copysign(step, way);
  ShowPoint();
}

void TooltipHouse::ShowPoint() {
  viewTransform->At<engine::Label>("Point/Label")->text = ToNumberString(static_cast<std::int64_t>(beforePoint));
}
