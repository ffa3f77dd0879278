/*
 * Seats a character or lays it down on a prop, keeps it there and sets it down again.
 * CharacterStateSeatStart serves both postures and leads to the idle state for sitting or lying;
 * the end states bring the character back to the ground. `character->occupyingProp` stays set
 * during the planned changes. CharacterStateOnProp::Leave() frees the prop when the plan is
 * broken, and CharacterStateOffProp::SetDown() frees it at the regular end. Much of the work is
 * done in Leave(), so that it also happens when a clip is interrupted.
 */
#include "game/characters/states/PostureStates.h"

#include "game/characters/CharacterBase.h"
#include "game/characters/looks/CharacterShadow.h"
#include "game/characters/states/BasicStates.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/play/TraitPropFXActorSwing.h"
#include "schema/wire/Peer.h"

#include <fmt/format.h>

namespace {

using SitType = TraitPropActionPointSit::SitType;

// The names of a seat's clips have the form "<name>_<side><step>01", as in "sit_l_start01".
struct SeatClips {
  std::string_view name;
  // False if the seat can be used only from the front.
  bool hasSides;

  std::string Idle() const { return std::string(name) + "_idle01"; }
  // Returns an empty string if the character cannot get on or off in this direction.
  std::string Step(std::string_view step, Kivra::PropActionPointDirection direction) const {
    using enum Kivra::PropActionPointDirection;
    // The front is possible for every seat, left and right only with sides. {"sit", true} gives
    // "sit_r_end01" for "end" and Right, whereas {"bench", false} gives "bench_start01" for Front
    // and nothing for Left.
    if (direction != Front && !(hasSides && (direction == Left || direction == Right))) return "";
    return fmt::format("{}_{}{}01", name, direction == Left ? "l_" : direction == Right ? "r_" : "", step);
  }
};

constexpr SeatClips kBedClips{"lie", true};

// Swings and chairs share the "sit" clips.
SeatClips ClipsOfSeat(SitType type) {
  if (type == SitType::Recliner) return {"sunbed", true};
  return type == SitType::BenchTable ? SeatClips{"bench", false} : SeatClips{"sit", true};
}

// A null prop, or one that is no seat, counts as a chair, because the cast then yields nullptr.
SitType SitTypeOf(const TraitPropActionPoint* prop) {
  auto* seat = dynamic_cast<const TraitPropActionPointSit*>(prop);
  return seat ? seat->sitType : SitType::Chair;
}

// Returns the seconds to wait, which is 0 if there is no clip.
float PlayIfNamed(CharacterBase& character, const std::string& clip) {
  return clip.empty() ? 0 : character.ChangeCharacterAnimation(clip);
}

// Undoes the attachment to the moving part of a swing.
void RejoinTheOthers(CharacterBase& character) {
  character.object->SetParent(GameManager::Scene->CharacterGroup.Get());
}

}  // namespace

// The message goes to the PhysicalObject found from the part upwards. Without a part or such an
// object nothing is sent.
void CharacterStatePosture::TellProp(const engine::Component* part, std::string_view message) {
  auto* whole = part ? part->GetComponentInParent<PhysicalObject>(true) : nullptr;
  if (whole) whole->object->SendMessage(message);
}

void CharacterStatePosture::SetShadowShown(bool shown) const {
  if (auto* shadow = character->GetComponent<CharacterShadow>()) shown ? shadow->ShowShadow() : shadow->HideShadow();
}

CharacterStateOnProp::CharacterStateOnProp(E_CHARACTER_STATE id, Core::Action<> doneHandler,
                                           Core::Action<> cancelHandler, Cancel order)
    : CharacterStatePosture(id),
      doneHandler_(std::move(doneHandler)),
      cancelHandler(std::move(cancelHandler)),
      order(order) {}

// Remembers the prop for the comparison in Leave(). Overrides must call this first if they use
// `prop`.
void CharacterStateOnProp::Enter() { prop = character->occupyingProp; }

// Tells three cases apart. A planned change after GoOn() or Settle() does nothing, so the prop
// stays occupied for the next state. A break after Settle() cleans up and frees the prop, but does
// not call `cancelHandler`. If `canceled` is still set, the prop is freed and the handler is
// called as well, even when the next state is the planned one.
void CharacterStateOnProp::Leave() {
  bool isBroken = !LeadsTo(character->stateManager.NextStateID());
  if (!isBroken && !canceled) return;
  if (isBroken) {
    Abandon();
    SetShadowShown(true);
  }
  Core::Action<> tell = canceled ? std::exchange(cancelHandler, nullptr) : nullptr;
  // `order` decides whether the handler still finds the character on the prop.
  if (tell && order == Cancel::TellThenFree) tell();
  // Frees only this prop, because the character may already have taken another one.
  if (character->occupyingProp == prop) character->UnoccupyProp();
  if (tell && order == Cancel::FreeThenTell) tell();
}

void CharacterStateOnProp::GoOn(std::shared_ptr<CharacterState> next) {
  // Must be cleared before the change, because Leave() reads it.
  canceled = false;
  character->ChangeState(std::move(next), true);
}

// From here on the character counts as settled. The flag is cleared before the call, since the
// handler may change the state and so run Leave().
void CharacterStateOnProp::Settle() {
  canceled = false;
  if (auto done = std::exchange(doneHandler_, nullptr)) done();
}

CharacterStateOffProp::CharacterStateOffProp(E_CHARACTER_STATE id, engine::SceneObject* actionPoint,
                                             Core::Action<> leftHandler)
    : CharacterStatePosture(id), actionPoint(actionPoint), leftHandler_(std::move(leftHandler)) {}

// Called on entering, so that the end point is known even if the prop disappears during the clip.
void CharacterStateOffProp::FindEndPoint(const TraitPropActionPoint* prop) {
  character->GetEndActionPoint(prop, actionPoint.Get(), endPos, endEulerAngles);
}

// Only changes the state. The character is set down by the Leave() that follows.
void CharacterStateOffProp::Finish() { character->ChangeState(std::make_shared<CharacterStateIdle>(), true); }

void CharacterStateOffProp::SetDown(const engine::Component* prop, std::string_view message, float turn) {
  // Held as a ref, because the handler below may remove the prop before the message is sent.
  engine::Ref left = prop;
  character->UnoccupyProp();
  // If the owner is going, the character is not touched any more and the handler is not called,
  // but the prop is still freed and told.
  if (!IsOwnerGoing()) {
    SetShadowShown(true);
    character->SetPosition(MathFunctions::GetLogicPosByPhysicPos(endPos));
    character->SetAngle(endEulerAngles.y + turn);
    character->ForceUpdatePhysics();
    // Sends no position, because the other players' games show by themselves how the character gets off.
    if (auto* sync = character->GetComponent<CharacterNetSync>()) sync->ClearDirty();
    if (auto handler = std::exchange(leftHandler_, nullptr)) handler();
  }
  TellProp(left.Get(), message);
}

CharacterStateSeatStart::CharacterStateSeatStart(E_CHARACTER_STATE id, TraitPropActionPoint* traitActionPoint,
                                                 engine::SceneObject* actionPoint, Core::Action<> seatedHandler,
                                                 Core::Action<> cancelHandler)
    : CharacterStateOnProp(id, std::move(seatedHandler), std::move(cancelHandler), Cancel::FreeThenTell),
      traitActionPoint(traitActionPoint),
      actionPoint(actionPoint) {}

// The state id passed to the constructor decides between sitting and lying.
bool CharacterStateSeatStart::IsSitting() const { return ID == static_cast<int>(E_CHARACTER_STATE::SIT_START); }

bool CharacterStateSeatStart::LeadsTo(E_CHARACTER_STATE next) const {
  return next == (IsSitting() ? E_CHARACTER_STATE::SIT_IDLE : E_CHARACTER_STATE::LIE_IDLE);
}

// If the prop is gone, before or after the clip, going back to idle breaks the plan, so Leave()
// frees the prop and calls `cancelHandler`. Without a clip for the direction, only the margin is
// waited for.
engine::Routine CharacterStateSeatStart::Run() {
  if (!traitActionPoint) co_return BackToIdle();
  SitType sitType = SitTypeOf(traitActionPoint.Get());
  std::string clip =
      (IsSitting() ? ClipsOfSeat(sitType) : kBedClips).Step("start", traitActionPoint->GetDirection(actionPoint.Get()));
  TellProp(traitActionPoint.Get(), IsSitting() ? "OnSitStart" : "OnLieStart");
  SetShadowShown(false);
  co_yield StateWaitForSeconds(PlayIfNamed(*character, clip) + kClipMargin);

  if (!traitActionPoint) co_return BackToIdle();
  // Done after the clip and before the change, so that the idle clip starts at the exact place.
  SnapOntoProp();
  if (IsSitting()) {
    GoOn(std::make_shared<CharacterStateSitIdle>(sitType, doneHandler_, cancelHandler));
  } else {
    GoOn(std::make_shared<CharacterStateLieIdle>(doneHandler_, cancelHandler));
  }
}

// Position and angle come from the socket, but the height comes from the prop. Without a socket
// the character stays where it is.
void CharacterStateSeatStart::SnapOntoProp() {
  const engine::SceneObject* socket = traitActionPoint->GetSocketPoint(actionPoint.Get());
  if (!socket) return;
  character->SetPosition(MathFunctions::GetLogicPosByPhysicPos(socket->Position()));
  character->SetHeight(traitActionPoint->object->Position().y);
  character->SetAngle(socket->Angles().y);
  character->ForceUpdatePhysics();
}

CharacterStateSitIdle::CharacterStateSitIdle(SitType sitType, Core::Action<> sitHandler, Core::Action<> cancelHandler)
    : CharacterStateOnProp(E_CHARACTER_STATE::SIT_IDLE, std::move(sitHandler), std::move(cancelHandler),
                           Cancel::FreeThenTell),
      sitType(sitType) {}

void CharacterStateSitIdle::Enter() {
  CharacterStateOnProp::Enter();
  TellProp(prop.Get(), "OnSitIdle");
  character->ChangeCharacterAnimation(ClipsOfSeat(sitType).Idle(), reset);
}

// A swing starts only after the settling time, so a character who leaves earlier never sets it
// going. Attached to the swing's moving part, the character moves along with it.
engine::Routine CharacterStateSitIdle::Run() {
  co_yield StateWaitForSeconds(kSettleTime);
  if (sitType == SitType::Swing && character->occupyingProp) {
    swing = character->occupyingProp->GetComponent<TraitPropFXActorSwing>();
  }
  if (swing) {
    if (swing->swingPart) character->object->SetParent(swing->swingPart.Get());
    swing->Play();
  }
  Settle();
}

void CharacterStateSitIdle::Leave() {
  // Stopped on every way out. On the planned way the character stays attached, and
  // CharacterStateSitEnd waits until the swing has come to rest.
  if (swing) swing->Stop();
  CharacterStateOnProp::Leave();
}

// Only a character on a swing was attached to another parent. On the planned way
// CharacterStateSitEnd::Leave() detaches it instead.
void CharacterStateSitIdle::Abandon() {
  if (!swing || IsOwnerGoing()) return;
  RejoinTheOthers(*character);
  character->ResetPhysics();
}

CharacterStateSitEnd::CharacterStateSitEnd(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                                           Core::Action<> unsitHandler)
    : CharacterStateOffProp(E_CHARACTER_STATE::SIT_END, actionPoint, std::move(unsitHandler)),
      traitActionPoint(traitActionPoint) {}

// The seat type and direction are stored now, because choosing the clip and the turn later must
// not depend on the prop still existing.
void CharacterStateSitEnd::Enter() {
  sitType = SitTypeOf(traitActionPoint.Get());
  if (traitActionPoint) endDir = traitActionPoint->GetDirection(actionPoint.Get());
  FindEndPoint(traitActionPoint.Get());
}

engine::Routine CharacterStateSitEnd::Run() {
  engine::Ref<TraitPropFXActorSwing> swing;
  // The end clip waits until the swing stands still. The loop also ends if the swing disappears or
  // becomes inactive.
  if (sitType == SitType::Swing && traitActionPoint) swing = traitActionPoint->GetComponent<TraitPropFXActorSwing>();
  while (swing && swing->object->IsActive() && swing->IsSwingMove()) co_yield nullptr;
  float length = PlayIfNamed(*character, ClipsOfSeat(sitType).Step("end", endDir));
  co_yield StateWaitForSeconds(length + kClipMargin);
  Finish();
}

void CharacterStateSitEnd::Leave() {
  // Detached before SetDown(), which places the character. With an end point at 30 degrees the
  // character then faces 210, or 120 at a bench table.
  if (!IsOwnerGoing()) RejoinTheOthers(*character);
  // Turns the character, because the points beside a seat face the seat.
  SetDown(traitActionPoint.Get(), "OnSitEnd", sitType == SitType::BenchTable ? 90 : 180);
}

CharacterStateLieIdle::CharacterStateLieIdle(Core::Action<> lieHandler, Core::Action<> cancelHandler)
    : CharacterStateOnProp(E_CHARACTER_STATE::LIE_IDLE, std::move(lieHandler), std::move(cancelHandler),
                           Cancel::FreeThenTell) {}

void CharacterStateLieIdle::Enter() {
  CharacterStateOnProp::Enter();
  TellProp(prop.Get(), "OnLieIdle");
  character->ChangeCharacterAnimation(kBedClips.Idle(), reset);
}

// Settling is all that happens here. Afterwards the character lies until another state is set.
engine::Routine CharacterStateLieIdle::Run() {
  co_yield StateWaitForSeconds(kSettleTime);
  Settle();
}

CharacterStateLieEnd::CharacterStateLieEnd(TraitPropActionPoint* traitActionPoint, engine::SceneObject* actionPoint,
                                           Core::Action<> unlieHandler)
    : CharacterStateOffProp(E_CHARACTER_STATE::LIE_END, actionPoint, std::move(unlieHandler)),
      traitActionPoint(traitActionPoint) {}

void CharacterStateLieEnd::Enter() {
  if (traitActionPoint) endDir = traitActionPoint->GetDirection(actionPoint.Get());
  FindEndPoint(traitActionPoint.Get());
}

// A missing clip costs only the margin, after which Finish() leads to Leave() and the setting
// down.
engine::Routine CharacterStateLieEnd::Run() {
  float length = PlayIfNamed(*character, kBedClips.Step("end", endDir));
  co_yield StateWaitForSeconds(length + kClipMargin);
  Finish();
}

// Unlike after sitting, no turn is passed here.
void CharacterStateLieEnd::Leave() { SetDown(traitActionPoint.Get(), "OnLieEnd"); }
