/*
 * Decides which goods count in a delivery contest and how their icons look. ListAllGoods builds
 * the list from the design tables, with IsValidIndividualRankingItem as its filter, and the
 * contest's screens wrap each entry in icon data.
 */
#include "game/ui/screens/ranking/MatchGoods.h"

#include "game/design/BlueprintStorage.h"
#include "game/foundation/ServerTime.h"
#include "schema/design/Event.h"
#include "schema/design/Shop.h"
#include "schema/design/Stuff.h"
#include "schema/wire/IndividualRanking.h"

using Kivra::IndividualRankingDetail;

bool IndividualRankingMatch::IsValidIndividualRankingItem(const Kivra::Blueprint::ExchangableBarnItem& item) {
  auto stuff = Designs().Stuff->Item(item.StuffId());
  // The record is tested first, so goods missing from the table are rejected before their fields
  // are read.
  return stuff && item.Count() >= 1 && stuff->NpcOrderCoin() >= 1 && stuff->NpcOrderExp() >= 1 &&
         stuff->ExpireTime() > 0;
}

void IndividualRankingMatch::ListAllGoods(Kivra::IndividualRanking& match) {
  if (!match.AllStuffAvailableFlag()) return;
  std::vector<std::shared_ptr<IndividualRankingDetail>> goods;
  for (const auto& [id, item] : Designs().ExchangableBarnItem->Records()) {
    if (!IsValidIndividualRankingItem(*item)) continue;
    goods.push_back(std::make_shared<IndividualRankingDetail>());
    goods.back()->SetStuffRef(item->StuffId());
  }
  // Replaces the whole list, so a repeated call does not double the entries.
  match.SetIndividualRankingDetails(std::move(goods));
}

IndividualRankingMatch::IndividualRankingItemIconListData::IndividualRankingItemIconListData(
    const IndividualRankingDetail& goods)
    : ShowDate(goods.ShowDate()) {
  ItemRef = goods.StuffRef();
}

void IndividualRankingMatch::IndividualRankingItemIconListData::UpdateDisplay(CommonItemIcon& icon) const {
  icon.SetDisplayOptions(Count > 0, true);
  // At exactly ShowDate the goods are still hidden. They are revealed by the first update after
  // it.
  bool isSurprise = IsShowDate && ShowDate >= ServerNow();
  icon.SetItemByContentType(Kivra::Blueprint::ContentType::Stuff, ItemRef, 0, isSurprise ? "Undetermined_Icon_01" : "");
}
