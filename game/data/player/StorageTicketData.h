#pragma once

#include "engine/platform/time/DateTime.h"
#include "engine/reactive/ReactiveValue.h"
#include "engine/reactive/Stamp.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

// Tickets of one kind.
struct StorageTicketItemData {
  std::int32_t RefID = 0;
  std::int32_t Count = 0;
  std::shared_ptr<Kivra::Blueprint::Ticket> TicketRef;
  // Tells roulette coins and pay tickets of different days apart.
  engine::DateTime CreatedAt;
};

// The player's tickets of all kinds: for the gacha, coupons, emeralds, roulette coins, pay tickets and many more. What
// was paid for with money expires, so of roulette coins and pay tickets there is one entry for each day on which they
// came.
class StorageTicketData {
 public:
  using Item = std::shared_ptr<StorageTicketItemData>;
  // Tickets and the time at which they expire.
  using Expiring = std::vector<std::pair<Item, engine::DateTime>>;

  static constexpr std::int32_t PAID_TICKET_ID = 20000;
  static constexpr std::int32_t FREE_TICKET_ID = 20001;
  static constexpr std::int32_t PAID_ELPAY_TICKET_ID = 30000;
  static constexpr std::int32_t FREE_ELPAY_TICKET_ID = 30001;

  // Whether there is one entry a day of these.
  static bool IsKeptByDay(std::int32_t ticketRefID);

  StorageTicketData();
  explicit StorageTicketData(const std::vector<std::shared_ptr<Kivra::TicketItem>>& ticketList);
  StorageTicketData(const StorageTicketData&) = delete;
  ~StorageTicketData();

  bool HasItem(std::int32_t ticketRefID, std::int32_t count) const;
  std::int32_t GetCount(std::int32_t ticketRefID) const;
  // The first entry of that ticket, or nothing.
  Item TryGetTicket(std::int32_t ticketRefID) const;
  static Item TryGetTicket(const std::vector<Item>& items, std::int32_t ticketRefID);
  // How many there are of a type; the entries are added to the list, if one is given.
  std::int32_t FindItemByRefType(Kivra::Blueprint::TicketType type, std::vector<Item>* items = nullptr) const;

  // The entry of the same day, or nothing.
  Item TryGetRouletteCoin(const Kivra::TicketItemChangeCount& change) const;
  // The oldest first.
  std::vector<Item> GetRouletteCoinsByCreatedAt(bool isPaid) const;
  std::int32_t GetRouletteCoinCount(bool isPaid) const;
  Expiring GetRoulettePaidCoinsByCreatedAtWithExpirationDate() const;

  std::int32_t GetElPayCount() const;
  std::int32_t GetPaidElPayCount() const;
  std::int32_t GetFreeElPayCount() const;
  // Whether there are that many pay tickets, and any at all.
  bool GetHasItem(std::int32_t count) const;
  Expiring GetPaidElPaysByCreatedAtWithExpirationDate() const;

  template <class T>
  static bool IsNullOrEmpty(const std::vector<T>& list) {
    return list.empty();
  }

  std::vector<Item> Items;
  engine::Stamp ChangedAt, FxChangedAt;
  // Counted anew whenever the effects refresh.
  engine::ReactiveValue<std::int32_t> EmeraldQty;

 private:
  template <class Condition>
  std::int32_t Count(Condition condition) const;
  template <class Condition>
  std::vector<Item> OldestFirst(Condition condition) const;

  engine::Subscription emeralds;
};
