#include "game/characters/camera/PlayerCamera.h"

#include "engine/platform/Log.h"
#include "engine/scene/Declare.h"

static const engine::Declares<PlayerCamera> declaredPlayerCamera("PlayerCamera");

void PlayerCamera::TouchMoveDelta(const engine::Vector3&, const engine::Vector3&) {
  engine::Pending("PlayerCamera.TouchMoveDelta");
}
