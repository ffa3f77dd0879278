#include "game/world/objects/OverlayObject.h"

void OverlayObject::SetOverlayRenderMode(bool on) {
  overlayEnabled = on;
  // Lifted twice, it would take the overlay for the layer that it came from.
  if (on) GOHelper::DisableOverlayRendering(originalLayers);
  on ? OnEnterOverlayRenderMode() : OnLeaveOverlayRenderMode();
}

void OverlayObject::OnLeaveOverlayRenderMode() { GOHelper::DisableOverlayRendering(originalLayers); }
