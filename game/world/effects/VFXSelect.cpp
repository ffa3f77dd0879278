#include "game/world/effects/VFXSelect.h"

#include "engine/platform/Log.h"

void VFXSelect::Play() { engine::Pending("VFXSelect.Play"); }
void VFXSelect::PlayOnce() { engine::Pending("VFXSelect.PlayOnce"); }
void VFXSelect::DeselectTargetFX() { engine::Pending("VFXSelect.DeselectTargetFX"); }
