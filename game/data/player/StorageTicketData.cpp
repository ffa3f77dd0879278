/*
 * Keeps tickets as a list in which one id can have several entries, each with its own creation
 * time. Amounts are therefore sums over the matching entries, and the lists for spending or expiry
 * are sorted from the oldest entry to the newest. Count and OldestFirst do this work, and the
 * public queries supply the conditions. A subscription to FxChangedAt keeps EmeraldQty up to date,
 * so code that changes Items has to touch that stamp.
 */
#include "game/data/player/StorageTicketData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/Debug.h"
#include "game/foundation/containers/FindBy.h"
#include "schema/design/Ticket.h"
#include "schema/wire/Ticket.h"

#include <algorithm>

using Kivra::Blueprint::TicketType;

// How long paid tickets are valid.
static constexpr auto kValidity = engine::TimeSpan::FromDays(180);

// A ticket without a design record belongs to no type.
static bool IsOfType(const StorageTicketItemData& item, TicketType type) {
  return item.TicketRef && item.TicketRef->Type() == type;
}

bool StorageTicketData::IsKeptByDay(std::int32_t ticketRefID) {
  return ticketRefID == PAID_TICKET_ID || ticketRefID == FREE_TICKET_ID || ticketRefID == PAID_ELPAY_TICKET_ID ||
         ticketRefID == FREE_ELPAY_TICKET_ID;
}

// The callback captures this object's address, so it is only valid while the object exists at that
// place.
StorageTicketData::StorageTicketData()
    : emeralds(FxChangedAt.Subscribe([this] { EmeraldQty = FindItemByRefType(TicketType::Emerald); })) {}

// Delegating sets up the subscription before the items are read, so the touch of FxChangedAt at
// the end can update EmeraldQty.
StorageTicketData::StorageTicketData(const std::vector<std::shared_ptr<Kivra::TicketItem>>& ticketList)
    : StorageTicketData() {
  const auto& table = *Designs().Ticket;
  Items.reserve(ticketList.size());
  for (const auto& ticket : ticketList) {
    if (auto ticketRef = table.Item(ticket->TicketRef())) {
      Items.push_back(std::make_shared<StorageTicketItemData>(
          StorageTicketItemData{ticket->TicketRef(), ticket->Count(), std::move(ticketRef), ticket->CreatedAt()}));
    } else {
      DCon::LogError("ticketRef is null: ticketRefID={0}", ticket->TicketRef());
    }
  }
  FxChangedAt.Touch();
  ChangedAt.Touch();
}

StorageTicketData::~StorageTicketData() = default;

template <class Condition>
std::int32_t StorageTicketData::Count(Condition condition) const {
  std::int32_t count = 0;
  for (const auto& item : Items) {
    // Adds up the amounts: entries of 3 and 4 give 7, not 2.
    if (condition(*item)) count += item->Count;
  }
  return count;
}

template <class Condition>
std::vector<StorageTicketData::Item> StorageTicketData::OldestFirst(Condition condition) const {
  std::vector<Item> found;
  std::copy_if(Items.begin(), Items.end(), std::back_inserter(found),
               [&](const Item& item) { return condition(*item); });
  // A stable sort keeps entries with equal creation times in the order of Items.
  std::stable_sort(found.begin(), found.end(),
                   [](const Item& a, const Item& b) { return a->CreatedAt < b->CreatedAt; });
  return found;
}

static StorageTicketData::Expiring WithExpirationDate(const std::vector<StorageTicketData::Item>& items) {
  StorageTicketData::Expiring expiring;
  // Tickets created on 1 January of a common year get 30 June as their date, at the same time of
  // day.
  for (const auto& item : items) expiring.emplace_back(item, item->CreatedAt + kValidity);
  return expiring;
}

bool StorageTicketData::HasItem(std::int32_t ticketRefID, std::int32_t count) const {
  // An entry must exist, so a count of 0 still gives false for an id that is not in the list.
  return TryGetTicket(ticketRefID) && GetCount(ticketRefID) >= count;
}

std::int32_t StorageTicketData::GetCount(std::int32_t ticketRefID) const {
  return Count([&](const auto& item) { return item.RefID == ticketRefID; });
}

// Returns a single entry, which may hold only part of the amount that GetCount reports.
StorageTicketData::Item StorageTicketData::TryGetTicket(std::int32_t ticketRefID) const {
  return TryGetTicket(Items, ticketRefID);
}

StorageTicketData::Item StorageTicketData::TryGetTicket(const std::vector<Item>& items, std::int32_t ticketRefID) {
  return FindBy(items, &StorageTicketItemData::RefID, ticketRefID);
}

// Returns the sum of the amounts, not the number of entries. The entries appended to `items`
// include those with an amount of 0.
std::int32_t StorageTicketData::FindItemByRefType(TicketType type, std::vector<Item>* items) const {
  if (items) {
    std::copy_if(Items.begin(), Items.end(), std::back_inserter(*items),
                 [&](const Item& item) { return IsOfType(*item, type); });
  }
  return Count([&](const auto& item) { return IsOfType(item, type); });
}

StorageTicketData::Item StorageTicketData::TryGetRouletteCoin(const Kivra::TicketItemChangeCount& change) const {
  return FirstWhere(Items, [&](const auto& item) {
    // The id alone is not enough, as coins of several days can be in the list. Only the dates are
    // compared, so the time of day may differ.
    return item.RefID == change.TicketRef() && item.CreatedAt.Date() == change.CreatedAt().Date();
  });
}

std::vector<StorageTicketData::Item> StorageTicketData::GetRouletteCoinsByCreatedAt(bool isPaid) const {
  auto coin = isPaid ? PAID_TICKET_ID : FREE_TICKET_ID;
  // Entries with an amount of 0 stay in this list, unlike in the one with expiration dates.
  return OldestFirst([&](const auto& item) { return item.RefID == coin; });
}

std::int32_t StorageTicketData::GetRouletteCoinCount(bool isPaid) const {
  return GetCount(isPaid ? PAID_TICKET_ID : FREE_TICKET_ID);
}

// Leaves out used-up entries, so the first element is the paid coin entry that expires next.
StorageTicketData::Expiring StorageTicketData::GetRoulettePaidCoinsByCreatedAtWithExpirationDate() const {
  return WithExpirationDate(
      OldestFirst([](const auto& item) { return item.RefID == PAID_TICKET_ID && item.Count > 0; }));
}

std::int32_t StorageTicketData::GetElPayCount() const { return FindItemByRefType(TicketType::ElPay); }

static bool IsPaidElPay(const StorageTicketItemData& item) {
  // Treats an ElPay ticket as paid unless it has the free id, so further ids of this type count as
  // paid too.
  return IsOfType(item, TicketType::ElPay) && item.RefID != StorageTicketData::FREE_ELPAY_TICKET_ID;
}

std::int32_t StorageTicketData::GetPaidElPayCount() const { return Count(IsPaidElPay); }

// Goes by the id alone and does not look at the type.
std::int32_t StorageTicketData::GetFreeElPayCount() const { return GetCount(FREE_ELPAY_TICKET_ID); }

bool StorageTicketData::GetHasItem(std::int32_t count) const {
  auto held = GetElPayCount();
  // With no tickets held the answer is false even for a count of 0; with 3 held, 3 gives true and
  // 4 false.
  return held >= count && held != 0;
}

StorageTicketData::Expiring StorageTicketData::GetPaidElPaysByCreatedAtWithExpirationDate() const {
  // Uses the same condition as GetPaidElPayCount, so the amounts in the list add up to that count
  // as long as no entry is negative.
  return WithExpirationDate(OldestFirst([](const auto& item) { return IsPaidElPay(item) && item.Count > 0; }));
}
