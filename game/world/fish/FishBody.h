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

// The base of all kinds of fish in the scene. It loads the pooled model with its clips and its wake, and lets it swim
// through obstacles. Each kind of fish has states of its own.
class FishBody : public FieldObject {
 public:
  static constexpr float kArrived = 0.0001f;

  // Creates the object that carries a fish of any kind. Returns nullptr if there is no template for it.
  static engine::SceneObject* CreateHolder(const InstanceID& id, std::int32_t fishRefID);

  void Awake() override;
  void Start() override;
  void OnEnable() override { PlayAnim(); }
  void OnLoadResource();
  virtual void OnFreeResource();
  void Move(float speed) override;

  // Returns the seconds after which the next clip should start.
  float ChangeAnimation(const std::string& clipName, bool reset);
  virtual void PlayAnim();
  virtual void StopAnim();
  void SetColor(const engine::Color& color);
  virtual void SetAlpha(float alpha);

  // Starts the swimming clip anew and sets how fast the fish turns.
  void Swim(float turnSpeed);
  void ShowWake(bool shown);
  // Puts the fish at this place at once and sends it towards the cork, if there is one.
  void AppearAt(const engine::Vector3& place);
  // Returns the point at `radius` from the cork that is nearest to the fish, turned around the cork by `degrees`.
  engine::Vector3 AroundCork(float radius, float degrees) const;
  // Called every frame while the fish flees. Moves it, and fades it until its opacity is 1 - `fade`. Returns false when
  // the flight is over.
  bool Flee(float stateTime, float fade);
  // Hangs the fish from the hand of a character that shows its catch.
  void HangFrom(engine::SceneObject* hand);

  std::int32_t modelID = 0;
  std::string modelName, boneName, currentAnimName;
  engine::Ref<engine::Animation> modelAnim;
  engine::Ref<engine::SceneObject> modelObject, animRootBone, fx_move, fx_stream;
  engine::Ref<engine::SceneObject> corkObject;  // nullptr for wild fish and in aquariums
  engine::Vector3 rootBoneLocalEulerAngles;
  float walkSpeed = 1, runSpeed = 3;
  float animSpeed = 1;

 protected:
  void SetModelInfo(std::int32_t fishID, std::string model, std::string animSet, float walk, float run);
  virtual StateManager& States() = 0;
  virtual bool HasWake() const { return true; }
  // Called when the model is loaded.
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

  // Returns 0 if the fish has no state.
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
