#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/shared/CommonItemIconListSlot.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class UIReuseGrid;

// The goods that count in the match of deliveries.
namespace IndividualRankingMatch {

// Whether goods of the exchange count in a match that takes all of them: they are ordered by the townsfolk, too, and go
// bad.
bool IsValidIndividualRankingItem(const Kivra::Blueprint::ExchangableBarnItem& item);
// A match that takes all goods comes without a list of them, and gets it here.
void ListAllGoods(Kivra::IndividualRanking& match);

// One of them in a list. What is still a surprise shows a question mark until its day.
struct IndividualRankingItemIconListData final : CommonItemIconListData {
  explicit IndividualRankingItemIconListData(const Kivra::IndividualRankingDetail& goods);

  void UpdateDisplay(CommonItemIcon& icon) const override;

  engine::DateTime ShowDate;
  bool IsShowDate = false;
};

}  // namespace IndividualRankingMatch
