/*
 * Performs the jobs a character does on things in the world, such as felling, watering, feeding,
 * shooting, digging, picking up and mining. Run() is a coroutine that typically turns to the
 * thing, plays a clip, waits for its length and goes back to idle. The things are held by weak
 * pointers and can vanish during a wait, so they are looked up again afterwards. In several states
 * Run() records in actionState whether real work is being done, and Leave() reads it to decide
 * about the tool and the handler, so it must be set before the state can end.
 */
#include "game/characters/states/WorkStates.h"

#include "engine/animation/Animation.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/looks/CharacterPartProxy.h"
#include "game/characters/looks/EquipmentResource.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/sync/CharacterNetSync.h"
#include "game/core/GameManager.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/data/events/LemurGameData.h"
#include "game/data/pets/FieldPetData.h"
#include "game/data/social/FriendGiftData.h"
#include "game/data/town/AnimalData.h"
#include "game/data/town/production/FarmData.h"
#include "game/data/town/production/LivestockData.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/foundation/LockStorage.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/states/StateYieldInstruction.h"
#include "game/net/requests/FriendGiftRequests.h"
#include "game/net/requests/GatheringRequests.h"
#include "game/net/requests/LemurGameRequests.h"
#include "game/net/requests/MailRequests.h"
#include "game/net/requests/PackageRequests.h"
#include "game/net/requests/PeerRequests.h"
#include "game/services/SoundManager.h"
#include "game/services/adverts/RewardAds.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/animals/AnimalController.h"
#include "game/world/fields/FarmController.h"
#include "game/world/fields/TreeController.h"
#include "game/world/finds/DailyGiftController.h"
#include "game/world/finds/LetterAdvertController.h"
#include "game/world/finds/LetterController.h"
#include "game/world/finds/PackageController.h"
#include "game/world/finds/ShellfishController.h"
#include "game/world/helpers/Identity.h"
#include "game/world/lemurs/LemurGemController.h"
#include "game/world/ranches/LivestockController.h"
#include "schema/design/Clothing.h"
#include "schema/design/Constant.h"
#include "schema/design/MiniGame.h"

#include <algorithm>

namespace {

// Returns the scene object of a thing, or nullptr if the thing no longer exists or is not shown.
template <class Controller>
engine::SceneObject* ThingOf(const std::weak_ptr<Controller>& controller) {
  // The result is a plain pointer that keeps nothing alive, so states ask again after a wait
  // instead of holding on to it.
  auto there = controller.lock();
  return there && there->Object ? there->Object->object : nullptr;
}

void SoundOfWork(std::string_view sound, float volume, engine::SceneObject* at) {
  // A null place means silence, which covers a thing that vanished before its sound was due.
  if (at) SoundManager::Instance().PlayGameObject(-1, sound, volume, false, at);
}

void AlertThingIsGone() { WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_AlreadySoldOut"); }

void ShowOverHead(CharacterBase& miner, std::string_view effectName) {
  engine::SceneObject* effects = miner.object->Find("_FX");
  // The effect hangs on the child "_FX" if there is one, otherwise on the character itself, at a
  // local height of 3.
  auto* effect = ResourceHelper::SpawnPrefab(E_BUNDLE_TYPE::FX, effectName, effects ? effects : miner.object);
  if (effect) effect->SetLocalPosition({0, 3, 0});
}

constexpr std::string_view kMissedGemEffect = "FX_lemurA01_AE_miningFail01";

}  // namespace

void CharacterStateWork::Face(const engine::SceneObject* thing) {
  if (thing) character->UpdateTargetAngle(thing->Position());
}

void CharacterStateWork::Deselect(engine::SceneObject* thing) {
  if (thing) UIManager::Instance().DeselectTarget(thing);
}

void CharacterStateWork::TakeTool(std::int32_t equipmentRefID) {
  auto held = character->GetEquippedTool();
  // A tool that is already in the hand is kept and not equipped again. An ID without a design
  // changes nothing, so the character may go on with another tool or none.
  if (held && held->EquipmentRef->ID() == equipmentRefID) return;
  auto tool = Designs().Equipment->Item(equipmentRefID);
  if (tool) CharacterHelper::EquipTool(character.Get(), tool, false);
}

void CharacterStateWork::PutToolAway() {
  if (!IsOwnerGoing()) CharacterHelper::UnequipTool(character.Get(), false);
}

float CharacterStateWork::Play(std::string_view clip) { return character->ChangeCharacterAnimation(clip); }

void CharacterStateWork::Finish(Core::Action<>& handler) {
  // The handler is emptied before it is called, so it runs at most once, even if it causes another
  // state change itself. It is also used up without a call when the owner is going.
  if (auto action = std::exchange(handler, nullptr); action && !IsOwnerGoing()) action();
}

void CharacterStateWork::Finish(GOAction<>::Pointer& handler) {
  if (auto action = std::exchange(handler, nullptr); action && !IsOwnerGoing()) action->Do();
}

engine::Routine CharacterStateAxCut::Run() {
  constexpr float kCracksAt = 1.8f;
  Face(ThingOf(treeCtrl));
  if (character->IsPlayer()) {
    Deselect(ThingOf(treeCtrl));
    if (auto tree = treeCtrl.lock()) tree->OnStrikeTree();
    float length = Play("ax_strike01");
    co_yield StateWaitForSeconds(kCracksAt);
    SoundOfWork("3D-Tree-Cut", 0.6f, ThingOf(treeCtrl));
    // The two waits add up to the clip: a clip of 2.5 s is split into 1.8 s before the crack and
    // 0.7 s after it.
    co_yield StateWaitForSeconds(length - kCracksAt);
    PutToolAway();
  } else {
    co_yield StateWaitForSeconds(Play("ax_strike01"));
  }
  BackToIdle();
}

engine::Routine CharacterStateShakeTree::Run() {
  Face(ThingOf(treeCtrl));
  TakeTool(GameConfig::Contents::ItemRefID_Stick);
  bool isMaster = character->identity() && character->identity()->ID().Type() == IdentifierType::Master;
  // Set before the first wait, so that Leave() finds it even if the clip is interrupted. Only the
  // player and a character with a Master identity get DoAction, and so have the stick put away.
  actionState = character->IsPlayer() || isMaster ? ActionState::DoAction : ActionState::SyncAction;
  if (character->IsPlayer()) {
    Deselect(ThingOf(treeCtrl));
    if (auto tree = treeCtrl.lock()) tree->OnShakeTree();
  }
  co_yield StateWaitForSeconds(Play("treeshake01"));
  BackToIdle();
}

void CharacterStateShakeTree::Leave() {
  if (actionState == ActionState::DoAction) PutToolAway();
  // Called for every character, whatever actionState is, unlike the handler of WateringCrop, which
  // is for the player only.
  Finish(actionHandler);
}

// Starts the clip and the watering of the plot together. The plot is given the same length that
// the caller then waits for.
float CharacterStateWateringCrop::Spray(std::string_view clip) {
  float length = Play(clip);
  if (auto plot = farmCtrl.lock()) plot->WateringCrop(length);
  return length;
}

engine::Routine CharacterStateWateringCrop::Run() {
  // Tells whether the plot has a crop and its HelperId is still 0. Only the player is held to
  // this. Other characters play their clip without the check.
  auto isDry = [this] {
    auto plot = farmCtrl.lock();
    return plot && plot->Data->HasCrop() && plot->Data->HelperId == 0;
  };
  Face(ThingOf(farmCtrl));
  TakeTool(equipmentRefID);
  if (character->IsPlayer()) Deselect(ThingOf(farmCtrl));

  if (!character->IsPlayer()) {
    co_yield StateWaitForSeconds(Spray("pot_spray01"));
  } else if (isDry()) {
    co_yield StateWaitForSeconds(Play("spray_ready01"));
    float length = Spray("spray_spray01");
    SoundOfWork("3D-Plant-Water", 0.8f, ThingOf(farmCtrl));
    co_yield StateWaitForSeconds(length);
    co_yield StateWaitForSeconds(Play("spray_return01"));
  } else {
    // Nothing to water: no clip is played and the screen goes back to its basic state. Leave()
    // still puts the tool away and calls the handler.
    UIManager::Instance().ChangeToBasicState();
  }
  BackToIdle();
}

void CharacterStateWateringCrop::Leave() {
  PutToolAway();
  if (character->IsPlayer()) Finish(afterHandler);
}

// Decides at once, without a clip or a wait, whether there is work to do. The work itself is left
// to afterHandler, which Leave() calls for DoAction, so actionState has to be set before
// BackToIdle() at the end.
void CharacterStateHelp::Help(engine::SceneObject* thing, bool needsHelp) {
  if (!thing) {
    AlertThingIsGone();
    if (character->IsPlayer()) UIManager::Instance().ChangeToBasicState();
  } else if (!character->IsPlayer()) {
    actionState = ActionState::SyncAction;
  } else {
    Deselect(thing);
    if (needsHelp) {
      actionState = ActionState::DoAction;
    } else {
      UIManager::Instance().ChangeToBasicState();
    }
  }
  BackToIdle();
}

void CharacterStateHelp::Leave() {
  // Stops here for other characters, for a thing that is gone and for one that needs no help. The
  // handler is then not called and the tool is left alone.
  if (actionState != ActionState::DoAction) return;
  PutToolAway();
  Finish(afterHandler);
}

engine::Routine CharacterStateWateringTree::Run() {
  auto tree = treeCtrl.lock();
  Help(ThingOf(treeCtrl), tree && tree->Data && tree->Data->HelperID == 0);
  co_return;
}

engine::Routine CharacterStatePetCare::Run() {
  auto pet = fieldPetCtrl.lock();
  // The effect is shown for any character and before the need is checked, so it also appears on a
  // pet that has been helped already.
  if (pet && pet->Object) pet->Object->PlayTamingFX();
  Help(ThingOf(fieldPetCtrl), pet && pet->Data && pet->Data->HelperId == 0);
  co_return;
}

// Checks the animal and starts the work. With `feeds` it must be hungry, otherwise it must have a
// product. On false, actionState is untouched, so Run() skips the clip and Leave() does not call
// the handler.
bool CharacterStateTendLivestock::Tend() {
  Face(ThingOf(livestockCtrl));
  if (feeds) Deselect(ThingOf(livestockCtrl));
  auto animal = livestockCtrl.lock();
  if (!animal || !animal->Data || !(feeds ? animal->Data->IsHungry() : animal->Data->HasProduct())) return false;
  actionState = ActionState::DoAction;
  animal->Feed();
  return true;
}

engine::Routine CharacterStateTendLivestock::Run() {
  if (!character->IsPlayer()) actionState = ActionState::SyncAction;
  // Tend() is reached only for the player, because || stops at the first true operand. Others play
  // the clip whatever the animal's condition.
  if (!character->IsPlayer() || Tend()) co_yield StateWaitForSeconds(Play(feeds ? "sell01" : "buy01"));
  BackToIdle();
}

void CharacterStateTendLivestock::Leave() {
  auto animal = livestockCtrl.lock();
  // The animal is looked up once more: if it vanished during the clip, the handler is not called.
  if (actionState == ActionState::DoAction && animal && animal->Data) Finish(afterHandler);
}

float CharacterStateKickWildAnimal::Aim() {
  Face(ThingOf(animalCtrl));
  TakeTool(equipmentRefID);
  auto tool = character->GetEquippedTool();
  // The tool's model has an Animation of its own, which is started along with the character's
  // clip. If any link from tool to Animation is missing, only the character moves.
  auto* part = tool && tool->HolderObject ? tool->HolderObject->GetComponent<CharacterPartProxy>() : nullptr;
  if (auto* model = part ? part->GetModelObject() : nullptr) {
    if (auto* band = model->GetComponent<engine::Animation>()) band->Play();
  }
  Play("repel");
  // Only this clip's length is returned, and Run() times the whole shot by it.
  return Play("slingshot_fire");
}

// Must be called only while ThingOf(animalCtrl) is not null, since neither pointer is checked
// here. Run() tests this just before, with no wait in between. An animal without data or with
// SlotID 0 counts as gone.
void CharacterStateKickWildAnimal::Hit() {
  auto animal = animalCtrl.lock();
  if (animal->Data && animal->Data->SlotID != 0) {
    NetworkHelper::SendAnimalKick(animal, ThingOf(animalCtrl)->Position());
  } else {
    AlertThingIsGone();
  }
}

engine::Routine CharacterStateKickWildAnimal::Run() {
  constexpr float kFiresAt = 1;
  if (ThingOf(animalCtrl)) {
    float length = Aim();
    if (character->IsPlayer()) {
      Deselect(ThingOf(animalCtrl));
      actionState = ActionState::DoAction;
      SoundOfWork("3D-SlingShot-Trigger", 0.8f, character->object);
      co_yield StateWaitForSeconds(kFiresAt);
      SoundOfWork("3D-SlingShot-Fire", 0.8f, character->object);
      // A clip shorter than the firing time gives no further wait: 0.8 s would make -0.2, which is
      // raised to 0.
      co_yield StateWaitForSeconds(std::max(length - kFiresAt, 0.f));
    } else {
      actionState = ActionState::SyncAction;
      co_yield StateWaitForSeconds(length);
    }
  }

  // The animal may have left during the shot, so it is looked up anew. If it was missing from the
  // start, no clip was played and only the alert follows. `uiToBasic` and `character` are copied
  // to locals because BackToIdle() ends this state, and the code after it must not depend on the
  // state's members.
  bool isThere = ThingOf(animalCtrl), endsInteraction = uiToBasic;
  engine::Ref<CharacterBase> shooter = character;
  isThere ? Hit() : AlertThingIsGone();
  BackToIdle();
  auto& ui = UIManager::Instance();
  auto camera = GameManager::Scene->CameraController;
  // Aiming turned the character to the animal. In joystick mode the player is turned to the
  // camera's yaw again.
  if (isThere && camera && shooter->IsPlayer() && ui.IsInJoystickMode()) {
    shooter->targetAngle = camera->currentSetting.yaw.value;
    shooter->directionChanged = true;
  }
  // A screen may have opened by itself during the shot. It stays.
  if (endsInteraction && ui.GetCurrentState() == UIState::KickAnimal) ui.ChangeToBasicState();
}

void CharacterStateKickWildAnimal::Leave() {
  if (actionState == ActionState::DoAction) PutToolAway();
}

engine::Routine CharacterStateJumpOverRanch::Run() {
  constexpr float kLeap = 0.2f;
  engine::Vector2 way = character->targetPosition - character->currentPosition;
  // Moves the character 0.2 towards its target, with the logical position and the object kept in
  // step. For a way of (3, 4) the length is 5, the factor 0.04 and the step (0.12, 0.16), whose
  // second part goes to the object's z. The test avoids dividing by zero when the character is
  // already at its target.
  if (float length = way.Length(); length > 0.00001f) {
    engine::Vector2 step = way * (kLeap / length);
    character->currentPosition = character->currentPosition + step;
    character->object->SetPosition(character->object->Position() + engine::Vector3(step.x, 0, step.y));
  }
  character->StopMove(false);
  co_yield StateWaitForSeconds(Play("lie_end01"));
  BackToIdle();
}

engine::Routine CharacterStatePickShellfish::Run() {
  constexpr float kDigsAgainAt = 1;
  TakeTool(GameConfig::Contents::ItemRefID_Clamhoe);
  if (character->IsPlayer()) {
    Deselect(ThingOf(ctrl));
    Face(ThingOf(ctrl));
    if (auto shellfish = ctrl.lock()) shellfish->OnPickUpBeach();
    float length = Play("clamhoe");
    SoundOfWork("3D-Ground-Dig", 0.7f, ThingOf(ctrl));
    // The digging sound comes twice, at the start and after 1 s. The second wait covers the rest
    // of the clip.
    co_yield StateWaitForSeconds(kDigsAgainAt);
    SoundOfWork("3D-Ground-Dig", 0.7f, ThingOf(ctrl));
    co_yield StateWaitForSeconds(length - kDigsAgainAt);
  } else {
    co_yield StateWaitForSeconds(Play("clamhoe"));
    PutToolAway();
  }
  BackToIdle();
}

// The shared course of picking something up. The derived states supply Find() and OnPicked().
// OnPicked() comes after the clip, so an interrupted clip triggers nothing. Find() may return
// nullptr, which Deselect() and Face() ignore.
engine::Routine CharacterStatePickUpFind::Run() {
  if (character->IsPlayer()) {
    Deselect(Find());
    Face(Find());
  }
  co_yield StateWaitForSeconds(Play("pick01"));
  OnPicked();
  BackToIdle();
}

engine::SceneObject* CharacterStatePickUpPackage::Find() const { return ThingOf(packageCtrl); }
engine::SceneObject* CharacterStatePickUpLetter::Find() const { return ThingOf(letterCtrl); }
engine::SceneObject* CharacterStatePickUpDailyGift::Find() const { return ThingOf(dailyGiftCtrl); }
engine::SceneObject* CharacterStatePickUpLetterAd::Find() const { return ThingOf(letterCtrl); }

void CharacterStatePickUpPackage::OnPicked() {
  auto parcel = packageCtrl.lock();
  // TryLock() has to stay the last test. The lock is released through the request, so if a later
  // test failed after it was taken, nothing here would release it. While it is held, a second
  // request is not sent.
  if (!character->IsPlayer() || !parcel || !LockStorage::Package->TryLock()) return;
  NetworkHelper::SendPackageRead(static_cast<std::int32_t>(parcel->ID().No()))->Unlock(LockStorage::Package);
}

void CharacterStatePickUpLetter::OnPicked() {
  auto letter = letterCtrl.lock();
  if (!character->IsPlayer() || !letter || !LockStorage::Letter->TryLock()) return;
  NetworkHelper::SendLetterRead(static_cast<std::int32_t>(letter->ID().No()))->Unlock(LockStorage::Letter);
}

void CharacterStatePickUpDailyGift::OnPicked() {
  auto gift = dailyGiftCtrl.lock();
  // The number sent comes from the gift's data, so that is checked too before the lock is taken.
  if (!character->IsPlayer() || !gift || !gift->Data || !LockStorage::DailyGift->TryLock()) return;
  NetworkHelper::SendFriendGiftRead(gift->Data->FriendGiftNo)->Unlock(LockStorage::DailyGift);
}

// StillHere() is asked for when the state is created, and the result is called in Leave() to find
// out whether the screen has changed since.
CharacterStatePickUpLetterAd::CharacterStatePickUpLetterAd(std::weak_ptr<LetterAdvertController> letterCtrl)
    : letterCtrl(std::move(letterCtrl)), isStillHere(UIManager::Instance().StillHere()) {}

void CharacterStatePickUpLetterAd::Leave() {
  constexpr std::string_view kScreen = "Letter Advert Widget";
  // `picked` is reset as it is read, so leaving a second time does nothing.
  if (!std::exchange(picked, false) || IsOwnerGoing()) return;
  if (!isStillHere()) return;  // another screen is open by now, so the letter stays where it is
  // With an advert ready, its screen opens and the letter stays in the world. Otherwise the player
  // is told that there is none, and the letter disappears.
  if (RewardAds::Find() && RewardAds::Find()->IsReadyLetterAd()) {
    return UIManager::Instance().ChangeToGUIView(kScreen, GUIViewOption::Default);
  }
  UIManager::Instance().DeselectObject();
  WidgetManager::Instance().Alert(AlertMessageType::Info, "Alert_OutOfAdvert");
  if (auto letter = letterCtrl.lock(); letter && letter->Object) letter->Object->DisappearAndDestroy();
}

bool CharacterStatePickaxeLemurGem::IsGemAlive() const {
  auto gem = gemCtrl.lock();
  return gem && gem->Object && gem->Object->IsAlive;
}

bool CharacterStatePickaxeLemurGem::CanBreakGem(int hits) const {
  auto gem = gemCtrl.lock();
  if (!gem || !gem->Data) return false;
  // The gem must last, by server time, for the start clip and all hits. If AnimTimeStart were 1 s
  // and AnimTimeIdle 0.5 s, 4 hits would need 4 * 0.5 + 1 = 3 s. Run() waits for one idle stroke
  // less before it claims the gem, which leaves some time to spare.
  return (gem->Data->DespawnAt - ServerNow()).TotalSeconds() >= static_cast<float>(hits) * AnimTimeIdle + AnimTimeStart;
}

void CharacterStatePickaxeLemurGem::PlayMissHitFx() { ShowOverHead(*character, kMissedGemEffect); }

// Fixes the number of hits and the outcome before the first stroke and tells the other players, so
// that they can show the same. It is called for the player only, and other characters keep the
// values they already have. The gem must be alive, as its pointer is used unchecked.
void CharacterStatePickaxeLemurGem::AnnounceHits() {
  hitCount = ConstantOf(Kivra::Blueprint::ConstantType::LemurGemHitCount);
  canBreak = CanBreakGem(hitCount);
  if (auto* sync = character->GetComponent<CharacterNetSync>()) {
    auto gemNo = static_cast<std::int32_t>(gemCtrl.lock()->ID().No());
    NetworkHelper::P2P::SendLemurGameHit(sync->NextSyncID(), gemNo, hitCount, canBreak);
  }
  Deselect(ThingOf(gemCtrl));
}

void CharacterStatePickaxeLemurGem::ClaimGem() {
  auto gem = gemCtrl.lock();
  if (!gem || !gem->Data || !gem->Data->LemurGemRef) return;
  // The answer arrives later, when this state may be over. The callbacks therefore hold the place
  // and the miner themselves and do not use the state.
  engine::Ref<engine::SceneObject> place = ThingOf(gemCtrl);
  NetworkHelper::SendLemurGamePlayerHit(static_cast<std::int32_t>(gem->ID().No()), gem->Data->LemurGemRef->ID())
      ->OnCatch("BadGemTime", [] {})
      ->OnFailure(character->object, [miner = character](std::string) { ShowOverHead(*miner, kMissedGemEffect); })
      ->Then(place, [place](std::string) { SoundOfWork("3D-Gem-Smash", 0.8f, place.Get()); });
}

void CharacterStatePickaxeLemurGem::Smash(bool broken) {
  if (auto gem = gemCtrl.lock(); gem && gem->Object) gem->Object->OnMySmash(broken, character->IsPlayer());
}

engine::Routine CharacterStatePickaxeLemurGem::Run() {
  constexpr float kLastStroke = 0.367f;
  TakeTool(GameConfig::Contents::ItemRefID_Pickaxe);
  if (IsGemAlive()) {
    if (character->IsPlayer()) AnnounceHits();
    Face(ThingOf(gemCtrl));
    Play("pickax_mining01_start");
    co_yield StateWaitForSeconds(AnimTimeStart);
    Play("pickax_mining01_idle");
    // Counts from 1 because the last hit is made after the loop: with a hitCount of 5 there are 4
    // strokes here, and the fifth is Smash(true). If the gem vanishes, the strokes stop early.
    for (int hit = 1; hit < hitCount && IsGemAlive(); ++hit) {
      if (character->IsPlayer()) SoundOfWork("3D-Gem-Pickaxe", 0.8f, ThingOf(gemCtrl));
      Smash(false);
      co_yield StateWaitForSeconds(AnimTimeIdle);
    }
  } else if (canBreak) {
    // The gem was gone before the start. If it was meant to break, there is nothing left to show.
    // If not, the code goes on to the miss effect and the closing clip.
    BackToIdle();
    co_return;
  }

  // The outcome was settled beforehand and is not worked out again here, even if the gem vanished
  // during the strokes.
  if (canBreak) {
    if (character->IsPlayer()) ClaimGem();
    Smash(true);
    ShowOverHead(*character, "FX_Pow");
    Play("pickax_mining01_idle");
    // The idle clip is started once more for the final blow, and after 0.367 s the closing clip
    // takes over.
    co_yield StateWaitForSeconds(kLastStroke);
  } else {
    PlayMissHitFx();
  }
  Play("pickax_mining01_end");
  co_yield StateWaitForSeconds(AnimTimeEnd);
  BackToIdle();
}
