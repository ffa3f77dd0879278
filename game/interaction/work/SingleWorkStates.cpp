/*
 * Runs work on a single thing: the camera turns to it, the character walks there, acts, and the
 * state ends. Enter() calls Watch() and then WalkTo(), which leads to OnArrive() or gives up;
 * OnArrive() starts an animation or sends a request. The ways out go through Ending(), which is
 * tied to the state, so late callbacks do not end a different one. Trees and pets are held weakly
 * and looked up again at each step, since they may vanish on the way.
 */
#include "game/interaction/work/SingleWorkStates.h"

#include "engine/platform/log/Log.h"
#include "engine/scene/Guarded.h"
#include "game/characters/CharacterBase.h"
#include "game/characters/CharacterHelper.h"
#include "game/characters/pets/FieldPetController.h"
#include "game/characters/states/WorkStates.h"
#include "game/core/config/GameConfig.h"
#include "game/core/jobs/JobHelper.h"
#include "game/data/town/production/TreeData.h"
#include "game/design/BlueprintStorage.h"
#include "game/design/Contents.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/jobs/production/TreeJobs.h"
#include "game/net/requests/PetRequests.h"
#include "game/net/requests/TreeRequests.h"
#include "game/npc/dialog/DialogManager.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/world/fields/TreeController.h"
#include "game/world/fields/TreeManager.h"
#include "schema/design/Avatar.h"
#include "schema/design/Crop.h"
#include "schema/wire/FieldPet.h"

void SingleWorkState::ClearStage() {
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
  DialogManager::Instance().ResetRangeEvents();
  UIManager::Instance().DeselectObject();
}

void SingleWorkState::Watch(const engine::SceneObject* thing) {
  // Call this before anything changes the zoom: Leave() restores the rate stored here.
  currentZoomRate = PlayerAtWork::ZoomRate();
  if (thing) PlayerAtWork::AimCamera(thing->Position());
}

void SingleWorkState::WalkTo(const engine::SceneObject* thing, MoveToOptions options) {
  // This is a job because MoveTo() may refuse at once, and a state cannot end while it is being entered.
  Core::Action<> giveUp = [ending = Ending()] { JobHelper::Push(ending); };
  CharacterBase* player = PlayerAtWork::Character();
  // A thing that has vanished ends the state in the same way as a walk that fails.
  if (!thing || !player) return giveUp();
  Core::Action<> arrive = engine::Guarded(this, [this] { OnArrive(); });
  player->MoveTo(thing->Position(), 1.5f, arrive, giveUp, ReleasePropOptions::None, options);
}

Core::Action<> SingleWorkState::Ending() {
  return engine::Guarded(this, [] { UIManager::Instance().ChangeToBasicState(); });
}

void SingleWorkState::Leave() {
  PlayerAtWork::SetZoomRate(currentZoomRate);
  UIStateBase::Leave();
}

engine::SceneObject* UIStateTreeWater::FindTree() const {
  auto tree = treeCtrl.lock();
  return tree ? tree->GetSceneObject() : nullptr;
}

void UIStateTreeWater::Enter() {
  UIStateBase::Enter();
  ClearStage();
  Watch(FindTree());
  // The walk starts from a job, after Enter() has finished, and looks up the tree again at that
  // time.
  JobHelper::Push(Core::Action<>(engine::Guarded(this, [this] { WalkTo(FindTree(), MoveToOptions::None); })));
}

void UIStateTreeWater::OnArrive() {
  // The request is not sent on arrival but from Report(), which the watering state receives as its
  // callback.
  auto watering = std::make_shared<CharacterStateWateringTree>(treeCtrl, GameConfig::Contents::ItemRefID_Pot,
                                                               engine::Guarded(this, [this] { Report(); }));
  PlayerAtWork::Character()->ChangeState(watering, Ending());
}

void UIStateTreeWater::Report() {
  auto tree = treeCtrl.lock();
  // FindTree() is null both for a tree that is gone and for one without a scene object, so it must
  // be tested before tree is used. A tree that cannot be locked also ends the work.
  if (!FindTree() || !tree->TryLock()) return JobHelper::Push(Ending());
  auto request = NetworkHelper::SendTreeFruitWater(tree->Data->ID, FindTree()->Position());
  PlayerAtWork::LetGoUnanswered(request, this);
  // The lock taken above is handed to the request, so this state has no unlocking to do in
  // Leave().
  request->Unlock(tree)
      ->OnSuccess(engine::Guarded(this,
                                  [watered = treeCtrl] {
                                    // The tree may have been removed while the answer was on its
                                    // way, so the effect needs a fresh look at it.
                                    if (auto still = watered.lock()) still->PlayHelpingFX();
                                  }))
      ->Then([ending = Ending()](std::string) { ending(); });
}

void UIStateTreeWater::Leave() {
  SingleWorkState::Leave();
  engine::Log("UIStateTreeWater.Leave");
}

void UIStatePetCare::Enter() {
  UIStateBase::Enter();
  ClearStage();
  auto pet = fieldPetCtrl.lock();
  // Null if the pet or its object is missing. Watch() then leaves the camera alone and WalkTo()
  // gives up.
  engine::SceneObject* animal = pet && pet->Object ? pet->Object->object : nullptr;
  Watch(animal);
  WalkTo(animal, MoveToOptions::None);
}

void UIStatePetCare::OnArrive() {
  constexpr std::int32_t kDelight = 1017;
  auto pet = fieldPetCtrl.lock();
  // TryLock() comes last, so no lock is left behind when the pet has no object.
  if (!pet || !pet->Object || !pet->TryLock()) return JobHelper::Push(Ending());
  // Holds the pet's object rather than the state, and tests it again because it may be gone when
  // the answer comes.
  auto rejoice = [animal = pet->Object] {
    if (auto emotion = Designs().Emotion->Item(kDelight)) {
      CharacterHelper::ExpressEmotion(PlayerAtWork::Character(), *emotion, false);
    }
    if (animal) animal->PlayTamingFX();
  };
  auto afterAnswer = [rejoice, ending = Ending()](std::shared_ptr<Kivra::FieldPetCareAck> ack) {
    // Only success is celebrated, but the state ends after any answer.
    if (ack->Result() == Kivra::FieldPetResult::Success) rejoice();
    ending();
  };
  auto request = NetworkHelper::SendFieldPetCare(pet->Object->object->Position(),
                                                 static_cast<std::int32_t>(pet->ID().No()), afterAnswer);
  PlayerAtWork::LetGoUnanswered(request->Unlock(pet), this);
}

void UIStatePetCare::Leave() {
  SingleWorkState::Leave();
  engine::Log("UIStatePetCare.Leave");
}

void UIStateTreePlant::Enter() {
  UIStateBase::Enter();
  Watch(target.Get());
  // Must follow Watch(), or Leave() would restore this farming zoom instead of the player's own.
  PlayerAtWork::SetZoomRate(GameConfig::Camera::ZoomOutRateForFarming);
  PlayerAtWork::TakeTool(GameConfig::Contents::ItemRefID_Ax);
  WalkTo(target.Get(), MoveToOptions::FastMove);
}

void UIStateTreePlant::OnArrive() {
  Core::Action<> end = [ending = Ending()] { JobHelper::Push(ending); };
  // Looked up only on arrival, so a tree that disappeared during the walk ends the work before the
  // axe is swung.
  std::weak_ptr<TreeController> tree = TreeManager::Instance().FindShownBy(target.Get());
  if (tree.expired()) return end();
  // Once the axe is swung, the tree falls, whatever the player does meanwhile.
  auto felled = [tree, end] {
    CutTarget(tree);
    end();
  };
  PlayerAtWork::Character()->ChangeState(std::make_shared<CharacterStateAxCut>(tree, felled), end);
}

void UIStateTreePlant::CutTarget(std::weak_ptr<TreeController> felled) {
  auto tree = felled.lock();
  // The number alone is not enough: the manager must still list this very controller under it, or
  // another tree could be removed.
  if (!tree || TreeManager::Instance().Ctrls.Find(tree->Data->ID) != tree) return;
  // Copied because the callback below needs the number after the controller is gone. Until the
  // request is built, `tree` keeps the removed controller alive.
  std::int32_t treeNo = tree->Data->ID;
  TreeManager::Instance().Despawn(treeNo);
  NetworkHelper::SendTreeRevive(treeNo, tree->Data->TreeRef->ID())->Releasing(NetworkHelper::Guard([treeNo] {
    // The player may already hold a new tree. Its preview is put aside, because the manager would turn it into the tree
    // that comes back.
    auto& trees = TreeManager::Instance().Ctrls;
    // Number 0 is the place of the preview. To bring back tree 12, the preview is taken out of 0,
    // tree 12 sprouts, and the same preview returns to 0. Without a preview nothing is put back.
    auto held = trees.Find(0);
    trees.Remove(0);
    Jobs::SproutTree(treeNo);
    if (held) trees.Add(0, held);
  }));
}

void UIStateTreePlant::Leave() {
  PlayerAtWork::PutToolAway();
  SingleWorkState::Leave();
}
