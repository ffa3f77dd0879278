#pragma once

#include "engine/math/Color.h"
#include "game/foundation/grid/InstanceID.h"
#include "game/foundation/states/StateBaseEx.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/objects/FieldObject.h"

#include <memory>
#include <string>

namespace engine {
class Animation;
class SceneObject;
}  // namespace engine

// What all kinds of fish have in common in the scene: a model from the pool, its clips and its wake, and a way of
// swimming that nothing obstructs. The kinds differ in their states.
class FishBody : public FieldObject {
 public:
  static constexpr float kArrived = 0.0001f;

  // The object that carries a fish of any kind; nothing when there is no template for it.
  static engine::SceneObject* CreateHolder(const InstanceID& id, std::int32_t fishRefID);

  void Awake() override;
  void Start() override;
  void OnEnable() override { PlayAnim(); }
  void OnLoadResource();
  virtual void OnFreeResource();
  void Move(float speed) override;

  // Gives the seconds until the clip may be faded out.
  float ChangeAnimation(const std::string& clipName, bool reset);
  virtual void PlayAnim();
  virtual void StopAnim();
  void SetColor(const engine::Color& color);
  virtual void SetAlpha(float alpha);

  // Starts its stroke anew, and turns that fast from now on.
  void Swim(float turnSpeed);
  void ShowWake(bool shown);
  // Is there at once, and sets out for the cork.
  void AppearAt(const engine::Vector3& place);
  // The point at that distance from the cork which is nearest, or so many degrees further round.
  engine::Vector3 AroundCork(float radius, float degrees) const;
  // A frame of its flight, during which it loses that much of its opacity. False when the flight is over.
  bool Flee(float stateTime, float fade);
  // As a catch is shown.
  void HangFrom(engine::SceneObject* hand);

  std::int32_t modelID = 0;
  std::string modelName, boneName, currentAnimName;
  engine::Ref<engine::Animation> modelAnim;
  engine::Ref<engine::SceneObject> modelObject, animRootBone, fx_move, fx_stream;
  engine::Ref<engine::SceneObject> corkObject;  // wild fish have none
  engine::Vector3 rootBoneLocalEulerAngles;
  float walkSpeed = 1, runSpeed = 3;
  float animSpeed = 1;

 protected:
  void SetModelInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run);
  virtual StateManager& States() = 0;
  virtual bool HasWake() const { return true; }
  // The model has come.
  virtual void OnModelLoaded() = 0;
  void EnqueueState(std::shared_ptr<StateBase> state);
};

// A state of one kind of fish.
template <class Fish>
class StateOfFish : public StateBaseEx {
 public:
  template <class ID>
  explicit StateOfFish(ID id) : StateBaseEx(static_cast<int>(id)) {}

  engine::Ref<Fish> fish;
};

template <class Fish>
class StateManagerOfFish final : public StateManager {
 public:
  explicit StateManagerOfFish(Fish& fish) : fish(fish) {}

  // 0 when it has no state.
  template <class ID>
  ID CurrentID() const {
    auto state = GetCurrentState();
    return static_cast<ID>(state ? state->ID : 0);
  }

 private:
  void OnSetupState(const std::shared_ptr<StateBase>& state, bool) override {
    static_cast<StateOfFish<Fish>&>(*state).fish = &fish;
  }

  Fish& fish;
};
