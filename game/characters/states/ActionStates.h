#pragma once

#include "game/characters/CharacterState.h"

#include <cstdint>
#include <string>

namespace engine {
class ParticleSystem;
class SceneObject;
}  // namespace engine
class Warp;

// States in which a character plays a short scene: with other characters, at doors, or with its clothes and tools.

// Plays one clip, then returns to idling.
class CharacterStateOneClip : public CharacterState {
 public:
  engine::Routine Run() override;

 protected:
  CharacterStateOneClip(E_CHARACTER_STATE id, const char* clip) : CharacterState(id), clip(clip) {}
  // Starts the clip and returns its length in seconds.
  virtual float Play();

  const char* const clip;
};

class CharacterStatePickUp final : public CharacterStateOneClip {
 public:
  CharacterStatePickUp() : CharacterStateOneClip(E_CHARACTER_STATE::PICK_UP, "pick01") {}
};

class CharacterStateStorage final : public CharacterStateOneClip {
 public:
  CharacterStateStorage() : CharacterStateOneClip(E_CHARACTER_STATE::STORAGE, "storage01") {}
};

// The character looks at its new clothes.
class CharacterStateChangePart final : public CharacterStateOneClip {
 public:
  CharacterStateChangePart() : CharacterStateOneClip(E_CHARACTER_STATE::CHANGE_PART, "change01") {}

 private:
  float Play() override;
};

// The character takes a tool into its hand. CharacterStateEquipRelease puts the tool away.
class CharacterStateEquip final : public CharacterStateOneClip {
 public:
  CharacterStateEquip() : CharacterStateOneClip(E_CHARACTER_STATE::EQUIP, "equip01") {}

 private:
  float Play() override;
};

class CharacterStateEquipRelease final : public CharacterStateOneClip {
 public:
  CharacterStateEquipRelease() : CharacterStateOneClip(E_CHARACTER_STATE::EQUIP_RELEASE, "chang01") {}

 private:
  float Play() override;
};

// The character cheers about a new level.
class CharacterStateLevelUp final : public CharacterStateOneClip {
 public:
  // `levelUpFxID` is the number of the effect that announced the level, or 0.
  explicit CharacterStateLevelUp(std::int64_t levelUpFxID = 0)
      : CharacterStateOneClip(E_CHARACTER_STATE::LEVEL_UP, "levelup01"), levelUpFxID(levelUpFxID) {}
  void Leave() override;

 private:
  float Play() override;

  std::int64_t levelUpFxID;
};

// The character hands something over. Half a second later, a world event makes the other character take it.
class CharacterStateGive final : public CharacterState {
 public:
  explicit CharacterStateGive(engine::Ref<engine::SceneObject> target)
      : CharacterState(E_CHARACTER_STATE::GIVE), target(target) {}
  engine::Routine Run() override;

 private:
  engine::Ref<engine::SceneObject> target;
};

class CharacterStateReceive final : public CharacterStateOneClip {
 public:
  explicit CharacterStateReceive(engine::Ref<engine::SceneObject> seller)
      : CharacterStateOneClip(E_CHARACTER_STATE::RECEIVE, "buy01"), seller(seller) {}
  void Leave() override;

 private:
  float Play() override;

  engine::Ref<engine::SceneObject> seller;
};

// The character stops and turns to `target`. With `animType` 1 it speaks, otherwise it listens.
class CharacterStateTalking final : public CharacterState {
 public:
  CharacterStateTalking(engine::Ref<CharacterBase> target, int animType)
      : CharacterState(E_CHARACTER_STATE::TALKING), target(target), animType(animType) {}
  void Enter() override;
  engine::Routine Run() override;

 private:
  engine::Ref<CharacterBase> target;
  int animType;
};

// The character reads a message until the dialogue is closed.
class CharacterStatePhoneAnswer final : public CharacterState {
 public:
  CharacterStatePhoneAnswer() : CharacterState(E_CHARACTER_STATE::PHONE_ANSWER) {}
  void Enter() override;
  void Leave() override;
  void Update() override;
};

// The character prays at the statue that the player has chosen.
class CharacterStateWorShipStatue final : public CharacterState {
 public:
  CharacterStateWorShipStatue() : CharacterState(E_CHARACTER_STATE::WORSHIP_STATUE) {}
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  engine::Ref<engine::ParticleSystem> _particleSystem;
};

// Plays any clip, either once or until the character's state is changed. The character cannot be talked to meanwhile.
class CharacterStatePlayAnim final : public CharacterState {
 public:
  CharacterStatePlayAnim(std::string animName, bool playOnce) : CharacterStatePlayAnim("", animName, playOnce) {}
  CharacterStatePlayAnim(std::string animSet, std::string animName, bool playOnce);
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  std::string animSet, animName;
  bool playOnce;
};

// The character goes straight into a warp, which takes the player to another place.
class CharacterStateEnterWarp final : public CharacterStateMoveBase {
 public:
  explicit CharacterStateEnterWarp(engine::Ref<Warp> warp)
      : CharacterStateMoveBase(E_CHARACTER_STATE::ENTER_WARP), warp(warp) {}
  void Enter() override;
  void Update() override;

 private:
  engine::Ref<Warp> warp;
  bool isRun = false;
  bool hasWarped_ = false;
};

class CharacterStateOpenDoor final : public CharacterStateMoveBase {
 public:
  CharacterStateOpenDoor() : CharacterStateMoveBase(E_CHARACTER_STATE::OPEN_DOOR) {}
  void Enter() override;
  void Leave() override;
  void Update() override;

 private:
  float idleTimer = 0;
};

// The hairdresser's state while the customer gets a new look. CharacterStateBeautyWait is the customer's state.
class CharacterStateHairCut final : public CharacterState {
 public:
  CharacterStateHairCut() : CharacterState(E_CHARACTER_STATE::HAIR_CUT) {}
  void Enter() override;
};

class CharacterStateBeautyWait final : public CharacterState {
 public:
  CharacterStateBeautyWait() : CharacterState(E_CHARACTER_STATE::BEAUTY_WAIT) {}
  void Enter() override;
};
