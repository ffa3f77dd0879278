/*
 * Plans the operators' announcements with their delays. Whether the player knows one already is
 * checked when it is due, since the bag may have changed by then.
 */
#include "sandbox/rules/News.h"

namespace sandbox {

void PlanNews(Act& act) {
  for (const Json& news : List(act.World.Operators, "News")) {
    act.After(news.at("After").get<double>(), [info = news.at("AnnInfo")](Act& later) {
      Json& known = later.Bag["AvatarAnnInfoList"];
      if (Find(known, "AnnId", info.at("AnnId"))) return;
      known.push_back(info);
      later.Notify(Act::To::Me, "Announcement", {{"AnnInfo", info}});
    });
  }
}

}  // namespace sandbox
