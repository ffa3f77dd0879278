#pragma once

#include "engine/math/Vector.h"
#include "engine/platform/Log.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/Action.h"

#include <cstdint>

// Fishing at the pond, as far as visitors are seen doing it. (The beginning of it: each step ends at once.)
class CharacterStatePondFishing : public CharacterState {
 public:
  void Enter() override { engine::Pending("CharacterStatePondFishing"); }
  void Update() override { BackToIdle(); }
  void Leave() override {
    if (auto left = std::exchange(leaveHandler, nullptr)) left();
  }

 protected:
  explicit CharacterStatePondFishing(E_CHARACTER_STATE id, Core::Action<> leaveHandler = {})
      : CharacterState(id), leaveHandler(std::move(leaveHandler)) {}

 private:
  Core::Action<> leaveHandler;
};

class CharacterStatePondFishingCastSync final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingCastSync(const engine::Vector3& /*corkPos*/, Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CAST, std::move(leaveHandler)) {}
};

class CharacterStatePondFishingHoldSync final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingHoldSync(const engine::Vector3& /*corkPos*/, Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_HOLD, std::move(leaveHandler)) {}
};

class CharacterStatePondFishingRelease final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingRelease() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_RELEASE) {}
};

class CharacterStatePondFishingPull final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingPull() : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_PULL) {}
};

class CharacterStatePondFishingCancel final : public CharacterStatePondFishing {
 public:
  explicit CharacterStatePondFishingCancel(Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CANCEL, std::move(leaveHandler)) {}
};

class CharacterStatePondFishingCatch final : public CharacterStatePondFishing {
 public:
  CharacterStatePondFishingCatch(std::int32_t /*fishRefID*/, std::int32_t /*fishSize*/,
                                 Core::Action<> /*endAnimHandler*/, Core::Action<> leaveHandler)
      : CharacterStatePondFishing(E_CHARACTER_STATE::POND_FISHING_CATCH, std::move(leaveHandler)) {}
};
