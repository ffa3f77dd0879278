#pragma once

#include "engine/math/Vector.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/Action.h"
#include "game/world/play/TraitPropActionPointSit.h"

namespace engine {
class SceneObject;
}
class TraitPropFXActorSwing;

// A posture on a prop is a chain of states: getting on, staying, getting off. Here are what all chains share, and
// sitting and lying. The prop's object hears of each step by a message: "OnSitStart", "OnSitIdle", "OnSitEnd".

class CharacterStatePosture : public CharacterState {
 public:
  using SitType = TraitPropActionPointSit::SitType;

 protected:
  using CharacterState::CharacterState;

  // Beyond the time at which a clip may be faded out, to its very end.
  static constexpr float kClipMargin = 0.2f;
  static constexpr float kSettleTime = 0.3f;

  static void TellProp(const engine::Component* part, std::string_view message);
  void SetShadowShown(bool shown) const;
};

// Getting on, and staying. Whatever ends it but the next step of its chain leaves the prop free; if the step was not
// done yet, the cancel handler hears of it.
class CharacterStateOnProp : public CharacterStatePosture {
 public:
  void Enter() override;
  void Leave() override;

 protected:
  enum class Cancel { FreeThenTell, TellThenFree };
  CharacterStateOnProp(E_CHARACTER_STATE id, Core::Action<> doneHandler, Core::Action<> cancelHandler, Cancel order);

  virtual bool LeadsTo(E_CHARACTER_STATE next) const = 0;
  // What else is undone when the chain breaks.
  virtual void Abandon() {}
  // The step is done, and the next one begins.
  void GoOn(std::shared_ptr<CharacterState> next);
  // The character has taken its place.
  void Settle();

  engine::Ref<TraitPropActionPoint> prop;  // that it occupied at the beginning
  Core::Action<> doneHandler_, cancelHandler;
  bool canceled = true;

 private:
  Cancel order;
};

// Getting off. However it ends, the character then stands beside the prop.
class CharacterStateOffProp : public CharacterStatePosture {
 protected:
  CharacterStateOffProp(E_CHARACTER_STATE id, engine::SceneObject* actionPoint, Core::Action<> leftHandler);

  void FindEndPoint(const TraitPropActionPoint* prop);
  void Finish();
  void SetDown(const engine::Component* prop, std::string_view message, float turn = 0);

  engine::Ref<engine::SceneObject> actionPoint;  // where it gets off; may be absent
  engine::Vector3 endPos, endEulerAngles;

 private:
  Core::Action<> leftHandler_;
};

// From the front or a side onto a seat or a bed.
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
  // Who waits for a haircut stays in the chair.
  bool LeadsTo(E_CHARACTER_STATE next) const override {
    return next == E_CHARACTER_STATE::SIT_END || next == E_CHARACTER_STATE::BEAUTY_WAIT;
  }
  void Abandon() override;

  SitType sitType;
  engine::Ref<TraitPropFXActorSwing> swing;  // that carries it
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
