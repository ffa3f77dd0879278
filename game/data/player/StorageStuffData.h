#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/Stamp.h"
#include "engine/thrift/OrderedMap.h"
#include "game/foundation/LockableBase.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The kinds of items in the player's stores.
enum class StorageType { Crop, Stuff, Equipment, Furniture, Ticket, Specialty, Artifact };

// A kind of goods in a store, and its amount.
class StorageStuffItemData {
 public:
  StorageStuffItemData(std::shared_ptr<Kivra::Blueprint::Stuff> stuffRef, std::int64_t count);

  std::int64_t Count() const { return count; }
  void SetCount(std::int64_t value);
  // The game does not lock goods so far.
  bool IsLocked() const { return isLocked; }
  void SetIsLocked(bool value);

  // Returns a copy that is not locked.
  std::shared_ptr<StorageStuffItemData> Copy() const;

  std::shared_ptr<Kivra::Blueprint::Stuff> StuffRef;
  engine::Stamp ChangedAt;

 private:
  std::int64_t count;
  bool isLocked = false;
};

// A store: the silo for the harvest of fields and trees, or the barn for other goods. The player has one of each, and
// so does a guild.
class StorageStuffData : public LockableBase {
 public:
  // The times at which the player's barn and the guild's have to be requested again, because goods in them expire.
  static inline engine::DateTime UpdateTime, AssUpdateTime;
  // Changes after the servers' changes to the player's silo or barn have been applied.
  static inline engine::Stamp StoresRenewedAt;

  StorageStuffData();
  explicit StorageStuffData(const std::shared_ptr<Kivra::SiloInfo>& seedInfo);
  // Creates the player's barn, or the guild's if isSelf is false. The barn is requested again from the servers when its
  // goods expire.
  StorageStuffData(const std::shared_ptr<Kivra::BarnInfo>& stuffInfo, bool isSelf);

  // Returns how long to wait before each new request for a barn whose goods expire at `updateTime`.
  static std::vector<engine::TimeSpan> RefreshesOf(engine::DateTime updateTime);

  std::int64_t TotalCount() const { return totalCount; }
  void SetTotalCount(std::int64_t value);
  std::int64_t Capacity() const { return capacity; }
  void SetCapacity(std::int64_t value);
  // The number of the store's grade in the design tables.
  std::int32_t WareHouseRef() const { return wareHouseRef; }
  void SetWareHouseRef(std::int32_t value);
  // Takes over the contents of `fresh`, so that code which observes this object can go on doing so.
  void TakeOver(StorageStuffData&& fresh);

  bool HasItem(std::int32_t stuffRefID, std::int64_t count) const;
  // Returns the amount of this stuff.
  std::int64_t FindItemByRefID(std::int32_t stuffRefID) const;
  bool CanInsertToStorage(std::int64_t count) const;
  // Sets the displayed amount to the real one.
  void ResetFX() { FxTotalCount = totalCount; }

  ::StorageType StorageType = ::StorageType::Crop;
  // The amount on display, which rises while goods fly in.
  std::int64_t FxTotalCount = 0;
  engine::OrderedMap<std::int32_t, std::shared_ptr<StorageStuffItemData>> Items;
  engine::Stamp ChangedAt, FxChangedAt;

 private:
  template <class Item>
  void Fill(const std::vector<std::shared_ptr<Item>>& items);

  std::int64_t totalCount = 0;
  std::int64_t capacity = 0;
  std::int32_t wareHouseRef = 0;
};
