/*
 * Counts fixed steps while the mode is on and sends the character's position and angle to the
 * peers about every three seconds. Each message takes a fresh number from CharacterNetSync. If one
 * of the two components is missing, it logs an error and sends nothing.
 */
#include "game/characters/input/VrModeController.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/scene/Scene.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/net/requests/PeerRequests.h"

static const engine::Declares<VrModeController> declaredVrModeController("VrModeController");

void VrModeController::FixedUpdate() {
  constexpr float kMoveSyncInterval = 3;
  if (!_isVrMode) return;
  _timer += static_cast<float>(engine::Scenes::kFixedStep);
  if (_timer < kMoveSyncInterval) return;
  // Keeps the remainder instead of starting from 0, so that small overshoots do not add up.
  _timer -= kMoveSyncInterval;
  SendRouteTo();
}

void VrModeController::SetIsVrMode(bool on) {
  _isVrMode = on;
  _timer = 0;
  if (!on) SendRouteTo();
}

void VrModeController::SendRouteTo() {
  auto* character = GetComponent<CharacterBase>();
  auto* sync = GetComponent<CharacterNetSync>();
  if (!character || !sync) return engine::LogError(" _characterBase or _characterNetSync is null.");
  NetworkHelper::P2P::SendPositionMove(sync->NextSyncID(), character->currentPosition, character->currentAngle, 0,
                                       true);
}
