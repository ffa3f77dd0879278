#pragma once

#include "game/characters/states/PostureStates.h"

#include <string>

class TraitPropFXActorCoPlay;

// States for playing together on one prop. Each character gets ready and waits in its place. Then the prop makes all of
// them begin at once, and when it stops, all of them get off.

// Base of the steps on the prop. Each step passes its handlers on to the next one.
class CharacterStateCoPlay : public CharacterStateOnProp {
 public:
  void Leave() override;

 protected:
  enum class Step { Ready, Hold, Start, Idle };
  CharacterStateCoPlay(Step step, TraitPropFXActorCoPlay* traitActorCoPlay, Core::Action<> playHandler,
                       Core::Action<> cancelHandler);

  bool LeadsTo(E_CHARACTER_STATE next) const override;
  void Abandon() override;
  // Plays this step's clip for the character's place on the prop. Returns false if there is none.
  bool PlayClip();

  engine::Ref<TraitPropFXActorCoPlay> traitActorCoPlay;
  float clipLength_ = 0;

 private:
  Step step;
  std::string animSet;  // the animation set for the character's place
};

class CharacterStateCoPlayReady final : public CharacterStateCoPlay {
 public:
  explicit CharacterStateCoPlayReady(TraitPropFXActorCoPlay* effect, Core::Action<> playHandler = {},
                                     Core::Action<> cancelHandler = {})
      : CharacterStateCoPlay(Step::Ready, effect, playHandler, cancelHandler) {}
  engine::Routine Run() override;
  void ChangeToHold();
};

class CharacterStateCoPlayHold final : public CharacterStateCoPlay {
 public:
  explicit CharacterStateCoPlayHold(TraitPropFXActorCoPlay* effect, Core::Action<> playHandler = {},
                                    Core::Action<> cancelHandler = {})
      : CharacterStateCoPlay(Step::Hold, effect, playHandler, cancelHandler) {}
  engine::Routine Run() override;
  // Begins to play on the prop, unless `cancel` is true.
  void Unhold(bool cancel);
};

class CharacterStateCoPlayStart final : public CharacterStateCoPlay {
 public:
  explicit CharacterStateCoPlayStart(TraitPropFXActorCoPlay* effect, Core::Action<> playHandler = {},
                                     Core::Action<> cancelHandler = {})
      : CharacterStateCoPlay(Step::Start, effect, playHandler, cancelHandler) {}
  engine::Routine Run() override;
};

class CharacterStateCoPlayIdle final : public CharacterStateCoPlay {
 public:
  explicit CharacterStateCoPlayIdle(TraitPropFXActorCoPlay* effect, Core::Action<> playHandler = {},
                                    Core::Action<> cancelHandler = {})
      : CharacterStateCoPlay(Step::Idle, effect, playHandler, cancelHandler) {}
  engine::Routine Run() override;
};

class CharacterStateCoPlayEnd final : public CharacterStateOffProp {
 public:
  CharacterStateCoPlayEnd(TraitPropFXActorCoPlay* traitActorCoPlay, engine::SceneObject* actionPoint);
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  engine::Ref<TraitPropFXActorCoPlay> traitActorCoPlay;
  std::string animSet, endClip;
};
