/*
 * Acts out what another player's character did, from the routes that arrive for it. Add() puts
 * them into a queue of payloads, where successive routes with the same sync number share a
 * payload, and Playback() plays them in order. Play() picks a handler by the type of the route; if
 * the handler returns true, the queue stands still until an action from GetContinueAction() calls
 * DequeueAndPlayback(). `current` is the route being played, and `finished` goes up whenever a
 * route ends or is forgotten, so that late calls from old routes have no effect.
 */
#include "game/characters/sync/CharacterNetSyncPlayback.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Guarded.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/looks/CharacterWidgetHolder.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/CharacterStateNames.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/characters/states/PlayStates.h"
#include "game/characters/states/PondFishingStates.h"
#include "game/characters/states/WorkStates.h"
#include "game/characters/sync/PeerValues.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/foundation/VectorExtensions.h"
#include "game/ui/framework/locators/FriendLocatorWidget.h"
#include "game/world/decorations/FieldDecoController.h"
#include "game/world/decorations/FieldDecoManager.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/lemurs/LemurGameManager.h"
#include "game/world/lemurs/LemurGemController.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropActionPointPlay.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "game/world/rooms/FurnitureController.h"
#include "game/world/rooms/FurnitureManager.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/workshops/FacilityController.h"
#include "game/world/workshops/FacilityManager.h"
#include "schema/design/Fish.h"
#include "schema/wire/Common.h"
#include "schema/wire/LemurGame.h"
#include "schema/wire/Peer.h"
#include "schema/wire/PondFishing.h"

#include <cmath>
#include <optional>

namespace {

template <class Kind>
const Kind* RouteAs(const Kivra::RouteBase& route) {
  return dynamic_cast<const Kind*>(&route);
}

bool IsMoveRoute(const CharacterNetSyncPlayback::Route& route) { return RouteAs<Kivra::PositionMoveRoute>(*route); }

template <class Controller>
TraitPropActionPoint* ActionPointOf(const std::shared_ptr<Controller>& controller) {
  if (!controller || !controller->Object) return nullptr;
  // The model is loaded first, so that an action point that belongs to it can be found among the
  // children.
  controller->EnsureModelLoaded();
  return controller->Object->template GetComponentInChildren<TraitPropActionPoint>();
}

// Returns the prop of a route. Returns an empty optional if the route has none of the three types, and nullptr if the
// prop does not exist.
template <class OnFurniture, class OnDecoration, class OnFacility>
std::optional<TraitPropActionPoint*> PropOfRoute(const Kivra::RouteBase& route) {
  if (auto* on = RouteAs<OnFurniture>(route)) {
    return ActionPointOf(FurnitureManager::Instance().Ctrls.Find({IdentifierType::Furniture, on->FurnitureId(), 0}));
  }
  if (auto* on = RouteAs<OnDecoration>(route)) {
    return ActionPointOf(FieldDecoManager::Instance().Ctrls.Find(on->FieldDecoId()));
  }
  if (auto* on = RouteAs<OnFacility>(route)) {
    return ActionPointOf(FacilityManager::Instance().Ctrls.Find(on->FacilityId()));
  }
  return {};
}

}  // namespace

void CharacterNetSyncPlayback::Awake() { character = GetComponent<CharacterBase>(); }

void CharacterNetSyncPlayback::Start() {
  // Routes that came earlier are still waiting, because Playback() returns at once until this is
  // set.
  started = true;
  Playback();
}

// Joins the route to the last payload if both have the same number and it is not 0. The numbers 5,
// 5, 0, 0 give three payloads, the first with two routes. A joined route's own `spawnAction` is
// ignored.
void CharacterNetSyncPlayback::Add(std::int64_t syncID, Route route, bool spawnAction) {
  if (syncID != 0 && !payloads.empty() && payloads.back().syncID == syncID) {
    return payloads.back().queue.push_back(std::move(route));
  }
  // The route is copied and not moved, because its type is still tested below.
  payloads.push_back({syncID, spawnAction, route});
  if (!current) return Playback();
  // A new move cuts a lone move short. Any other route clears the flag, so that moves arriving
  // after it leave the current one alone.
  if (runningPotentialSingleMove && IsMoveRoute(route)) {
    character->StopPathMove(false);
  } else {
    runningPotentialSingleMove = false;
  }
}

void CharacterNetSyncPlayback::PlaySpawnAction(const Kivra::SpawnAction& action) {
  // A spawn action replaces everything that was waiting for this character.
  Forget();
  auto add = [this](const auto& route) {
    if (route) Add(route->SyncId(), route, true);
    return route != nullptr;
  };
  // The screen has nothing to do with the posture and is added separately. The chain below stops
  // at the first route that is present, so at most one posture or cast is added.
  add(action.UpdateState());
  add(action.FieldDecoLie()) || add(action.FieldDecoSit()) || add(action.FieldDecoPlay()) ||
      add(action.FurnitureLie()) || add(action.FurnitureSit()) || add(action.FurniturePlay()) ||
      add(action.PondFishingCast()) || add(action.FacilitySit()) || add(action.FacilityLie()) ||
      add(action.FacilityPlay());
}

void CharacterNetSyncPlayback::Flush() {
  if (GameManager::IsTownActive()) Forget();
}

// Only empties the queue; the character's state is left as it is. Raising `finished` makes the
// continue actions handed out so far useless, so they cannot take a route from the next queue.
void CharacterNetSyncPlayback::Forget() {
  current = nullptr;
  ++finished;
  runningPotentialSingleMove = false;
  payloads.clear();
}

void CharacterNetSyncPlayback::Playback() {
  // `started` is tested first, so that an early call does not leave isDraining_ set. The flag
  // turns away calls made from inside the loop, which then takes the next route itself, so a row
  // of instant routes does not nest calls.
  if (!started || std::exchange(isDraining_, true)) return;
  while (GameManager::IsTownActive() && !current && !payloads.empty()) {
    SkipSuccessiveMove();
    // This pointer keeps the route alive during Play(), even if Forget() clears both the queue and
    // `current`.
    Route route = current = payloads.front().first;
    std::uint64_t turn = finished;
    bool takesTime = false;
    // A failure counts as a route that takes no time, so the rest of the queue still gets its turn
    // and isDraining_ is reset.
    try {
      takesTime = Play(*route, payloads.front().spawnAction);
    } catch (const std::exception& failure) {
      engine::LogError("{} cannot do what its player did: {}", object->Name(), failure.what());
    }
    if (takesTime) break;
    // If `finished` has changed, the route has already been ended or forgotten during Play(), and
    // ending it again would drop the next one.
    if (turn == finished) DequeueAndPlayback(false);
  }
  isDraining_ = false;
}

// Of several lone moves in a row only the last matters. With the moves A, B and C followed by a
// sit route, A and B are dropped and C is played. A payload that still has other routes is kept.
// The queue must not be empty.
void CharacterNetSyncPlayback::SkipSuccessiveMove() {
  auto headsWithLoneMove = [this] {
    return payloads.front().HasSinglePayload() && IsMoveRoute(payloads.front().first);
  };
  while (headsWithLoneMove() && payloads.size() > 1 && IsMoveRoute(payloads[1].first)) payloads.pop_front();
  runningPotentialSingleMove = headsWithLoneMove();
}

// Ends the current route, which has stayed at the front of the queue until now. In a payload of
// cast, pull and catch, the first call moves pull to `first`, the second moves catch there, and
// the third removes the payload.
void CharacterNetSyncPlayback::DequeueAndPlayback(bool releaseCallstack) {
  if (!GameManager::IsTownActive()) return;
  current = nullptr;
  ++finished;
  runningPotentialSingleMove = false;
  if (payloads.empty()) return;

  if (SyncPayload& head = payloads.front(); head.HasSinglePayload()) {
    payloads.pop_front();
  } else {
    head.first = std::move(head.queue.front());
    head.queue.pop_front();
    // Only the first route of a spawn action shows something that was already going on. Those that
    // join it later are acted out in full.
    head.spawnAction = false;
  }
  if (!releaseCallstack) return Playback();
  // Waits for the next frame, so that the next route does not change the character's state from
  // inside the callback that ended this one.
  TraitCoroutineQ::EnqueueInNextFrame(object, engine::Guarded(this, [this] { Playback(); }));
}

// Returns an action that works once and only for the current route. If `finished` is 7 now, the
// first call raises it to 8, and a second call finds 7 and does nothing. So the same action can be
// given to several callbacks when it is not known which of them will run.
Core::Action<> CharacterNetSyncPlayback::GetContinueAction() {
  return engine::Guarded(this, [this, turn = finished] {
    if (turn == finished) DequeueAndPlayback(object->IsActiveSelf());
  });
}

// Returns true if the route takes time. Then a continue action must be called later, or the queue
// stays where it is. False ends the route at once, also if its type is unknown or it does not fit
// the character's state.
bool CharacterNetSyncPlayback::Play(const Kivra::RouteBase& route, bool spawnAction) {
  using namespace Kivra;
  // Comes before the test of the place, because the locator shows this wherever the character is.
  if (auto* view = RouteAs<UpdateStateRoute>(route)) return OnUpdateUIState(*view);
  // One of them is outdoors and the other is not, so the route is skipped.
  if (character->isOutdoor != DataManager::Instance().IsOutdoor()) return false;

  if (auto* move = RouteAs<PositionMoveRoute>(route)) return OnPositionMove(*move);
  // The optional is set even if the prop does not exist. OnSit() then gets nullptr and skips the
  // route, and the other types are not tried.
  if (auto prop = PropOfRoute<FurnitureSitRoute, FieldDecoSitRoute, FacilitySitRoute>(route)) {
    return OnSit(*prop, spawnAction);
  }
  if (auto prop = PropOfRoute<FurnitureLieRoute, FieldDecoLieRoute, FacilityLieRoute>(route)) {
    return OnLie(*prop, spawnAction);
  }
  if (auto prop = PropOfRoute<FurniturePlayRoute, FieldDecoPlayRoute, FacilityPlayRoute>(route)) {
    return OnPlay(*prop, spawnAction);
  }
  if (auto* unsit = RouteAs<UnsitRoute>(route)) return OnUnsit(unsit->Direction());
  if (auto* unlie = RouteAs<UnlieRoute>(route)) return OnUnlie(unlie->Direction());
  if (RouteAs<UnplayRoute>(route)) return OnUnplay();
  if (auto* fishing = RouteAs<PondFishingRoute>(route)) return OnPondFishing(*fishing, spawnAction);
  auto* hit = RouteAs<LemurGameHitRoute>(route);
  return hit && OnLemurGameHit(*hit);
}

// The states passed in hold a continue action as well. Whichever is called first moves the queue
// on, and the other does nothing.
bool CharacterNetSyncPlayback::Enter(std::shared_ptr<CharacterState> state) {
  character->ChangeState(std::move(state), GetContinueAction());
  return true;
}

// Returns false, so that the next route does not wait for the end of the walk and may replace it.
bool CharacterNetSyncPlayback::OnPositionMove(const Kivra::PositionMoveRoute& route) {
  auto target = PeersPoint(route.TarPos());
  // NaN or infinity would spoil the angle and the walk, so such a message is dropped.
  if (!target || !std::isfinite(route.TarAngle()) || !std::isfinite(route.StopDistance())) return false;
  // fmod() keeps the sign: 725 becomes 5, and -370 becomes -10.
  float angle = std::fmod(route.TarAngle(), 360.f);
  // Less than a centimetre away, since 0.01 squared is 1e-4, so only the turn is left.
  if ((character->currentPosition - *target).SquareLength() < 1e-4f) {
    character->TurnTo(angle);
  } else {
    character->MoveAndTurnToward(MathFunctions::GetRayCastPhysicPosByLogicPos(*target, LayerDef::maskForGroundHeight),
                                 route.StopDistance(), angle, false, nullptr, nullptr, ReleasePropOptions::None,
                                 route.FastMove() ? MoveToOptions::FastMove : MoveToOptions::None);
  }
  return false;
}

// Walks the character to the prop and lets it get on with the state that `posture` makes. For a
// spawn action it is attached at once without a walk, and `posture` is not looked at.
bool CharacterNetSyncPlayback::GoOnto(TraitPropActionPoint& prop, bool spawnAction, const Posture& posture) {
  character->EnsurePartsLoaded();
  if (spawnAction) {
    CharacterHelper::SetPropAttached(*character, prop, nullptr);
    return false;
  }
  // If the character is still on another prop, the message about getting off was lost.
  if (character->IsOccupyingProp()) character->ChangeState(std::make_shared<CharacterStateIdle>());
  engine::Ref start = prop.GetStartPoint(object->Position());
  // The prop is occupied before the walk starts, so from here on a failure has to go through
  // giveUp, which frees it again.
  if (!posture || !start || !character->OccupyProp(&prop, start.Get())) return false;

  auto giveUp = [visitor = character, taken = engine::Ref(&prop), next = GetContinueAction()] {
    // By now the character may be on a different prop, which must not be taken from it.
    if (visitor && visitor->occupyingProp == taken) visitor->UnoccupyProp();
    next();
  };
  auto getOn = [=, visitor = character, taken = engine::Ref(&prop), next = GetContinueAction()] {
    // The prop or its start point may disappear during the walk. The test also has to come before
    // `posture` is called, because OnSit() and OnLie() capture the prop as a plain pointer.
    if (!taken || !start || !taken->object->IsActive()) return giveUp();
    visitor->ChangeState(posture(start.Get(), next), giveUp);
  };
  character->MoveToTransform(start.Get(), false, getOn, giveUp);
  return true;
}

// The cast fails for nullptr and for a prop of another kind, and the route is skipped. OnLie()
// works the same way.
bool CharacterNetSyncPlayback::OnSit(TraitPropActionPoint* prop, bool spawnAction) {
  return dynamic_cast<TraitPropActionPointSit*>(prop) && GoOnto(*prop, spawnAction, [prop](auto* start, auto next) {
           return std::make_shared<CharacterStateSitStart>(prop, start, next, next);
         });
}

bool CharacterNetSyncPlayback::OnLie(TraitPropActionPoint* prop, bool spawnAction) {
  return dynamic_cast<TraitPropActionPointLie*>(prop) && GoOnto(*prop, spawnAction, [prop](auto* start, auto next) {
           return std::make_shared<CharacterStateLieStart>(prop, start, next, next);
         });
}

// The first effect found on the prop decides which state is entered: playing alone, then side by
// side, then together.
bool CharacterNetSyncPlayback::OnPlay(TraitPropActionPoint* prop, bool spawnAction) {
  if (!dynamic_cast<TraitPropActionPointPlay*>(prop)) return false;
  Posture posture;
  if (engine::Ref alone = prop->GetComponent<TraitPropFXActorPlay>()) {
    posture = [alone](auto*, auto next) { return std::make_shared<CharacterStatePlayStart>(alone.Get(), next, next); };
  } else if (engine::Ref beside = prop->GetComponent<TraitPropFXActorNPlay>()) {
    posture = [beside](auto*, auto next) {
      return std::make_shared<CharacterStateNPlayStart>(beside.Get(), next, next);
    };
  } else if (engine::Ref together = prop->GetComponent<TraitPropFXActorCoPlay>(); together && !spawnAction) {
    // Has to come before CanJoin(), which judges the prop as this call leaves it.
    together->ClearNoActorPlay();
    if (!together->CanJoin()) return false;
    posture = [together](auto*, auto next) {
      return std::make_shared<CharacterStateCoPlayReady>(together.Get(), next, next);
    };
  }
  // `posture` is empty if no effect was found, or for playing together in a spawn action. GoOnto()
  // attaches the character in a spawn action all the same, and otherwise returns false.
  return GoOnto(*prop, spawnAction, posture);
}

bool CharacterNetSyncPlayback::OnUnsit(Kivra::PropActionPointDirection direction) {
  auto* seat = dynamic_cast<TraitPropActionPointSit*>(character->occupyingProp.Get());
  // A character that is not settled on the seat has nothing to get up from, so the route is
  // dropped.
  if (!seat || character->GetCurrentCharacterState() != E_CHARACTER_STATE::SIT_IDLE) return false;
  character->EnsurePartsLoaded();
  return Enter(
      std::make_shared<CharacterStateSitEnd>(seat, seat->GetEndPoint(character.Get(), direction), GetContinueAction()));
}

bool CharacterNetSyncPlayback::OnUnlie(Kivra::PropActionPointDirection direction) {
  auto* bed = dynamic_cast<TraitPropActionPointLie*>(character->occupyingProp.Get());
  if (!bed || character->GetCurrentCharacterState() != E_CHARACTER_STATE::LIE_IDLE) return false;
  character->EnsurePartsLoaded();
  return Enter(
      std::make_shared<CharacterStateLieEnd>(bed, bed->GetEndPoint(character.Get(), direction), GetContinueAction()));
}

bool CharacterNetSyncPlayback::OnUnplay() {
  character->EnsurePartsLoaded();
  auto* prop = dynamic_cast<TraitPropActionPointPlay*>(character->occupyingProp.Get());
  if (!prop) return false;
  // The route for the end of playing is read without a direction, so the front is used.
  auto* end = prop->GetEndPoint(character.Get(), Kivra::PropActionPointDirection::Front);
  switch (character->GetCurrentCharacterState()) {
    case E_CHARACTER_STATE::PLAY_IDLE:
      return Enter(std::make_shared<CharacterStatePlayEnd>(prop->GetComponent<TraitPropFXActorPlay>(), end,
                                                           GetContinueAction()));
    case E_CHARACTER_STATE::NPLAY_IDLE:
      return Enter(std::make_shared<CharacterStateNPlayEnd>(prop->GetComponent<TraitPropFXActorNPlay>(), end,
                                                            prop->GetOccupantIndex(character.Get()),
                                                            GetContinueAction()));
    case E_CHARACTER_STATE::COPLAY_IDLE: {
      // No state is entered from here. The effect ends the play and receives the continue action,
      // and without an effect the route is over at once.
      auto* together = prop->GetComponent<TraitPropFXActorCoPlay>();
      if (together) together->Stop(character.Get(), GetContinueAction());
      return together;
    }
    default:
      return false;
  }
}

// A cast starts the fishing, and the other routes only make sense while it is going on. Release
// and pull change the state and then fall through to `return false`, so the next route follows at
// once. Cancel and catch hold the queue until their states have ended.
bool CharacterNetSyncPlayback::OnPondFishing(const Kivra::PondFishingRoute& route, bool spawnAction) {
  using enum E_CHARACTER_STATE;
  E_CHARACTER_STATE wanted = INVALID, state = character->GetCurrentCharacterState();
  Parse(route.CharacterState(), wanted);
  if (wanted == POND_FISHING_CAST) return OnPondFishingCast(route, spawnAction);

  // `state` is the one from before this route. Release and pull are ignored while the line is
  // still being cast, but cancel and catch are accepted then too.
  bool isInWater = state == POND_FISHING_HOLD || state == POND_FISHING_RELEASE || state == POND_FISHING_PULL;
  if (wanted == POND_FISHING_RELEASE && isInWater) {
    character->ChangeState(std::make_shared<CharacterStatePondFishingRelease>());
  } else if (wanted == POND_FISHING_PULL && isInWater) {
    character->ChangeState(std::make_shared<CharacterStatePondFishingPull>());
  }
  if (!isInWater && state != POND_FISHING_CAST) return false;
  if (wanted == POND_FISHING_CANCEL)
    return Enter(std::make_shared<CharacterStatePondFishingCancel>(GetContinueAction()));
  if (wanted != POND_FISHING_CATCH || !Designs().Fish->Item(route.FishRef())) return false;
  // Passed to the catch state separately from the continue action, and puts the character back to
  // idle.
  auto standUp = [visitor = character] {
    if (visitor) visitor->ChangeState(std::make_shared<CharacterStateIdle>());
  };
  return Enter(std::make_shared<CharacterStatePondFishingCatch>(route.FishRef(), route.FishSize(), standUp,
                                                                GetContinueAction()));
}

bool CharacterNetSyncPlayback::OnPondFishingCast(const Kivra::PondFishingRoute& route, bool spawnAction) {
  auto standPoint = PeersPoint(route.CurPos()), corkPoint = PeersPoint(route.CorkPos());
  if (!standPoint || !corkPoint) return false;
  // The ray may hit water as well as ground, for the cork and for the place where the character
  // stands.
  constexpr auto kSurface = LayerDef::maskForWater | LayerDef::maskForGroundHeight;
  engine::Vector3 cork = MathFunctions::GetRayCastPhysicPosByLogicPos(*corkPoint, kSurface);
  // The line was cast before this client saw the character, so it goes straight to holding the
  // rod, without the walk and the throw.
  if (spawnAction) return Enter(std::make_shared<CharacterStatePondFishingHoldSync>(cork, GetContinueAction()));

  auto cast = [visitor = character, cork, next = GetContinueAction()] {
    if (visitor) visitor->ChangeState(std::make_shared<CharacterStatePondFishingCastSync>(cork, next), next);
  };
  // Waits a frame, because a walk may be cancelled by a change of state, which would replace the state that `cast`
  // enters.
  auto castLater = engine::Guarded(this, [this, cast] { TraitCoroutineQ::EnqueueInNextFrame(object, cast); });
  // The character ends up facing the cork. castLater is passed for a walk that does not arrive, so
  // the cast is shown in that case too.
  character->MoveAndTurnToward(MathFunctions::GetRayCastPhysicPosByLogicPos(*standPoint, kSurface), 0,
                               MathFunctions::GetTargetAngle(*standPoint, *corkPoint), false, cast, castLater);
  return true;
}

bool CharacterNetSyncPlayback::OnUpdateUIState(const Kivra::UpdateStateRoute& route) {
  auto* widgets = GetComponent<CharacterWidgetHolder>();
  auto* locator = dynamic_cast<FriendLocatorWidget*>(widgets ? widgets->Show(FriendLocatorWidget::kID) : nullptr);
  // Any other string turns the mark off again.
  if (locator) locator->IsGuiMode = route.UIState() == "GUIView";
  return false;
}

// Walks to the gem and repeats the strikes with the count and result from the route, so this
// client does not decide whether the gem breaks. If the walk fails, the queue moves on without
// strikes.
bool CharacterNetSyncPlayback::OnLemurGameHit(const Kivra::LemurGameHitRoute& route) {
  auto gem = LemurGameManager::Instance().Gems.Find({IdentifierType::LemurGem, route.GemNo(), 0});
  if (!gem || !gem->Object) return false;
  auto strike = [visitor = character, gem = std::weak_ptr(gem), count = route.HitCount(), breaks = route.HitSuccess(),
                 next = GetContinueAction()] {
    // The end of the strikes and ChangeState() both get `next`, and only the first call counts.
    auto afterwards = GOAction<>::New(visitor->object)->OnAlways(next);
    visitor->ChangeState(std::make_shared<CharacterStatePickaxeLemurGem>(gem, count, breaks, afterwards), next);
  };
  character->MoveTo(gem->Object->object->Position(), 1, strike, GetContinueAction(), ReleasePropOptions::None,
                    MoveToOptions::FastMove);
  return true;
}
