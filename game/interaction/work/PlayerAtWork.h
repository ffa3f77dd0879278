#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <cstdint>

class CharacterBase;
class UIStateBase;

// Controls the player's character and the camera while the character works. These functions do nothing if the character
// or the camera is missing.
namespace PlayerAtWork {

CharacterBase* Character();
// Equips the tool, unless the character holds it already.
void TakeTool(std::int32_t equipmentRefID);
void PutToolAway();

void AimCamera(const engine::Vector3& place);
// ZoomRate() returns 0 if there is no camera. SetZoomRate() ignores 0.
float ZoomRate();
void SetZoomRate(float rate);

// Call this if `state` waits for the answer to `request`. If none comes, resets the counts that the HUD shows and ends
// the state.
void LetGoUnanswered(const NetworkHelper::Context& request, const UIStateBase* state);

}  // namespace PlayerAtWork
