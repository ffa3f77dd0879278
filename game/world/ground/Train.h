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

// Brings one character into the town: it runs in, lets its passenger get off, runs out and is gone. It looks and sounds
// like a ferry.
class Train final : public engine::Component {
 public:
  enum class E_TRAIN_STATE { NONE = 0, ARRIVAL = 1, STOP = 2, DEPARTURE = 3 };

  // A new one that runs in at the station; nothing when there is no station or no such train. The caller puts the
  // passenger into the riding state.
  static Train* SpawnArrival(bool isOtherTown, CharacterBase* passenger);

  void ChangeState(E_TRAIN_STATE state);
  void SetCharacter(CharacterBase* passenger);
  // Leaves without waiting for anybody.
  void BypassStation() { bypassStation_ = true; }

  // Where the passenger rides.
  engine::SceneObject* GetTrainSocket() const { return socketObject.Get(); }
  engine::Vector2 GetPassengerLogicPos() const;
  engine::Vector3 GetPassengerPhysicPos() const;
  float GetPassengerHeight() const;
  // Where the passenger walks to on getting off.
  engine::Vector2 GetBoardingLogicPos() const;
  engine::Vector3 GetBoardingPhysicPos() const;

  void ApplyLuminance(float pointLightValue, float glowValue);
  // A tunnel calls these; a ferry has nothing to do about it.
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
  void Greet();
  void LetOff();
  void GoWithTown();
  bool MayDepart() const;

  engine::Ref<engine::Animation> trainAnim_;  // of its way
  float stateTimer_ = 0, stateLength_ = 0;
  bool inbound_ = false;  // the passenger is getting off, or has
  bool bypassStation_ = false;
  bool isSilent_ = true;  // has not blown its horn yet
  engine::Ref<VFXLight> cachedVfxLight_;
  engine::Ref<VFXGlow> cachedVfxGlow_;
};
