#pragma once

#include "engine/math/Vector.h"
#include "game/characters/CharacterState.h"
#include "schema/design/Forward.h"

#include <optional>

namespace engine {
class SceneObject;
}
class FishBody;
class FishObject;

// Base of the states in which the character holds a rod in its right hand.
class CharacterStateWithRod : public CharacterState {
 public:
  using CharacterState::CharacterState;

 protected:
  // PlayRod() plays a clip of the rod and returns its length in seconds. Play() also plays a clip of the body, and
  // returns the length of the body's clip.
  float PlayRod(std::string_view rodClip);
  float Play(std::string_view rodClip, std::string_view bodyClip);
  void PlaySound(std::string_view sound, float volume);
  // Shows the catch to the camera, with the fish in the character's left hand. `fish` may be nullptr.
  void ShowCatch(FishBody* fish);
  void PutRodAway();
};

// The steps of fishing in rivers and the sea. The server has decided beforehand which fish will be caught. The rod
// tells when the fish has bitten and when it is out of the water.

class CharacterStateFishingCasting : public CharacterStateWithRod {
 public:
  CharacterStateFishingCasting(const engine::Vector3& corkTargetPos, std::int32_t targetFishRefID,
                               Kivra::Blueprint::FishHabitat habitat, engine::SceneObject* fishingSpotFX);
  engine::Routine Run() override;
  void Leave() override;

 private:
  engine::Vector3 corkTargetPos;
  std::int32_t targetFishRefID;
  Kivra::Blueprint::FishHabitat habitat;
  engine::Ref<engine::SceneObject> fishingSpotFX;
};

// A cast that catches no fish.
class CharacterStateFishingPseudoCasting final : public CharacterStateFishingCasting {
 public:
  CharacterStateFishingPseudoCasting(const engine::Vector3& corkTargetPos, Kivra::Blueprint::FishHabitat habitat,
                                     engine::SceneObject* fishingSpotFX)
      : CharacterStateFishingCasting(corkTargetPos, 0, habitat, fishingSpotFX) {
    ID = static_cast<int>(E_CHARACTER_STATE::FISHING_PSEUDO_CASTING);
  }
};

class CharacterStateFishingHold final : public CharacterStateWithRod {
 public:
  explicit CharacterStateFishingHold(engine::SceneObject* fishingSpotFX);
  void Enter() override { Play("fishhold01", "fish_hold01"); }
  void Update() override;
  void Leave() override;

 private:
  engine::Ref<engine::SceneObject> fishingSpotFX;
};

class CharacterStateFishingShake final : public CharacterStateWithRod {
 public:
  CharacterStateFishingShake() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_SHAKE) {}
  engine::Routine Run() override;
};

class CharacterStateFishingFight final : public CharacterStateWithRod {
 public:
  CharacterStateFishingFight() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_FIGHT) {}
  engine::Routine Run() override;
};

class CharacterStateFishingLooping final : public CharacterStateWithRod {
 public:
  CharacterStateFishingLooping() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_LOOPING) {}
  engine::Routine Run() override;
};

// Waits up to a second, until the rod decides whether the fish is caught.
class CharacterStateFishingLoopingTake final : public CharacterStateWithRod {
 public:
  CharacterStateFishingLoopingTake() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_LOOPING_TAKE) {}
  engine::Routine Run() override;
};

class CharacterStateFishingStrike final : public CharacterStateWithRod {
 public:
  explicit CharacterStateFishingStrike(FishObject* target);
  engine::Routine Run() override;

 private:
  engine::Ref<FishObject> target;
};

// The character holds up the catch. The player's character does so until the screen about the catch is closed.
class CharacterStateFishingNice final : public CharacterStateWithRod {
 public:
  explicit CharacterStateFishingNice(FishObject* target);
  void Enter() override;
  engine::Routine Run() override;
  void Leave() override;

 private:
  void RestoreZoom();

  engine::Ref<engine::SceneObject> targetParent;
  engine::Ref<FishObject> target;
  std::optional<float> zoomBefore_;
};

class CharacterStateFishingStorage final : public CharacterStateWithRod {
 public:
  CharacterStateFishingStorage() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_STORAGE) {}
  engine::Routine Run() override;
  void Leave() override;
};

// The fish has escaped.
class CharacterStateFishingCancel final : public CharacterStateWithRod {
 public:
  CharacterStateFishingCancel() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_CANCEL) {}
  engine::Routine Run() override;
  void Leave() override;
};
