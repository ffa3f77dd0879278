#include "game/world/objects/OverlayObject.h"

void OverlayObject::SetOverlayRenderMode(bool on) {
  overlayEnabled = on;
  // Restores the original layers first. Otherwise a second call would store the overlay's layer as the original one.
  if (on) GOHelper::DisableOverlayRendering(originalLayers);
  on ? OnEnterOverlayRenderMode() : OnLeaveOverlayRenderMode();
}

void OverlayObject::OnLeaveOverlayRenderMode() { GOHelper::DisableOverlayRendering(originalLayers); }
