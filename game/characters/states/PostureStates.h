#pragma once

#include "engine/math/Vector.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/Action.h"
#include "game/world/play/TraitPropActionPointSit.h"

namespace engine {
class SceneObject;
}
class TraitPropFXActorSwing;

// States for using a prop. A posture is a chain of states: getting on, staying, getting off. This file has the base
// classes of all such chains, and the states for sitting and lying. Most steps send a message to the prop's object,
// such as "OnSitStart", "OnSitIdle" and "OnSitEnd".

class CharacterStatePosture : public CharacterState {
 public:
  using SitType = TraitPropActionPointSit::SitType;

 protected:
  using CharacterState::CharacterState;

  // ChangeCharacterAnimation() leaves these last seconds out of the length of a clip that does not loop.
  static constexpr float kClipMargin = 0.2f;
  static constexpr float kSettleTime = 0.3f;

  static void TellProp(const engine::Component* part, std::string_view message);
  void SetShadowShown(bool shown) const;
};

// Base of the states for getting on a prop and staying there. If a state follows for which LeadsTo() is false, the prop
// becomes free. `cancelHandler` is called if this state was not completed.
class CharacterStateOnProp : public CharacterStatePosture {
 public:
  void Enter() override;
  void Leave() override;

 protected:
  enum class Cancel { FreeThenTell, TellThenFree };
  CharacterStateOnProp(E_CHARACTER_STATE id, Core::Action<> doneHandler, Core::Action<> cancelHandler, Cancel order);

  virtual bool LeadsTo(E_CHARACTER_STATE next) const = 0;
  // Called when the chain is interrupted, to undo what the derived state has done.
  virtual void Abandon() {}
  // Completes this step and enters the next state.
  void GoOn(std::shared_ptr<CharacterState> next);
  // Called when the character has taken its place. Calls `doneHandler_`.
  void Settle();

  engine::Ref<TraitPropActionPoint> prop;  // the prop that the character occupied when this state began
  Core::Action<> doneHandler_, cancelHandler;
  bool canceled = true;

 private:
  Cancel order;
};

// Base of the states for getting off. Even if the state is interrupted, the character then stands beside the prop.
class CharacterStateOffProp : public CharacterStatePosture {
 protected:
  CharacterStateOffProp(E_CHARACTER_STATE id, engine::SceneObject* actionPoint, Core::Action<> leftHandler);

  void FindEndPoint(const TraitPropActionPoint* prop);
  void Finish();
  void SetDown(const engine::Component* prop, std::string_view message, float turn = 0);

  engine::Ref<engine::SceneObject> actionPoint;  // the point at which the character gets off; may be nullptr
  engine::Vector3 endPos, endEulerAngles;

 private:
  Core::Action<> leftHandler_;
};

// Gets onto a seat or a bed, from the front or a side.
class CharacterStateSeatStart : public CharacterStateOnProp {
 public:
  engine::Routine Run() override;

 protected:
  CharacterStateSeatStart(E_CHARACTER_STATE id, TraitPropActionPoint* traitActionPoint,
                          engine::SceneObject* actionPoint, Core::Action<> seatedHandler, Core::Action<> cancelHandler);
  bool LeadsTo(E_CHARACTER_STATE next) const override;

 private:
  bool IsSitting() const;
  void SnapOntoProp();

  engine::Ref<TraitPropActionPoint> traitActionPoint;
  engine::Ref<engine::SceneObject> actionPoint;
};

class CharacterStateSitStart final : public CharacterStateSeatStart {
 public:
  CharacterStateSitStart(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                         Core::Action<> sitHandler = {}, Core::Action<> cancelHandler = {})
      : CharacterStateSeatStart(E_CHARACTER_STATE::SIT_START, traitActionPoint, actionPoint, sitHandler,
                                cancelHandler) {}
};

class CharacterStateSitIdle final : public CharacterStateOnProp {
 public:
  CharacterStateSitIdle(SitType sitType, Core::Action<> sitHandler = {}, Core::Action<> cancelHandler = {});
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  // A customer who waits for a haircut stays in the chair.
  bool LeadsTo(E_CHARACTER_STATE next) const override {
    return next == E_CHARACTER_STATE::SIT_END || next == E_CHARACTER_STATE::BEAUTY_WAIT;
  }
  void Abandon() override;

  SitType sitType;
  engine::Ref<TraitPropFXActorSwing> swing;  // the swing that carries the character
};

class CharacterStateSitEnd final : public CharacterStateOffProp {
 public:
  CharacterStateSitEnd(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                       Core::Action<> unsitHandler = {});
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  engine::Ref<TraitPropActionPoint> traitActionPoint;
  SitType sitType{};
  Kivra::PropActionPointDirection endDir{};
};

class CharacterStateLieStart final : public CharacterStateSeatStart {
 public:
  CharacterStateLieStart(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                         Core::Action<> lieHandler = {}, Core::Action<> cancelHandler = {})
      : CharacterStateSeatStart(E_CHARACTER_STATE::LIE_START, traitActionPoint, actionPoint, lieHandler,
                                cancelHandler) {}
};

class CharacterStateLieIdle final : public CharacterStateOnProp {
 public:
  explicit CharacterStateLieIdle(Core::Action<> lieHandler = {}, Core::Action<> cancelHandler = {});
  void Enter() override;
  engine::Routine Run() override;

 private:
  bool LeadsTo(E_CHARACTER_STATE next) const override { return next == E_CHARACTER_STATE::LIE_END; }
};

class CharacterStateLieEnd final : public CharacterStateOffProp {
 public:
  CharacterStateLieEnd(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                       Core::Action<> unlieHandler = {});
  void Enter() override;
  void Leave() override;
  engine::Routine Run() override;

 private:
  engine::Ref<TraitPropActionPoint> traitActionPoint;
  Kivra::PropActionPointDirection endDir{};
};
