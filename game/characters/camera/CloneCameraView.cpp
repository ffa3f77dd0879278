/*
 * Copies the field of view of one camera to another in each late update, and does nothing while
 * either is unset.
 */
#include "game/characters/camera/CloneCameraView.h"

#include "engine/render/camera/Camera.h"
#include "engine/scene/Declare.h"

static const engine::Declares<CloneCameraView> declaredCloneCameraView("CloneCameraView", [](auto& d) {
  d.Field("source", &CloneCameraView::source);
  d.Field("target", &CloneCameraView::target);
});

void CloneCameraView::LateUpdate() {
  if (source && target) target->fieldOfView = source->fieldOfView;
}
