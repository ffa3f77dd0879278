/*
 * Runs one search over a result list that all searches share in Guild().AssociaInfos, while pages_
 * tracks the pages of this search alone. Begin() clears the shared list, and Take() or Fail()
 * handles the outcome of a request.
 */
#include "game/ui/screens/guild/GuildSearch.h"

#include "game/data/DataManager.h"
#include "game/data/social/AssoicationData.h"
#include "game/net/requests/AssociationRequests.h"
#include "game/ui/screens/guild/GuildScreens.h"
#include "game/ui/screens/guild/GuildSlotBase.h"
#include "schema/wire/Association.h"

void GuildSearch::Begin(std::string name) {
  constexpr int kPageSize = 50;
  Guild().AssociaInfos = nullptr;
  pages_.Begin(kPageSize, [name](int page) {
    // Another search may be waiting for its answer. Returning false tells pages_ that nothing was
    // sent.
    if (Guild().SearchIng) return false;
    NetworkHelper::AssociationQuery(name, page, kPageSize);
    return true;
  });
}

bool GuildSearch::Take() {
  auto& found = Guild().AssociaInfos;
  if (found && pages_.Take(found->Pages())) return true;
  found = nullptr;
  AskAfterOthers();
  return false;
}

std::vector<UIReuseGrid::Item> GuildSearch::RowsBeyond(std::size_t listed) {
  std::vector<UIReuseGrid::Item> rows;
  const auto& guilds = Guild().AssociaInfos->AssociationInfos();
  // With 50 rows listed and 80 guilds found, this adds indexes 50 to 79.
  for (std::size_t next = listed; next < guilds.size(); next++) {
    rows.push_back(std::make_shared<GuildCellData>(guilds[next]));
  }
  return rows;
}

bool GuildSearch::Fail() {
  pages_.Fail();
  AskAfterOthers();
  return !pages_.IsAsking();
}

void GuildSearch::AskAfterOthers() {
  if (pages_.Page() == 0) pages_.AskNext();
}
