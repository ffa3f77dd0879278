/*
 * Ties each state to its character, records which state comes next, and times the player's
 * footsteps to the walking and running clips. The manager gives a CharacterState its owner through
 * Setup(), and the helpers here use that owner without a test, so they must not run earlier.
 * OnChangeState() notes the id of the incoming state, which IsOwnerGoing() compares with INVALID.
 * A moving state calls StartGait() first, then passes each frame's time to the sound functions,
 * which share the walk clock.
 */
#include "game/characters/CharacterState.h"

#include "game/characters/CharacterBase.h"
#include "game/characters/states/BasicStates.h"
#include "game/data/log/EventLogNames.h"
#include "game/services/SoundManager.h"
#include "game/services/log/EventLogManager.h"

#include <algorithm>
#include <cmath>

namespace {

struct Footstep {
  GridAttributes ground;
  std::string_view sound;
  float walking, running;  // volumes
};
constexpr Footstep kFootsteps[] = {{GridAttributes::MatGround, "3D-Step-Stone", 0.4f, 0.6f},
                                   {GridAttributes::MatConcreate, "3D-Step-Stone", 0.4f, 0.4f},
                                   {GridAttributes::MatSand, "3D-Step-Sand", 0.4f, 0.4f},
                                   {GridAttributes::MatGrass, "3D-Step-Grass", 0.2f, 0.2f},
                                   {GridAttributes::MatWater, "3D-Step-Water", 0.4f, 0.4f}};
constexpr Footstep kAnyFootstep{GridAttributes::None, "3D-Walk", 0.5f, 0.5f};
// Seconds into the clip at which a foot comes down.
constexpr float kWalkFootfalls[] = {0.1333f, 0.4333f}, kRunFootfalls[] = {0.2333f, 0.5333f};

const Footstep& FootstepOn(const Grid& cell) {
  // A laid floor tile hides the material below it: a tile on grass sounds like stone. Ground
  // without a row in the table gets the general step.
  auto ground = cell.TestOccupant(GridOccupants::FloorTile) ? GridAttributes::MatGround : cell.MatrialAttribute();
  auto found = std::ranges::find(kFootsteps, ground, &Footstep::ground);
  return found != std::end(kFootsteps) ? *found : kAnyFootstep;
}

}  // namespace

void CharacterState::Setup(CharacterBase* owner, bool isReset) {
  character = owner;
  reset = isReset;
}

void CharacterState::BackToIdle() { character->ChangeState(std::make_shared<CharacterStateIdle>()); }

bool CharacterState::IsOwnerGoing() const {
  return character->stateManager.NextStateID() == E_CHARACTER_STATE::INVALID;
}

bool CharacterStateMoveBase::between(float value, float a, float b, float length) {
  // The end is excluded, so a footfall exactly at `b` counts in the next frame and not twice. If a
  // 0.6 second clip wraps from 0.40 to 0.02, the range runs from 0.40 to 0.62 and contains the
  // footfall at 0.4333.
  return a <= value && value < (b < a ? b + length : b);
}

void CharacterStateMoveBase::PlayWalkSound(float deltaTime, bool forced) { PlayFootsteps(deltaTime, false, forced); }
void CharacterStateMoveBase::PlayRunSound(float deltaTime) { PlayFootsteps(deltaTime, true, false); }

void CharacterStateMoveBase::PlayFootsteps(float deltaTime, bool running, bool forced) {
  if (!character->IsPlayer()) return;
  walkTime += deltaTime;
  // Before StartGait() has set a length, the phase stays 0 and no footfall is passed, so only a
  // forced step can sound.
  float phase = walkLength > 0 ? std::fmod(walkTime, walkLength) : 0;
  float before = std::exchange(lastWalkTime, phase);
  auto isPassed = [&](float footfall) { return between(footfall, before, phase, walkLength); };
  if (!forced && std::ranges::none_of(running ? kRunFootfalls : kWalkFootfalls, isPassed)) return;
  // Comes after the clock has moved on, so steps stay in time with the clip while the character
  // has no grid cell.
  if (!character->currentGrid) return;
  const Footstep& step = FootstepOn(*character->currentGrid);
  SoundManager::Instance().PlayPosition(-1, step.sound, running ? step.running : step.walking, false,
                                        character->object->Position());
}

void CharacterStateMoveBase::StartGait(std::string_view clip, bool resetClip) {
  walkLength = character->ChangeCharacterAnimation(clip, resetClip);
  walkTime = lastWalkTime = 0;
}

void CharacterStateManager::OnChangeState(const std::shared_ptr<StateBase>&, const std::shared_ptr<StateBase>& next) {
  const StateBase& state = *next;
  nextStateID_ = static_cast<E_CHARACTER_STATE>(state.ID);
  if (character.IsPlayer()) {
    EventLogManager::Instance().SetSceneData(EventKeys::PlayerState, engine::ReadableName(typeid(state)));
  }
}

void CharacterStateManager::ReleaseState() {
  StateManager::ReleaseState();
  nextStateID_ = E_CHARACTER_STATE::INVALID;
}

void CharacterStateManager::OnSetupState(const std::shared_ptr<StateBase>& state, bool reset) {
  // A state of another class is skipped and gets no owner.
  if (auto* own = dynamic_cast<CharacterState*>(state.get())) own->Setup(&character, reset);
}
