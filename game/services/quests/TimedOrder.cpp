/*
 * Answers questions about a timed order by forwarding to whichever of the two order records is
 * set, with Time tested first. Nothing is cached: Boxes() copies the boxes anew, HasOpenBox() is
 * computed from that copy and IsExpired() from HasOpenBox(), so the results follow the record as
 * it changes.
 */
#include "game/services/quests/TimedOrder.h"

#include "game/data/DataManager.h"
#include "game/data/player/MyAvatarData.h"
#include "game/data/player/StorageStuffData.h"
#include "game/data/quests/TimeOrderData.h"
#include "game/data/quests/WillowOrderData.h"
#include "game/design/BlueprintExtensions.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Order.h"
#include "schema/design/Stuff.h"
#include "schema/text/Quest.h"
#include "schema/wire/TimeOrder.h"
#include "schema/wire/WillowOrder.h"

#include <algorithm>

namespace {

// The state's enum type is taken from the box itself, so the same code serves both order kinds.
template <class Order>
std::vector<TimedOrder::Box> BoxesOf(const Order& order) {
  std::vector<TimedOrder::Box> boxes;
  for (const auto& box : order.BoxList()) {
    bool isClosed = box->BoxState() == std::decay_t<decltype(box->BoxState())>::Closed;
    boxes.push_back({box->BoxNo(), box->ItemRef(), box->ItemCount(), isClosed});
  }
  return boxes;
}

// The row and its texts are looked up separately: without a row the result is empty, while a row
// without lines loses only Open.
template <class Row, class Lines>
TimedOrder::Design DesignOf(const std::shared_ptr<Row>& row, const Lines& allLines) {
  if (!row) return {};
  auto lines = allLines.Item(row->StringID());
  return {.NpcID = row->NpcID(),
          .Fame = row->Fame(),
          .EquipmentReward = row->EquipmentReward(),
          .FurnitureReward = row->FurnitureReward(),
          .Title = BlueprintExtensions::L10N(row)->Title(),
          .Open = lines ? lines->Open() : ""};
}

}  // namespace

std::int64_t TimedOrder::Box::Held() const {
  const MyAvatarData& me = Me();
  // Only stuff of type Barn is counted in Stuff. Anything else, an id without a design row
  // included, is looked up in Seed.
  auto stuff = Designs().Stuff->Item(ItemRef);
  bool isInBarn = stuff && stuff->Type() == Kivra::Blueprint::StuffType::Barn;
  return (isInBarn ? me.Stuff : me.Seed)->FindItemByRefID(ItemRef);
}

std::int32_t TimedOrder::Ref() const {
  return Time ? Time->TimeOrder->TimeOrderRef() : Willow->WillowOrder->WillowOrderRef();
}

bool TimedOrder::IsAdded() const { return Time && Time->TimeOrder->TimeOrderState() == Kivra::TimeOrderState::Added; }

bool TimedOrder::IsAccepted() const {
  return Time ? Time->TimeOrder->TimeOrderState() == Kivra::TimeOrderState::Accepted
              : Willow->WillowOrder->WillowOrderState() == Kivra::WillowOrderState::Accepted;
}

bool TimedOrder::IsOver() const {
  // A generic lambda, since the two state enums are separate types that both name Closed and
  // Dropped.
  auto isOver = []<class State>(State state) { return state == State::Closed || state == State::Dropped; };
  return Time ? isOver(Time->TimeOrder->TimeOrderState()) : isOver(Willow->WillowOrder->WillowOrderState());
}

engine::DateTime TimedOrder::ExpireAt() const {
  return Time ? Time->TimeOrder->ExpireAt() : Willow->WillowOrder->ExpireAt();
}

// An order that was filled does not expire, so that the player can still collect the reward.
bool TimedOrder::IsExpired() const { return ExpireAt() < ServerNow() && !(IsAccepted() && !HasOpenBox()); }

std::int32_t TimedOrder::RemainExtendCount() const {
  return Time ? Time->TimeOrder->RemainExtendCount() : Willow->WillowOrder->RemainExtendCount();
}

std::vector<TimedOrder::Box> TimedOrder::Boxes() const {
  return Time ? BoxesOf(*Time->TimeOrder) : BoxesOf(*Willow->WillowOrder);
}

// With no boxes all_of is true, so an accepted order without boxes counts as filled and does not
// expire.
bool TimedOrder::HasOpenBox() const { return !std::ranges::all_of(Boxes(), &Box::isClosed); }

TimedOrder::Design TimedOrder::GetDesign() const {
  const BlueprintTables& tables = Designs();
  return Time ? DesignOf(tables.TimeOrder->Item(Ref()), *tables.L10N.TimeOrderString)
              : DesignOf(tables.WillowOrder->Item(Ref()), *tables.L10N.WillowOrderString);
}

std::shared_ptr<LockableBase> TimedOrder::Lock() const {
  // An if rather than ?:, because the two shared_ptr types do not convert to each other.
  if (Time) return Time;
  return Willow;
}

bool TimedOrder::IsLocked() const { return Lock()->IsLocked(); }

// Refers to the flag inside the shared order data, so a write is seen by every holder of that
// order.
bool& TimedOrder::IsAction() const { return Time ? Time->isAction : Willow->isAction; }
