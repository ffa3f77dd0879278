/*
 * Animates a pet's eyes by shifting the texture of their material. Changes of state go through
 * UpdateEyeState: it stops the running routine, then leaves the eyes alone, shows them closed, or
 * starts Blink, which loops until it is stopped. OnEnable passes the stored state through it
 * again.
 */
#include "game/characters/pets/PetEye.h"

#include "engine/math/Random.h"
#include "engine/render/materials/Material.h"
#include "engine/render/renderers/Renderer.h"
#include "engine/scene/Declare.h"

static const engine::Declares<PetEye> declaredPetEye("PetEye", [](auto& type) {
  type.Field("eyes", &PetEye::eyes);
  type.Operation("SetBlink", &PetEye::SetBlink);
  type.Operation("SetClosed", &PetEye::SetClosed);
});

void PetEye::UpdateEyeState(EyeState newState) {
  constexpr int kClosed = 2;
  state = newState;
  // Without this, an older Blink would go on beside the new one and both would advance the same
  // eyeIndex.
  StopAllRoutines();
  if (state == EyeState::None) return;
  eyeIndex = kClosed;
  if (state == EyeState::Closed) return ShowEyes();
  if (IsEnabled() && object->IsActive()) StartRoutine(Blink());
}

void PetEye::SetBlink() {
  // A repeated event must not restart the routine, because each restart begins with closed eyes.
  if (state != EyeState::Blink) UpdateEyeState(EyeState::Blink);
}

void PetEye::SetClosed() {
  if (state != EyeState::Closed) UpdateEyeState(EyeState::Closed);
}

void PetEye::ShowEyes() {
  if (auto material = eyes ? eyes->Material() : nullptr) {
    // Neighbouring pictures are 0.25 of the texture apart: index 0 gives the offset 1, index 1
    // gives 0.75 and index 2 gives 0.5.
    material->SetTextureOffset("_MainTex", {0, 1 - 0.25f * static_cast<float>(eyeIndex)});
  }
}

engine::Routine PetEye::Blink() {
  // UpdateEyeState has set the index to 2, so the order is 2, 0, 1, 2: closed for 0.06 s, open for
  // 2 to 4 s, half closed for 0.06 s, closed again.
  for (;; eyeIndex = (eyeIndex + 1) % 3) {
    ShowEyes();
    co_yield engine::WaitForSeconds(eyeIndex == 0 ? engine::RandomRange(2.0f, 4.0f) : 0.06f);
  }
}
