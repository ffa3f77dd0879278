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

// Makes a visitor's character repeat what its player did, one action after the other. Actions that are impossible here
// are skipped. If several walks in a row are waiting, only the last one is walked.
class CharacterNetSyncPlayback final : public engine::Component {
 public:
  using Route = std::shared_ptr<Kivra::RouteBase>;

  void Awake() override;
  void Start() override;
  void OnDisable() override { Flush(); }

  // Queues a route: a message about one thing that the visitor does. Successive routes with the same `syncID` are one
  // action. With `spawnAction`, the character is shown in the middle of the action.
  void Add(std::int64_t syncID, Route route, bool spawnAction);
  // Drops all waiting routes and shows what the visitor was doing when their character appeared.
  void PlaySpawnAction(const Kivra::SpawnAction& action);
  // Drops all waiting routes if a town is loaded.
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
  // Returns the handler that ends the current route and starts the next one. It works only once, and not after the
  // route was dropped.
  Core::Action<> GetContinueAction();

  // Each of these returns true if the route takes time and its end will call the continue action. After false, the next
  // route is played at once.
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

  // Creates the first state of a posture. Receives the point at which the posture begins, and the continue action.
  using Posture = Core::Func<engine::SceneObject*, Core::Action<>, std::shared_ptr<CharacterState>>;
  bool GoOnto(TraitPropActionPoint& prop, bool spawnAction, const Posture& posture);
  bool Enter(std::shared_ptr<CharacterState> state);

  engine::Ref<CharacterBase> character;
  std::deque<SyncPayload> payloads;
  Route current;               // the route that is being played, or nullptr
  std::uint64_t finished = 0;  // number of routes that were played or dropped
  bool runningPotentialSingleMove = false;
  bool started = false;
  bool isDraining_ = false;  // whether Playback() is running
};
