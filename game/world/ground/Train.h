#pragma once

#include "engine/math/Vector.h"
#include "engine/scene/Component.h"

class CharacterBase;
class VFXGlow;
class VFXLight;
namespace engine {
class Animation;
class ParticleSystem;
}  // namespace engine

// Brings one character into the town: the train arrives, lets its passenger get off, and departs. It looks and sounds
// like a ferry.
class Train final : public engine::Component {
 public:
  enum class E_TRAIN_STATE { NONE = 0, ARRIVAL = 1, STOP = 2, DEPARTURE = 3 };

  // Creates a train that arrives at the station. Returns nullptr if there is no station or no such train. The caller
  // puts the passenger into the riding state.
  static Train* SpawnArrival(bool isOtherTown, CharacterBase* passenger);

  void ChangeState(E_TRAIN_STATE state);
  void SetCharacter(CharacterBase* passenger);
  // Lets the train depart without waiting for its passenger.
  void BypassStation() { bypassStation_ = true; }

  // The place where the passenger rides.
  engine::SceneObject* GetTrainSocket() const { return socketObject.Get(); }
  engine::Vector2 GetPassengerLogicPos() const;
  engine::Vector3 GetPassengerPhysicPos() const;
  float GetPassengerHeight() const;
  // The place to which the passenger walks when getting off.
  engine::Vector2 GetBoardingLogicPos() const;
  engine::Vector3 GetBoardingPhysicPos() const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  // Called by tunnels. Both do nothing, because a ferry has no smoke.
  void EnableSmoke(bool /*viaTunnel*/) {}
  void DisableSmoke(bool /*viaTunnel*/) {}

  void Awake() override;
  void OnEnable() override;
  void Update() override;
  void OnDestroy() override;

  E_TRAIN_STATE trainState = E_TRAIN_STATE::NONE;
  engine::Ref<engine::SceneObject> socketObject;
  engine::Ref<engine::Animation> ModelAnim;
  engine::Ref<engine::ParticleSystem> smokeEmitter;
  float _shipArrivalSpeed = 2.5f;
  engine::Ref<CharacterBase> character;

 private:
  void Travel(const char* clip, float speed);
  void LetOff();
  void GoWithTown();
  bool MayDepart() const;

  engine::Ref<engine::Animation> trainAnim_;  // moves the train along its way
  float stateTimer_ = 0, stateLength_ = 0;
  bool inbound_ = false;  // the passenger is getting off, or has got off
  bool bypassStation_ = false;
  engine::Ref<VFXLight> cachedVfxLight_;
  engine::Ref<VFXGlow> cachedVfxGlow_;
};
