/*
 * Makes both targets known to the engine by name; the class just holds them and does not check
 * their values.
 */
#include "game/ui/framework/components/effects/TargetSegmentController.h"

#include "engine/scene/Declare.h"

static const engine::Declares<TargetSegmentController> declaredTargetSegmentController(
    "TargetSegmentController", [](auto& type) {
      type.Field("targetSegmentA", &TargetSegmentController::targetSegmentA);
      type.Field("targetSegmentsB", &TargetSegmentController::targetSegmentsB);
    });
