#pragma once

#include "game/characters/states/FishingStates.h"
#include "game/foundation/Action.h"

class PondFishObject;

// Base of the states for fishing at the pond. The player fishes with the reel. A visitor's fishing is replayed from
// messages.
class CharacterStatePondFishing : public CharacterStateWithRod {
 public:
  // Calls `leaveHandler` in any case, because the replay of a visitor's actions waits for it.
  void Leave() override;

 protected:
  explicit CharacterStatePondFishing(E_CHARACTER_STATE id, Core::Action<> leaveHandler = {})
      : CharacterStateWithRod(id), leaveHandler(std::move(leaveHandler)) {}

  void TakeRod();
  void TakeRodUnlessHolding();
  void DropCork(const engine::Vector3& position);
  // Plays both clips from the next frame on, and stays in this state until it is changed.
  engine::Routine Keep(const char* rodClip, const char* bodyClip);

 private:
  Core::Action<> leaveHandler;
};

class CharacterStatePondFishingCast : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingCast() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CAST) {}
  engine::Routine Run() override;

 protected:
  explicit CharacterStatePondFishingCast(Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CAST, std::move(leaveHandler)) {}
  virtual void OnCast() {}
};

class CharacterStatePondFishingCastSync final : public CharacterStatePondFishingCast {
 public:
  CharacterStatePondFishingCastSync(const engine::Vector3& corkPos, Core::Action<> leaveHandler)
      : CharacterStatePondFishingCast(std::move(leaveHandler)), corkPos(corkPos) {}

 private:
  void OnCast() override { DropCork(corkPos); }

  engine::Vector3 corkPos;
};

class CharacterStatePondFishingHold final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingHold() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_HOLD) {}
  engine::Routine Run() override { return Keep("fishhold01", "fish_hold01"); }
};

// State of a visitor who was already fishing when the player came.
class CharacterStatePondFishingHoldSync final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingHoldSync(const engine::Vector3& corkPos, Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_HOLD, std::move(leaveHandler)), corkPos(corkPos) {}
  engine::Routine Run() override;

 private:
  engine::Vector3 corkPos;
};

class CharacterStatePondFishingRelease final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingRelease() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_RELEASE) {}
  void Enter() override { TakeRodUnlessHolding(); }
  engine::Routine Run() override { return Keep("fishrelease01", "fish_release01"); }
};

class CharacterStatePondFishingPull final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingPull() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_PULL) {}
  void Enter() override { TakeRodUnlessHolding(); }
  engine::Routine Run() override { return Keep("fishlooping01", "fish_looping01"); }
};

class CharacterStatePondFishingCancel final : public CharacterStatePondFishing {
 public:
  explicit CharacterStatePondFishingCancel(Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CANCEL, std::move(leaveHandler)) {}
  engine::Routine Run() override;
  void Leave() override;
};

// Calls `endAnimHandler` after the clips. The state lasts until that handler or other code changes it.
class CharacterStatePondFishingCatch final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingCatch(std::int32_t fishRefID, std::int32_t fishSize, const engine::Vector3& fishingSpotPos,
                                 Core::Action<> endAnimHandler, Core::Action<> leaveHandler);
  CharacterStatePondFishingCatch(std::int32_t fishRefID, std::int32_t fishSize, Core::Action<> endAnimHandler,
                                 Core::Action<> leaveHandler)
      : CharacterStatePondFishingCatch(fishRefID, fishSize, {}, std::move(endAnimHandler), std::move(leaveHandler)) {}
  void Enter() override;
  engine::Routine Run() override;
  void Leave() override;
  void StopPondFishing() { PutRodAway(); }

 private:
  void Announce();

  std::int32_t fishRefID, fishSize;  // `fishSize` is in grams
  engine::Vector3 fishingSpotPos;
  Core::Action<> endAnimHandler;
};

class CharacterStatePondFishingNice final : public CharacterStatePondFishing {
 public:
  explicit CharacterStatePondFishingNice(PondFishObject* target);
  void Enter() override;
  void Update() override;
  void Leave() override;

 private:
  engine::Ref<PondFishObject> target;
};
