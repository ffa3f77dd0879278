/*
 * Adds up, per item, the gains and losses already shown to the player, and later takes them out of
 * the server's changes so that only the rest remains. Silo goods, barn goods and tickets each have
 * a map from item number to signed amount, and experience is kept in two further maps. The
 * Eliminate methods work on a copy of these maps, so the basket stays as it is until Clear. Three
 * kinds of change share one template, which reaches their differently named fields through
 * pointers to members.
 */
#include "game/data/player/AssetBasketData.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/containers/DictionaryExtensions.h"
#include "schema/design/Stuff.h"
#include "schema/wire/Barn.h"
#include "schema/wire/Silo.h"
#include "schema/wire/Ticket.h"

#include <cmath>

// Amounts of the same item are summed with their sign, so 5 followed by -2 leaves 3.
void AssetBasketData::AddSiloItem(std::int32_t stuffRefID, std::int32_t qty) { siloItems[stuffRefID] += qty; }
void AssetBasketData::AddBarnItem(std::int32_t stuffRefID, std::int32_t qty) { barnItems[stuffRefID] += qty; }
void AssetBasketData::AddTicket(std::int32_t ticketRefID, std::int32_t qty) { tickets[ticketRefID] += qty; }

static std::int32_t ExpOf(std::int32_t stuffRefID) {
  auto stuff = Designs().Stuff->Item(stuffRefID);
  // An item without a design row gives no experience.
  return stuff ? stuff->Exp() : 0;
}

// Returns the experience of this call alone, while the map collects the total per item. A quantity
// below 1 records nothing, so losses never reduce the experience.
std::int32_t AssetBasketData::AddExp(std::int32_t stuffRefID, std::int32_t qty, std::int32_t boostRatio) {
  if (qty < 1) return 0;
  // `boostRatio` is in thousandths on top of the normal amount. The result is rounded up for one
  // piece before multiplying: with 10 experience, a ratio of 250 and 4 pieces, 12.5 becomes 13 and
  // the total is 52, not 50.
  float boosted = (static_cast<float>(boostRatio) / 1000 + 1) * static_cast<float>(ExpOf(stuffRefID));
  auto exp = static_cast<std::int32_t>(std::ceil(boosted)) * qty;
  itemExps[stuffRefID] += exp;
  return exp;
}

std::int32_t AssetBasketData::AddSkillExp(std::int32_t stuffRefID, std::int32_t qty) {
  if (qty < 1) return 0;
  // Skill experience has no boost and is kept apart from the other experience.
  auto exp = ExpOf(stuffRefID) * qty;
  skillExps[stuffRefID] += exp;
  return exp;
}

// Losses lower the sum, and an empty map gives 0.
template <class Count>
static Count Sum(const engine::OrderedMap<std::int32_t, Count>& counts) {
  Count sum = 0;
  for (const auto& [id, count] : counts) sum += count;
  return sum;
}

std::int64_t AssetBasketData::GetSiloItemCount() const { return Sum(siloItems); }
std::int64_t AssetBasketData::GetBarnItemCount() const { return Sum(barnItems); }
std::int64_t AssetBasketData::GetItemCount(std::int32_t stuffRefID) const {
  return GetOrNull(barnItems, stuffRefID) + GetOrNull(siloItems, stuffRefID);
}
std::int32_t AssetBasketData::GetTicketCount(std::int32_t ticketRefID) const { return GetOrNull(tickets, ticketRefID); }
std::int32_t AssetBasketData::GetExp() const { return Sum(itemExps); }
std::int32_t AssetBasketData::GetSkillExp() const { return Sum(skillExps); }

// Accesses the part of a change that holds an item's number and count.
template <class Change, class Part, class Count>
struct ItemChange {
  const std::shared_ptr<Part>& (Change::*part)() const;
  void (Change::*setPart)(std::shared_ptr<Part>);
  std::int32_t (Part::*id)() const;
  void (Part::*setId)(std::int32_t);
  Count (Part::*delta)() const;
  void (Part::*setDelta)(Count);

  // Builds a new change that carries only the item's number and amount, so the server's own record
  // is not altered.
  std::shared_ptr<Change> Make(std::int32_t ofId, Count ofDelta) const {
    auto item = std::make_shared<Part>();
    ((*item).*setId)(ofId);
    ((*item).*setDelta)(ofDelta);
    auto change = std::make_shared<Change>();
    ((*change).*setPart)(std::move(item));
    return change;
  }
};

// Subtracts from each change the amount of its item that the basket holds, if both are gains or both are losses.
// Returns the rest.
template <class Change, class Part, class Count>
static std::vector<std::shared_ptr<Change>> Eliminate(const std::vector<std::shared_ptr<Change>>& changes,
                                                      engine::OrderedMap<std::int32_t, Count> shown,
                                                      const ItemChange<Change, Part, Count>& kind) {
  std::vector<std::shared_ptr<Change>> left;
  for (const auto& change : changes) {
    const auto& item = ((*change).*kind.part)();
    // A change without the item part is left out of the result.
    if (!item) continue;
    std::int32_t id = ((*item).*kind.id)();
    Count delta = ((*item).*kind.delta)();
    // Points into the copy of the map, so that what one change uses up is no longer there for the
    // next change of the same item.
    Count* held = shown.Find(id);
    // Kept whole if the item is not in the basket, if the signs differ or if either amount is 0.
    if (!held || !((delta > 0 && *held > 0) || (delta < 0 && *held < 0))) {
      left.push_back(change);
      continue;
    }
    // Takes whichever amount is nearer to 0. With a gain of 5 and 3 held, 3 is covered, a change
    // of 2 remains and nothing is held any more. With -5 and -3, -3 is covered and -2 remains.
    Count covered = delta > 0 ? std::min(delta, *held) : std::max(delta, *held);
    *held -= covered;
    // A fully covered change disappears from the result.
    if (covered != delta) left.push_back(kind.Make(id, delta - covered));
  }
  return left;
}

AssetBasketData::List<Kivra::SiloChangeBase> AssetBasketData::EliminateSiloItemsFrom(
    const List<Kivra::SiloChangeBase>& changes) const {
  using Change = Kivra::SiloChangeBase;
  using Item = Kivra::SiloItemChangeCount;
  // The pointers must stand in the order of ItemChange's fields.
  constexpr ItemChange<Change, Item, std::int64_t> kItem = {
      &Change::SiloItemChangeCount, &Change::SetSiloItemChangeCount, &Item::SiloItemRef,
      &Item::SetSiloItemRef,        &Item::DeltaItemCount,           &Item::SetDeltaItemCount};
  return Eliminate(changes, siloItems, kItem);
}

AssetBasketData::List<Kivra::BarnChangeBase> AssetBasketData::EliminateBarnItemsFrom(
    const List<Kivra::BarnChangeBase>& changes) const {
  using Change = Kivra::BarnChangeBase;
  using Item = Kivra::BarnItemChangeCount;
  constexpr ItemChange<Change, Item, std::int64_t> kItem = {
      &Change::BarnItemChangeCount, &Change::SetBarnItemChangeCount, &Item::BarnItemRef,
      &Item::SetBarnItemRef,        &Item::DeltaItemCount,           &Item::SetDeltaItemCount};
  return Eliminate(changes, barnItems, kItem);
}

AssetBasketData::List<Kivra::TicketChangeBase> AssetBasketData::EliminateTicketsFrom(
    const List<Kivra::TicketChangeBase>& changes) const {
  using Change = Kivra::TicketChangeBase;
  using Item = Kivra::TicketItemChangeCount;
  // Tickets are counted in 32 bits, unlike silo and barn goods, hence the different Count.
  constexpr ItemChange<Change, Item, std::int32_t> kItem = {&Change::TicketItemChangeCount,
                                                            &Change::SetTicketItemChangeCount,
                                                            &Item::TicketRef,
                                                            &Item::SetTicketRef,
                                                            &Item::DeltaCount,
                                                            &Item::SetDeltaCount};
  return Eliminate(changes, tickets, kItem);
}

// Empties the experience maps too, so a reused basket starts from nothing.
void AssetBasketData::Clear() {
  siloItems.clear();
  barnItems.clear();
  tickets.clear();
  itemExps.clear();
  skillExps.clear();
}
