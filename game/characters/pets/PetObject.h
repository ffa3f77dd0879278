#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/animals/CreatureObject.h"

class CharacterBase;
class PetShadow;
class TraitPetAnim;
class TraitPetHouse;

// A pet's model, with its shadow, the signs over its head and the effects of its actions.
class PetObject : public CreatureObject {
 public:
  // Tags of the pet's states: AtEase if the pet begins the state by itself, Busy if it was started for the pet.
  static constexpr int AtEase = 1, Busy = 2;

  // The pet's clips and speeds, as set in its model.
  TraitPetAnim& Clips() const;
  // Sets the speed at which the pet walks, runs and turns, as a multiple of the model's own speed.
  void SetPace(float factor);
  // Returns the number of the field pet or elf, or the id of the avatar that the pet accompanies.
  std::int64_t Number() const;

  engine::SceneObject* PlayFXOnHead(std::string_view name);
  // Returns nullptr if the model has no place for this effect.
  engine::SceneObject* PlayFX(std::string_view name);
  // Only one of the two signs is shown. The one for something to collect replaces the one for hunger.
  void PlayActionAvailableFX();
  void PlayHungryFX();
  void PlayItemStartFX() { itemStartFX = PlayFX("PET_FX_AbilityToUse01"); }
  void PlayItemTrailFX() { itemTrailFX = PlayFX("PET_FX_Trail01"); }
  engine::SceneObject* PlayProductCompletedFX() { return PlayFX("PET_FX_Power01"); }
  void StopActionAvailableFX() { Shrink(actionAvailableFX); }
  void StopHungryFX() { Shrink(hugryFX); }
  void StopItemStartFX() { Shrink(itemStartFX); }
  void StopItemTrailFX() { Shrink(itemTrailFX); }
  // Removes the signs over a pet of the player, and schedules the next ones if there are any.
  virtual void UpdateFX() {}

  void SetStateProductTimeSkip();
  void AttachToSpine();
  void ReleaseFromSpine();

  void Start() override;

  engine::Ref<engine::SceneObject> actionAvailableFX, itemStartFX, itemTrailFX, hugryFX;

 protected:
  void StopSigns();
  void ScheduleSigns(engine::DateTime readyAt, engine::DateTime hungryAt, std::function<bool()> canGrow);

 private:
  static void Shrink(engine::Ref<engine::SceneObject>& effect);
  PetShadow& Shadow() const;
};

// A brand's pet. It walks around one spot of the town, and talks to the player.
class BrandPetObject final : public PetObject {
 public:
  void SetStandardPos(float x, float y) { startPos = {x, y}; }
  // Returns a random place in a square around the pet's spot, or the spot itself if that place is not free. `distance`
  // is the side of the square.
  engine::Vector2 FindNextPos(float distance) const;
  // Chooses another spot if something was built on the pet's spot.
  void LeaveBuiltSpot();
  void SetStateWalk();
  void SetStateTalk();

  void Start() override;
  void Update() override;

  engine::Vector2 startPos;
};

class ElfPetObject final : public PetObject {
 public:
  void UpdateFX() override;
  void SetStateFollow(engine::Ref<CharacterBase> character);
  void SetStateEat(std::int32_t foodRefID, engine::Ref<CharacterBase> character);
};

// A pet that lives at its house.
class FieldPetObject final : public PetObject {
 public:
  void SetExitAnimClip(std::string clip) { ExitClip = std::move(clip); }
  void ClearExitAnimClip() { ExitClip.clear(); }
  // Both log an error if the house or its component is missing.
  TraitPetHouse* GetTraitPetHouse() const;
  engine::SceneObject* GetSocketInPetHouse(std::string_view socketName) const;

  void SetStateIdle();
  void SetStateEat(std::int32_t foodRefID);
  void UpdateFX() override;
  void PlayFullFX() { PlayFXOnHead("PET_FX_Full01"); }
  void PlayTamingFX() { PlayFXOnHead("PET_FX_SocialCare01"); }
  void OnEnterOverlayRenderMode() override;

  std::string ExitClip;  // the clip with which the pet leaves its present pose
};

// A pet that follows the paths of its avatar.
class MyPetObject final : public PetObject {
 public:
  void UpdateFX() override;
  void SetStateFollow();
  void SetStateEat(std::int32_t foodRefID);
};
