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

// Something that is done with a rod in the right hand.
class CharacterStateWithRod : public CharacterState {
 public:
  using CharacterState::CharacterState;

 protected:
  // Both give the seconds that the last clip takes.
  float PlayRod(std::string_view rodClip);
  float Play(std::string_view rodClip, std::string_view bodyClip);
  void PlaySound(std::string_view sound, float volume);
  // Turns to the camera with the fish, if there is one, in the left hand.
  void ShowCatch(FishBody* fish);
  void PutRodAway();
};

// Fishing in the river and the sea, step by step. The server has said beforehand what will be caught; the rod tells
// when the fish has bitten, and when it is out of the water.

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

// A cast that catches nothing.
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

// Waits a moment for the rod to say how it ends.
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

// The catch is held up. The player's stays there until the screen about it is closed.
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

// The fish has got away.
class CharacterStateFishingCancel final : public CharacterStateWithRod {
 public:
  CharacterStateFishingCancel() : CharacterStateWithRod(E_CHARACTER_STATE::FISHING_CANCEL) {}
  engine::Routine Run() override;
  void Leave() override;
};
