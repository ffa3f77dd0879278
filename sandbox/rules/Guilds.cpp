/*
 * Keeps the guilds in the world's state, keyed by their number as text, and works out what
 * membership brings. SettleGuilds comes first, because it fills in the members, rights and stores
 * that the other functions read. Guilds are handed out as pointers into that state, so a change
 * made through them is a change to the guild itself. A deposit or withdrawal touches two separate
 * records: ChangeGuildStore moves the goods, and RecordInGuild books the member's score.
 */
#include "sandbox/rules/Guilds.h"

#include "engine/math/Numbers.h"
#include "sandbox/rules/Ledger.h"
#include "sandbox/rules/People.h"

#include <algorithm>

namespace sandbox {
namespace {

// Returns the bonus for the members' lands, in percent. The names of its constants begin with `constant`.
int HelpOfLands(World& world, const Json& guild, const std::string& constant) {
  // Each further land helps less, down to a minimum. Starting at 10 with a decline of 3 and a
  // minimum of 2, four lands give 10 + 7 + 4 + 2 = 23; no lands give 0.
  int help = 0, next = world.Design.Constant(constant);
  for (int land = 0; land < HelpingLands(guild); land++) {
    help += next;
    next = std::max(next - world.Design.Constant(constant + "Decline"), world.Design.Constant(constant + "Min"));
  }
  return help;
}

int AdditionPercentOf(World& world, const Json& guild) {
  return HelpOfLands(world, guild, "AssociationLrLandAdditionPercent");
}

void SettleFarGuilds(World& world, Json& guilds) {
  constexpr int kEmblems = 8;
  constexpr const char* kChairmen[] = {"Aldous", "Beatrix", "Cornelius the Elder", "Dorothea", "Ebenezer"};
  int limit = world.Design.Constant("AssociationMemberLimit");
  for (int id = NextNumber(guilds, "AssociationId"), place = 0;
       const Json& name : world.State["Society"]["FarGuilds"]) {
    // Strangers varies with the place in the list: every ninth guild, from place 4 on, is at the
    // limit, and the others get 2 to limit - 2. With a limit of 30, place 5 gets 2 + 35 % 27 = 10.
    // The limit must be above 3, because limit - 3 is the divisor.
    guilds[std::to_string(id)] = {{"AssociationId", id},
                                  {"AssociationName", name},
                                  {"SignIcon", "Guild_Emblem_" + std::to_string(place % kEmblems + 1)},
                                  {"ChairmanName", kChairmen[place % std::size(kChairmen)]},
                                  {"Strangers", place % 9 == 4 ? limit : 2 + place * 7 % (limit - 3)},
                                  {"Members", Json::object()},
                                  {"Applicants", Json::object()},
                                  {"AutoApprove", Json::object()}};
    ++id, ++place;
  }
}

}  // namespace

void FurnishGuild(World& world, int id, Json& guild) {
  Json town = world.Read("GuildTown");
  town["TownName"] = guild.value("AssociationName", "");
  Json usual = {{"AssociationId", id},
                {"Town", town},
                {"Members", Json::object()},
                {"Applicants", Json::object()},
                {"AutoApprove", Json::object()},
                {"Rights",
                 {{"Chairman", {"Dissolve", "Apply", "Kick", "ChangeGrade", "Plant", "Store", "Take", "QueryStore"}},
                  {"CoChairman", {"Apply", "Kick", "ChangeGrade", "Plant", "Store", "Take", "QueryStore"}},
                  {"R3", {"Plant", "Store", "Take", "QueryStore"}},
                  {"R2", {"Plant", "Store", "Take", "QueryStore"}},
                  {"R1", {"Plant", "Store"}}}}};
  for (std::string store : {"Silo", "Barn"}) {
    usual[store] = {{store + "Capacity", world.Design.Constant("Association" + store + "WareHouseLimit")}};
  }
  // What the guild already has wins over the usual values, so furnishing it again loses nothing.
  // Whole entries are replaced, not merged: a guild with its own Rights gets none of the usual
  // ones.
  usual.update(guild);
  guild = usual;
}

void SettleGuilds(World& world) {
  Json& guilds = world.State["Society"]["Guilds"];
  Json start = world.Read("Association");
  int startId = Number(start, "AssociationId");
  if (startId != 0) guilds[std::to_string(startId)].update(start);
  for (auto& [id, guild] : guilds.items()) FurnishGuild(world, std::stoi(id), guild);
  // Comes after the loop, so the far guilds get no town, rights or stores here, and their numbers
  // follow those already taken.
  SettleFarGuilds(world, guilds);
  if (startId == 0) return;

  Json& guild = *FindGuild(world, startId);
  std::string grade = start.value("AssociationGrade", "R1");
  if (start.contains("AssociationPermissions")) guild["Rights"][grade] = start["AssociationPermissions"];
  for (const char* key : {"Player", "Neighbour"}) {
    // Whoever is already in a guild stays there. GuildOf returns the first match, so a key must
    // not be in two guilds.
    if (!GuildOf(world, key)) guild["Members"][key] = {{"Grade", grade}, {"CreateAt", Now()}};
  }
}

Json* FindGuild(World& world, int id) {
  Json& guilds = world.State["Society"]["Guilds"];
  // Asks first, because the index operator would add an empty guild for an unknown number.
  return guilds.contains(std::to_string(id)) ? &guilds[std::to_string(id)] : nullptr;
}

Json* GuildOf(World& world, const std::string& key) {
  for (Json& guild : world.State["Society"]["Guilds"]) {
    if (guild["Members"].contains(key)) return &guild;
  }
  return nullptr;
}

bool AreGuildMates(World& world, const std::string& key, const std::string& other) {
  const Json* guild = GuildOf(world, key);
  // Comparing addresses is enough, as both point into the same state. The first check keeps two
  // players without a guild from being mates.
  return guild && guild == GuildOf(world, other);
}

int GuildIdOf(World& world, const Player& player) {
  Json* guild = GuildOf(world, KeyOf(world, player));
  return guild ? Number(*guild, "AssociationId") : 0;
}

Json RightsOf(const Json& guild, const std::string& grade) { return List(guild["Rights"], grade); }

int HelpingLands(const Json& guild) { return Number(guild, "HelpingLands"); }

Json GuildBagOf(World& world, const Player& player) {
  std::string key = KeyOf(world, player);
  Json* guild = GuildOf(world, key);
  if (!guild) return {{"AssociationId", 0}};
  Json bag = As("AssociationBag", *guild);
  std::string grade = (*guild)["Members"][key]["Grade"];
  bag.update({{"AssociationGrade", grade},
              {"AssociationPermissions", RightsOf(*guild, grade)},
              {"AdditionPercent", AdditionPercentOf(world, *guild)},
              {"ShortenTimePercent", std::min(HelpOfLands(world, *guild, "AssociationLrLandShortenTimeRate"),
                                              world.Design.Constant("AssociationLrLandShortenTimeRateValueMax"))}});
  return bag;
}

int YieldOfGuildPlot(World& world, const Json& guild, int crop) {
  const Json& row = world.Design.Row("Crop", crop);
  int yield = Number(row, "QuantityConsumed") * Number(row, "AssociationFruitQty");
  // A crop with 2 consumed and 5 fruits each yields 10; a bonus of 23 percent makes that 12.3,
  // rounded to 12.
  return engine::RoundToInt((AdditionPercentOf(world, guild) / 100.0 + 1) * yield);
}

void RequireRoomInGuild(Act& act, const Json& guild, int stuff, int count) {
  const std::string kind = StoreFor(act, stuff);
  const Json& store = guild[kind];
  // TypeCount is the number of pieces, not of kinds, because ChangeGuildStore adds every delta to
  // it. With 95 of 100 held, 5 more fit and 6 are refused.
  if (Number(store, "TypeCount") + count > Number(store, kind + "Capacity")) act.Refuse("AssociationStorageLimitError");
}

// A negative delta takes goods out. The capacity is not checked here, so call RequireRoomInGuild
// before a deposit.
void ChangeGuildStore(Act& act, Json& guild, int stuff, int delta, Json& news) {
  std::string kind = StoreFor(act, stuff), ref = kind + "ItemRef", held = kind + "ItemCount";
  Json &store = guild[kind], &list = store[kind + "ItemList"];
  if (!Find(list, ref, stuff)) list.push_back({{ref, stuff}});
  Json& item = *Find(list, ref, stuff);
  int count = Number(item, held) + delta, total = Number(store, "TypeCount") + delta;
  if (count < 0) act.Refuse("AssociationStorageCountError");
  item[held] = count;
  store["TypeCount"] = total;
  if (count == 0) Erase(list, ref, stuff);
  // Uses the local numbers, because the item may just have been erased.
  Json change = {{ref, stuff}, {"NewItemCount", count}, {"DeltaItemCount", delta}, {"NewTypeCount", total}};
  news["Association" + kind + "ChangeList"].push_back({{kind + "ItemChangeCount", change}});
}

int RecordInGuild(Act& act, Json& guild, const char* access, int stuff, int count) {
  int score = count * Number(act.Row("Stuff", stuff), "Price");
  // Taking costs the score that storing earns: 3 pieces at a price of 4 give 12 or -12. The
  // string_view compares the text, not the pointers.
  if (access == std::string_view("Take")) score = -score;
  // The index operator would add a missing member, so the player must belong to this guild.
  Json& member = guild["Members"][KeyOf(act.World, act.Me)];
  member["Score"] = Number(member, "Score") + score;
  guild["GivenInRound"] = Number(guild, "GivenInRound") + score;  // stays with the guild when the member leaves
  guild["Records"].push_back({{"CreateAt", Now()},
                              {"AccessType", access},
                              {"ItemRef", stuff},
                              {"Count", count},
                              {"AvatarId", act.Me.Id()},
                              {"NickName", act.Bag["Nickname"]},
                              {"Score", score}});
  return score;
}

}  // namespace sandbox
