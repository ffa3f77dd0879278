#pragma once

#include "engine/platform/time/DateTime.h"
#include "game/ui/screens/shared/CommonItemIconListSlot.h"
#include "schema/design/Forward.h"
#include "schema/wire/Forward.h"

#include <memory>
#include <vector>

class UIReuseGrid;

// The goods that count in the delivery contest.
namespace IndividualRankingMatch {

// Whether these goods count in a contest that is not limited to certain goods. Only goods that the townsfolk order and
// that expire do.
bool IsValidIndividualRankingItem(const Kivra::Blueprint::ExchangableBarnItem& item);
// Fills in the list of goods if the contest accepts all goods, because the server sends no list then.
void ListAllGoods(Kivra::IndividualRanking& match);

// The icon of goods that count in the contest. If `IsShowDate` is true, it is a question mark until `ShowDate`.
struct IndividualRankingItemIconListData final : CommonItemIconListData {
  explicit IndividualRankingItemIconListData(const Kivra::IndividualRankingDetail& goods);

  void UpdateDisplay(CommonItemIcon& icon) const override;

  engine::DateTime ShowDate;
  bool IsShowDate = false;
};

}  // namespace IndividualRankingMatch
