#pragma once

#include "engine/math/Quaternion.h"
#include "engine/routine/Routine.h"
#include "engine/scene/Component.h"
#include "game/characters/CharacterState.h"
#include "schema/design/Forward.h"

#include <memory>

namespace engine {
class Animation;
class LineRenderer;
}  // namespace engine
class CharacterBase;
class FishFlockController;
class FishObject;
class PondFishController;
class PondFishObject;
enum class E_POND_FISH_STATE : std::int32_t;

// Base of both kinds of fishing rod, on the object that holds the rod's model. Moves the cork and draws the line to it.
class RodWithCork : public engine::Component {
 public:
  void Awake() override;
  void OnDestroy() override { LetFishGo(); }
  // Called before the holder's rod models are used for somebody else: puts their corks back and lets their fish go.
  static void FreeRodsOf(CharacterBase& holder);

  engine::Vector3 GetCorkPosition() const;
  // Moves the cork towards `target` at `speed` metres per second. `angle` is its direction in degrees.
  void UpdateCorkPosition(const engine::Vector3& target, float angle, float speed);

  engine::Ref<CharacterBase> actor;
  engine::Ref<engine::SceneObject> fishingrodRoot, corkObject, rodTip;
  engine::Ref<engine::LineRenderer> lineRenderer;
  engine::Vector3 corkTargetPos;  // where the cork has landed
  engine::Vector3 corkTakingPos;  // where the cork last was in the water
  bool isAttached = true;

 protected:
  virtual void LetFishGo() = 0;
  // Returns false if the rod has no cork or no holder.
  bool ThrowCork(const engine::Vector3& position);
  void ReturnCork();
  // Called after a cast: stops the rod's animation and plays the sound of the water.
  void EndCast(const engine::Vector3& position);
  void DrawLine();
  void HangOnCork(engine::SceneObject& fish) const;
  static engine::SceneObject* Splash(const engine::Vector3& position);

 private:
  void OnFreeResource();

  engine::Vector3 corkHome_, corkScale_;
  engine::Quaternion corkHomeRotation_;
};

// The rod for rivers and the sea. Lets the fish bite, and changes the character's state when the fish has bitten or
// escaped.
class Fishingrod final : public RodWithCork {
 public:
  static bool IsFishing(E_CHARACTER_STATE state);
  // Adds the rod's clips to the animations of its parts.
  static void InitAnimation(engine::SceneObject& rod);
  static void SetAnimationSpeed(engine::Animation& animation, float speed);

  void Start() override { InitAnimation(*object); }
  void Update() override;

  // With `fishRefID` 0, the fish that bites gets away.
  void DropCork(const engine::Vector3& position, std::int32_t fishRefID, Kivra::Blueprint::FishHabitat habitat);
  void DetachFromFishingrod(const engine::Vector3& position, std::int32_t fishRefID,
                            Kivra::Blueprint::FishHabitat habitat);
  void AttachToFishingrod() { ReturnCork(); }
  void FishFight(FishObject* fish);
  void FishDisappear(FishObject* fish);
  void FishStorage(FishObject* fish);
  void PlayFxEffect(const engine::Vector3& position);
  bool CanFishTimeStart() const;

  std::shared_ptr<FishFlockController> flockController;
  std::int32_t targetFishRefID = 0;
  engine::Ref<FishObject> targetFish;
  engine::Vector3 targetPos;  // where the cork is to be in this frame
  float animTimer = 0, corkAngle = 0;
  E_CHARACTER_STATE lastState = E_CHARACTER_STATE::INVALID;
  float nibbleTime = 0;  // seconds that the fish circles before it bites

 private:
  void LetFishGo() override;
  void MoveCork(E_CHARACTER_STATE state);
  void WatchFish();
  void TakeLine();
  void OnLineIn(E_CHARACTER_STATE state, const engine::Vector3& lastInWater);
  void DismissFlock(const FishObject* except);
};

// The rod for the pond, with a reel and a line that can snap.
class PondFishingrod final : public RodWithCork {
 public:
  // Steps the cork's routine itself. With StartRoutine(), it would end whenever a piece of the character's clothes is
  // loaded, because the skeleton, which holds the rod, is then switched off and on.
  void Update() override;

  // `spotEffect` follows the cork. It may be nullptr.
  void DropCork(const engine::Vector3& position, engine::SceneObject* spotEffect);
  void DetachCorkFromRod(const engine::Vector3& position) { ThrowCork(position); }
  void AttachCork() { ReturnCork(); }
  void AttachCorkToRod() { ReturnCork(); }
  void PlayFxEffect(const engine::Vector3& position) { Splash(position); }

  void AttachFishObject(std::int32_t fishRefID, const engine::Vector3& spawnPoint);
  // Hangs the fish on the cork. Creates a fish if there is none, as on a visitor's rod.
  void Hook();
  E_POND_FISH_STATE GetFishState() const;
  PondFishObject* GetFishObject() const;
  bool IsFishAround() const;

  bool CanPressWheel() const;
  void PressWheel() { wheelControlled = wheelPressed = true; }
  void ReleaseWheel() { wheelPressed = false; }
  void SetTension(float value) { tension = value; }

  engine::Ref<engine::SceneObject> fishingSpotFX;
  bool wheelControlled = false;  // whether the wheel has ever been pressed
  bool wheelPressed = false;
  float tension = 1;  // from 0.01 to 100
  std::shared_ptr<PondFishController> pondFishController;
  bool hookFish = false;

 private:
  struct CorkCourse {
    engine::Vector3 target;
    float speed = 10;
  };

  void LetFishGo() override;
  engine::Routine FloatCork();
  void FollowWheel();
  CorkCourse CourseOfCork(E_CHARACTER_STATE state, float restingHeight) const;
  void TintLine(float strain);

  engine::Routine floating_;
};
