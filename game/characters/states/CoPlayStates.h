#pragma once

#include "game/characters/states/PostureStates.h"

#include <string>

class TraitPropFXActorCoPlay;

// Playing together: everybody gets ready and holds still in their place; the prop lets them all begin at once, and when
// it stops it has them all get off.

// The steps on the prop, which hand the handlers on from one to the next.
class CharacterStateCoPlay : public CharacterStateOnProp {
 public:
  void Leave() override;

 protected:
  enum class Step { Ready, Hold, Start, Idle };
  CharacterStateCoPlay(Step step, TraitPropFXActorCoPlay* traitActorCoPlay, Core::Action<> playHandler,
                       Core::Action<> cancelHandler);

  bool LeadsTo(E_CHARACTER_STATE next) const override;
  void Abandon() override;
  // The clip that this step has in the character's place. False when there is none.
  bool PlayClip();

  engine::Ref<TraitPropFXActorCoPlay> traitActorCoPlay;
  float clipLength_ = 0;

 private:
  Step step;
  std::string animSet;  // of its place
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
  // The play begins, unless it is called off.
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
