/*
 * Carries out a change of sky: a state with no fade time applies its look on entry, and others
 * blend a little further at each update. SkyStateManager must have handed over the controller and
 * the previous state before Enter runs.
 */
#include "game/world/sky/SkyState.h"

#include "game/services/SoundManager.h"
#include "game/world/sky/EnvironmentController.h"

#include <algorithm>

SkyState::SkyState(E_SKY_STATE state, float variationTime)
    : StateBaseEx(static_cast<int>(state)), variationTime_(variationTime) {}

void SkyState::Enter() {
  if (!controller || !controller->dynamicSkyEnabled) return;
  if (variationTime_ == 0) {
    controller->ApplyEnvironment(State());
  } else if (LastState != E_SKY_STATE::None) {
    controller->BlendEnvironment(LastState, State(), 0);  // weight 0 also changes the wind
  }
}

void SkyState::Update() {
  if (!controller || !controller->dynamicSkyEnabled || variationTime_ == 0) return;
  if (LastState == E_SKY_STATE::None) {
    LastState = State();
    variationTime_ = 0;
    return;
  }
  // After 5 of 20 seconds the weight is 0.25. The limit makes the last step land exactly on 1.
  float weight = std::min(StateTime() / variationTime_, 1.0f);
  controller->BlendEnvironment(LastState, State(), weight);
  if (weight < 1) return;
  // Ends the blending, so the sound is also updated just once per fade.
  variationTime_ = 0;
  SoundManager::Instance().ApplyFXSound();
}

void SkyStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool) {
  if (auto* sky = dynamic_cast<SkyState*>(state.get())) {
    sky->controller = skyController_;
    sky->LastState = std::exchange(lastState_, sky->State());
  }
}
