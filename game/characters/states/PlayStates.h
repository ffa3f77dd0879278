/*
 * Describes playing on a prop as a chain of three states: start, idle and end. The chain is
 * written once, against PropRole, which hides whether the prop has one place or several. The final
 * classes at the bottom only fix the state id and the kind of prop. Handlers travel along the
 * chain, so those given to a start state may be called by a later one: `playHandler` runs in the
 * idle state and `endHandler` in the end state.
 */
#pragma once

#include "game/characters/states/PostureStates.h"

#include <string>

class TraitPropFX;
class TraitPropFXActorNPlay;
class TraitPropFXActorPlay;

// States for playing on a prop alone, or in one of the places of a prop for several characters. The prop provides the
// clips. `endHandler` is called when the clip for getting off begins.

// A character's place on a prop, which has one place or several.
class PropRole {
 public:
  // An empty name means that the prop has no such clip, and Prepare() then returns false.
  struct Clips {
    std::string animSet, start, idle, end;
    bool loopIdle = false;
  };

  explicit PropRole(TraitPropFXActorPlay* effect);
  // The index -1 stands for a place that is not known yet. TakePlace() replaces it.
  explicit PropRole(TraitPropFXActorNPlay* effect, int index = -1);

  // Looks up which place on the prop the character has.
  void TakePlace(CharacterBase& actor);
  // Effect() and Places() return nullptr, and GetClips() returns empty clips, if the prop no longer exists.
  TraitPropFX* Effect() const;
  TraitPropActionPoint* Places() const;
  Clips GetClips() const;
  // Also returns false if the prop no longer exists.
  bool IsActive() const;
  // Loads the clip for the character. Returns false if there is no such clip.
  bool Prepare(CharacterBase& actor, const std::string& clip) const;
  // Starts the prop's own effect, after passing it the character's gender. The character's clip is
  // started separately by the states.
  void Play(const CharacterBase& actor) const;
  void Stop() const;

  // Each constructor sets just one of these two refs, and the methods tell the kind of prop by
  // which one is set.
  engine::Ref<TraitPropFXActorPlay> forOne;
  engine::Ref<TraitPropFXActorNPlay> forSeveral;
  // Matters only together with `forSeveral`.
  int index = -1;

 private:
  // True if the prop has data for both the actor and the prop at `index`. Must hold before either
  // is dereferenced.
  bool HasPlace() const;
};

// Base of the two steps on the prop: getting on and playing.
class CharacterStateInRole : public CharacterStateOnProp {
 protected:
  CharacterStateInRole(E_CHARACTER_STATE id, PropRole role, Core::Action<> playHandler, Core::Action<> cancelHandler,
                       Core::Action<> endHandler, Cancel order);
  // Runs when the character leaves for a state that LeadsTo() does not accept.
  void Abandon() override;

  // Every state has its own copy. A place found in one state is unknown to the next unless the
  // index is handed over.
  PropRole role;
  Core::Action<> endHandler;
};

// Getting on. If it is broken off, the prop is freed before `cancelHandler` is called, so the
// handler finds the place already vacated.
class CharacterStateRoleStart : public CharacterStateInRole {
 public:
  engine::Routine Run() override;

 protected:
  CharacterStateRoleStart(E_CHARACTER_STATE id, PropRole role, Core::Action<> playHandler, Core::Action<> cancelHandler,
                          Core::Action<> endHandler)
      : CharacterStateInRole(id, role, playHandler, cancelHandler, endHandler, Cancel::FreeThenTell) {}
  bool LeadsTo(E_CHARACTER_STATE next) const override;
};

// Playing. If it is broken off before the character has settled, `cancelHandler` is called while
// the character still occupies the prop. Once settled, a break no longer calls it.
class CharacterStateRoleIdle : public CharacterStateInRole {
 public:
  engine::Routine Run() override;

 protected:
  CharacterStateRoleIdle(E_CHARACTER_STATE id, PropRole role, Core::Action<> playHandler, Core::Action<> cancelHandler,
                         Core::Action<> endHandler)
      : CharacterStateInRole(id, role, playHandler, cancelHandler, endHandler, Cancel::TellThenFree) {}
  bool LeadsTo(E_CHARACTER_STATE next) const override;

 private:
  // Changes to the matching end state, with the prop's front end point if there is one.
  void GetOff();
};

// Getting off. Leave() does the cleaning up, so it also happens when another state interrupts the
// clip.
class CharacterStateRoleEnd : public CharacterStateOffProp {
 public:
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 protected:
  CharacterStateRoleEnd(E_CHARACTER_STATE id, PropRole role, engine::SceneObject* actionPoint,
                        Core::Action<> unplayHandler, Core::Action<> endHandler);

 private:
  PropRole role;
  // Read in the constructor and kept, since the prop may be gone by the time of Leave().
  PropRole::Clips clips;
  Core::Action<> endHandler;
};

class CharacterStatePlayStart final : public CharacterStateRoleStart {
 public:
  explicit CharacterStatePlayStart(TraitPropFXActorPlay* effect, Core::Action<> playHandler = {},
                                   Core::Action<> cancelHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleStart(E_CHARACTER_STATE::PLAY_START, PropRole(effect), playHandler, cancelHandler,
                                endHandler) {}
};

class CharacterStatePlayIdle final : public CharacterStateRoleIdle {
 public:
  explicit CharacterStatePlayIdle(TraitPropFXActorPlay* effect, Core::Action<> playHandler = {},
                                  Core::Action<> cancelHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleIdle(E_CHARACTER_STATE::PLAY_IDLE, PropRole(effect), playHandler, cancelHandler, endHandler) {
  }
};

class CharacterStatePlayEnd final : public CharacterStateRoleEnd {
 public:
  CharacterStatePlayEnd(TraitPropFXActorPlay* effect, engine::SceneObject* actionPoint,
                        Core::Action<> unplayHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleEnd(E_CHARACTER_STATE::PLAY_END, PropRole(effect), actionPoint, unplayHandler, endHandler) {}
};

class CharacterStateNPlayStart final : public CharacterStateRoleStart {
 public:
  explicit CharacterStateNPlayStart(TraitPropFXActorNPlay* effect, Core::Action<> playHandler = {},
                                    Core::Action<> cancelHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleStart(E_CHARACTER_STATE::NPLAY_START, PropRole(effect), playHandler, cancelHandler,
                                endHandler) {}
};

class CharacterStateNPlayIdle final : public CharacterStateRoleIdle {
 public:
  explicit CharacterStateNPlayIdle(TraitPropFXActorNPlay* effect, Core::Action<> playHandler = {},
                                   Core::Action<> cancelHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleIdle(E_CHARACTER_STATE::NPLAY_IDLE, PropRole(effect), playHandler, cancelHandler,
                               endHandler) {}
};

// Takes the index from the idle state, because the base constructor already reads the clips of
// that place and the end state does not call TakePlace().
class CharacterStateNPlayEnd final : public CharacterStateRoleEnd {
 public:
  CharacterStateNPlayEnd(TraitPropFXActorNPlay* effect, engine::SceneObject* actionPoint, int index,
                         Core::Action<> unplayHandler = {}, Core::Action<> endHandler = {})
      : CharacterStateRoleEnd(E_CHARACTER_STATE::NPLAY_END, PropRole(effect, index), actionPoint, unplayHandler,
                              endHandler) {}
};
