/*
 * Plays a pet's errand and then asks the server for the item. Enter() sends the pet off, its
 * arrival calls ComeBackPos(), and its return calls CollectItem(), which sends the request and
 * opens the result view on success. Update() runs a timer beside this chain and forces the return
 * if the walk takes too long. Both ways meet in CollectItem(), where isRequest lets just the first
 * one through.
 */
#include "game/interaction/work/UIStatePetItemCollect.h"

#include "engine/math/Random.h"
#include "engine/pathfinding/PathSeeker.h"
#include "engine/platform/time/Clock.h"
#include "game/characters/camera/CameraController.h"
#include "game/characters/pets/ElfPetController.h"
#include "game/characters/pets/PetManager.h"
#include "game/characters/pets/PetObject.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/interaction/work/PlayerAtWork.h"
#include "game/net/requests/PetRequests.h"
#include "game/ui/framework/UIManager.h"
#include "game/ui/framework/WidgetManager.h"
#include "game/ui/screens/pets/PetItemCollectResultWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/helpers/MathFunctions.h"
#include "schema/design/Building.h"

// Draws both lengths first, then sets the signs by the camera's direction, whose bits are tested
// singly. For a draw of (3.2, 3.7), north alone gives (-3.2, 3.7), east alone (3.2, -3.7), and a
// direction with neither bit (-3.2, -3.7). North with east, or no direction at all, leaves the
// draw as it is.
engine::Vector2 UIStatePetItemCollect::CalcRandomPosition(float min, float max) {
  using Kivra::Blueprint::Direction;
  engine::Vector2 offset{engine::RandomRange(min, max), engine::RandomRange(min, max)};
  const auto& camera = GameManager::Scene->CameraController;
  int facing = static_cast<int>(MathFunctions::GetDirectionFromAngle(camera ? camera->currentOutdoorYaw : 0));
  auto faces = [facing](Direction side) { return (facing & static_cast<int>(side)) != 0; };
  bool north = faces(Direction::North), east = faces(Direction::East);
  if (facing == 0 || (north && east)) return offset;
  return {east ? offset.x : -offset.x, north ? offset.y : -offset.y};
}

void UIStatePetItemCollect::Enter() {
  UIStateBase::Enter();
  WidgetManager::Instance().Hide("Dialog Widget");
  ClearScreen();
  // The player's own pet is looked up by the avatar's ID, whatever number the constructor was
  // given.
  if (petID.Type() == IdentifierType::MyPet) petID = {IdentifierType::MyPet, DataManager::Instance().MyAvatarID};
  petObj = PetManager::Instance().Find(petID).Object;
  currentZoomRate = PlayerAtWork::ZoomRate();
  // The zoom rate has to be saved before this return, because Leave() restores it even without a
  // pet. Update() then ends the state.
  if (!petObj) return;

  PlayerAtWork::SetZoomRate(1);
  if (const auto& camera = GameManager::Scene->CameraController) camera->SetLookAtTarget(petObj->object);
  // The pet runs in a straight line, and does nothing else meanwhile.
  if (auto* seeker = petObj->GetComponent<engine::PathSeeker>()) engine::SceneObject::DestroyNow(seeker);
  petObj->ChangeState(nullptr);
  originPos = petObj->currentPosition;
  engine::Vector2 away = originPos + CalcRandomPosition(3, 4);
  petObj->MoveTo(away.x, away.y, WhileCurrent([this] { ComeBackPos(false); }));
  petObj->StopHungryFX();
  petObj->StopActionAvailableFX();
  petObj->PlayItemTrailFX();
}

void UIStatePetItemCollect::Update() {
  UIStateBase::Update();
  if (!petObj) return UIManager::Instance().ChangeToBasicState();
  // The time covers both legs of the run: 6 seconds out and 5 back exceed the limit of 10, so the
  // pet is put back on the way home.
  stateTimer += engine::Clock::DeltaTime();
  if (stateTimer <= TimeLimit) return;
  // Starts a new period in case the server's answer is still outstanding. When that runs out, the
  // pet is placed again, but no second request follows.
  stateTimer = 0;
  ComeBackPos(true);
}

void UIStatePetItemCollect::ComeBackPos(bool forceUpdate) {
  petObj->StopItemStartFX();
  PlayerAtWork::SetZoomRate(1.5f);
  // On the normal way the pet walks home and the item is requested on arrival. The forced way
  // below sets the position directly and waits for no callback.
  if (!forceUpdate) return petObj->MoveTo(originPos.x, originPos.y, WhileCurrent([this] { CollectItem(); }));
  petObj->SetPosition(originPos);
  petObj->Stop();
  petObj->ForceUpdatePhysics();
  CollectItem();
}

void UIStatePetItemCollect::CollectItem() {
  // Tests and sets the flag in one step, so a walk that ends after the time limit, or the reverse,
  // cannot request the item twice.
  if (std::exchange(isRequest, true)) return;
  petObj->StopItemTrailFX();
  bool isElf = petID.Type() == IdentifierType::ElfPet;
  auto next = GOAction<AssetArgs>::New(GetUIStateHostage())->OnLive([isElf, item = selectRefID](AssetArgs goods) {
    auto fill = [=](PetItemCollectResultWidget& view) {
      view.selectRefID = item;
      if (!isElf) view.SetResultAck(goods);  // the goods from an elf have already been applied
    };
    UIManager::Instance().ChangeToGUIView<PetItemCollectResultWidget>(fill);
  });
  auto fail = WhileCurrent([] { UIManager::Instance().ChangeToBasicState(); });
  NetworkHelper::Context request;
  if (isElf) {
    request = NetworkHelper::SendElfSelectItemCollectReq(petID.No(), selectRefID, next, fail);
  } else if (petID.Type() == IdentifierType::MyPet) {
    request = NetworkHelper::SendMyPetSelectItemCollect(selectRefID, next, fail);
  } else {
    auto number = static_cast<std::int32_t>(petID.No());
    request = NetworkHelper::SendFieldPetSelectItemCollect(number, selectRefID, next, fail);
  }
  PlayerAtWork::LetGoUnanswered(request, this);
}

void UIStatePetItemCollect::Leave() {
  PlayerAtWork::SetZoomRate(currentZoomRate);
  // However this state ends, the pet behaves as usual again.
  if (petObj) {
    petObj->StopItemTrailFX();
    petObj->PreparePathMove();
    petObj->UpdateFX();
    // Field pets and the player's own pet take their usual state through the object, elves through
    // their controller, which is looked up anew.
    if (auto* resident = dynamic_cast<FieldPetObject*>(petObj.Get())) resident->SetStateIdle();
    if (auto* companion = dynamic_cast<MyPetObject*>(petObj.Get())) companion->SetStateFollow();
    if (auto elf = std::dynamic_pointer_cast<ElfPetController>(PetManager::Instance().Find(petID).Ctrl))
      elf->SetStateFollow();
  }
  UIStateBase::Leave();
}
