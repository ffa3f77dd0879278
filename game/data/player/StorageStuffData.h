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

// The kinds of things that the player keeps.
enum class StorageType { Crop, Stuff, Equipment, Furniture, Ticket, Specialty, Artifact };

// One kind of goods in a warehouse, and how many of it.
class StorageStuffItemData {
 public:
  StorageStuffItemData(std::shared_ptr<Kivra::Blueprint::Stuff> stuffRef, std::int64_t count);

  std::int64_t Count() const { return count; }
  void SetCount(std::int64_t value);
  // Locked goods are not offered to be given away.
  bool IsLocked() const { return isLocked; }
  void SetIsLocked(bool value);

  // The same goods, not locked.
  std::shared_ptr<StorageStuffItemData> Copy() const;

  std::shared_ptr<Kivra::Blueprint::Stuff> StuffRef;
  engine::Stamp ChangedAt;

 private:
  std::int64_t count;
  bool isLocked = false;
};

// A warehouse: the silo for what grows in fields and on trees, or the barn for everything else. The player has one of
// each, and so has a guild.
class StorageStuffData : public LockableBase {
 public:
  // When the player's barn and the guild's are due to be asked for again, because goods in them expire.
  static inline engine::DateTime UpdateTime, AssUpdateTime;
  // All of an answer's changes to the player's silo or barn are in.
  static inline engine::Stamp StoresRenewedAt;

  StorageStuffData();
  explicit StorageStuffData(const std::shared_ptr<Kivra::SiloInfo>& seedInfo);
  // The player's own barn, or the guild's. It asks the server for a fresh one when its goods expire.
  StorageStuffData(const std::shared_ptr<Kivra::BarnInfo>& stuffInfo, bool isSelf);

  // After how long the server is asked again for a barn whose goods expire at that time.
  static std::vector<engine::TimeSpan> RefreshesOf(engine::DateTime updateTime);

  std::int64_t TotalCount() const { return totalCount; }
  void SetTotalCount(std::int64_t value);
  std::int64_t Capacity() const { return capacity; }
  void SetCapacity(std::int64_t value);
  // The key of the warehouse's grade.
  std::int32_t WareHouseRef() const { return wareHouseRef; }
  void SetWareHouseRef(std::int32_t value);
  // Becomes that warehouse, for all who watch this one.
  void TakeOver(StorageStuffData&& fresh);

  bool HasItem(std::int32_t stuffRefID, std::int64_t count) const;
  // How many there are.
  std::int64_t FindItemByRefID(std::int32_t stuffRefID) const;
  bool CanInsertToStorage(std::int64_t count) const;
  // Lets the amount that is shown be the real one.
  void ResetFX() { FxTotalCount = totalCount; }

  ::StorageType StorageType = ::StorageType::Crop;
  // The amount that the player sees while goods still fly in.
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
