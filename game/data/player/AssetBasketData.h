#pragma once

#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// The gains and losses that the player has been shown before the server confirms them. A basket is used while the
// player works on several things in one drag, for example harvests several fields: each gain is shown at once, and the
// effects of the later answers leave out what is in the basket. Losses are negative.
class AssetBasketData {
 public:
  template <class Change>
  using List = std::vector<std::shared_ptr<Change>>;

  void AddSiloItem(std::int32_t stuffRefID, std::int32_t qty);
  void AddBarnItem(std::int32_t stuffRefID, std::int32_t qty);
  void AddTicket(std::int32_t ticketRefID, std::int32_t qty);
  // Adds the experience for `qty` pieces of this stuff and returns it. `boostRatio` is the bonus in thousandths.
  std::int32_t AddExp(std::int32_t stuffRefID, std::int32_t qty, std::int32_t boostRatio);
  std::int32_t AddSkillExp(std::int32_t stuffRefID, std::int32_t qty);
  void AddCoin(std::int32_t delta) { coin += delta; }
  void AddCrystal(std::int32_t delta) { crystal += delta; }
  void AddHeart(std::int32_t delta) { heart += delta; }

  // Return how many items the basket holds for this store.
  std::int64_t GetSiloItemCount() const;
  std::int64_t GetBarnItemCount() const;
  // Returns how many of this item the basket holds, for the silo and the barn together.
  std::int64_t GetItemCount(std::int32_t stuffRefID) const;
  std::int32_t GetTicketCount(std::int32_t ticketRefID) const;
  std::int32_t GetExp() const;
  std::int32_t GetSkillExp() const;
  std::int32_t GetCoinDelta() const { return coin; }
  std::int32_t GetCrystalDelta() const { return crystal; }
  std::int32_t GetHeartDelta() const { return heart; }

  // Return the changes of item counts without what the player has already been shown. The parameter and the basket stay
  // as they are.
  List<Kivra::SiloChangeBase> EliminateSiloItemsFrom(const List<Kivra::SiloChangeBase>& changes) const;
  List<Kivra::BarnChangeBase> EliminateBarnItemsFrom(const List<Kivra::BarnChangeBase>& changes) const;
  List<Kivra::TicketChangeBase> EliminateTicketsFrom(const List<Kivra::TicketChangeBase>& changes) const;

  // Removes everything except the money.
  void Clear();

  engine::OrderedMap<std::int32_t, std::int64_t> siloItems, barnItems;
  engine::OrderedMap<std::int32_t, std::int32_t> tickets, itemExps, skillExps;
  std::int32_t coin = 0, crystal = 0, heart = 0;
  std::int64_t shownAfterFlush = 0;  // set and read by AssetChangesetManager
};
