#pragma once

#include "engine/scene/SceneObject.h"
#include "game/characters/CharacterState.h"
#include "game/foundation/states/StateManager.h"
#include "game/world/objects/PhysicalObject.h"

#include <cstdint>
#include <memory>

class CharacterStateBase;
class TraitVisibility;

// Everybody who walks in the town: the player, visitors, townsfolk and hired workers. (The beginning of it.)
class CharacterBase : public PhysicalObject {
 public:
  enum class MoveType : std::int32_t { Undefined, UserControlled, Fixed, Waypoint, Follow, Path, UI };
  // How a path is walked.
  enum class WaypointPlayMode : std::int32_t { Loop, PingPong, Once };

  // Where the body is, which sits and jumps without the character's place changing.
  engine::Vector3 GetModelPosition();

  E_CHARACTER_STATE GetCurrentCharacterState() const;
  E_EMOTION_STATE GetEmotionState() const;
  void ChangeState(std::shared_ptr<CharacterStateBase> state, bool reset = false);
  bool onRiding = false;  // a vehicle carries it
  // Whether any of it is shown.
  bool IsVisible() const;
  // It sits or stands on something.
  bool IsOccupyingProp() const;
  // Where signs and bubbles begin.
  engine::SceneObject* GetNeckTransform();
  // Ends its walk.
  void StopPathMove(bool lookAtCamera);

  engine::Ref<TraitVisibility> traitVisible;  // may be absent

  // Its states are those of E_CHARACTER_STATE.
  StateManager stateManager;

 private:
  engine::Ref<engine::SceneObject> hips_, neck_;
};
