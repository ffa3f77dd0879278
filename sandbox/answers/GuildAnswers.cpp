/*
 * Answers guild requests: founding, searching, joining, leaving, grades, rights, chat and the
 * shared store. A handler first finds the guild with OwnGuild, LedGuild or AskedGuild, which
 * refuse the request if the guild or the grade does not fit. It then changes the guild's Json in
 * place under State["Society"]["Guilds"], fills the notification it gets from Conclude and spreads
 * the news with TellMembers. Founders and newcomers both pass through Enrol, and those who quit or
 * are kicked pass through Dismiss. Work for later is queued with Owe and comes back by name to the
 * handlers registered with Later, which look the guild up again.
 */
#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/Mails.h"
#include "sandbox/rules/People.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <utility>

// Guild requests are answered with a bare result. A notification with the outcome follows.
namespace sandbox {
namespace {

constexpr const char* kDenied = "AssociationPermissionDenied";
constexpr int kSecondsForTheFolkToDecide = 30, kSecondsBetweenApplicants = 40;
// The members' grades, the highest first.
const std::vector<std::string> kGrades = {"Chairman", "CoChairman", "R3", "R2", "R1"};

// The same key finds a person in Members, Applicants and LeftGuildAt.
std::string Self(Act& act) { return KeyOf(act.World, act.Me); }
// Throws if the key is not a member, so check membership before asking for somebody else's grade.
std::string GradeOf(const Json& guild, const std::string& key) { return guild["Members"].at(key).at("Grade"); }
// A smaller rank is a higher grade: Chairman is 0 and R1 is 4. A word that is not a grade, such as
// "Kick", gets 5 and so ranks below everybody.
auto RankOf(const std::string& grade) { return std::ranges::find(kGrades, grade) - kGrades.begin(); }

// Returns the player's guild. Refuses the request if the player lacks `right`, or has no guild: they may have been
// thrown out a moment ago.
Json& OwnGuild(Act& act, const std::string& right = "") {
  // The code after each Refuse relies on it not returning: the pointer is dereferenced without
  // another check.
  Json* guild = GuildOf(act.World, Self(act));
  if (!guild) act.Refuse("AssociationIdError");
  if (!right.empty() && std::ranges::count(RightsOf(*guild, GradeOf(*guild, Self(act))), Json(right)) == 0) {
    act.Refuse(kDenied);
  }
  return *guild;
}

// Looks at the grade and not at a right, so no edit of the rights table can open this to other
// members.
Json& LedGuild(Act& act) {
  Json& guild = OwnGuild(act);
  if (GradeOf(guild, Self(act)) != "Chairman") act.Refuse(kDenied);
  return guild;
}

// Returns the guild that the request names. The player need not belong to it.
Json& AskedGuild(Act& act) {
  Json* guild = FindGuild(act.World, act.Asked("AssociationId"));
  if (!guild) act.Refuse("AssociationIdError");
  return *guild;
}

// Takes the fields by value because it adds the result to them. Townsfolk have no Player and are
// skipped silently.
void TellMember(Act& act, const std::string& key, const std::string& notification, Json fields = Json::object()) {
  fields["Result"] = "Success";
  if (Player* player = PlayerOf(act.World, key)) act.Notify(*player, notification, fields);
}

// Reaches those who are in Members at the moment of the call. Callers therefore choose with care
// whether they add or erase a member before or after it.
void TellMembers(Act& act, const Json& guild, const std::string& notification, const Json& fields = Json::object()) {
  for (auto& [key, member] : guild["Members"].items()) TellMember(act, key, notification, fields);
}

// ---- What the client is shown

// Returns how prosperous a person's town is. If that is not known, it is what is usual at their level.
int ProsperityOfFolk(const Json& person) { return person.value("BoomPoint", 5 * Number(person, "LevelPoint")); }

// The entry need not be stored in the guild: Admit passes one for somebody who has not joined yet.
// Later updates win over earlier ones, so for a player the live prosperity and online state
// replace whatever the person or the entry says.
Json ShowMember(Act& act, const Json& guild, const std::string& key, const Json& entry) {
  Json person = Person(act.World, key);
  Player* player = PlayerOf(act.World, key);
  person.update(entry);
  person.update({{"AssociationId", guild["AssociationId"]},
                 {"NickName", person["Nickname"]},
                 {"BoomPoint", player ? Number(player->Bag, "FieldPoint") : ProsperityOfFolk(person)},
                 {"IsOnline", player ? act.Servers.Sessions.IsOnline(*player) : person.value("IsOnline", false)}});
  return As("CommonAvatar", person);
}

Json ShowPeople(Act& act, const Json& guild, const char* list) {
  Json people = Json::array();
  for (auto& [key, entry] : guild[list].items()) people.push_back(ShowMember(act, guild, key, entry));
  return people;
}

// Returns the page that the request names, or everything if it names none.
Json PageOf(Act& act, const std::string& field, const Json& all) {
  // A page number below 1 counts as the first page.
  std::int64_t total = std::ssize(all), page = std::max(act.Asked("PageNum"), 1);
  // Without a page size, one more than the total puts everything on one page and keeps the divisor
  // above zero even for an empty list, which then has 0 pages.
  std::int64_t size = act.Asked("PageSize") > 0 ? act.Asked("PageSize") : total + 1;
  // Both ends are cut off at the total, so a page past the end is empty. With 7 items and a size
  // of 3, page 3 runs from 6 to 7 and holds one item, page 4 runs from 7 to 7, and Pages is (7 + 3
  // - 1) / 3 = 3.
  Json items = Json(all.begin() + std::min((page - 1) * size, total), all.begin() + std::min(page * size, total));
  return {{"Page", page}, {"Pages", (total + size - 1) / size}, {"TotalCount", total}, {field, items}};
}

// Strangers is a bare number of further members without an entry in Members. They take up room in
// the guild but do not appear in any list of people.
int CountMembers(const Json& guild) { return Number(guild, "Strangers") + static_cast<int>(guild["Members"].size()); }

// The result depends on who asks: Applicable is false for a player whose application is already
// waiting here. The chairman is not stored as such but found among the members by grade.
Json ShowGuild(Act& act, const Json& guild) {
  Json info = As("AssociationInfo", guild), members = ShowPeople(act, guild, "Members");
  if (Json* chairman = Find(members, "Grade", "Chairman")) {
    info.update({{"ChairmanId", (*chairman)["AvatarId"]}, {"ChairmanName", (*chairman)["NickName"]}});
  }
  info.update({{"OnlineCount", std::ranges::count_if(members, [](auto& one) { return one["IsOnline"] == true; })},
               {"MemberCount", CountMembers(guild)},
               {"MemberLimit", act.Design.Constant("AssociationMemberLimit")},
               {"LrLandCount", HelpingLands(guild)},
               {"BarnWareHouseLimit", act.Design.Constant("AssociationBarnWareHouseLimit")},
               {"SiloWareHouseLimit", act.Design.Constant("AssociationSiloWareHouseLimit")},
               {"Applicable", !guild["Applicants"].contains(Self(act))}});
  return info;
}

Json ShowDetail(Act& act, const Json& guild) {
  return {{"AssociationInfo", ShowGuild(act, guild)},
          {"AssociationMemberInfo", PageOf(act, "AssociationMembers", ShowPeople(act, guild, "Members"))}};
}

// Uses the chairman's rights as the list of all rights and shows one entry for each grade and
// right. IsAllot follows the same rule that AssociationPermissionEditReq enforces, so the two must
// change together.
Json ShowRights(const Json& guild) {
  Json table;
  for (const std::string& grade : kGrades) {
    for (const Json& right : RightsOf(guild, "Chairman")) {
      table[grade]["AssociationPermissions"].push_back(
          {{"AssociationId", guild["AssociationId"]},
           {"Grade", grade},
           {"Permission", right},
           {"IsAllot", grade != "Chairman" && right != "Dissolve"},
           {"IsPossess", std::ranges::count(RightsOf(guild, grade), right) > 0}});
    }
  }
  return {{"PermissionDic", table}};
}

// ---- Joining and leaving

void Enrol(Act& act, Json& guild, const std::string& key, const std::string& grade) {
  // Whoever joins one guild stops being an applicant everywhere. Otherwise another guild could
  // still admit them and they would be in two.
  for (Json& any : act.World.State["Society"]["Guilds"]) any["Applicants"].erase(key);
  // A founded guild already has its town from FoundGuild. Others are furnished when somebody first
  // joins.
  if (!guild.contains("Town")) FurnishGuild(act.World, Number(guild, "AssociationId"), guild);
  guild["Members"][key] = {{"Grade", grade}, {"CreateAt", Now()}};
}

bool IsFull(Act& act, const Json& guild) {
  return CountMembers(guild) >= act.Design.Constant("AssociationMemberLimit");
}

// Adds a newcomer at the lowest grade and returns them as the client is shown them. Refuses the
// request if the guild is full, so callers that must not fail check IsFull first.
Json Admit(Act& act, Json& guild, const std::string& key) {
  if (IsFull(act, guild)) act.Refuse("AssociationApplyJoinError");
  Json member = ShowMember(act, guild, key, {{"Grade", "R1"}, {"CreateAt", Now()}});
  // Comes before Enrol so that only the earlier members hear of the newcomer, who gets a
  // notification of their own below.
  TellMembers(act, guild, "AssociationMemberChangeNoti", {{"AddAssociationMembers", Json::array({member})}});
  Enrol(act, guild, key, "R1");
  if (Player* player = PlayerOf(act.World, key)) {
    TellMember(act, key, "AssociationApplyNoti",
               {{"AuditStatus", "Pass"}, {"AssociationBag", GuildBagOf(act.World, *player)}});
  }
  return member;
}

// The member is shown before the entry is erased, because the grade is gone afterwards. The news
// goes out after that, so the one who leaves gets only the notification named by the caller.
void Dismiss(Act& act, Json& guild, const std::string& key, const std::string& notification) {
  Json member = ShowMember(act, guild, key, guild["Members"][key]);
  guild["Members"].erase(key);
  TellMember(act, key, notification);
  TellMembers(act, guild, "AssociationMemberChangeNoti", {{"RemoveAssociationMembers", Json::array({member})}});
}

// Stores the grade first, so that the member shown to the guild already carries it. The member
// concerned gets both notifications: the new grade with its rights, and the change that everybody
// sees.
void Regrade(Act& act, Json& guild, const std::string& key, const std::string& grade) {
  guild["Members"][key]["Grade"] = grade;
  TellMember(act, key, "AssociationMemberGradeChangeNoti",
             {{"AssociationGrade", grade}, {"AssociationPermissions", RightsOf(guild, grade)}});
  Json member = ShowMember(act, guild, key, guild["Members"][key]);
  TellMembers(act, guild, "AssociationMemberChangeNoti", {{"ChangeAssociationMembers", Json::array({member})}});
}

// Lets all townsfolk without a guild apply to a new one: the first at once, the others one after the other. The crowd
// of followers does not apply.
void ComeToApply(Act& act, int guildId) {
  int seconds = 0;
  for (const std::string& key : Everybody(act.World)) {
    if (PlayerOf(act.World, key) || GuildOf(act.World, key) || key.starts_with("Crowd")) continue;
    // The exchange hands out the old delay and stores the next one, so three people are due after
    // 0, 40 and 80 seconds. Those skipped above use up no time. The id is passed instead of a
    // reference because the guild may be gone by then.
    act.Owe(std::exchange(seconds, seconds + kSecondsBetweenApplicants), "FolkApply",
            {{"Key", key}, {"AssociationId", guildId}});
  }
}

// Whether the guild accepts an applicant with this level and prosperity automatically.
bool IsLetInAtOnce(const Json& guild, int level, int boom) {
  const Json& rule = guild["AutoApprove"];
  bool asksLevel = rule.value("LevelAllowed", false), asksBoom = rule.value("BoomAllowed", false);
  // A condition counts only if it is switched on, and with both off nobody gets in. With only the
  // level asked and a MinLevel of 10, level 12 is accepted at any prosperity and level 9 is not.
  return (asksLevel || asksBoom) && (!asksLevel || level >= Number(rule, "MinLevel")) &&
         (!asksBoom || boom >= Number(rule, "MinBoom"));
}

// Admits all applicants whom the guild accepts automatically. Returns them.
Json AdmitUnasked(Act& act, Json& guild) {
  Json admitted = Json::array();
  // Goes over a copy made by ShowPeople, because Admit erases entries from Applicants along the
  // way.
  for (const Json& one : ShowPeople(act, guild, "Applicants")) {
    // Room is checked for each applicant anew, as every admission takes a place. This also keeps
    // Admit from refusing the whole request halfway through the list.
    if (IsFull(act, guild) || !IsLetInAtOnce(guild, Number(one, "LevelPoint"), Number(one, "BoomPoint"))) continue;
    admitted.push_back(Admit(act, guild, KeyOf(act.World, one["AvatarId"].get<std::int64_t>())));
  }
  return admitted;
}

// Runs some time after the guild was founded. The guild may have been dissolved or the person may
// have joined another one, and then nothing happens.
void LetFolkApply(Act& act) {
  std::string key = act.Request["Key"];
  Json* guild = FindGuild(act.World, act.Asked("AssociationId"));
  if (!guild || GuildOf(act.World, key)) return;
  (*guild)["Applicants"][key] = {{"CreateAt", Now()}};
  AdmitUnasked(act, *guild);
}

// Membership and name are checked before Pay, so a founder who is refused for one of these has
// paid nothing.
void FoundGuild(Act& act) {
  Json& guilds = act.World.State["Society"]["Guilds"];
  std::string name = act.Request.value("AssociationName", "");
  if (GuildOf(act.World, Self(act))) act.Refuse("AssociationCreateChairmanIdError");
  if (name.empty()) act.Refuse("AssociationCreateNameIsNullError");
  if (Find(guilds, "AssociationName", name)) act.Refuse("AssociationCreateNameError");
  Json& news = act.Conclude("AssociationCreateNoti");
  bool isForCrystals = act.Design.Named("Constant").at("AssociationConsumeCoinType") == "Crystal";
  Pay(act, isForCrystals ? Money::Crystal : Money::Coin, act.Design.Constant("AssociationConsumeCoinNumber"));
  int id = NextNumber(guilds, "AssociationId");
  Json& guild = guilds[std::to_string(id)] = As("AssociationInfo", act.Request);
  FurnishGuild(act.World, id, guild);
  guild["Town"].update({{"TownCreatedAt", Now()}});
  // A CropRef of 0 marks a plot as unsown, so the fields of a new guild start empty.
  for (Json& plot : guild["Town"]["FarmList"]) plot.update({{"CropRef", 0}, {"GrowAt", engine::DateTime()}});
  // Must come before ShowDetail, which finds the chairman among the members.
  Enrol(act, guild, Self(act), "Chairman");
  news.update(ShowDetail(act, guild));
  news["AssociationBag"] = GuildBagOf(act.World, act.Me);
  ComeToApply(act, id);
}

// Returns true if the player has left a guild of their own accord within the last day, and tells them until when they
// cannot apply.
bool MustWait(Act& act) {
  // The time is written by AssociationQuitReq and not by Dismiss, so being kicked out starts no
  // wait.
  const Json& leftAt = act.World.State["Society"]["LeftGuildAt"];
  if (!leftAt.contains(Self(act))) return false;
  engine::DateTime end = Date(leftAt, Self(act)).AddMinutes(act.Design.Constant("JoininAllianceCD"));
  // The wait is over at the very minute it ends. Somebody who left at 10:00 with a wait of 60
  // minutes may apply again from 11:00 on.
  if (end <= Now()) return false;
  // Sends its own notification instead of refusing, because the client needs the end time too. The
  // caller only has to stop.
  act.Conclude("AssociationApplyNoti").update({{"Result", "AssociationApplyTimeError"}, {"ExpiredApplyTime", end}});
  return true;
}

// Whether a person has ever played the guild's chairman. That person then decides about applicants.
bool IsLedByPerson(Act& act, const Json& guild) {
  const Player* chairman = act.World.FindPlayer(ShowGuild(act, guild).value("ChairmanId", std::int64_t{0}));
  return chairman && HasPerson(*chairman);
}

// Either admits the player at once or leaves an application behind. Admit reports a success
// itself, so that branch returns without a notification.
void ApplyToGuild(Act& act) {
  Json& guild = AskedGuild(act);
  if (GuildOf(act.World, Self(act)) || IsFull(act, guild)) act.Refuse("AssociationApplyJoinError");
  if (MustWait(act)) return;
  if (IsLetInAtOnce(guild, act.Level(), Number(act.Bag, "FieldPoint"))) {
    Admit(act, guild, Self(act));
    return;
  }
  guild["Applicants"][Self(act)] = {{"CreateAt", Now()}};
  act.Conclude("AssociationApplyNoti")["AuditStatus"] = "None";
  // Hands on the request itself, so that LetFolkDecide finds the same AssociationId in it.
  if (!IsLedByPerson(act, guild)) act.Owe(kSecondsForTheFolkToDecide, "FolkDecideOnApplicant", act.Request);
}

// Removes an applicant. Players are told by mail, because the client does not show a refusal.
void TurnAway(Act& act, Json& guild, const std::string& key, const char* why) {
  guild["Applicants"].erase(key);
  if (Player* player = PlayerOf(act.World, key)) {
    SendMail(act, *player, {{"MailRef", 0}, {"Title", guild.value("AssociationName", "")}, {"Message", why}});
  }
}

// Decides about an applicant if no person has ever played the chairman. Accepts everybody while there is room.
void LetFolkDecide(Act& act) {
  Json* guild = FindGuild(act.World, act.Asked("AssociationId"));
  // Everything is checked again after the delay: the guild may be gone, the application may have
  // been withdrawn or dropped by Enrol in another guild, or a person may have become chairman.
  if (!guild || !(*guild)["Applicants"].contains(Self(act)) || IsLedByPerson(act, *guild)) return;
  if (!IsFull(act, *guild)) {
    Admit(act, *guild, Self(act));
    return;
  }
  act.Notify(act.Me, "AssociationApplyNoti", {{"Result", "AssociationApplyJoinError"}});
  TurnAway(act, *guild, Self(act), "We would have liked to take you in, but our guild has become full.");
}

// The names given to Later must be those used with Owe in ComeToApply and ApplyToGuild.
void AddGuildJoiningAnswers(Answers& answers) {
  answers.Later("FolkApply", LetFolkApply);
  answers.Later("FolkDecideOnApplicant", LetFolkDecide);
  answers.On("AssociationCreateReq", "AssociationCreateMoneyError", FoundGuild);
  answers.On("AssociationQueryReq", [](Act& act) {
    std::u32string asked = WithoutCase(act.Request.value("AssociationName", ""));
    Json found = Json::array();
    for (const Json& guild : act.World.State["Society"]["Guilds"]) {
      // The asked text may stand anywhere in the name, in either case: "ART" finds "Hearth".
      bool fits = WithoutCase(guild.value("AssociationName", "")).find(asked) != std::u32string::npos;
      if (fits) found.push_back(ShowGuild(act, guild));
    }
    act.Conclude("AssociationQueryNoti").update(PageOf(act, "AssociationInfos", found));
  });
  answers.On("AssociationDetailReq",
             [](Act& act) { act.Conclude("AssociationDetailNoti").update(ShowDetail(act, AskedGuild(act))); });
  answers.On("AssociationApplyReq", ApplyToGuild);
  answers.On("AssociationWithdrawApplyReq", [](Act& act) {
    if (AskedGuild(act)["Applicants"].erase(Self(act)) == 0) act.Refuse("AssociationWithdrawApplyError");
  });
  answers.On("AssociationApplyRecordReq", [](Act& act) {
    Json applicants = ShowPeople(act, OwnGuild(act, "Apply"), "Applicants");
    act.Conclude("AssociationApplyRecordNoti").update(PageOf(act, "ApplyAvatars", applicants));
  });
  answers.On("AssociationApplyAuditReq", [](Act& act) {
    Json& guild = OwnGuild(act, "Apply");
    std::string key = AskedPerson(act, "AvatarId", "AssociationApplyAuditError");
    std::string verdict = act.Request.value("AuditStatus", "None");
    if (!guild["Applicants"].contains(key)) act.Refuse("AssociationApplyAuditError");
    Json& news = act.Conclude("AssociationApplyAuditNoti");
    // A pass for a full guild becomes "Max". Neither branch below then applies, so the applicant
    // stays on the list and can be accepted once there is room.
    news["AuditStatus"] = verdict == "Pass" && IsFull(act, guild) ? "Max" : verdict;
    if (news["AuditStatus"] == "Pass") news["PassAvatars"].push_back(Admit(act, guild, key));
    if (verdict == "Refuse") TurnAway(act, guild, key, "Thank you for asking. We cannot take you in this time.");
  });
  answers.On("AssociationAutoApproveQueryReq",
             [](Act& act) { act.Conclude("AssociationAutoApproveQueryNoti").update(OwnGuild(act)["AutoApprove"]); });
  answers.On("AssociationAutoApproveEditReq", [](Act& act) {
    Json &guild = OwnGuild(act, "Apply"), &news = act.Conclude("AssociationAutoApproveEditNoti");
    // Stores the request as the rule that IsLetInAtOnce reads. It must be in place before
    // AdmitUnasked applies it to those already waiting.
    guild["AutoApprove"] = act.Request;
    news["ApplyAvatars"] = AdmitUnasked(act, guild);
  });
  answers.On("AssociationQuitReq", [](Act& act) {
    Json& guild = OwnGuild(act);
    // A chairman has to hand the grade to somebody else or dissolve the guild, so quitting cannot
    // leave it without a head.
    if (GradeOf(guild, Self(act)) == "Chairman") act.Refuse("AssociationChairmanQuitError");
    Dismiss(act, guild, Self(act), "AssociationQuitNoti");
    act.World.State["Society"]["LeftGuildAt"][Self(act)] = Now();
  });
  answers.On("AssociationDissolveReq", [](Act& act) {
    Json& guild = OwnGuild(act, "Dissolve");
    // Has to come before the guild is erased, as the list of whom to tell goes with it.
    TellMembers(act, guild, "AssociationDissolveNoti");
    // The key is the number as text, as in FoundGuild: 7 becomes "7". The reference to the guild
    // is invalid after this.
    act.World.State["Society"]["Guilds"].erase(guild["AssociationId"].dump());
  });
}

void AddGuildMemberAnswers(Answers& answers) {
  answers.On("AssociationMemberGradeReq", [](Act& act) {
    std::string grade = act.Request.value("Grade", "None");
    // Kicking arrives as a grade of its own but needs a different right.
    Json& guild = OwnGuild(act, grade == "Kick" ? "Kick" : "ChangeGrade");
    std::string key = AskedPerson(act, "AvatarId", "AssociationMemberGradeError"), own = GradeOf(guild, Self(act));
    if (!guild["Members"].contains(key) || grade == "None") act.Refuse("AssociationMemberGradeError");
    // Members act only on those below them and, except for the chairman, give only grades below
    // their own. An R3 (2) can make an R1 (4) an R2 (3), but not an R3. Equal ranks are refused,
    // so nobody can regrade or kick themselves.
    if (RankOf(GradeOf(guild, key)) <= RankOf(own) || (own != "Chairman" && RankOf(grade) <= RankOf(own))) {
      act.Refuse(kDenied);
    }
    act.Conclude("AssociationMemberGradeNoti");
    if (grade == "Kick") return Dismiss(act, guild, key, "AssociationMemberKickNoti");
    // Only the chairman gets this far with that grade. They step down first, so the guild does not
    // have two chairmen in between.
    if (grade == "Chairman") Regrade(act, guild, Self(act), "R3");
    Regrade(act, guild, key, grade);
  });
  answers.On("AssociationMemberScoreQueryReq", [](Act& act) {
    // Sorted by score from the highest down. A multimap keeps members with equal scores, where a
    // map would drop all but one.
    std::multimap<int, std::string, std::greater<>> best;
    for (auto& [key, member] : OwnGuild(act)["Members"].items()) best.emplace(Number(member, "Score"), key);
    Json& ranks = act.Conclude("AssociationMemberScoreQueryNoti")["ScoreRankInfos"];
    for (auto& [score, key] : best) {
      // Members with equal scores still get places of their own: 50, 50 and 30 are ranked 1, 2 and
      // 3.
      ranks.push_back(
          {{"Ranking", ranks.size() + 1}, {"NickName", Person(act.World, key)["Nickname"]}, {"Score", score}});
    }
  });
  answers.On("AssociationPermissionQueryReq",
             [](Act& act) { act.Conclude("AssociationPermissionQueryNoti").update(ShowRights(OwnGuild(act))); });
  answers.On("AssociationPermissionEditReq", [](Act& act) {
    Json& guild = LedGuild(act);
    for (const Json& entry : act.AskedList("AssociationPermissions")) {
      std::string grade = entry.value("Grade", "None"), right = entry.value("Permission", "None");
      act.Require(grade != "Chairman" && right != "Dissolve", "AssociationPermissionFix", "That right is fixed");
      std::vector<std::string> rights = RightsOf(guild, grade);
      // Removing the right first keeps it from being listed twice when it is granted again. If
      // IsPossess is absent or false, it simply stays removed.
      std::erase(rights, right);
      if (entry.value("IsPossess", false)) rights.push_back(right);
      guild["Rights"][grade] = rights;
    }
    act.Conclude("AssociationPermissionEditNoti").update(ShowRights(guild));
    TellMembers(act, guild, "AssociationPermissionChangeNoti", ShowRights(guild));
  });
  answers.On("AssociationAnnouncementReq", [](Act& act) {
    Json& guild = OwnGuild(act);
    // Goes by grade and not by the rights table: R3 and below are refused.
    if (RankOf(GradeOf(guild, Self(act))) > RankOf("CoChairman")) act.Refuse(kDenied);
    guild["Announcement"] = act.Request.value("Announcement", "");
    act.Conclude("AssociationAnnouncementNoti");
    TellMembers(act, guild, "AssociationInfoChangeNoti", {{"AssociationInfo", ShowGuild(act, guild)}});
  });
  answers.On("AssociationChatReq", [](Act& act) {
    Json& guild = OwnGuild(act);
    Json line = Person(act.World, Self(act));
    std::string text = act.AskedText("Message", "ChatTextLengthMax", "AssociationChatOverflowMessageLength");
    if (text.empty()) act.Refuse("AssociationChatEmtpyMessage");
    line.update({{"AssociationId", guild["AssociationId"]},
                 {"Grade", GradeOf(guild, Self(act))},
                 {"SenderId", act.Me.Id()},
                 {"Message", text}});
    line.update(FrameOf(act.Me));
    // The sender is a member too and gets their own line back this way.
    TellMembers(act, guild, "AssociationChatNoti", As("AssociationChatNoti", line));
  });
}

// ---- The stores

void MoveGuildStuff(Act& act, bool isBrought) {
  Json& guild = OwnGuild(act, isBrought ? "Store" : "Take");
  int stuff = act.Asked("ItemRef"), count = act.Asked("Count");
  // The direction is set only by isBrought. A negative count would turn the signs below round and
  // move goods the other way.
  act.Require(count > 0, "AssociationStorageCountError", "Nothing is moved");
  Json& news = act.Conclude(isBrought ? "AssociationStorageItemAddNoti" : "AssociationStorageItemRemoveNoti");
  Json changes;
  if (isBrought) {
    Take(act, Goods::Stuff, stuff, count);
    RequireRoomInGuild(act, guild, stuff, count);
  }
  // Fills `changes`, which is then sent to all members. When goods are taken out, the store is
  // reduced before the player receives anything.
  ChangeGuildStore(act, guild, stuff, isBrought ? count : -count, changes);
  if (!isBrought) Give(act, Goods::Stuff, stuff, count);
  TellMembers(act, guild, "AssociationStorageItemChangeNoti", changes);

  news["Score"] = RecordInGuild(act, guild, isBrought ? "Store" : "Take", stuff, count);
}

void AddGuildStoreAnswers(Answers& answers) {
  answers.On("AssociationStorageItemAddReq", "AssociationStorageCountError",
             [](Act& act) { MoveGuildStuff(act, true); });
  answers.On("AssociationStorageItemRemoveReq", "AssociationStorageLimitError",
             [](Act& act) { MoveGuildStuff(act, false); });
  answers.On("AssociationStorageItemQueryReq", [](Act& act) {
    Json records = Json::array();
    for (const Json& record : List(OwnGuild(act, "QueryStore"), "Records")) {
      engine::DateTime at = Date(record, "CreateAt");
      // Both ends of the period belong to it. Inserting at the front turns the order round, so the
      // record stored last is on top of the first page.
      if (Date(act.Request, "StartTime") <= at && at <= Date(act.Request, "EndTime"))
        records.insert(records.begin(), record);
    }
    act.Conclude("AssociationStorageItemQueryNoti")["AssociationAccessRecordInfo"] = PageOf(act, "Records", records);
  });
  // Goods that spoil are shown as two batches. The older one, a third of them, spoils sooner.
  answers.On("AssociationStorageBarnItemDetailReq", [](Act& act) {
    Json* item = Find(OwnGuild(act)["Barn"]["BarnItemList"], "BarnItemRef", act.Asked("ItemRef"));
    Json& news = act.Conclude("AssociationStorageBarnItemDetailNoti");
    news["BarnItemRef"] = act.Asked("ItemRef");
    if (!item) return;
    constexpr int kDaysOfOld = 2;
    int held = Number(*item, "BarnItemCount"), days = Number(act.Row("Stuff", act.Asked("ItemRef")), "ExpireTime");
    // Of 10 held, 3 are old and 7 fresh. With fewer than 3 held, or with goods that do not spoil,
    // there is no old batch and everything is shown as one.
    int old = days > 0 ? held / 3 : 0;
    if (old > 0) news["BarnDetailList"].push_back({{"BarnItemCount", old}, {"Day", kDaysOfOld}});
    news["BarnDetailList"].push_back({{"BarnItemCount", held - old}, {"Day", days}});
  });
  answers.On("AssociationBarnFreshReq", [](Act& act) {
    act.Notify(Act::To::Me, "AssociationBarnNoti", As("AssociationBarnNoti", OwnGuild(act)));
  });
  answers.On("AssociationLrLandQueryReq", [](Act& act) {
    constexpr const char* kPictures[] = {"meadow", "cinder", "cove", "night"};
    const Json& guild = OwnGuild(act);
    const Json members = ShowPeople(act, guild, "Members");
    Json lands = Json::array();
    for (int land = 0; land < HelpingLands(guild); land++) {
      // Pictures and members are used in turn. With three members, the land at index 5 gets
      // picture 1 and member 2. The list of members is not empty, since the asking player is on
      // it.
      lands.push_back({{"LrLandImage", fmt::format("lands/{}.png", kPictures[land % 4])},
                       {"LrLandName", fmt::format("Lantern Hill {}", land + 1)},
                       {"AvatarName", members[land % members.size()]["NickName"]}});
    }
    act.Conclude("AssociationLrLandQueryNoti")
        .update({{"AdditionPercent", GuildBagOf(act.World, act.Me)["AdditionPercent"]},
                 {"AssociationLrLandQueryInfo", PageOf(act, "LrLandInfos", lands)}});
  });
  answers.On("AssociationFarmCropWaterRecordReq", [](Act& act) {
    Json &guild = OwnGuild(act), &news = act.Conclude("AssociationFarmCropWaterRecordNoti");
    Json* plot = Find(guild["Town"]["FarmList"], "FarmNo", act.Asked("FarmNo"));
    // The helper is the one whom watering stored on the plot. An unknown plot is not refused: the
    // answer then names the plot without any helper.
    std::string helper = plot ? KeyOf(act.World, plot->value("HelperId", std::int64_t{0})) : "";
    news["FarmNo"] = act.Asked("FarmNo");
    if (!helper.empty()) news["WaterAvatars"].push_back(ShowMember(act, guild, helper, Json::object()));
  });
}

}  // namespace

void AddGuildAnswers(Answers& answers) {
  AddGuildJoiningAnswers(answers);
  AddGuildMemberAnswers(answers);
  AddGuildStoreAnswers(answers);
}

}  // namespace sandbox
