#include "sandbox/Answers.h"
#include "sandbox/rules/Deeds.h"
#include "sandbox/rules/Displays.h"
#include "sandbox/rules/Mails.h"

namespace sandbox {
namespace {

constexpr int kMinutesBetweenMails = 10;
constexpr int kTreasureBoxMinutes = 60;

}  // namespace

// What a client asks for again on its own, when the time has come.
void AddRefreshAnswers(Answers& answers) {
  for (std::string mail : {"Mail", "SocialMail"}) {
    answers.On(mail + "Req", [mail](Act& act) {
      ThrowAwayOldMail(act.Me);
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
    Json& box = act.Bag["TreasureBoxNew"];
    if (box.is_object() && Date(box, "NextAt") <= Now()) {
      engine::DateTime end = Now().AddMinutes(kTreasureBoxMinutes);
      if (Date(box, "CreateAt").Date() != Now().Date()) box["DailyOpenCount"] = 0;
      box.update({{"State", "Closed"},
                  {"ClaimedState", "Unclaimed"},
                  {"OpenNumber", 0},
                  {"CreateAt", Now()},
                  {"ExpirationAt", end},
                  {"NextAt", end}});
    }
    act.Answer["TreasureBoxNew"] = box;
  });
}

}  // namespace sandbox
