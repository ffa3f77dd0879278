#pragma once

#include "engine/math/Vector.h"
#include "game/net/requests/Context.h"

#include <cstdint>

class CharacterBase;
class UIStateBase;

// The player's character and the camera, while the one works and the other watches. Nothing happens without them.
namespace PlayerAtWork {

CharacterBase* Character();
// Unless it holds that one already.
void TakeTool(std::int32_t equipmentRefID);
void PutToolAway();

void AimCamera(const engine::Vector3& place);
// 0 without a camera; and that is not set.
float ZoomRate();
void SetZoomRate(float rate);

// For the request on whose answer a state waits. Without an answer what was shown of the work is taken back, and the
// player is free.
void LetGoUnanswered(const NetworkHelper::Context& request, const UIStateBase* state);

}  // namespace PlayerAtWork
