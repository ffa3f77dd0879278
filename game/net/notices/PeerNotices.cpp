/*
 * Shows what the other players in the town do, from the routes that the server passes on. OnRoute
 * wraps a handler so that it runs in a town job with the route still alive. Sitting, lying,
 * playing, fishing and similar routes go through PlayBack to the actor's playback component, while
 * emotions, dice and land locks have functions of their own. Characters and props are looked up
 * when the job runs, not when the route arrives, so they may be gone by then, and the code checks
 * for that.
 */
#include "game/characters/AvatarManager.h"
#include "game/characters/sync/CharacterNetSyncPlayback.h"
#include "game/characters/sync/PeerValues.h"
#include "game/core/SceneTransitions.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarData.h"
#include "game/data/town/ResidentData.h"
#include "game/data/town/TownData.h"
#include "game/design/BlueprintStorage.h"
#include "game/jobs/EmotionJobs.h"
#include "game/jobs/people/PeerJobs.h"
#include "game/net/notices/Notices.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/play/effects/TraitPropFXDice.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/design/Avatar.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Peer.h"
#include "schema/wire/PondFishing.h"
#include "schema/wire/Town.h"

namespace PayloadJobDispatcher {
namespace {

// Calls the handler in a job for every route of this type (see JobHelper::PushTown).
template <class Route, class Handler>
void OnRoute(Handler handler) {
  // The record type is the key, which makes the unchecked cast to Route below valid.
  NetworkManager::Instance().MessageHandlers[&Route::kRecordType] =
      [handler](const std::shared_ptr<engine::thrift::Record>& record, const std::shared_ptr<IDisposable>&) {
        // The job holds a shared pointer, so the route outlives the network callback.
        JobHelper::PushTown([handler, route = std::static_pointer_cast<Route>(record)] { handler(route); });
      };
}

// The player's own routes come back as well. Handlers that must not repeat the player's action
// drop them with this test.
bool IsOwnEcho(std::int64_t actorId) { return actorId == DataManager::Instance().MyAvatarID; }

// Gives null both for an unknown avatar and for one that has no character at the moment, so
// callers must check.
CharacterBase* CharacterOf(std::int64_t avatarId) {
  auto* avatar = AvatarManager::Instance().Avatars.Find(avatarId);
  return avatar ? (*avatar)->Character.Get() : nullptr;
}

// Hands the route to the actor's playback together with its sync ID. The player's own route, an
// absent actor and a character without the component all end in a null pointer, and the route is
// dropped.
void PlayBack(std::int64_t actorId, std::int64_t syncId, std::shared_ptr<Kivra::RouteBase> route) {
  CharacterBase* actor = IsOwnEcho(actorId) ? nullptr : CharacterOf(actorId);
  auto* playback = actor ? actor->GetComponent<CharacterNetSyncPlayback>() : nullptr;
  if (playback) playback->Add(syncId, std::move(route), false);
}

// Registers one handler for each type in the list. A type added there needs ActorId() and
// SyncId(), and must convert to RouteBase.
template <class... Route>
void OnPlaybackRoutes() {
  (OnRoute<Route>([](auto& route) { PlayBack(route->ActorId(), route->SyncId(), route); }), ...);
}

// An emotion is aimed at a character or at a point. If the actee is not here but the position is
// usable, the point serves; if the actee is here and the position is not usable, the zero vector
// fills its place. With neither, the route is dropped, as it is for an unknown emotion or an angle
// that IsPeersNumber refuses.
void OnRouteEmotion(const std::shared_ptr<Kivra::EmotionRoute>& route) {
  auto emotion = Designs().Emotion->Item(route->EmotionRef());
  CharacterBase* actee = CharacterOf(route->ActeeID());
  auto place = PeersPoint(route->ActeePos());
  if (IsOwnEcho(route->ActorId()) || !emotion || !IsPeersNumber(route->Angle()) || (!actee && !place)) return;
  JobHelper::Run(
      Jobs::SyncEmotion(route->ActorId(), emotion, route->Angle(), actee, place.value_or(engine::Vector2()), true));
}

// Serves the three kinds of props, whose controllers all have an Object. A missing prop, object or
// dice effect means that nothing is played.
template <class Controller>
void RollDice(const std::shared_ptr<Controller>& prop, int number) {
  auto* dice = prop && prop->Object ? prop->Object->template GetComponentInChildren<TraitPropFXDice>() : nullptr;
  if (dice) dice->Play(number);
}

// Only the owner of a town can lock its lands, so this route is ignored if anybody else sends it.
void OnTownLandChange(const std::shared_ptr<Kivra::TownLandChangeRoute>& route) {
  DataManager& data = DataManager::Instance();
  if (IsOwnEcho(route->ActorId()) || !data.Town || !data.Resident || route->ActorId() != data.Resident->ID) return;
  // Lands are matched by TownRef. Lands that the route does not name keep their lock, and named
  // lands that the town lacks are skipped.
  for (const auto& told : route->TownLands()) {
    for (const auto& land : data.Town->TownLands) {
      if (land->TownRef() == told->TownRef()) land->SetLock(told->Lock());
    }
  }
  // Must come after the loop, because it reads the lock that the loop may just have set. If the
  // route locks the land the player stands on, they leave it; otherwise an open TownWidget is
  // closed by a return to the basic state.
  if (auto here = data.Town->GetTownLandData(); here && here->Lock()) {
    SceneHelper::LeaveLockedLand();
  } else if (WidgetManager::Instance().IsActive("TownWidget")) {
    UIManager::Instance().ChangeToBasicState();
  }
}

}  // namespace

void RegisterPeerRoutes() {
  using namespace Kivra;
  // These two routes are passed on without a test for the player's own echo; PlayBack and
  // OnRouteEmotion make that test themselves.
  OnRoute<PositionSpawnRoute>([](auto& route) { JobHelper::Run(Jobs::SyncAvatarSpawn(route)); });
  OnRoute<PositionMoveRoute>([](auto& route) { JobHelper::Run(Jobs::SyncAvatarMove(route)); });
  OnRoute<EmotionRoute>(OnRouteEmotion);
  OnPlaybackRoutes<FurnitureSitRoute, FieldDecoSitRoute, FacilitySitRoute, UnsitRoute, FurnitureLieRoute,
                   FieldDecoLieRoute, FacilityLieRoute, UnlieRoute, FurniturePlayRoute, FieldDecoPlayRoute,
                   FacilityPlayRoute, UnplayRoute, PondFishingRoute, UpdateStateRoute, LemurGameHitRoute>();
  // Unlike the routes above, the dice also roll when the player's own route comes back.
  OnRoute<FurnitureDiceRoute>([](auto& route) {
    // Furniture is found by a compound key that includes its identifier type, whereas the two
    // managers below take the bare ID.
    RollDice(FurnitureManager::Instance().Ctrls.Find({IdentifierType::Furniture, route->FurnitureId(), 0}),
             route->Number());
  });
  OnRoute<FieldDecoDiceRoute>(
      [](auto& route) { RollDice(FieldDecoManager::Instance().Ctrls.Find(route->FieldDecoId()), route->Number()); });
  OnRoute<FacilityDiceRoute>(
      [](auto& route) { RollDice(FacilityManager::Instance().Ctrls.Find(route->FacilityId()), route->Number()); });
  OnRoute<TownLandChangeRoute>(OnTownLandChange);
}

}  // namespace PayloadJobDispatcher
