#pragma once

#include "engine/platform/Log.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/scene/GOAction.h"

#include <memory>

class LemurGemController;

// Strikes one of the lemur's gems, as another player did. (The beginning of it: it ends at once.)
class CharacterStatePickaxeLemurGem final : public CharacterState {
 public:
  CharacterStatePickaxeLemurGem(std::weak_ptr<LemurGemController> /*gemCtrl*/, int /*hitCount*/, bool /*hitSuccess*/,
                                GOAction<>::Pointer afterActionHandler)
      : CharacterState(E_CHARACTER_STATE::PICK_UP), afterActionHandler(std::move(afterActionHandler)) {}

  void Enter() override { engine::Pending("CharacterStatePickaxeLemurGem"); }
  void Update() override { BackToIdle(); }
  void Leave() override {
    if (auto after = std::exchange(afterActionHandler, nullptr)) after->Do();
  }

 private:
  GOAction<>::Pointer afterActionHandler;
};
