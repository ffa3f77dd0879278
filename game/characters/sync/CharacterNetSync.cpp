/*
 * Reports the player's own character to the other players, as moves while it walks or turns and as
 * a full introduction when it appears somewhere. A world event picks the stage, and from there
 * Update() polls the character: one check raises a dirty flag, a later one sends the move, and the
 * target fields keep what was last reported so that there is something to compare with.
 * NotifySpawn() skips the polling and sends the position, the lasting action and, for newcomers,
 * the player's profile. Both ways save through SavePositionAndClearDirty(), which also restarts
 * the pause between messages.
 */
#include "game/characters/sync/CharacterNetSync.h"

#include "engine/math/Numbers.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/states/PlayStates.h"
#include "game/core/GameManager.h"
#include "game/core/events/WorldEventManager.h"
#include "game/data/DataManager.h"
#include "game/data/avatar/AvatarAppearenceData.h"
#include "game/data/avatar/PeerLocation.h"
#include "game/data/pets/ElfPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/WorldSceneData.h"
#include "game/interaction/fishing/UIStatePondFishing.h"
#include "game/net/requests/PeerRequests.h"
#include "game/net/requests/PropRoute.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/helpers/Identity.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "schema/wire/Peer.h"
#include "schema/wire/PondFishing.h"

namespace {

// Returns true if the points are less than a centimetre apart.
bool IsSamePlace(engine::Vector2 a, engine::Vector2 b) { return (a - b).SquareLength() < 1e-4f; }
// Returns true if the points are more than 3 metres apart. Shorter moves need no message, such as the last steps to
// a thing that the character works on.
bool IsElsewhere(engine::Vector2 a, engine::Vector2 b) { return (a - b).SquareLength() > 9; }
float TurnBetween(float a, float b) { return std::abs(engine::DeltaAngle(a, b)); }

// New changes are looked for only in these states. One found earlier is still sent in another
// state, because UpdateStage() handles a raised flag before it asks for the state.
bool IsWatchedState(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  return state == IDLE || state == WALK || state == RUN || state == ENTER_WARP || state == FISHING_CASTING ||
         state == POND_FISHING_CAST;
}

enum class LastingPosture { None, Sit, Lie, Play };

// Returns None also if the character plays on a prop and soon stops by itself, because a newcomer would not see it.
LastingPosture PostureOf(CharacterBase& character) {
  using enum E_CHARACTER_STATE;
  if (!character.occupyingProp) return LastingPosture::None;
  const engine::SceneObject& prop = *character.occupyingProp->object;
  auto playIf = [](bool loops) { return loops ? LastingPosture::Play : LastingPosture::None; };
  switch (character.GetCurrentCharacterState()) {
    // Getting on counts as being on, so a newcomer sees a character in SIT_START already seated.
    case SIT_IDLE:
    case SIT_START:
      return LastingPosture::Sit;
    case LIE_IDLE:
    case LIE_START:
      return LastingPosture::Lie;
    case PLAY_IDLE:
    case PLAY_START:
      return playIf(PropRole(prop.GetComponent<TraitPropFXActorPlay>()).GetClips().loopIdle);
    case NPLAY_IDLE:
    case NPLAY_START: {
      PropRole role(prop.GetComponent<TraitPropFXActorNPlay>());
      role.TakePlace(character);
      return playIf(role.GetClips().loopIdle);
    }
    case COPLAY_READY:
    case COPLAY_HOLD:
    case COPLAY_IDLE:
    case COPLAY_START: {
      auto* effect = prop.GetComponent<TraitPropFXActorCoPlay>();
      return playIf(effect && effect->loopIdle);
    }
    default:
      return LastingPosture::None;
  }
}

// Returns nullptr for a prop that the other players cannot look up.
std::shared_ptr<Kivra::SpawnAction> ActionOnProp(LastingPosture posture, const InstanceID& prop, std::int64_t actorID,
                                                 std::int64_t syncID) {
  using Action = Kivra::SpawnAction;
  if (prop.No() == 0) return nullptr;
  // `Route` is deduced from the setter, so naming the setter alone decides which message is built
  // and where it is stored.
  auto with = [&]<class Route>(void (Action::*set)(std::shared_ptr<Route>)) {
    auto action = std::make_shared<Action>();
    ((*action).*set)(NetworkHelper::P2P::MakePropRoute<Route>(actorID, syncID, prop.No()));
    return action;
  };
  // Whatever is neither Sit nor Lie becomes Play here, so the caller has to rule out None first,
  // as GetLastingAction() does.
  auto oneOf = [&](auto sit, auto lie, auto play) {
    return posture == LastingPosture::Sit ? with(sit) : posture == LastingPosture::Lie ? with(lie) : with(play);
  };
  switch (prop.Type()) {
    case IdentifierType::FieldDeco:
      return oneOf(&Action::SetFieldDecoSit, &Action::SetFieldDecoLie, &Action::SetFieldDecoPlay);
    case IdentifierType::Facility:
      return oneOf(&Action::SetFacilitySit, &Action::SetFacilityLie, &Action::SetFacilityPlay);
    case IdentifierType::Furniture:
      return oneOf(&Action::SetFurnitureSit, &Action::SetFurnitureLie, &Action::SetFurniturePlay);
    default:
      return nullptr;
  }
}

std::shared_ptr<Kivra::PeerInfo> IntroducePlayer() {
  const MyAvatarData& me = Me();
  auto info = std::make_shared<Kivra::PeerInfo>();
  info->SetNickname(me.Nickname.Value());
  info->SetGender(me.Appearence->Gender);
  info->SetOutfit(me.Appearence->GetAvatarOutfit());
  info->SetLevelPoint(static_cast<std::int16_t>(me.Level));
  info->SetFameRef(me.FameRefID.Value());
  if (auto elf = me.GetElfPetByFollowTarget(ElfPetFollowTarget::Player, 0)) info->SetElfObj(elf->GetKivraData());
  return info;
}

}  // namespace

void CharacterNetSync::Awake() { character = GetComponent<CharacterBase>(); }

void CharacterNetSync::Start() {
  character = GetComponent<CharacterBase>();
  WorldEventManager::Instance().AddEventListener(*this);
}

void CharacterNetSync::OnDestroy() { WorldEventManager::Instance().RemoveEventListener(*this); }

bool CharacterNetSync::OnMessage(const std::shared_ptr<const EventBase>& msg) {
  auto* event = dynamic_cast<const WorldEvent*>(msg.get());
  // Only sets the stage. The next Update() that gets past its own checks turns Begin into Update,
  // and End into Idle, where nothing is polled.
  if (event && (event->Type() == E_WORLD_EVENT::GAME_MODE_CHANGED || event->Type() == E_WORLD_EVENT::TOWN_CONFIGURED)) {
    SetStage(GameManager::NetSync.Value() == NetSyncMode::Multi ? SyncStage::Begin : SyncStage::End);
  }
  return false;
}

void CharacterNetSync::Update() {
  // The stage does not advance either while the character rides or the UI forbids move messages,
  // so a Begin or End set meanwhile takes effect afterwards.
  if (!character || character->onRiding || !UIManager::Instance().IsAllowNetMoveSync()) return;
  if (syncStage == SyncStage::End) {
    EndStage();
  } else if (syncStage == SyncStage::Begin) {
    BeginStage();
  } else if (syncStage == SyncStage::Update) {
    UpdateStage();
  }
}

void CharacterNetSync::UpdateStage() {
  double now = engine::Clock::RealTime();
  if (now - lastUpdate < SYNC_UPDATE_INTERVAL) return;
  lastUpdate = now;
  // The character has gone through a door, and NotifySpawn() has not told the other players yet.
  if (character->isOutdoor != isOutdoor) return;
  if (dirtyFlag != DirtyFlags::Clear) return HandleSync(false);
  if (!IsWatchedState(character->GetCurrentCharacterState())) return;

  if (character->moveType == CharacterBase::MoveType::Path) {
    // While the path is still being searched, its target is only the character's next step.
    if (character->IsPathRequested() || character->GetPathTargetPosition() == targetPosition) return;
    // HandleSync() compares and saves this copy and does not ask the character for the end of its
    // path again.
    pathTargetPosition = character->GetPathTargetPosition();
    dirtyFlag = DirtyFlags::Path;
  } else if (character->distanceToStop == 0 &&
             (TurnBetween(character->targetAngle, targetAngle) > 30 ||
              (!character->IsPathRequested() && IsElsewhere(targetPosition, character->targetPosition)))) {
    // A turn of 40 degrees or a move of 4 metres (16 > 9) gets here. A turn of 20 degrees with a
    // move of 2 metres (4 < 9) does not.
    dirtyFlag = DirtyFlags::Position;
  }
}

// Without `forced`, the change must be large enough and the last save more than a second old.
// After a save at 10.0, a change flagged at 10.4 keeps its flag through the next checks and leaves
// with the first one after 11.0. With `forced` both conditions are skipped, but a clear flag still
// sends nothing.
void CharacterNetSync::HandleSync(bool forced) {
  if (dirtyFlag == DirtyFlags::Clear) return;
  if (!forced && !HasEnoughDifference()) {
    // The end of a path does not change any more. If the flag stayed set, it would block all later changes.
    if (dirtyFlag == DirtyFlags::Path) dirtyFlag = DirtyFlags::Clear;
    // A Position flag stays raised, because each check compares it anew with the character's
    // present target.
    return;
  }
  if (!forced && engine::Clock::RealTime() - lastSync <= SYNC_SEND_INTERVAL) return;
  // Comes before the test below, so a move that is not sent counts as reported and does not go out
  // later.
  SavePositionAndClearDirty();
  if (!AvatarManager::Instance().HasActiveFriends() || character->IsManualSyncMoveMode()) return;
  NetworkHelper::P2P::SendPositionMove(NextSyncID(), targetPosition, targetAngle, targetStopDistance, targetFastMove);
}

// These limits are finer than those that raise the flag. If the character turns by 40 degrees and
// is back within 3 degrees of the reported angle at the next check, with its target unchanged, no
// message is sent.
bool CharacterNetSync::HasEnoughDifference() const {
  if (dirtyFlag == DirtyFlags::Path) return !IsSamePlace(targetPosition, pathTargetPosition);
  return TurnBetween(character->GetMoveTargetAngle(), targetAngle) >= 3 ||
         !IsSamePlace(targetPosition, character->targetPosition);
}

// A path is saved with its end and stop distance, anything else with the character's present
// target and a stop distance of 0. The height is left alone for a path, since only the spawn
// message carries it and NotifySpawn() raises Position first.
void CharacterNetSync::SavePositionAndClearDirty() {
  if (dirtyFlag != DirtyFlags::Clear) {
    bool isPath = dirtyFlag == DirtyFlags::Path;
    targetPosition = isPath ? pathTargetPosition : character->targetPosition;
    targetAngle = character->GetMoveTargetAngle();
    targetStopDistance = isPath ? character->PathStopAtDistance : 0;
    targetFastMove = character->FastMoveMode;
    if (!isPath) targetHeight = character->targetHeight;
  }
  // Reached without a raised flag too, so DiscardSync() holds back the next unforced message for a
  // second even if nothing was waiting.
  dirtyFlag = DirtyFlags::Clear;
  lastSync = engine::Clock::RealTime();
}

void CharacterNetSync::ClearDirty() {
  if (!character) return;
  // Raised on purpose, because saving with a clear flag would keep the old target.
  dirtyFlag = DirtyFlags::Position;
  SavePositionAndClearDirty();
  // Saving as a position has set this to 0, but the character may be following a path that stops
  // short of its end.
  targetStopDistance = character->PathStopAtDistance;
}

void CharacterNetSync::NotifySpawn() {
  if (!character) return;
  // Lets UpdateStage() continue after the character has gone through a door.
  isOutdoor = character->isOutdoor;
  dirtyFlag = DirtyFlags::Position;
  SavePositionAndClearDirty();

  bool hasNewcomer = false;
  // `|=` does not stop at the first newcomer, so every peer is marked as informed. If one of three
  // peers is new, this message carries the introduction and the next one does not, unless somebody
  // else has arrived.
  for (auto& peer : DataManager::Instance().PeerLocations) hasNewcomer |= !std::exchange(peer->InformedMe, true);
  const InstanceID& room = DataManager::Instance().GetWorldScene().InteriorID;
  NetworkHelper::P2P::SendPositionSpawn(static_cast<std::int32_t>(room.Type()), room.No(), targetPosition, targetHeight,
                                        targetAngle, hasNewcomer ? IntroducePlayer() : nullptr, GetSpawnAction());
}

// Uses the current number instead of a new one, so that the action sent to newcomers is the same
// one that later messages refer to. The character must be set.
std::shared_ptr<Kivra::SpawnAction> CharacterNetSync::GetLastingAction() const {
  if (LastingPosture posture = PostureOf(*character); posture != LastingPosture::None) {
    auto* owner = character->occupyingProp->GetComponentInParent<Identity>(true);
    auto* actor = character->identity();
    return owner && actor ? ActionOnProp(posture, owner->ID(), actor->ID().No(), syncID) : nullptr;
  }

  auto pond = std::dynamic_pointer_cast<UIStatePondFishing>(UIManager::Instance().GetUIStateBase());
  if (!IsAngling(character->GetCurrentCharacterState()) || !pond || !pond->castPayload) return nullptr;
  auto action = std::make_shared<Kivra::SpawnAction>();
  pond->castPayload->SetSyncId(syncID);
  action->SetPondFishingCast(pond->castPayload);
  return action;
}

std::shared_ptr<Kivra::SpawnAction> CharacterNetSync::GetSpawnAction() {
  // Has to run before NextSyncID(). If the current number is 12, the lasting action keeps 12 and
  // the screen's route gets 13.
  auto action = GetLastingAction();
  UIState view = UIManager::Instance().State.Value();
  if (view != UIState::GUIView && view != UIState::WebView) return action;
  auto route = std::make_shared<Kivra::UpdateStateRoute>();
  route->SetSyncId(NextSyncID());
  // A web view is reported as "GUIView" too, which is the string that the receiving side compares
  // with.
  route->SetUIState("GUIView");
  if (!action) action = std::make_shared<Kivra::SpawnAction>();
  action->SetUpdateState(route);
  return action;
}
