#pragma once

#include "engine/scene/Component.h"
#include "game/foundation/Action.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <deque>
#include <memory>

namespace Kivra {
class LemurGameHitRoute;
class PondFishingRoute;
class PositionMoveRoute;
class RouteBase;
class UpdateStateRoute;
}  // namespace Kivra
class CharacterBase;
class CharacterState;
class TraitPropActionPoint;

// Has a visitor's character do what its player did, one thing after the other. Whatever cannot be done here is skipped,
// and of several walks that wait only the last one is walked.
class CharacterNetSyncPlayback final : public engine::Component {
 public:
  using Route = std::shared_ptr<Kivra::RouteBase>;

  void Awake() override;
  void Start() override;
  void OnDisable() override { Flush(); }

  // Routes with one number in a row are one action. That of a spawn action is shown as it is once it has begun.
  void Add(std::int64_t syncID, Route route, bool spawnAction);
  // Instead of all that waits.
  void PlaySpawnAction(const Kivra::SpawnAction& action);
  // Forgets what waits.
  void Flush();

 private:
  struct SyncPayload {
    std::int64_t syncID = 0;
    bool spawnAction = false;
    Route first;
    std::deque<Route> queue;

    bool HasSinglePayload() const { return queue.empty(); }
  };

  void Playback();
  void SkipSuccessiveMove();
  void DequeueAndPlayback(bool releaseCallstack);
  void Forget();
  // Says that the route being played now is done. Only its first call counts, and none once that route was dropped.
  Core::Action<> GetContinueAction();

  // Each is true when it has handed the continue action on to somebody; otherwise the next route follows at once.
  bool Play(const Kivra::RouteBase& route, bool spawnAction);
  bool OnPositionMove(const Kivra::PositionMoveRoute& route);
  bool OnSit(TraitPropActionPoint* prop, bool spawnAction);
  bool OnLie(TraitPropActionPoint* prop, bool spawnAction);
  bool OnPlay(TraitPropActionPoint* prop, bool spawnAction);
  bool OnUnsit(Kivra::PropActionPointDirection direction);
  bool OnUnlie(Kivra::PropActionPointDirection direction);
  bool OnUnplay();
  bool OnPondFishing(const Kivra::PondFishingRoute& route, bool spawnAction);
  bool OnPondFishingCast(const Kivra::PondFishingRoute& route, bool spawnAction);
  bool OnUpdateUIState(const Kivra::UpdateStateRoute& route);
  bool OnLemurGameHit(const Kivra::LemurGameHitRoute& route);

  // Makes the first state of a posture, from the point at which it begins and the continue action.
  using Posture = Core::Func<engine::SceneObject*, Core::Action<>, std::shared_ptr<CharacterState>>;
  bool GoOnto(TraitPropActionPoint& prop, bool spawnAction, const Posture& posture);
  bool Enter(std::shared_ptr<CharacterState> state);

  engine::Ref<CharacterBase> character;
  std::deque<SyncPayload> payloads;
  Route current;               // being played
  std::uint64_t finished = 0;  // counts the routes that were played or dropped
  bool runningPotentialSingleMove = false;
  bool started = false;
  bool isDraining_ = false;  // Playback is on the stack
};
