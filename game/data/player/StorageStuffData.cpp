/*
 * Holds the goods of a silo or a barn, with their total, capacity and grade, and marks changes
 * through stamps. Both constructors read a server message and pass its items to Fill, which pairs
 * them with design records. A barn also schedules its own renewal on the main thread, while
 * TakeOver moves a newly built store's contents into an object that is already observed.
 */
#include "game/data/player/StorageStuffData.h"

#include "engine/reactive/Scheduler.h"
#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/ServerTime.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/net/requests/BarnRequests.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"

#include <algorithm>

StorageStuffItemData::StorageStuffItemData(std::shared_ptr<Kivra::Blueprint::Stuff> stuffRef, std::int64_t count)
    : StuffRef(std::move(stuffRef)), count(count) {}

// Touches the stamp even if the value is the same. The store's total and its own stamps are left
// to the caller.
void StorageStuffItemData::SetCount(std::int64_t value) {
  count = value;
  ChangedAt.Touch();
}

void StorageStuffItemData::SetIsLocked(bool value) {
  isLocked = value;
  ChangedAt.Touch();
}

std::shared_ptr<StorageStuffItemData> StorageStuffItemData::Copy() const {
  // The copy starts with its own stamp, and shares only the design record.
  return std::make_shared<StorageStuffItemData>(StuffRef, count);
}

// These overloads hide the different field names of silo and barn items, so that Fill can serve
// both.
static std::pair<std::int32_t, std::int64_t> ItemOf(const Kivra::SiloItem& item) {
  return {item.SiloItemRef(), item.SiloItemCount()};
}
static std::pair<std::int32_t, std::int64_t> ItemOf(const Kivra::BarnItem& item) {
  return {item.BarnItemRef(), item.BarnItemCount()};
}

// Limits an amount from the servers, so that calculations with it cannot overflow.
static std::int64_t Sane(std::int64_t amount) {
  constexpr std::int64_t kMost = 1'000'000'000'000;
  // A negative amount becomes 0.
  return std::clamp(amount, std::int64_t{0}, kMost);
}

template <class Item>
void StorageStuffData::Fill(const std::vector<std::shared_ptr<Item>>& items) {
  const auto& table = *Designs().Stuff;
  for (const auto& item : items) {
    auto [id, count] = ItemOf(*item);
    if (auto stuffRef = table.Item(id)) {
      Items.Add(id, std::make_shared<StorageStuffItemData>(std::move(stuffRef), count));
    } else {
      DCon::LogError("ItemRef is null: ItemRefID={0}", id);
    }
  }
  FxChangedAt.Touch();
  ChangedAt.Touch();
}

std::vector<engine::TimeSpan> StorageStuffData::RefreshesOf(engine::DateTime updateTime) {
  constexpr auto kSoon = engine::TimeSpan::FromSeconds(2), kDay = engine::TimeSpan::FromHours(24);
  auto now = ServerNow();
  // Goods that expire in 10 minutes need one request, in 10 minutes.
  if (updateTime > now) return {updateTime - now};
  // A time that has already passed gives two requests, after 2 seconds and after 24 hours. The
  // smallest date gives only the one after 24 hours.
  return updateTime == engine::DateTime::MinValue() ? std::vector{kDay} : std::vector{kSoon, kDay};
}

static void Refresh(bool isSelf) {
  if (isSelf) {
    NetworkHelper::SendBarnItemGet();
  } else {
    NetworkHelper::SeedAssociationStorage();
  }
}

StorageStuffData::StorageStuffData() = default;

StorageStuffData::StorageStuffData(const std::shared_ptr<Kivra::SiloInfo>& seedInfo) {
  if (!seedInfo) return;
  // StorageType keeps its default, Crop, which marks the store as a silo.
  totalCount = Sane(seedInfo->TypeCount());
  capacity = Sane(seedInfo->SiloCapacity());
  wareHouseRef = seedInfo->SiloWareHouseRef();
  Fill(seedInfo->SiloItemList());
}

StorageStuffData::StorageStuffData(const std::shared_ptr<Kivra::BarnInfo>& stuffInfo, bool isSelf)
    : StorageType(::StorageType::Stuff) {
  // Cancel the refreshes of the previous barn.
  static engine::SubscriptionSet ownRefreshes, guildRefreshes;
  // The sets are static, so they outlive the barns and a new barn can end the timers of the one
  // before. The player's barn and the guild's have separate sets and do not cancel each other.
  engine::SubscriptionSet& refreshes = isSelf ? ownRefreshes : guildRefreshes;
  // This comes before the null check, so a null message also stops the old refreshes.
  refreshes.Clear();
  if (!stuffInfo) return;
  // No goods are flying into a new barn, so the displayed amount is the real one.
  FxTotalCount = totalCount = Sane(stuffInfo->TypeCount());
  capacity = Sane(stuffInfo->BarnCapacity());
  wareHouseRef = stuffInfo->BarnWareHouseRef();
  (isSelf ? UpdateTime : AssUpdateTime) = stuffInfo->UpdateTime();
  Fill(stuffInfo->BarnItemList());
  for (auto wait : RefreshesOf(stuffInfo->UpdateTime())) {
    // The callback captures only the flag and not this object, so it can still run after the barn
    // has been destroyed.
    engine::Scheduler::MainThread().Schedule(wait.TotalSeconds(), [isSelf] { Refresh(isSelf); }).EndWith(refreshes);
  }
}

void StorageStuffData::SetTotalCount(std::int64_t value) {
  // The displayed amount stays as it is until ResetFX or TakeOver.
  totalCount = Sane(value);
  ChangedAt.Touch();
}

void StorageStuffData::SetCapacity(std::int64_t value) {
  capacity = Sane(value);
  ChangedAt.Touch();
}

void StorageStuffData::SetWareHouseRef(std::int32_t value) {
  wareHouseRef = value;
  ChangedAt.Touch();
}

void StorageStuffData::TakeOver(StorageStuffData&& fresh) {
  // The swap leaves the old goods in `fresh`.
  Items.swap(fresh.Items);
  wareHouseRef = fresh.wareHouseRef;
  capacity = fresh.capacity;
  totalCount = fresh.totalCount;
  // Has to follow the new total, which it copies. The stamps come last, so that observers find the
  // contents complete.
  ResetFX();
  ChangedAt.Touch();
  FxChangedAt.Touch();
}

bool StorageStuffData::HasItem(std::int32_t stuffRefID, std::int64_t count) const {
  auto item = Items.Find(stuffRefID);
  // An item that is not in the store gives false even for a count of 0.
  return item && (*item)->Count() >= count;
}

std::int64_t StorageStuffData::FindItemByRefID(std::int32_t stuffRefID) const {
  auto item = Items.Find(stuffRefID);
  return item ? (*item)->Count() : 0;
}

bool StorageStuffData::CanInsertToStorage(std::int64_t count) const {
  // Adding nothing is possible even if the store is over its capacity. With 48 of 50 places taken,
  // 2 more fit and 3 do not.
  return count == 0 || capacity >= totalCount + count;
}
