/*
 * Keeps a position and a yaw of its own, eases them each frame towards a point beside the player,
 * and writes them to the object. ResetPosition() finds the player and jumps there; LateUpdate()
 * calls it again until there is a character to follow.
 */
#include "game/characters/displays/Lantern.h"

#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "engine/scene/Declare.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/CharacterBase.h"
#include "game/core/GameManager.h"
#include "game/world/effects/VFXGlow.h"

static const engine::Declares<Lantern> declaredLantern("Lantern");

static constexpr engine::Vector3 kLanternOffset(0.6f, 0.7f, 0.5f);

void Lantern::ResetPosition() {
  // Clears the old speeds, or the lantern would drift on after the jump.
  currentVelocity = {};
  currentAngleVelocity = 0;
  CharacterBase* player = GameManager::IsTownScene() ? AvatarManager::Instance().GetPlayerCharacter() : nullptr;
  character = player ? player->object : nullptr;
  if (!character) return;
  position = character->PointToWorld(kLanternOffset);
  yaw = character->Angles().y;
  object->SetPosition(position);
  object->SetRotation(character->Rotation());
}

void Lantern::LateUpdate() {
  constexpr float PositionSmoothTime = 0.4f, AngleSmoothTime = 0.3f;
  if (!GameManager::IsTownActive()) return;
  if (!character) return ResetPosition();
  float seconds = engine::Clock::DeltaTime();
  position =
      SmoothDamp(position, character->PointToWorld(kLanternOffset), currentVelocity, PositionSmoothTime, seconds);
  yaw = engine::SmoothDampAngle(yaw, character->Angles().y, currentAngleVelocity, AngleSmoothTime, seconds);
  object->SetPosition(position);
  object->SetAngles({0, yaw, 0});
}

void Lantern::ApplyLuminance(float, float glow) {
  for (VFXGlow* effect : object->GetComponents<VFXGlow>()) effect->UpdateRatio(glow);
  // When the glow returns, OnEnable() puts the lantern beside the player at once.
  object->SetActive(glow != 0);
}
