#include "sandbox/Answers.h"
#include "sandbox/rules/Calendars.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/Today.h"

namespace sandbox {
namespace {

constexpr int kMinutesBetweenMails = 10;

}  // namespace

// Requests that a client sends by itself when something has to be renewed.
void AddRefreshAnswers(Answers& answers) {
  for (std::string mail : {"Mail", "SocialMail"}) {
    answers.On(mail + "Req", [mail](Act& act) {
      ThrowAwayOldMail(act.Me);
      WelcomeBack(act.World, act.Me);  // a player who stays in town for days does not count as away
      act.Bag["Avatar" + mail]["WillUpdateAt"] = Now().AddMinutes(kMinutesBetweenMails);
      act.Answer[mail] = act.Bag["Avatar" + mail];
    });
  }

  answers.On("DailyMissionAddReq", [](Act& act) {
    act.Answer["DailyMissionChangeList"] = Json::array();
    for (Json& mission : act.Bag["DailyMission"]) RenewMission(act, mission);
  });

  answers.On("ShopItemUpdateReq", [](Act& act) {
    Json& shop = act.Item(act.Town["ShopList"], "ShopNo", act.Asked("ShopNo"));
    Date(shop, "ItemExpireAt") <= Now() ? RenewDisplay(act, shop) : act.Show("ShopChangeItemUpdate", shop);
  });

  answers.On("TreasureBoxNewReq", [](Act& act) {
    BringTreasureBox(act);
    act.Answer["TreasureBoxNew"] = act.Bag["TreasureBoxNew"];
  });
}

}  // namespace sandbox
