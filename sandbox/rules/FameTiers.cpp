/*
 * Moves a player up the tiers of fame, books the tickets of each tier reached and leaves the list
 * of changes in the bag.
 */
#include "sandbox/rules/FameTiers.h"

namespace sandbox {

static void GiveTickets(Json& bag, const Json& tier) {
  Json& held = bag["TicketList"];
  for (const Json& reward : List(tier, "RewardTicket")) {
    int ref = Number(reward, "ItemRef");
    if (!Find(held, "TicketRef", ref)) held.push_back({{"TicketRef", ref}, {"Count", 0}, {"CreatedAt", Now()}});
    Json& ticket = *Find(held, "TicketRef", ref);
    ticket["Count"] = Number(ticket, "Count") + Number(reward, "Count");
  }
}

void RaiseFame(World& world, Player& player) {
  Json& fame = player.Bag["AvatarFame"];
  Json changes = Json::array();
  // Points are not used up, so one call can climb several tiers: 250 points pass an UpScore of 100
  // and then one of 200.
  while (true) {
    int tier = Number(fame, "FameRef"), points = Number(fame, "FamePoint");
    const Json *row = world.Design.Find("Fame", tier), *next = world.Design.Find("Fame", tier + 1);
    if (!row || !next || points < Number(*row, "UpScore")) break;
    fame["FameRef"] = tier + 1;
    GiveTickets(player.Bag, *next);
    changes.push_back({{"FameChangeFame", {{"OldFameRef", tier}, {"NewFameRef", tier + 1}, {"NewFamePoint", points}}}});
  }
  // Replaces the list even if no tier was gained, so earlier changes do not stay.
  player.Bag["FameChangeList"] = changes;
}

}  // namespace sandbox
