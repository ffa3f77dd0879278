/*
 * Gives pets their bodies in the world: the signs over their heads, the effects of their actions,
 * their shadow and their switches between states. The SetState methods hand a new PetState routine
 * to ChangeState, and those routines call back into the pet to move it, play effects and start the
 * state that follows. For field pets and the player's own pet, UpdateFX clears the signs and
 * passes two times to ScheduleSigns, whose timers later show the signs. The effect members double
 * as flags for what is on show, so an effect should be taken away through its Stop method, which
 * also empties the member.
 */
#include "game/characters/pets/PetObject.h"

#include "engine/math/Random.h"
#include "engine/physics/Collider.h"
#include "engine/platform/log/Log.h"
#include "engine/scene/Declare.h"
#include "engine/tween/Tweens.h"
#include "game/characters/pets/PetHouseController.h"
#include "game/characters/pets/PetHouseManager.h"
#include "game/characters/pets/PetModels.h"
#include "game/characters/pets/PetShadow.h"
#include "game/characters/pets/PetState.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/DataManager.h"
#include "game/data/grid/Grid.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/pets/MyPetData.h"
#include "game/data/player/MyAvatarData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "game/foundation/scene/FollowTransform.h"
#include "game/foundation/scene/TransformExtensions.h"
#include "game/npc/dialog/Talk.h"
#include "game/world/grid/GridSystem.h"
#include "game/world/helpers/Identity.h"
#include "game/world/helpers/MathFunctions.h"
#include "game/world/helpers/SceneHelper.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "game/world/traits/marks/PetTraits.h"
#include "schema/design/Pet.h"

static const engine::Declares<PetObject, CreatureObject> declaredPetObject("PetObject");
static const engine::Declares<BrandPetObject, PetObject> declaredBrandPetObject("BrandPetObject");
static const engine::Declares<ElfPetObject, PetObject> declaredElfPetObject("ElfPetObject");
static const engine::Declares<FieldPetObject, PetObject> declaredFieldPetObject("FieldPetObject");
static const engine::Declares<MyPetObject, PetObject> declaredMyPetObject("MyPetObject");

namespace {

// In seconds. Shrink uses it both for the tween and for the delay before the effect is destroyed,
// so the two end together.
constexpr float kSignTweenTime = 0.3f;

// Whether the cell is built on. A floor tile does not count.
bool IsTaken(const Grid* cell) { return cell && cell->TestOccupant(~GridOccupants::FloorTile); }

// Returns when the pet next has something for the player.
engine::DateTime PetReadyAt(const Kivra::Blueprint::Pet& design, engine::DateTime collectAt, engine::DateTime skipAt) {
  // The time skip counts if the design has such a value and the skip comes first. With collectAt
  // 12:00 and skipAt 11:30 the result is 11:30, but it is 12:00 if ProductTimeSkipFactory() is 0.
  return design.ProductTimeSkipFactory() != 0 && skipAt < collectAt ? skipAt : collectAt;
}

}  // namespace

void PetObject::Start() {
  // A model without TraitPetFX gets a shadow of 1 by 1. A model that has the trait can do without
  // a shadow by setting a size to 0.
  auto* sizes = GetComponent<TraitPetFX>();
  Shadow().InitShadow(sizes ? sizes->shadowWidth : 1, sizes ? sizes->shadowHeight : 1);
}

// Adds the component if the model lacks it, so callers get a reference and need no null check.
TraitPetAnim& PetObject::Clips() const { return *GOHelper::GetOrAddComponent<TraitPetAnim>(object); }
PetShadow& PetObject::Shadow() const { return *GOHelper::GetOrAddComponent<PetShadow>(object); }
// Returns 0 for a pet without an identity, so lookups by number have to cope with finding nothing.
std::int64_t PetObject::Number() const { return identity() ? identity()->ID().No() : 0; }
void PetObject::AttachToSpine() { Shadow().AttachToSpine(); }
void PetObject::ReleaseFromSpine() { Shadow().ReleaseFromSpine(); }
void PetObject::SetStateProductTimeSkip() { ChangeState(PetState::ProductTimeSkip(this), Busy); }

// Starts from the speeds stored in the model and not from the present ones, so factors do not pile
// up: SetPace(2) followed by SetPace(1) brings back the normal speed.
void PetObject::SetPace(float factor) {
  const TraitPetAnim& clips = Clips();
  SetAnimWalk(clips.walkClip, factor * clips.walkSpeed);
  SetAnimRun(clips.runClip, factor * clips.runSpeed, 2, 3);
  SetRotationSpeed(factor * clips.turnSpeed);
}

// The effect is a child of the pet, but FollowTransform takes its place from the head bone plus a
// height from TraitPetFX. A model without that bone has the effect follow its root instead.
engine::SceneObject* PetObject::PlayFXOnHead(std::string_view name) {
  engine::SceneObject* head = GOHelper::FindChild(object, "Bip001 Head");
  engine::SceneObject* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, object);
  if (!effect) return nullptr;
  TransformExtensions::ResetLocal(effect);
  auto* sizes = GetComponent<TraitPetFX>();
  auto* follow = GOHelper::GetOrAddComponent<FollowTransform>(effect);
  follow->target = head ? head : object;
  follow->worldOffset = {0, sizes ? sizes->fxOffsetOnHead : 0, 0};
  return effect;
}

engine::SceneObject* PetObject::PlayFX(std::string_view name) {
  // The place is found by the effect's own name: "PET_FX_Trail01" needs a child at
  // "FX_position/PET_FX_Trail01_position".
  engine::SceneObject* place = object->Find("FX_position/" + std::string(name) + "_position");
  engine::SceneObject* effect = place ? ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, name, place) : nullptr;
  if (effect) TransformExtensions::ResetLocal(effect);
  return effect;
}

void PetObject::PlayActionAvailableFX() {
  // Also clears an older sign of the same kind, so a repeated call replaces the sign and does not
  // leave two.
  StopSigns();
  actionAvailableFX = PlayFXOnHead("PET_FX_AbilityAble");
}

void PetObject::PlayHungryFX() {
  // A hunger sign that is already up is left alone, so a repeated call does not restart its
  // growth.
  if (actionAvailableFX || hugryFX) return;
  hugryFX = PlayFXOnHead("PET_FX_Hungry01");
  if (!hugryFX) return;
  // Starts at zero size, from which the tween below lets the sign grow to full size.
  hugryFX->SetLocalScale({});
  engine::Tweens::Scale(hugryFX.Get(), engine::Vector3::One(), kSignTweenTime).Ease(engine::EaseType::easeInCubic);
}

void PetObject::Shrink(engine::Ref<engine::SceneObject>& effect) {
  // Empties the member before the effect has gone. A new effect can then be stored while the old
  // one still shrinks, and a second call finds nothing to do.
  engine::Ref<engine::SceneObject> going = std::exchange(effect, nullptr);
  if (!going) return;
  engine::Tweens::Scale(going.Get(), engine::Vector3::One() * 0.01f, kSignTweenTime)
      .Ease(engine::EaseType::easeOutCubic);
  going->Destroy(kSignTweenTime);
}

void PetObject::StopSigns() {
  StopActionAvailableFX();
  StopHungryFX();
}

// Drops the timers set earlier and sets new ones, so calling it again with changed times is fine.
// If hunger is due at 9:30 and the product at 10:00, the hunger sign appears first and
// PlayActionAvailableFX replaces it at 10:00.
void PetObject::ScheduleSigns(engine::DateTime readyAt, engine::DateTime hungryAt, std::function<bool()> canGrow) {
  auto* trigger = GOHelper::GetOrAddComponent<TraitTimeTrigger>(object);
  trigger->StopAll();
  trigger->Run(readyAt, engine::Guarded(this, [this] { PlayActionAvailableFX(); }));
  // The sign for collecting is already due and outranks hunger, so no timer for hunger is needed.
  if (readyAt <= ServerNow()) return;
  trigger->Run(hungryAt, engine::Guarded(this, [this, canGrow] {
                 // Asked when the timer fires and not when it is set, because the pet's data may
                 // have changed by then.
                 if (canGrow()) PlayHungryFX();
               }));
}

void BrandPetObject::Start() {
  PetObject::Start();
  GOHelper::GetOrAddComponent<Talk>(object);
  PreparePathMove();
}

void BrandPetObject::Update() {
  PetObject::Update();
  // While the pet crosses a field, a ranch or a parcel, touches have to reach that and not the pet.
  auto* body = GetComponent<engine::Collider>();
  // Looked up anew each frame for the cell under the pet. A cell that does not exist, or holds
  // just a floor tile, leaves the pet touchable.
  if (body) body->SetEnabled(!IsTaken(GridSystem::Instance().GetGrid(isOutdoor, CurrentGridPos())));
}

void BrandPetObject::LeaveBuiltSpot() {
  GridSystem& grid = GridSystem::Instance();
  // Cheap while the spot is free, so WalkAround can call this before each walk.
  if (!IsTaken(grid.GetGrid(true, GridPos(startPos)))) return;
  GridPos free;
  float height = 0, angle = 0;
  SceneHelper::FindEmptyPositionAroundActor2(this, 0, 5, free, height, angle);
  // If there is no free cell near the spot, the search goes further.
  const Grid* farther =
      IsTaken(grid.GetGrid(true, free)) ? grid.SearchLetterDroppableGrid(true, free.gridX, free.gridY) : nullptr;
  if (farther) free = {farther->x, farther->y};
  startPos = MathFunctions::GetLogicPosByGridPos(free);
  PetModels::PutAt(*this, startPos, startPos);
}

// Each axis is shifted by up to half the side: with a distance of 10, by -5 to 5. The result may
// be the very place where the pet stands, and WalkAround has to allow for that.
engine::Vector2 BrandPetObject::FindNextPos(float distance) const {
  engine::Vector2 place =
      startPos + engine::Vector2{engine::RandomValue() - 0.5f, engine::RandomValue() - 0.5f} * distance;
  const Grid* cell = GridSystem::Instance().GetGrid(true, MathFunctions::GetGridPosByLogicPos(place));
  return cell && !cell->HasOccupant() && cell->IsWalkable() ? place : startPos;
}

void BrandPetObject::SetStateWalk() { ChangeState(PetState::WalkAround(this), AtEase); }
void BrandPetObject::SetStateTalk() { ChangeState(PetState::Talk(this), Busy); }

void ElfPetObject::UpdateFX() {
  // Acts just on elves found in the player's ElfPetDic. It sets no timers, unlike the versions for
  // the other pets.
  if (Me().ElfPetDic.Find(Number())) StopSigns();
}

void ElfPetObject::SetStateFollow(engine::Ref<CharacterBase> character) {
  ChangeState(PetState::Follow(this, character), AtEase);
}

void ElfPetObject::SetStateEat(std::int32_t foodRefID, engine::Ref<CharacterBase> character) {
  // The character is carried through the meal so that EatElfPet can go back to following the same
  // one.
  ChangeState(PetState::EatElfPet(this, foodRefID, character), Busy);
}

TraitPetHouse* FieldPetObject::GetTraitPetHouse() const {
  auto house = PetHouseManager::Instance().Ctrls.Find(static_cast<std::int32_t>(Number()));
  // Has to come before GetSceneObject(), because the trait is searched for in the loaded model.
  if (house) house->EnsureModelLoaded();
  engine::SceneObject* shown = house ? house->GetSceneObject() : nullptr;
  auto* trait = shown ? shown->GetComponentInChildren<TraitPetHouse>(true) : nullptr;
  if (!trait) engine::LogError("Cannot find TraitPetHouse of {}", identity()->ID().ToString());
  return trait;
}

engine::SceneObject* FieldPetObject::GetSocketInPetHouse(std::string_view socketName) const {
  TraitPetHouse* house = GetTraitPetHouse();
  return house ? house->GetSocket(socketName) : nullptr;
}

void FieldPetObject::SetStateIdle() { ChangeState(PetState::Idle(this), AtEase); }
void FieldPetObject::SetStateEat(std::int32_t foodRefID) { ChangeState(PetState::EatFieldPet(this, foodRefID), Busy); }
void FieldPetObject::OnEnterOverlayRenderMode() { GOHelper::EnableOverlayRendering(object, originalLayers); }

void FieldPetObject::UpdateFX() {
  DataManager& game = DataManager::Instance();
  auto pet = GetOrNull(game.FieldPets, static_cast<std::int32_t>(Number()));
  // Returns before StopSigns(), so a pet that is not found, or a visit to another town, leaves the
  // signs and timers as they are.
  if (!pet || !game.IsInMyTown()) return;
  StopSigns();
  ScheduleSigns(PetReadyAt(*pet->PetRef, pet->WillItemCollectAt, pet->WillProductTimeSkip), pet->WillFeedPutAt,
                [pet] { return pet->CanGrow(); });
}

void MyPetObject::UpdateFX() {
  DataManager& game = DataManager::Instance();
  // Number() is the id of the accompanied avatar here, so the pets of other avatars stop at this
  // line.
  if (Number() != game.MyAvatarID) return;
  // Comes before the check of the place, so signs already on show also vanish when the player goes
  // indoors or leaves town.
  StopSigns();
  // The callback below keeps a share of this data, which therefore stays valid if game.MyPet is
  // replaced before the timer fires.
  std::shared_ptr<MyPetData> pet = game.MyPet;
  if (!pet || !game.IsInMyTown() || !game.IsOutdoor()) {
    // Signs that were scheduled outdoors must not appear here.
    if (auto* trigger = GetComponent<TraitTimeTrigger>()) trigger->StopAll();
    return;
  }
  ScheduleSigns(PetReadyAt(*pet->PetRef, pet->WillItemCollectAt, pet->WillProductTimeSkipAt), pet->WillFeedPutAt,
                [pet] { return pet->CanGrow(); });
}

void MyPetObject::SetStateFollow() { ChangeState(PetState::Follow(this), AtEase); }
void MyPetObject::SetStateEat(std::int32_t foodRefID) { ChangeState(PetState::EatMyPet(this, foodRefID), Busy); }
