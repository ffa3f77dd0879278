/*
 * Writes mail into the two mailboxes in a player's bag and clears out what has expired. Each mail
 * gets its number and its expiry date when it is put in, and ThrowAwayOldMail later goes by that
 * date alone. SendPrize builds a mail from a prize row and hands it to SendMail.
 */
#include "sandbox/rules/Mails.h"

#include "sandbox/rules/People.h"

#include <fmt/format.h>

namespace sandbox {

void SendMail(Act& act, Player& player, Json mail) {
  constexpr int kDaysOfText = 7;
  Json& box = player.Bag["AvatarMail"]["MailList"];
  int design = Number(mail, "MailRef");  // 0 for a mail with a text of its own
  // A mail with a row in the table lasts for that row's Time in minutes, any other for a week.
  // Number and date must be set before the mail is copied into the box and the notification.
  mail.update({{"MailNo", NextNumber(box, "MailNo")},
               {"ExpireAt", design == 0 ? Now().AddDays(kDaysOfText)
                                        : Now().AddMinutes(Number(act.Design.Row("Mail", design), "Time"))}});
  box.push_back(mail);
  act.Notify(player, "MailChangeNoti", {{"MailChangeList", {{{"MailChangeAdd", {{"NewMail", mail}}}}}}});
}

// Gives the player at once the honours that a mail cannot carry. The mail only mentions them.
static void GrantHonours(const Player& player, const Json& prize) {
  Json& account = player.Account;
  // If a prize has both frames, Honor stays, because it is written last.
  for (std::string frame : {"Icon", "Honor"}) {
    if (prize.value(frame, false)) account["Frame"] = frame;
  }
  account["ElfTokens"] = Number(account, "ElfTokens") + Number(prize, "ElfToken");
}

void SendPrize(Act& act, Player& player, const Json& prizes, int rank, const std::string& contest) {
  for (const Json& prize : prizes) {
    // Both ends of the range belong to it. The first row that fits ends the search, so a player
    // gets one prize at most even if ranges overlap.
    if (rank < Number(prize, "RankMin") || rank > Number(prize, "RankMax")) continue;
    // The prize row has columns that a mail does not know, so only the shared ones are taken over.
    Json mail = As("Mail", prize);
    mail.update({{"Title", contest},
                 {"Message", fmt::format("The round is over, and you came in at place {}. Here is your prize!", rank)},
                 {"Coin", Number(prize, "EAG")},
                 {"Crystal", Number(prize, "EAU")},
                 {"ElfToken", Number(prize, "ElfToken") > 0}});
    GrantHonours(player, prize);
    return SendMail(act, player, std::move(mail));
  }
}

void SendSocialMail(Act& act, Player& player, int design, Json mail) {
  Json& box = player.Bag["AvatarSocialMail"]["SocialMailList"];
  mail.update({{"SocialMailNo", NextNumber(box, "SocialMailNo")},
               {"SocialMailRef", design},
               {"ExpireAt", Now().AddMinutes(Number(act.Design.Row("SocialMail", design), "Time"))}});
  box.push_back(mail);
}

void ThrowAwayOldMail(Player& player) {
  for (std::string kind : {"Mail", "SocialMail"}) {
    Json& box = player.Bag["Avatar" + kind];
    // The list may be missing, and get_ref throws on anything that is not an array.
    if (List(box, kind + "List").empty()) continue;
    std::erase_if(box[kind + "List"].get_ref<Json::array_t&>(),
                  [](const Json& mail) { return Date(mail, "ExpireAt") <= Now(); });
  }
}

}  // namespace sandbox
