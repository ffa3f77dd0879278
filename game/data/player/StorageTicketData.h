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
  // Distinguishes roulette coins and pay tickets from different days.
  engine::DateTime CreatedAt;
};

// All of the player's tickets: for draws, coupons, emeralds, roulette coins, pay tickets and many more. Paid tickets
// expire, so roulette coins and pay tickets have a separate entry for each day on which the player got some.
class StorageTicketData {
 public:
  using Item = std::shared_ptr<StorageTicketItemData>;
  // Tickets with the time at which they expire.
  using Expiring = std::vector<std::pair<Item, engine::DateTime>>;

  static constexpr std::int32_t PAID_TICKET_ID = 20000;
  static constexpr std::int32_t FREE_TICKET_ID = 20001;
  static constexpr std::int32_t PAID_ELPAY_TICKET_ID = 30000;
  static constexpr std::int32_t FREE_ELPAY_TICKET_ID = 30001;

  // Whether these tickets have a separate entry for each day.
  static bool IsKeptByDay(std::int32_t ticketRefID);

  StorageTicketData();
  explicit StorageTicketData(const std::vector<std::shared_ptr<Kivra::TicketItem>>& ticketList);
  StorageTicketData(const StorageTicketData&) = delete;
  ~StorageTicketData();

  bool HasItem(std::int32_t ticketRefID, std::int32_t count) const;
  std::int32_t GetCount(std::int32_t ticketRefID) const;
  // Return the first entry of this ticket, or nullptr.
  Item TryGetTicket(std::int32_t ticketRefID) const;
  static Item TryGetTicket(const std::vector<Item>& items, std::int32_t ticketRefID);
  // Returns the number of tickets of this type. Also appends the entries to `items`, unless it is nullptr.
  std::int32_t FindItemByRefType(Kivra::Blueprint::TicketType type, std::vector<Item>* items = nullptr) const;

  // Returns the entry for the ticket and the day of `change`, or nullptr.
  Item TryGetRouletteCoin(const Kivra::TicketItemChangeCount& change) const;
  // Returns the entries of the paid or the free roulette coins, oldest first.
  std::vector<Item> GetRouletteCoinsByCreatedAt(bool isPaid) const;
  std::int32_t GetRouletteCoinCount(bool isPaid) const;
  Expiring GetRoulettePaidCoinsByCreatedAtWithExpirationDate() const;

  std::int32_t GetElPayCount() const;
  std::int32_t GetPaidElPayCount() const;
  std::int32_t GetFreeElPayCount() const;
  // Whether the player has at least `count` pay tickets. False if they have none at all.
  bool GetHasItem(std::int32_t count) const;
  Expiring GetPaidElPaysByCreatedAtWithExpirationDate() const;

  template <class T>
  static bool IsNullOrEmpty(const std::vector<T>& list) {
    return list.empty();
  }

  std::vector<Item> Items;
  engine::Stamp ChangedAt, FxChangedAt;
  // Updated whenever FxChangedAt changes.
  engine::ReactiveValue<std::int32_t> EmeraldQty;

 private:
  template <class Condition>
  std::int32_t Count(Condition condition) const;
  template <class Condition>
  std::vector<Item> OldestFirst(Condition condition) const;

  engine::Subscription emeralds;
};
