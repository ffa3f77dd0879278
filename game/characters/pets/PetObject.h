#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/world/animals/CreatureObject.h"

class CharacterBase;
class PetShadow;
class TraitPetAnim;
class TraitPetHouse;

// A pet as it is seen: a creature with a shadow, signs over its head, and the effects of its errands.
class PetObject : public CreatureObject {
 public:
  // The tags of its states: what it does by itself, and what it was made to do.
  static constexpr int AtEase = 1, Busy = 2;

  // What its model says about its clips.
  TraitPetAnim& Clips() const;
  // Walks, runs and turns so many times as fast as the model says.
  void SetPace(float factor);
  // Of the field pet or the elf, or of the avatar that it accompanies.
  std::int64_t Number() const;

  engine::SceneObject* PlayFXOnHead(std::string_view name);
  // Nothing when the model has no place for it.
  engine::SceneObject* PlayFX(std::string_view name);
  // Of the two signs only one is shown: having something comes before being hungry.
  void PlayActionAvailableFX();
  void PlayHungryFX();
  void PlayItemStartFX() { itemStartFX = PlayFX("PET_FX_AbilityToUse01"); }
  void PlayItemTrailFX() { itemTrailFX = PlayFX("PET_FX_Trail01"); }
  engine::SceneObject* PlayProductCompletedFX() { return PlayFX("PET_FX_Power01"); }
  void StopActionAvailableFX() { Shrink(actionAvailableFX); }
  void StopHungryFX() { Shrink(hugryFX); }
  void StopItemStartFX() { Shrink(itemStartFX); }
  void StopItemTrailFX() { Shrink(itemTrailFX); }
  // Takes the signs of the player's pet away, and sees to it that they come when they are due.
  virtual void UpdateFX() {}

  void SetStateProductTimeSkip();
  void AttachToSpine();
  void ReleaseFromSpine();

  void Start() override;

  engine::Ref<engine::SceneObject> actionAvailableFX, itemStartFX, itemTrailFX, hugryFX;

 protected:
  virtual engine::SceneObject* MakeSign(std::string_view name) { return PlayFXOnHead(name); }
  void StopSigns();
  void ScheduleSigns(engine::DateTime readyAt, engine::DateTime hungryAt, std::function<bool()> canGrow);

 private:
  static void Shrink(engine::Ref<engine::SceneObject>& effect);
  PetShadow& Shadow() const;
};

// Strolls around one spot of the town, and has a word for the player.
class BrandPetObject final : public PetObject {
 public:
  void SetStandardPos(float x, float y) { startPos = {x, y}; }
  // A free place in the square of that side around its spot, or else the spot itself.
  engine::Vector2 FindNextPos(float distance) const;
  // Where the player has built on its spot, it takes another one nearby.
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

// Lives at its house.
class FieldPetObject final : public PetObject {
 public:
  void SetExitAnimClip(std::string clip) { ExitClip = std::move(clip); }
  void ClearExitAnimClip() { ExitClip.clear(); }
  // What is missing stands in the log.
  TraitPetHouse* GetTraitPetHouse() const;
  engine::SceneObject* GetSocketInPetHouse(std::string_view socketName) const;

  void SetStateIdle();
  void SetStateEat(std::int32_t foodRefID);
  void UpdateFX() override;
  void PlayFullFX() { PlayFXOnHead("PET_FX_Full01"); }
  void PlayTamingFX() { PlayFXOnHead("PET_FX_SocialCare01"); }
  void OnEnterOverlayRenderMode() override;

  std::string ExitClip;  // with which it gets out of its present pose
};

// Walks the ways of its avatar.
class MyPetObject final : public PetObject {
 public:
  void Update() override;
  void UpdateFX() override;
  void SetStateFollow();
  void SetStateEat(std::int32_t foodRefID);

 private:
  engine::SceneObject* MakeSign(std::string_view name) override;
  // A sign straight over its head would hide whom it follows, or the name.
  void KeepSignsAside();

  float side_ = 1, aside_ = 0;  // of the picture: to the right is 1
};
