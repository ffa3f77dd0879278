/*
 * Shows the player's orders as papers in one of two looks, by whether the goods suffice, and
 * floats a tip when there is something to deliver or collect. At home, changes to the orders or
 * storages come in through CheckActionMark(), which redraws both; the timer and the delivery touch
 * UpdatedAt to enter the same path. Elsewhere the papers are a fixed display. The papers are
 * merged by slotPaperCombiner, so they are released before they change and combined again
 * afterwards.
 */
#include "game/world/props/OrderBoard.h"

#include "engine/animation/Animation.h"
#include "engine/platform/time/Clock.h"
#include "engine/render/renderers/ParticleSystem.h"
#include "engine/scene/Declare.h"
#include "game/core/GameManager.h"
#include "game/data/DataManager.h"
#include "game/data/player/ItemCounts.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/town/BoardOrderData.h"
#include "game/foundation/ServerTime.h"
#include "game/foundation/scene/GetOrAddComponent.h"
#include "game/ui/screens/orders/BoardOrderTipsWidget.h"
#include "game/world/CachedSceneObjects.h"
#include "game/world/ground/Ground.h"
#include "game/world/rooms/MeshCombiner.h"
#include "game/world/traits/TraitCoroutineQ.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "schema/design/Level.h"

#include <algorithm>

static const engine::Declares<OrderBoard> declaredOrderBoard("OrderBoard", [](auto& type) {
  type.Field("Fx_Effect", &OrderBoard::Fx_Effect);
  type.Field("slotPaperCombiner", &OrderBoard::slotPaperCombiner);
  type.Field("curtain", &OrderBoard::curtain);
  type.Field("notEnoughSlots", &OrderBoard::notEnoughSlots);
  type.Field("enoughSlots", &OrderBoard::enoughSlots);
});

static BoardOrderData& MyOrders() { return *Me().BoardOrder; }

static bool HasGoodsFor(const BoardOrderItemData& order) {
  const MyAvatarData& me = Me();
  return DataHelper::IsEnoughOrder(*me.Seed, *me.Stuff, order.MaterialList);
}

OrderBoard* OrderBoard::Find() {
  Ground* ground = GameManager::Scene->GetGround();
  return ground ? ground->orderBoard.Get() : nullptr;
}

OrderBoard::OrderBoard() : FixedProp({IdentifierType::OrderBoard, LevelLock{Permit::BoardOrder, {0, 4.5f, -0.6f}}}) {}

void OrderBoard::OnTownLoaded() {
  // A delivery that was cut short would leave this false and keep the tip hidden.
  IsAcceptable = true;
  if (IsInMyTown()) {
    WatchStorages();
    Watch(MyOrders().UpdatedAt);
  } else {
    // Towns can share this board, so the tip from home could still be there.
    HideBoardOrderTips();
    UpdateOtherTownSlots();
  }
  OnLevelUp();
}

void OrderBoard::OnLevelUp() {
  UpdateCurtain();
  UpdateLevelLock();
}

void OrderBoard::OnDisable() {
  FixedProp::OnDisable();
  if (auto* trigger = GetComponent<TraitTimeTrigger>()) trigger->StopAll();
  HideBoardOrderTips();
}

void OrderBoard::UpdateCurtain() {
  // IsLocked() is false in other towns, so the curtain is open there.
  if (curtain) curtain->SetActive(IsLocked());
}

void OrderBoard::UpdateLevelLock() {
  if (IsInMyTown() && !IsLocked()) SetBoardOrderTips();
  FixedProp::UpdateLevelLock();
}

void OrderBoard::CheckActionMark() {
  // Papers in other towns come from UpdateOtherTownSlots() and must not be replaced by the
  // player's own orders.
  if (!IsInMyTown()) return;
  UpdateSlots();
  SetBoardOrderTips();
}

// ---- The tip

void OrderBoard::SetBoardOrderTips() {
  bool hasReward = MyOrders().GetDeliveredOrder() != nullptr;
  bool canDeliver = std::ranges::any_of(MyOrders().Orders, [now = ServerNow()](const auto& order) {
    return order->SlotNo != kNoSlot && now > order->CoolEndAt.Value() && HasGoodsFor(*order);
  });
  // The tip is held back while a delivery is shown; PlayBalloonAnim() asks again at its end.
  if (!IsAcceptable || !(hasReward || canDeliver)) return HideBoardOrderTips();

  ShowBoardOrderTips();
  auto* tips = BoardOrderTips ? BoardOrderTips->GetComponent<BoardOrderTipsWidget>() : nullptr;
  if (tips) hasReward ? tips->ShowAcceptable() : tips->ShowDeliverable();
}

void OrderBoard::ShowBoardOrderTips() {
  if (IsInMyTown() && !IsLocked() && IsActiveAndEnabled())
    ShowFollowWidget(BoardOrderTips, BoardOrderTipsWidget::kID, 4.5f);
}

// ---- A delivery

void OrderBoard::SetOrderSupplied() {
  if (Fx_Effect) {
    Fx_Effect->SetActive(true);
    if (auto* sparks = Fx_Effect->GetComponent<engine::ParticleSystem>()) sparks->Play();
  }
  GOHelper::GetOrAddComponent<TraitCoroutineQ>(object)->Enqueue(PlayBalloonAnim());
}

void OrderBoard::SetRemainTime(float seconds) {
  // Moves the start so that the rest fits: with 0.25 seconds left it lies 0.75 seconds in the
  // past. Only a running PlayBalloonAnim() is affected, since it sets beginTime_ itself when it
  // starts.
  beginTime_ = engine::Clock::LocalNow().AddSeconds(seconds - kAnimTime);
}

float OrderBoard::GetProgressTime() const {
  return static_cast<float>((engine::Clock::LocalNow() - beginTime_).TotalSeconds());
}

engine::Routine OrderBoard::PlayBalloonAnim() {
  IsAcceptable = false;
  progressTime_ = 0;
  beginTime_ = engine::Clock::LocalNow();

  // The next order may be sent shortly before this delivery is over. So this routine ends only one delivery, its own.
  bool hasArrived = false;
  for (int frame = 0; progressTime_ < kAnimTime; frame++) {
    co_yield nullptr;
    progressTime_ = GetProgressTime();
    // Past 0.9 seconds the order counts as arrived, but not in the first pass. hasArrived keeps a
    // later pass from clearing an order that was sent meanwhile.
    if (!hasArrived && frame >= 1 && GetAnimProgressValue() > 0.9f && !MyOrders().IsIdle()) {
      MyOrders().DeliveringOrder = nullptr;
      hasArrived = true;
    }
  }
  // Needed when the loop ended without clearing the order, for example because one slow frame took
  // 1.2 seconds.
  if (!hasArrived) MyOrders().DeliveringOrder = nullptr;

  IsAcceptable = true;
  // Makes the watcher redraw the papers through ViewIsDirty, while the tip is updated right away.
  MyOrders().UpdatedAt.Touch();
  SetBoardOrderTips();
}

// ---- The papers

void OrderBoard::UpdateSlots() {
  EmptySlots();
  isSpecialOrderExist = false;
  bool canDeliver = false;
  std::optional<engine::DateTime> nextOrderAt;
  for (const auto& order : MyOrders().Orders) {
    if (order->SlotNo == kNoSlot) continue;
    engine::DateTime coolEndAt = order->CoolEndAt.Value();
    bool isCooling = ServerNow() < coolEndAt;
    bool isEnough = !isCooling && HasGoodsFor(*order);
    canDeliver |= isEnough;
    isSpecialOrderExist |= isEnough && order->SpecialOrder;
    // Keeps the earliest end: with 10:05 and 10:02 the trigger is set for 10:02, and its touch of
    // UpdatedAt brings the board back here to find the next one.
    if (isCooling && (!nextOrderAt || coolEndAt < *nextOrderAt)) nextOrderAt = coolEndAt;

    const Papers& papers = isEnough ? enoughSlots : notEnoughSlots;
    // Slot 1 is at index 0. Slot numbers without a paper are skipped.
    if (order->SlotNo >= 1 && order->SlotNo <= std::ssize(papers)) papers[order->SlotNo - 1]->SetActive(true);
  }

  if (nextOrderAt) {
    auto* trigger = GOHelper::GetOrAddComponent<TraitTimeTrigger>(object);
    // The time set earlier may be out of date once the orders have changed, and would run in
    // addition.
    trigger->StopAll();
    trigger->Run(*nextOrderAt, [] { MyOrders().UpdatedAt.Touch(); });
  }
  UpdateBird(canDeliver);
  if (object->IsActive()) StartRoutine(CombineSlot());
}

void OrderBoard::UpdateOtherTownSlots() {
  EmptySlots();
  for (const auto& paper : notEnoughSlots) paper->SetActive(true);
  UpdateBird(false);
  if (object->IsActive()) StartRoutine(CombineSlot());
}

void OrderBoard::EmptySlots() {
  if (slotPaperCombiner) slotPaperCombiner->Release();
  slotPaperReleased_ = true;
  for (const Papers* papers : {&notEnoughSlots, &enoughSlots}) {
    for (const auto& paper : *papers) paper->SetActive(false);
  }
}

// Waits until the board's animation has ended, because papers that are merged during the animation would stay askew.
engine::Routine OrderBoard::CombineSlot() {
  engine::Ref<engine::Animation> hop = GetComponentInChildren<engine::Animation>();
  while (hop && hop->IsPlaying()) co_yield nullptr;
  // Several updates during one animation start several routines. The first to get here takes the
  // flag and merges; the others find it false.
  if (std::exchange(slotPaperReleased_, false) && slotPaperCombiner) slotPaperCombiner->Combine();
}
