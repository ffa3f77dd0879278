#include "sandbox/Answers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Luck.h"

namespace sandbox {
namespace {

// Counts an advert and makes the next one wait, whether or not this one was watched. Returns the advert's row.
const Json& UseAdvert(Act& act) {
  int ref = act.Asked("AdvertRef");
  const Json& row = act.Row("Advert", ref);
  Json& adverts = act.Bag["AdvertList"];
  if (!Find(adverts, "AdvertRef", ref)) adverts.push_back({{"AdvertRef", ref}});
  Json& advert = *Find(adverts, "AdvertRef", ref);
  engine::DateTime due = Date(advert, "WillAdvertRewardAt");
  if (due > Now()) act.Refuse("BadAdvertCoolTime");
  double coolTime = row.value("CoolTime", 0.0);
  int today = due.AddMinutes(-coolTime).Date() == Now().Date() ? Number(advert, "Frequency") : 0;
  if (today >= Number(row, "Frequency")) act.Refuse("OutFrequency");

  advert["Frequency"] = today + 1;
  // Clients only look at this date. After the day's last advert, it is the beginning of the next day.
  bool isLast = today + 1 == Number(row, "Frequency");
  advert["WillAdvertRewardAt"] = isLast ? Now().Date().AddDays(1) : Now().AddMinutes(coolTime);
  act.Tell("AdvertChangeState", advert);
  return row;
}

}  // namespace

void AddAdvertAnswers(Answers& answers) {
  answers.On("AdvertRewardCollectReq", [](Act& act) {
    const Json& row = UseAdvert(act);
    if (int card = Number(row, "CardBagID")) act.Answer["GachaWinList"] = DrawPrizes(act, card, 1);
    Reward(act, row);
    for (auto [column, goods] : {std::pair{"Ticket", Goods::Ticket}, {"Stuff", Goods::Stuff}}) {
      if (row.contains(column)) Give(act, goods, row[column]["ItemRef"], row[column]["Count"]);
    }
  });
  answers.On("AdvertAbandonReq", [](Act& act) { UseAdvert(act); });
  answers.On("AdvertFailRewardCollectReq", [](Act& act) {
    UseAdvert(act);
    Earn(act, Money::Heart, 1);
  });
}

}  // namespace sandbox
