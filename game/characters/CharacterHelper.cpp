// The functions for groups of states, emotions and postures. Those for clothes and previews are in looks/.

#include "game/characters/CharacterHelper.h"

#include "engine/math/Numbers.h"
#include "engine/platform/formats/Ascii.h"
#include "engine/platform/log/Log.h"
#include "engine/render/camera/Camera.h"
#include "game/characters/AvatarManager.h"
#include "game/characters/PlayerCharacter.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/states/CoPlayStates.h"
#include "game/characters/states/PlayStates.h"
#include "game/core/GameManager.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/LayerDef.h"
#include "game/services/SoundManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/markers/Warp.h"
#include "game/world/play/TraitPropActionPoint.h"
#include "game/world/play/TraitPropActionPointLie.h"
#include "game/world/play/TraitPropFXActorCoPlay.h"
#include "game/world/play/TraitPropFXActorNPlay.h"
#include "game/world/play/TraitPropFXActorPlay.h"
#include "schema/design/Avatar.h"
#include "schema/design/Npc.h"

#include <fmt/format.h>

#include <algorithm>

namespace CharacterHelper {
namespace {

using Feeling = Kivra::Blueprint::EmotionState;
using Gesture = E_EMOTION_STATE;

// The gesture for each emotion. Coughing has none.
constexpr std::pair<Feeling, Gesture> kGestures[] = {{Feeling::Yes, Gesture::YES},
                                                     {Feeling::No, Gesture::NO},
                                                     {Feeling::Smile, Gesture::SMILE},
                                                     {Feeling::Joy, Gesture::JOY},
                                                     {Feeling::Angry, Gesture::ANGRY},
                                                     {Feeling::Sad, Gesture::SAD},
                                                     {Feeling::Confuse, Gesture::CONFUSION},
                                                     {Feeling::Question, Gesture::QUESTION},
                                                     {Feeling::Boring, Gesture::BORING},
                                                     {Feeling::Pain, Gesture::PAIN},
                                                     {Feeling::Lonely, Gesture::LONELINESS},
                                                     {Feeling::Laugh, Gesture::LAUGHTER},
                                                     {Feeling::Roll, Gesture::ROLLING},
                                                     {Feeling::Kiss, Gesture::KISS},
                                                     {Feeling::HandKiss, Gesture::HANDKISS},
                                                     {Feeling::Pretty, Gesture::PRETTY},
                                                     {Feeling::Greet, Gesture::GREETING},
                                                     {Feeling::Bow, Gesture::BOW},
                                                     {Feeling::Frustrate, Gesture::FRUSTRATION},
                                                     {Feeling::Shy, Gesture::SHY},
                                                     {Feeling::Think, Gesture::THINK},
                                                     {Feeling::Tease, Gesture::TEASE},
                                                     {Feeling::Scare, Gesture::SCARE},
                                                     {Feeling::Surprise, Gesture::SURPRISE},
                                                     {Feeling::Applaud, Gesture::APPLAUD},
                                                     {Feeling::Apology, Gesture::APOLOGY},
                                                     {Feeling::Love, Gesture::LOVE},
                                                     {Feeling::Twinkle, Gesture::LIMPID},
                                                     {Feeling::Serious, Gesture::SERIOUS},
                                                     {Feeling::Follow, Gesture::GO}};

// Walks the emotion records in order and returns the first whose state has this name. An unknown
// name gives nullptr, which both callers that take a name treat as nothing to do.
std::shared_ptr<Kivra::Blueprint::Emotion> FindEmotion(std::string_view name) {
  for (auto& [id, emotion] : Designs().Emotion->Records()) {
    if (engine::Ascii::AreSame(NameOf(emotion->State()), name)) return emotion;
  }
  return nullptr;
}

// Height is passed separately because the callers differ: on a prop it is the prop's own height,
// beside it the height of the point. `turn` is added to the point's yaw, so 0 faces the way the
// point does and 180 faces the opposite way. Physics is updated last, when position, height and
// angle are all set.
void PutAt(CharacterBase& character, const SceneObject& point, float height, float turn) {
  character.SetPosition(MathFunctions::GetLogicPosByPhysicPos(point.Position()));
  character.SetHeight(height);
  character.SetAngle(point.Angles().y + turn);
  character.ForceUpdatePhysics();
}

}  // namespace

bool IsPropAttachedState(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  // Relies on the numeric order of the enum: SIT_IDLE (10) to COPLAY_END (26) must hold prop
  // states and nothing else, so a new state numbered in between counts as attached. BEAUTY_WAIT
  // (47) lies outside that range and is tested by itself.
  return (state >= SIT_IDLE && state <= COPLAY_END) || state == BEAUTY_WAIT;
}

bool IsPropDetachableState(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  // Narrower than IsPropAttachedState(): the clips of getting on and off, such as SIT_START and
  // SIT_END, are left out, and so is COPLAY_READY. COPLAY_START is the one start state in the
  // list.
  constexpr E_CHARACTER_STATE kDetachable[] = {SIT_IDLE,    LIE_IDLE,    PLAY_IDLE,    NPLAY_IDLE,
                                               COPLAY_HOLD, COPLAY_IDLE, COPLAY_START, BEAUTY_WAIT};
  return std::ranges::find(kDetachable, state) != std::end(kDetachable);
}

bool IsWalkableState(E_CHARACTER_STATE state) {
  using enum E_CHARACTER_STATE;
  // The states off a prop are listed one by one, so a new state is not walkable until it is added
  // here. IDLE_LOOK_AT, for example, gives false.
  constexpr E_CHARACTER_STATE kOnItsFeet[] = {IDLE, IDLE_FOR_EMOTION, WALK, RUN, TURN, IDLE_SPECIAL_ACTION, PLAY_ANIM};
  return IsPropDetachableState(state) || std::ranges::find(kOnItsFeet, state) != std::end(kOnItsFeet);
}

// An emotion without a row in the table, such as coughing, gives DEFAULT. ExpressEmotion() takes
// that as a sign to leave the character alone.
E_EMOTION_STATE GetEmotionState(Kivra::Blueprint::EmotionState state) {
  auto found = std::ranges::find(kGestures, state, &std::pair<Feeling, Gesture>::first);
  return found == std::end(kGestures) ? Gesture::DEFAULT : found->second;
}

void ExpressEmotion(CharacterBase* character, std::string_view emotionName, bool lookAtCamera) {
  if (auto emotion = FindEmotion(emotionName)) ExpressEmotion(character, *emotion, lookAtCamera);
}

// Picks the gesture from the table and the face from the record, then hands both to the overload
// that acts. Any gender other than Male gets the female face.
void ExpressEmotion(CharacterBase* character, const Kivra::Blueprint::Emotion& emotion, bool lookAtCamera) {
  if (!character) return;
  bool isMale = character->Gender == Kivra::Blueprint::Gender::Male;
  ExpressEmotion(character, GetEmotionState(emotion.State()),
                 isMale ? emotion.MaleFacialExpr() : emotion.FemaleFacialExpr(), lookAtCamera);
}

void ExpressEmotion(CharacterBase* character, E_EMOTION_STATE state, Kivra::Blueprint::FacialExpressions facialExpr,
                    bool lookAtCamera) {
  // Tested before anything is stopped, so an emotion without a gesture doesn't interrupt a walk or
  // the current state.
  if (!character || state == Gesture::DEFAULT) return;
  // A late answer may call for a gesture on the ferry. The character would stay there and fall into the sea.
  E_CHARACTER_STATE before = character->GetCurrentCharacterState();
  if (before == E_CHARACTER_STATE::TRAIN_RUN || before == E_CHARACTER_STATE::TRAIN_GET_OFF) return;
  character->StopPathMove(lookAtCamera);
  // The change of state comes before the gesture, so that the old state has ended and undone its
  // own changes by the time the gesture begins.
  character->ChangeState(std::make_shared<CharacterStateIdleForEmotion>());
  // The sound's name is built from the text of the gesture, so changing what ToString() returns
  // for a gesture also changes which sound is asked for.
  SoundManager::Instance().PlayGameObject(-1, fmt::format("emote_{}", ToString(state)), 1.5f, false, character->object);
  character->ExpressEmotion(state, facialExpr);
}

// An unknown name returns before the player is touched, so the earlier emotion target stays.
void ExpressPlayerEmotion(std::string_view emotionName, SceneObject* emotionTarget, bool lookAtCamera) {
  if (auto emotion = FindEmotion(emotionName)) ExpressPlayerEmotion(*emotion, emotionTarget, lookAtCamera);
}

void ExpressPlayerEmotion(const Kivra::Blueprint::Emotion& emotion, SceneObject* emotionTarget, bool lookAtCamera) {
  PlayerCharacter* player = AvatarManager::Instance().GetPlayerCharacter();
  if (!player) return;
  // Set before the emotion starts, and replaced even if ExpressEmotion() then returns early.
  // Passing nullptr clears the earlier target.
  player->emotionTarget = emotionTarget;
  ExpressEmotion(player, emotion, lookAtCamera);
}

// Returns the state of a character that stays on this prop, or nullptr if nobody can stay on it. Some playthings are
// started, too.
static std::shared_ptr<CharacterState> StayingOn(TraitPropActionPoint& prop, const CharacterBase& character,
                                                 Core::Action<> idleHandler) {
  // The class of the action point decides first, and its components are looked at only if it is
  // neither for lying nor for sitting. A seat that also has a play component therefore still gives
  // the sitting state.
  if (dynamic_cast<TraitPropActionPointLie*>(&prop)) return std::make_shared<CharacterStateLieIdle>(idleHandler);
  if (auto* seat = dynamic_cast<TraitPropActionPointSit*>(&prop)) {
    return std::make_shared<CharacterStateSitIdle>(seat->sitType, idleHandler);
  }
  if (auto* alone = prop.GetComponent<TraitPropFXActorPlay>()) {
    alone->PlayIdle();
    return std::make_shared<CharacterStatePlayIdle>(alone, idleHandler);
  }
  if (auto* beside = prop.GetComponent<TraitPropFXActorNPlay>()) {
    // The index exists only for an occupant, so the character must have occupied the prop before
    // this call. SetPropAttached() keeps that order.
    beside->PlayIdle(prop.GetOccupantIndex(&character));
    return std::make_shared<CharacterStateNPlayIdle>(beside, idleHandler);
  }
  auto* together = prop.GetComponent<TraitPropFXActorCoPlay>();
  // Unlike the two cases above, nothing is started here; the character only enters its ready
  // state.
  return together ? std::make_shared<CharacterStateCoPlayReady>(together, idleHandler) : nullptr;
}

void SetPropAttached(CharacterBase& character, TraitPropActionPoint& prop, Core::Action<> idleHandler) {
  SceneObject* socketPoint = prop.GetSocketPoint(nullptr);
  auto socket = prop.FindActionSocket(socketPoint);
  // Without a socket point the prop is not asked for a place at all. If OccupyProp() refuses, the
  // character has not been moved yet, and the branch below finds it a place to stand.
  if (socketPoint && character.OccupyProp(&prop, socket ? socket->frontPoint.Get() : nullptr)) {
    PutAt(character, *socketPoint, prop.object->Position().y, 0);
    // The place is taken and the character moved before its posture is chosen. If the prop offers
    // no posture, the character remains on the socket point in the state it was in.
    if (auto posture = StayingOn(prop, character, std::move(idleHandler))) character.ChangeState(posture, true);
  } else if (socket) {
    // The first point that exists wins, in the order front, left, right, and the character is
    // turned 180 degrees from that point's direction. With no socket, or with none of the three
    // points, it stays where it is. Its state isn't changed on this path.
    for (auto& point : {socket->frontPoint, socket->leftPoint, socket->rightPoint}) {
      if (point) return PutAt(character, *point, point->Position().y, 180);
    }
  }
}

void ChangeStateSync(CharacterBase& character, std::shared_ptr<CharacterState> state, engine::Vector2 targetPos,
                     float targetAngle) {
  constexpr float kNearEnough = 1, kStraightEnough = 30;
  // Both limits are strict. At a distance of 0.5 and 20 degrees off, the state changes at once; at
  // a distance of exactly 1, or 30 degrees off, the character is sent walking.
  if (Distance(character.currentPosition, targetPos) < kNearEnough &&
      std::abs(engine::DeltaAngle(character.currentAngle, targetAngle)) < kStraightEnough) {
    character.StopMove(false);
    character.ChangeState(std::move(state));
  } else {
    // MoveTo() gets a point in the scene, so the flat logic position is first cast onto the ground
    // layers to find its height. The state travels with the order to walk instead of being entered
    // here.
    character.MoveTo(MathFunctions::GetRayCastPhysicPosByLogicPos(targetPos, LayerDef::maskForGroundHeight), 0,
                     std::move(state));
  }
}

void PlayerActionTurnToward(CharacterBase& player, SceneObject& target) {
  player.StopMove(false);
  engine::Vector3 point = target.Position();
  // The player's own position gives no direction to turn to, so the point is shifted toward the
  // camera and half a unit along the fixed right axis. Without a main camera it stays unshifted.
  if (engine::Camera* camera = GameManager::Scene->MainCamera(); camera && &target == player.object) {
    point += MathFunctions::GetFrontDirByPhysicPos(point, camera->object->Position()) + engine::Vector3::Right() * 0.5f;
  }
  float angle = MathFunctions::GetTargetAngle(player, MathFunctions::GetLogicPosByPhysicPos(point));
  player.ChangeState(std::make_shared<CharacterStateTurn>(angle));
}

// If furniture keeps the character from reaching the exit itself, it leaves from the nearest point that it can reach.
void PlayerActionEnter(CharacterBase& character, SceneObject& entrance) {
  auto warp = engine::Ref(entrance.GetComponent<Warp>());
  // Runs after this function has returned, so it holds its own copy of the reference and tests it
  // again, as the warp may be gone by then. `readyToWarp` must be above 1; at exactly 1 nothing
  // happens.
  auto leave = [warp] {
    if (warp && warp->readyToWarp > 1) warp->OnWarp();
  };
  // An entrance without a Warp component starts no walk.
  if (warp) character.MoveTo(entrance.Position(), 0, leave, {});
}

}  // namespace CharacterHelper
