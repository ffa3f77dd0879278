#include "game/world/effects/VFXFadeOut.h"

#include "engine/platform/Log.h"

void VFXFadeOut::StartVFX(float) { engine::Pending("VFXFadeOut.StartVFX"); }
