#pragma once

#include "engine/thrift/OrderedMap.h"
#include "schema/wire/Forward.h"

#include <cstdint>
#include <memory>
#include <vector>

// What the player has been shown to gain and to spend before the server has confirmed it. It goes with one sweep over
// several things, such as harvesting one field after the other: each is picked at once, and the effects that the
// answers bring leave out what is in the basket. What was spent counts below zero.
class AssetBasketData {
 public:
  template <class Change>
  using List = std::vector<std::shared_ptr<Change>>;

  void AddSiloItem(std::int32_t stuffRefID, std::int32_t qty);
  void AddBarnItem(std::int32_t stuffRefID, std::int32_t qty);
  void AddTicket(std::int32_t ticketRefID, std::int32_t qty);
  // The experience that so much stuff earns, with a boost in thousandths. Gives what was added.
  std::int32_t AddExp(std::int32_t stuffRefID, std::int32_t qty, std::int32_t boostRatio);
  std::int32_t AddSkillExp(std::int32_t stuffRefID, std::int32_t qty);
  void AddCoin(std::int32_t delta) { coin += delta; }
  void AddCrystal(std::int32_t delta) { crystal += delta; }
  void AddHeart(std::int32_t delta) { heart += delta; }

  // Of all kinds together.
  std::int64_t GetSiloItemCount() const;
  std::int64_t GetBarnItemCount() const;
  // Of one kind, wherever it is kept.
  std::int64_t GetItemCount(std::int32_t stuffRefID) const;
  std::int32_t GetTicketCount(std::int32_t ticketRefID) const;
  std::int32_t GetExp() const;
  std::int32_t GetSkillExp() const;
  std::int32_t GetCoinDelta() const { return coin; }
  std::int32_t GetCrystalDelta() const { return crystal; }
  std::int32_t GetHeartDelta() const { return heart; }

  // The changes of item counts without what the basket has shown. The list and the basket stay as they are.
  List<Kivra::SiloChangeBase> EliminateSiloItemsFrom(const List<Kivra::SiloChangeBase>& changes) const;
  List<Kivra::BarnChangeBase> EliminateBarnItemsFrom(const List<Kivra::BarnChangeBase>& changes) const;
  List<Kivra::TicketChangeBase> EliminateTicketsFrom(const List<Kivra::TicketChangeBase>& changes) const;

  // Takes out everything but the money.
  void Clear();

  engine::OrderedMap<std::int32_t, std::int64_t> siloItems, barnItems;
  engine::OrderedMap<std::int32_t, std::int32_t> tickets, itemExps, skillExps;
  std::int32_t coin = 0, crystal = 0, heart = 0;
  std::int64_t shownAfterFlush = 0;  // AssetChangesetManager::IsShown
};
