/*
 * Plays a film as a list of steps that move people, the camera, effects and shops. PlayMovies()
 * waits until the interface is free, runs the steps in order, each as a PlayMovie() routine, then
 * resets the camera and calls onFinish. PlayMovie() looks up the agent, character and player
 * afresh for each step, skips the step if something it needs is absent, and passes it to a helper.
 * Most orders only start something, so a film needs separate waiting steps if the next step
 * depends on the result.
 */
#include "game/tutorial/movies/MovieController.h"

#include "engine/platform/time/Clock.h"
#include "engine/render/camera/Camera.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "engine/scene/EnumTable.h"
#include "engine/tween/Tweens.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/camera/PlayerCamera.h"
#include "game/characters/looks/CharacterFace.h"
#include "game/characters/states/ActionStates.h"
#include "game/characters/states/EmotionState.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/town/buildings/BeautyShopData.h"
#include "game/data/town/buildings/ShopData.h"
#include "game/design/ParseNumber.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/net/requests/BeautyShopRequests.h"
#include "game/net/requests/ShopBuildingRequests.h"
#include "game/npc/agents/AgentData.h"
#include "game/npc/agents/AgentManager.h"
#include "game/npc/agents/NTAgentHelper.h"
#include "game/npc/agents/PlayerHelper.h"
#include "game/text/StringUtil.h"
#include "game/ui/framework/UIManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/buildings/BeautyShopController.h"
#include "game/world/buildings/BuildingManager.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/markers/Warp.h"
#include "game/world/paths/TargetPos.h"
#include "schema/design/Avatar.h"
#include "schema/design/Building.h"
#include "schema/design/Shop.h"
#include "schema/wire/BeautyShop.h"

#include <algorithm>

ENUM_NAMES(E_MOVIE_ACTION, Player_MoveTo, Player_Emotion, Npc_MoveTo, Npc_SetPosition, Npc_Train, Npc_Emotion,
           Npc_Disappear, Camera_Zoom, Camera_Player, Camera_Npc, Camera_LookAt, Camera_Angle, TalkAndWait,
           SpeakAndWait, Speak, Wait_ForSecond, Wait_PlayerArrive, Wait_NpcArrive, Player_LookCamera, Npc_LookCamera,
           Camera_Speed, ShopOpen, Npc_Style, Npc_Anim, Camera_Shake, Effect_Load, Effect_Unload, Npc_Enter_Building,
           Camera_SetPositionAndZoom, Player_SetPosition, Camera_ZoomSpeed, Camera_LookUp, Touch_Guide, Move_Outdoor);

static const engine::DeclaresRecord<MovieSetting> declaredMovieSetting("MovieSetting", [](auto& type) {
  type.Field("action", &MovieSetting::action);
  type.Field("npcRefID", &MovieSetting::npcRefID);
  type.Field("position", &MovieSetting::position);
  type.Field("value", &MovieSetting::value);
  type.Field("emotion", &MovieSetting::emotion);
  type.Field("face", &MovieSetting::face);
});

static const engine::Declares<MovieController> declaredMovieController("MovieController", [](auto& type) {
  type.Field("movies", &MovieController::movies);
  type.Field("playNow", &MovieController::playNow);
});

namespace {

using engine::Routine;
using Step = const MovieSetting&;

// The film helpers use the scene, its camera and the controller without checks, so a film may run
// only while these exist.
CameraController& MovieCamera() { return *GameManager::Scene->CameraController; }
engine::SceneObject* CameraObject() { return GameManager::Scene->MainCamera()->object; }

// Places are points on the ground, so the height is dropped: (3, 1, 7) becomes (3, 7).
std::shared_ptr<Reactive::TargetPos> PlaceOf(Step step) {
  return std::make_shared<Reactive::TargetPos>(step.position.x, step.position.z);
}

std::shared_ptr<AgentData> AgentOf(Step step) { return NTAgentHelper::GetAgent(step.npcRefID); }

// Returns nullptr if the agent is unknown and also if it has no character at the moment. This is
// why kAgent and kNpc are separate needs.
CharacterBase* NpcOf(Step step) {
  auto agent = AgentOf(step);
  return agent ? agent->character.Get() : nullptr;
}

// ---- The townsfolk

Routine ArriveByTrain(std::shared_ptr<AgentData> agent) {
  // Waits for the agent's pending tasks: one of them may remove the agent, which would then vanish from the train.
  while (!agent->pendingTaskQ.empty()) co_yield nullptr;
  // The agent may have no character yet, and only a character can ride the train, so one is
  // spawned first.
  if (!agent->character) NTAgentHelper::SpawnAtOutdoor(*agent, std::make_shared<Reactive::TargetPos>(0, 0), true);
  // This state stays pushed during the whole arrival. The loop below also ends if the character
  // disappears, so the matching PopState() is still reached.
  AgentManager::Instance().PushState(agent->agentID, "Inactive");
  NTAgentHelper::OffTrain(*agent);
  while (agent->character && agent->character->onRiding) co_yield nullptr;
  AgentManager::Instance().PopState(agent->agentID);
}

// Replaces the whole outfit, because the reset comes first. "101;102" leaves the agent with these
// two designs on top of the reset outfit, and empty entries as in "101;;102" are skipped.
void Dress(AgentData& agent, const std::string& clothes) {
  NTAgentHelper::ResetOutfit(agent);
  for (const std::string& design : StringUtil::ParseText(clothes, ";", '"')) {
    if (!design.empty()) NTAgentHelper::EquipEquipment(agent, ParseNumber<std::int32_t>(design));
  }
}

// Takes its arguments by value, because the routine goes on after a frame in which the caller's
// data or the character may have vanished.
Routine Act(engine::Ref<CharacterBase> npc, std::string clip, Kivra::Blueprint::FacialExpressions face) {
  npc->InitAnimation({"human", "human_movie"});
  npc->EnsurePartsLoaded();
  // The name of the clip decides whether it repeats: "sit_idle" loops, while "wave" is played
  // once.
  bool loops = clip.find("idle") != clip.npos || clip.find("passout") != clip.npos;
  npc->ChangeState(std::make_shared<CharacterStatePlayAnim>(clip, !loops), true);
  co_yield nullptr;
  if (!npc) co_return;
  // A step without a face ends the expression that an earlier step may have left.
  if (face == Kivra::Blueprint::FacialExpressions::Undefined) co_return npc->StopFacialExpression();
  GOHelper::GetOrAddComponent<CharacterFace>(npc->object)->ChangeFacialExpr(std::string(NameOf(face)), true, false);
}

void EnterBuilding(Step step, CharacterBase& npc) {
  auto design = ParseNumber<std::int32_t>(step.value);
  // The kinds are tried in this order and the first building with the number is taken. If it lacks
  // data or a doorstep, the step ends there and the remaining kinds are not tried.
  for (auto kind : {IdentifierType::Shop, IdentifierType::BeautyShop, IdentifierType::Aquarium}) {
    auto building = BuildingManager::Instance().FindByRefID(kind, design);
    if (!building) continue;
    auto data = GetOrNull(DataManager::Instance().Buildings, building->ID());
    engine::SceneObject* doorstep = SceneHelper::GetBuildingSpawnPoint(building->GetSceneObject());
    if (!data || !doorstep) return;
    // Runs at the end of the walk, when the step and the agent may be gone. So it holds a copy of
    // the step, looks up the agent again and already knows the room. The step's position is the
    // place inside that room, not the way to the door.
    Core::Action<> goIn = [step, room = data->InteriorId] {
      if (auto agent = AgentOf(step)) NTAgentHelper::SpawnAtIndoor(*agent, room, PlaceOf(step), false);
    };
    return npc.MoveToTransform(doorstep, true, goIn, Core::Action<>());
  }
}

// ---- Shops, effects and the camera

template <class Data>
std::shared_ptr<Data> DataOf(const std::shared_ptr<BuildingController>& building) {
  // The result is also empty if the building exists but its data is of another type. OpenShop()
  // relies on this to go on to the beauty shop.
  auto data = building ? GetOrNull(DataManager::Instance().Buildings, building->ID()) : nullptr;
  return std::dynamic_pointer_cast<Data>(data);
}

// Returns a pointer that expires when the requests are over, whether or not they succeeded: only their handlers keep
// its object alive.
std::weak_ptr<void> OpenBeautyShop(const std::shared_ptr<BeautyShopData>& shop) {
  auto underWay = std::make_shared<bool>();
  // Does nothing when called. Its capture keeps underWay alive, so each copy that a handler holds
  // marks a request as pending.
  Core::Action<> hold = [underWay] {};
  if (shop->BuildingState == Kivra::BeautyShopState::WaitForBuild) {
    NetworkHelper::SendBeautyShopComplete(hold);
  } else if (shop->BuildingState == Kivra::BeautyShopState::Normal) {
    // The second request may be sent only after the first has succeeded. This handler owns a copy
    // of `hold` and passes it on, so the returned pointer stays valid through both requests. After
    // a failure the handler is dropped and the pointer expires.
    NetworkHelper::SendBeautyShopUpgrade(nullptr, [shop, hold](Kivra::BeautyShopResult result) {
      if (result != Kivra::BeautyShopResult::Success) return;
      shop->BuildState = BuildingBuildState::COMPLETECLICKED;
      NetworkHelper::SendBeautyShopComplete(hold);
    });
  }
  // In any other building state no request was sent, so the pointer has expired by the time the
  // caller sees it and nobody waits.
  return underWay;
}

Routine OpenShop(std::int32_t design) {
  BuildingManager& buildings = BuildingManager::Instance();
  if (auto shop = DataOf<ShopData>(buildings.FindByRefID(IdentifierType::Shop, design))) {
    // Only a shop whose row is marked as a dummy is upgraded. For others the step ends without a
    // request.
    if (!shop->ShopRef || !shop->ShopRef->Dummy()) co_return;
    auto request = NetworkHelper::SendShopUpgrade(static_cast<std::int32_t>(shop->BuildingId.id));
    co_yield request->ToCoroutine();
  } else if (auto beautyShop = DataOf<BeautyShopData>(buildings.FindBeautyShop())) {
    if (!beautyShop->BeautyShopRef || !beautyShop->BeautyShopRef->Dummy()) co_return;
    for (auto underWay = OpenBeautyShop(beautyShop); !underWay.expired();) co_yield nullptr;
  }
}

void LoadEffect(Step step) {
  engine::SceneObject* effect =
      ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, step.value, GameManager::Scene->FXGroup.Get());
  if (!effect) return;
  // UnloadEffect() finds the effect by this name below the same group, so the load and unload
  // steps must have the same value.
  effect->SetName(step.value);
  effect->SetPosition(step.position);
}

void UnloadEffect(const std::string& name) {
  engine::SceneObject* effect = GameManager::Scene->FXGroup->Find(name);
  if (!effect) return;
  engine::Ref<engine::ParticleSystem> particles = effect->GetComponentInChildren<engine::ParticleSystem>();
  // Without particles there is nothing to fade, so the effect disappears at once.
  if (!particles) return effect->Destroy();
  auto fade = [particles](float alpha) {
    if (particles) particles->color.a = alpha;
  };
  // The fade starts slowly: after 2.5 of the 5 seconds the alpha is still 0.875, as 1 - 0.5 * 0.5
  // * 0.5. The film does not wait for it.
  engine::Tweens::Value(effect, 1.f, 0.f, 5, fade).Ease(engine::EaseType::easeInCubic).OnComplete([effect] {
    effect->Destroy();
  });
}

void ShakeCamera(const engine::Vector3& reach, float seconds) {
  // A followed target would work against the shoves, so it is released. A later step has to set it
  // again if the camera should follow somebody.
  MovieCamera().ReleaseLookAtTarget();
  auto shove = [](const engine::Vector3& by) {
    engine::Vector3 from = CameraObject()->Position();
    // Each shove starts from where the camera is at that moment, so the values add up and are not
    // distances from a fixed point. Swinging between -reach and reach lets them largely cancel
    // out.
    if (PlayerCamera* camera = PlayerCamera::Find()) camera->TouchMoveDelta(from, from + by);
  };
  engine::Tweens::Value(CameraObject(), -reach, reach, seconds, shove).PingPong(6).OnComplete([] {
    MovieCamera().UnboostSpeed();
  });
}

Routine MoveOutdoor() {
  constexpr float kLongestHesitation = 5;  // seconds after which the exit counts as refused
  Warp* exit = DataManager::Instance().IsOutdoor() ? nullptr : SceneHelper::FindExitWarp();
  if (!exit) co_return;
  exit->OnWarp();
  for (float hesitated = 0;;) {
    if (UIManager::Instance().GetCurrentState() != UIState::Transition) {
      if (DataManager::Instance().IsOutdoor()) break;
      // Time counts only while no transition is running, so slow loading does not use it up. If
      // the exit leads nowhere, the film goes on from the room after 5 seconds.
      if ((hesitated += engine::Clock::DeltaTime()) > kLongestHesitation) co_return;
    }
    co_yield nullptr;
  }
  // Being outdoors is not the end of the step: the interface has to settle, and the next step
  // starts another 2 seconds later.
  co_yield NTAgentHelper::WaitUntilBasicUIState();
  co_yield engine::WaitForSeconds(2);
}

// ---- What each kind of step needs

enum Needs { kValue = 1, kAgent = 2, kNpc = 4, kPlayer = 8 };

// Lists what PlayMovie() uses without a check of its own. A new action that reads the agent, npc
// or player there has to be added here, or it would use a null pointer. Npc_MoveTo and
// Npc_SetPosition are left to the default, because they handle a missing character or agent
// themselves.
int NeedsOf(E_MOVIE_ACTION action) {
  switch (action) {
    using enum E_MOVIE_ACTION;
    case Player_Emotion:
    case Camera_Player:
    case Player_LookCamera:
      return kPlayer;
    case Npc_Train:
    case Npc_Disappear:
    case Wait_NpcArrive:
      return kAgent;
    case Npc_Emotion:
    case Camera_Npc:
    case Npc_LookCamera:
      return kNpc;
    case TalkAndWait:
      return kAgent | kValue;
    case SpeakAndWait:
    case Speak:
    case Npc_Style:
    case Npc_Anim:
    case Npc_Enter_Building:
      return kNpc | kValue;
    case Camera_Zoom:
    case Camera_Angle:
    case Camera_Speed:
    case Camera_Shake:
    case Camera_ZoomSpeed:
    case Camera_LookUp:
    case Wait_ForSecond:
    case ShopOpen:
    case Effect_Load:
    case Effect_Unload:
      return kValue;
    default:
      return 0;
  }
}

}  // namespace

void MovieController::Start() { GameManager::Scene->AttachMovie(object); }

void MovieController::Update() {
  // Clearing the flag in the same step makes one request start one film. Setting it again plays
  // the film again.
  if (std::exchange(playNow, false)) StartRoutine(PlayMovies());
}

Routine MovieController::PlayMovies() {
  UIManager& ui = UIManager::Instance();
  while (!ui.IsBasicState() || (!multiPlay && (ui.IsTutorialMode() || ui.IsCinematicMode()))) co_yield nullptr;
  // Cinematic mode makes other films without `multiPlay` wait in the loop above. A film with
  // `multiPlay` neither waits for this mode nor changes it.
  if (!multiPlay) ui.SetCinematicMode(true);

  // Each step has a routine of its own, so that one that fails does not end the others.
  for (const MovieSetting& step : movies) {
    engine::RoutineHandle playing = StartRoutine(PlayMovie(step));
    // A step that is already over is not waited for, so plain orders follow one another without
    // losing a frame.
    if (playing.IsRunning()) co_yield playing;
  }

  MovieCamera().ApplyPreset(MovieCamera().currentPreset);
  // Camera_ZoomSpeed changes this value outside currentSetting, so it is reset separately from the
  // preset.
  MovieCamera().zoomMoveSpeed = 1;
  // Read before onFinish, because that may destroy this object, as it does for films started by
  // TutorialBase. For the same reason the action is copied into a local variable and no member is
  // used after the call.
  bool holdsFilmMode = !multiPlay;
  if (auto finish = onFinish) finish->Do();
  if (holdsFilmMode) ui.SetCinematicMode(false);
}

// The step is a copy, so it stays valid while the routine is suspended.
Routine MovieController::PlayMovie(MovieSetting step) {
  using enum E_MOVIE_ACTION;
  constexpr E_MOVIE_ACTION kCommands[] = {Npc_MoveTo, Npc_Emotion, Npc_LookCamera, Npc_Anim, Npc_Enter_Building};
  // People who have just appeared take up their role within three frames, and forget what they were told before.
  for (int frame = 0; frame < 3 && std::ranges::count(kCommands, step.action); frame++) co_yield nullptr;
  // These are looked up after the waiting above, because the character may have appeared or
  // changed in those frames.
  auto agent = AgentOf(step);
  CharacterBase* npc = NpcOf(step);
  PlayerCharacter* player = PlayerHelper::GetPlayer();
  int has = (step.value.empty() ? 0 : kValue) | (agent ? kAgent : 0) | (npc ? kNpc : 0) | (player ? kPlayer : 0);
  // A step that lacks something is skipped and the film goes on. Speak needs kNpc | kValue, which
  // is 5; with agent, character and player but no text `has` is 14, and 5 & ~14 leaves 1, the
  // missing value.
  if (NeedsOf(step.action) & ~has) co_return;
  auto number = [&step] { return ParseNumber<float>(step.value); };
  CameraController& camera = MovieCamera();

  switch (step.action) {
    case Player_MoveTo:
      // Only starts the walk. Wait_PlayerArrive is the step that waits for its end, as
      // Wait_NpcArrive does for the townsfolk.
      PlayerHelper::MoveTo(true, *PlaceOf(step));
      break;
    case Player_SetPosition:
      PlayerHelper::WarpTo(*PlaceOf(step));
      break;
    case Player_Emotion:
      CharacterHelper::ExpressEmotion(player, step.emotion, step.face, false);
      break;
    case Player_LookCamera:
      player->TurnTo(CameraObject()->Position());
      break;
    case Wait_PlayerArrive:
      co_yield PlayerHelper::WaitUntilArrive();
      break;
    case Move_Outdoor:
      co_yield MoveOutdoor();
      break;

    case Npc_MoveTo:
      NpcMoveTo(step);
      break;
    case Npc_SetPosition:
      NpcSetPosition(step);
      break;
    case Npc_Train:
      co_yield ArriveByTrain(agent);
      break;
    case Npc_Disappear:
      NTAgentHelper::Despawn(*agent);
      break;
    case Npc_LookCamera:
      npc->TurnTo(CameraObject()->Position());
      break;
    case Npc_Style:
      Dress(*agent, step.value);
      break;
    case Npc_Anim:
      co_yield Act(npc, step.value, step.face);
      break;
    case Npc_Enter_Building:
      EnterBuilding(step, *npc);
      break;
    case Npc_Emotion:
      npc->InitAnimation({"human", "human_emotion"});
      CharacterHelper::ExpressEmotion(npc, step.emotion, step.face, false);
      break;
    case Wait_NpcArrive:
      co_yield NTAgentHelper::WaitUntilArrive(*agent, false);
      break;
    case TalkAndWait:
      co_yield NTAgentHelper::TalkAndWait(*agent, step.value);
      break;
    case SpeakAndWait:
      co_yield NTAgentHelper::SpeakAndWait(*agent, step.value);
      break;
    case Speak:
      NTAgentHelper::Speak(*agent, step.value);
      break;

    case Camera_Player:
      camera.SetLookAtTarget(player->object);
      break;
    case Camera_Npc:
      camera.SetLookAtTarget(npc->object);
      break;
    case Camera_LookAt:
      camera.SetLookAtGround(step.position);
      break;
    case Camera_Zoom:
      camera.SetZoomRate(number());
      break;
    case Camera_ZoomSpeed:
      camera.zoomMoveSpeed = number();
      break;
    case Camera_Angle:
      camera.SetYaw(number());
      break;
    case Camera_LookUp:
      camera.currentSetting.lookUp.value = number();
      break;
    case Camera_Shake:
      ShakeCamera(step.position, number());
      break;
    case Camera_Speed:
      camera.currentSetting.speed = {true, number()};
      camera.currentSetting.flush = true;
      break;
    case Camera_SetPositionAndZoom:
      camera.ReleaseLookAtTarget();
      camera.SetLookAtGround(step.position);
      // The zoom is optional in this step, so NeedsOf() does not ask for a value and the check is
      // made here.
      if (!step.value.empty()) camera.SetZoomRate(number());
      camera.FlushCamera();
      break;

    case Wait_ForSecond:
      co_yield engine::WaitForSeconds(number());
      break;
    case ShopOpen:
      co_yield OpenShop(ParseNumber<std::int32_t>(step.value));
      break;
    case Effect_Load:
      LoadEffect(step);
      break;
    case Effect_Unload:
      UnloadEffect(step.value);
      break;
    case Touch_Guide:
      break;
  }
}

void MovieController::NpcMoveTo(const MovieSetting& step) {
  // Without a character nobody can walk, so the agent is put at the destination straight away.
  if (!NpcOf(step)) return NpcSetPosition(step);
  // The value is a speed: "2" and more or no value means running, "1.5" walking.
  bool runs = step.value.empty() || ParseNumber<float>(step.value) >= 2;
  NTAgentHelper::MoveTo(*AgentOf(step), runs, true, PlaceOf(step));
}

void MovieController::NpcSetPosition(const MovieSetting& step) {
  auto agent = AgentOf(step);
  if (!agent) return;
  // The value of Npc_MoveTo is a speed and not a shop.
  if (step.value.empty() || step.action == E_MOVIE_ACTION::Npc_MoveTo) {
    // An agent that is indoors is brought outside by this as well, since its present place is not
    // considered.
    NTAgentHelper::SpawnAtOutdoor(*agent, PlaceOf(step), false);
    NTAgentHelper::Stand(*agent, true, true, 1);
  } else if (agent->character && !agent->character->isOutdoor) {
    // Somebody who is already in a room is moved within it, and the number in the value is not
    // read.
    NTAgentHelper::SetPosition(*agent, {step.position.x, step.position.z});
  } else if (auto design = ParseNumber<std::int32_t>(step.value);
             BuildingManager::Instance().FindByRefID(IdentifierType::Shop, design)) {
    // Reached by agents that are outdoors or have no character. If no shop has the number, the
    // step changes nothing.
    NTAgentHelper::SpawnAtIndoor(*agent, {IdentifierType::ShopInterior, design}, PlaceOf(step), true);
  }
}
