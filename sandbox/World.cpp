#include "sandbox/World.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/log/Log.h"
#include "engine/platform/time/RelativeDate.h"
#include "sandbox/rules/Beginnings.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/Guilds.h"
#include "sandbox/rules/Lessons.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Pets.h"
#include "sandbox/rules/Turns.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>
#include <utility>

namespace sandbox {
namespace {

constexpr const char *kEveryPlayer = "EveryPlayer", *kEveryTown = "EveryTown";
constexpr std::pair<const char*, const char*> kStateFiles[] = {
    {"Player", "AvatarBag"},      {"Town", "TownBag"},    {"Neighbour", "AvatarBag"},
    {"NeighbourTown", "TownBag"}, {"NpcTown", "TownBag"},
};
bool IsRecord(const std::string& name) {
  return std::ranges::any_of(kStateFiles, [&](auto& file) { return file.first == name; });
}

// Returns the name of the record that a file holds, or nullptr if it holds something else.
const char* RecordIn(const std::string& name) {
  for (auto [file, record] : kStateFiles) {
    if (name == file) return record;
  }
  bool isBag = name == "Events" || name == kEveryPlayer, isTown = name == "GuildTown" || name == kEveryTown;
  return isBag ? "AvatarBag" : isTown ? "TownBag" : nullptr;
}

// Returns the name of the file on which this one is based, or an empty string.
std::string UsualFor(const std::string& name) {
  if (name == "Player" || name == "Neighbour") return kEveryPlayer;
  return name == "Town" || name == "NeighbourTown" ? kEveryTown : "";
}

// Throws if this is not a valid script for guests.
void RequireScript(const Json& script) {
  for (const Json& step : script) {
    step.at("After").get<double>();
    TypeNamed(step.at("Send"));
    const Json& fields = step.at("Fields");
    if (fields.contains("$says")) fields["$says"].at(0);
  }
}

void RequireCompany(const Json& company) {
  for (const char* list : {"Looks", "Ways", "Deeds"}) {
    if (!company.at(list).is_array() || company[list].empty()) throw std::runtime_error(std::string("No ") + list);
  }
  for (const Json& deed : company["Deeds"]) RequireScript(deed);
  if (std::ranges::all_of(company["Deeds"], [](const Json& deed) { return deed.at(0).contains("At"); })) {
    throw std::runtime_error("No Deeds for a town that has nothing");
  }
  for (const Json& way : company["Ways"]) {
    RequireScript(way.at("In"));
    RequireScript(way.at("Out"));
  }
}

// The fields of Operators.json that are kept with the world, so that their dates do not begin anew at each start.
constexpr const char* kSeasons[] = {"IndividualRanking", "RankingTurnEndAt", "GachaSales", "MaintainStartTime",
                                    "MaintainEndTime"};

// Replaces texts such as "now+00:05:00" by the dates that they mean at `start`.
void SetDates(Json& json, engine::DateTime start) {
  if (json.is_structured()) {
    for (auto& part : json) SetDates(part, start);
  }
  if (!json.is_string()) return;
  if (auto date = engine::ReadRelativeDate(json.get_ref<const std::string&>(), start)) json = *date;
}

// The fields that the file of a kept state has in addition to the state.
constexpr const char *kKeptAt = "KeptAt", *kKeptBy = "Version";

void RequireTime(const Json& thing) {
  if (Date(thing, "EndTime") <= Date(thing, "StartTime")) throw std::invalid_argument("It ends before it begins");
}

// The next three functions throw if the contest, the seasons or the debts are invalid. The servers use these at every
// start, so a mistake in them would make every start fail.
void RequireContest(const Json& contest) {
  MakeRecord(TypeNamed("Activity"), As("Activity", contest));
  const Json& rounds = contest.at("Seasons").at(0).at("Rounds");
  for (const Json& round : rounds) RequireTime(round);
  if (rounds.empty()) throw std::invalid_argument("No round is left");
}
void RequireSeasons(const Json& seasons) {
  for (const char* date : {"RankingTurnEndAt", "MaintainStartTime", "MaintainEndTime"}) Date(seasons, date);
  if (!seasons.contains("IndividualRanking")) return;
  MakeRecord(TypeNamed("IndividualRanking"), seasons["IndividualRanking"]);
  RequireTime(seasons["IndividualRanking"]);
}
void RequireDebts(const Json& debts) {
  for (const Json& debt : debts) {
    debt.at("At").get<engine::DateTime>();
    debt.at("Deed").get<std::string>();
    for (const char* number : {"No", "Creditor", "TownId"}) debt.at(number).get<std::int64_t>();
  }
}
constexpr std::pair<const char*, void (*)(const Json&)> kCourses[] = {
    {"Contest", RequireContest}, {"Seasons", RequireSeasons}, {"Debts", RequireDebts}};

// Throws if the value or one of its fields has another type than in a new world.
void RequireKind(const std::string& name, const Json& json, const Json& usual, bool andFields) {
  bool isSame = usual.is_number() ? json.is_number() : json.type() == usual.type();
  if (!isSame) throw std::invalid_argument(fmt::format("{}: {} does not fit", name, json.type_name()));
  if (!andFields || !json.is_object()) return;
  for (auto& [field, value] : usual.items()) {
    if (json.contains(field) && !json[field].is_null()) RequireKind(name + "." + field, json[field], value, false);
  }
}

// Adds the coverings of walls and floors to the player's store if they are missing there. Clients need them there to
// take a covering off, and lose it otherwise.
void OwnCoverings(Player& player) {
  for (const Json& house : List(player.Town, "House")) {
    for (const char* list : {"WallPaperList", "LinoleumList", "PartitionList"}) {
      for (const Json& slot : List(house, list)) {
        Json& owned = player.Bag["Furniture"]["FurnitureItemList"];
        int covering = Number(slot, "FurnitureRef");
        if (covering == 0 || Find(owned, "FurnitureRef", covering)) continue;
        owned.push_back({{"FurnitureRef", covering}, {"ItemCount", 1}});
      }
    }
  }
}

// Replaces a number everywhere in the JSON, also where it is the name of a field.
void Replace(Json& json, const Json& number, const Json& by) {
  if (json == number) json = by;
  if (!json.is_structured()) return;
  for (auto& part : json) Replace(part, number, by);
  if (!json.is_object() || !json.contains(number.dump())) return;
  json[by.dump()] = Json(json[number.dump()]);
  json.erase(number.dump());
}

void MendAccounts(World& world, Json& kept) {
  for (const char* account : {"Account", "NeighbourAccount"}) {
    // Older worlds kept the month as its first moment, which would move when a clock is put back.
    Json& month = kept.at(account)["MonthOfAttendance"];
    if (IsDate(month)) month = month.get<std::string>().substr(0, 7);
    // In older worlds, a player had the number of the guest who played them, but only in some places. Gives the player
    // their own number back.
    const Json guests = kept.at(account).at("AvatarId"), &number = world.Operators[account]["AvatarId"];
    if (guests == number) continue;
    Replace(kept, guests, number);
    kept[account].update({{"GuestId", guests}, {"HasPerson", true}});
  }
}

// Takes back quests that older worlds offered before the player had the level to accept them. Such a quest is offered
// again at that level.
void TakeBackEarlyQuests(World& world, Json& kept) {
  for (const char* player : {"Player", "Neighbour"}) {
    Json &bag = kept.at(player), &quest = bag["MainQuest"];
    if (!quest.is_object() || quest.value("State", "") != "Add") continue;
    const Json& row = world.Design.Row("MainQuest", Number(quest, "MainQuestRef"));
    if (List(row, "PreQuest").empty() || Number(bag["AvatarLevel"], "Level") >= Number(row, "LevLimit")) continue;
    quest.update({{"MainQuestRef", row["PreQuest"][0]}, {"State", "Closed"}});
  }
}

// Moves furniture from the doormat into the store, because it locked the player in.
void ClearDoormats(World& world, Json& kept) {
  for (auto [player, town] : {std::pair("Player", "Town"), {"Neighbour", "NeighbourTown"}}) {
    Json& bag = kept.at(player);
    for (Json* house : SortNamed("House").All(kept.at(town))) {
      const Json pieces = List(*house, "DecoItemList");
      for (const Json& piece : pieces) {
        bool isKnown = world.Design.Find("Furniture", piece["ItemRef"]) != nullptr;
        if (!isKnown || !StandsInDoor(world.Design, *house, piece)) continue;
        Erase((*house)["DecoItemList"], "ItemNo", piece["ItemNo"]);
        const Json& ref = piece["ItemRef"];
        Json &store = bag["Furniture"]["FurnitureItemList"], *same = Find(store, "FurnitureRef", ref);
        if (!same) same = &store.emplace_back(Json{{"FurnitureRef", ref}, {"ItemCount", 0}});
        same->at("ItemCount") = Number(*same, "ItemCount") + 1;
        int points = Number(world.Design.Row("Furniture", ref), "InteriorPoint");
        (*house)["InteriorPoint"] = std::max(Number(*house, "InteriorPoint") - points, 0);
        bag["FieldPoint"] = std::max(Number(bag, "FieldPoint") - points, 0);
      }
    }
  }
}

// In older worlds, the elf that every player has lacked the number of its token, which its screen shows.
void NumberElves(World&, Json& kept) {
  for (const char* player : {"Player", "Neighbour"}) {
    for (Json& elf : kept.at(player)["ElfList"]) {
      elf.emplace("NftId", std::to_string(Number(elf, "Id")));
    }
  }
}

// The repairs of kept worlds, each with the last version that needs it. A new repair gets the present kVersion, which
// then rises by one.
constexpr std::pair<int, void (*)(World&, Json&)> kRepairs[] = {
    {0, MendAccounts}, {0, TakeBackEarlyQuests}, {1, ClearDoormats}, {2, NumberElves}};
constexpr int kVersion = std::end(kRepairs)[-1].first + 1;

}  // namespace

World::World(Sources sources)
    : Players{Player{State["Account"], State["Player"], State["Town"]},
              Player{State["NeighbourAccount"], State["Neighbour"], State["NeighbourTown"]}},
      Design(sources.Tables),
      Chance(sources.Seed),
      sources_(std::move(sources)) {
  if (!sources_.Situation.empty()) {
    patches_.push_back(ReadJson(engine::Files::Join(sources_.Folder + "/situations", sources_.Situation + ".json")));
  }
  if (!sources_.Patch.empty()) patches_.push_back(Json::parse(sources_.Patch, nullptr, true, true));
  for (const Json& patch : patches_) {
    for (auto& [name, part] : patch.items()) {
      if (engine::Files::Exists(sources_.Folder + "/" + name + ".json")) continue;
      throw std::runtime_error("The world has no file " + name + " to patch");
    }
  }
  Operators = Read("Operators");
  Begin();
  Resume();
  for (Player& player : Players) OwnCoverings(player);
}

void World::Begin() {
  State["Account"] = Operators.at("Account");
  State["NeighbourAccount"] = Operators.at("NeighbourAccount");
  for (auto [name, record] : kStateFiles) State[name] = Read(name);
  Json events = Read("Events");
  for (Player& player : Players) {
    Json own = std::exchange(player.Bag, events);
    player.Bag.update(own);
    ListLessons(Design, player.Bag);
    // Despite its name, TypeCount is how much a store holds in all.
    for (std::string store : {"Silo", "Barn"}) {
      if (!player.Bag.contains(store)) continue;
      std::int64_t total = 0;
      for (const Json& item : List(player.Bag[store], store + "ItemList")) total += Number(item, store + "ItemCount");
      player.Bag[store]["TypeCount"] = total;
    }
    // In a new world, the calendar shows this month.
    if (player.Bag.contains("AttendanceBasic")) player.Bag["AttendanceBasic"]["Month"] = Now().Month();
  }
  State["Society"] = Read("Society");
  State["WalletService"] = Json::parse(R"({"Addresses": {}, "Files": {}})");
  State["Chain"] = Json::parse(R"({"Counts": {}, "Burned": {}, "Transactions": {}})");
  State["Tokens"] = Json::object();
  State["Contest"] = Read("Contest");
  State["Debts"] = Json::array();
  State["Seasons"] = Json::object();
  for (const char* season : kSeasons) {
    if (Operators.contains(season)) State["Seasons"][season] = Operators[season];
  }
  State["Seasons"]["TownsCaredForAt"] = Today();
  InFile("Society", [&] { SettleGuilds(*this); });
  InFile("Operators", [&] {
    for (const Json& crowd : List(Operators, "Crowds")) Scatter(Design, State["Town"], crowd);
  });
  for (auto [name, record] : kStateFiles) Check(name, record, State[name]);
}

// Replaces the state of the new world by the kept one, if there is any. Parts that the kept state lacks begin now.
void World::Resume() {
  if (sources_.Kept.empty() || !engine::Files::Exists(sources_.Kept)) return;
  try {
    Json kept = ReadJson(sources_.Kept);
    for (auto [upTo, mend] : kRepairs) {
      if (Number(kept, kKeptBy) <= upTo) mend(*this, kept);
    }
    engine::DateTime keptAt = Date(kept, kKeptAt);
    bool wasAhead = (keptAt - Now()).TotalMinutes() > 1;
    // If the clock was ahead when the state was kept, its dates move back by as much. Dates at midnight move by whole
    // days.
    if (wasAhead) MoveDates(kept, Now() - keptAt, Now().Date() - keptAt.Date());
    for (const char* note : {kKeptAt, kKeptBy}) kept.erase(note);
    int lost = FitToWorld(kept);
    for (auto& [name, part] : kept.items()) {
      if (!IsRecord(name) && part.is_object()) {
        State[name].update(part);
      } else {
        State[name] = std::move(part);
      }
    }
    if (lost > 0) engine::LogWarning("[Sandbox] {} things of the town that was kept are no more.", lost);
    if (wasAhead) Keep();  // or the next start would move the dates back once more
  } catch (const std::exception& error) {
    PutAside(error.what());
  }
}

int World::FitToWorld(Json& kept) {
  int lost = 0;
  auto leaveOut = [&lost](const std::string& what) {
    engine::Log("[Sandbox] Left out of what was kept: {}", what);
    lost++;
  };
  for (auto [name, require] : kCourses) {
    if (!kept.contains(name)) continue;
    try {
      RequireKind(name, kept[name], State[name], true);
      require(kept[name]);
    } catch (const std::exception& error) {
      leaveOut(fmt::format("{} ({})", name, error.what()));
      kept.erase(name);
    }
  }
  for (auto& [name, usual] : State) {
    if (kept.contains(name)) RequireKind(name, kept[name], usual, !IsRecord(name));
  }
  for (const char* player : {"Player", "Neighbour"}) {
    // For a player who has no lesson left, this also closes the lessons that are new in the table.
    ForgetLessons(Design, kept.at(player));
    ListLessons(Design, kept.at(player));
  }
  for (auto [name, record] : kStateFiles) {
    Json& state = kept.at(name);
    for (const std::string& field : Fit(TypeNamed(record), state)) leaveOut(fmt::format("{}.{}", name, field));
    lost += Design.DropUnknown(state);
    Design.CheckNumbers(state);
  }
  for (const char* player : {"Player", "Neighbour"}) {
    if (Json& bag = kept.at(player); bag.contains("MyPet")) GrowUp(Design, bag["MyPet"]);
  }
  for (const char* need : {"/Account/AvatarId", "/NeighbourAccount/AvatarId", "/Player/AvatarLevel/Level",
                           "/Neighbour/AvatarLevel/Level", "/Town/TownRefList/0", "/NeighbourTown/TownRefList/0"}) {
    kept.at(Json::json_pointer(need));  // throws if this is missing, because nobody could sign in
  }
  AddWhatEverybodyHas(kept);
  return lost + Design.DropUnknown(kept.at("Society").at("Guilds"));
}

void World::AddWhatEverybodyHas(Json& kept) {
  Json usual = Read(kEveryPlayer);
  for (const char* player : {"Player", "Neighbour"}) {
    for (auto& [field, value] : usual.items()) value = State.at(player).at(field);  // the value in the new world
    AddMissing(kept.at(player), usual);
  }
  for (const char* town : {"Town", "NeighbourTown"}) {
    AddMissingToTown(Design, kept.at(town), Read(kEveryTown), sources_.Archives);
  }
}

void World::PutAside(const std::string& why) {
  hasBegunAnew_ = true;
  std::string aside = sources_.Kept + ".aside";
  for (int number = 2; engine::Files::Exists(aside); number++) aside = fmt::format("{}.aside{}", sources_.Kept, number);
  bool isMoved = std::rename(sources_.Kept.c_str(), aside.c_str()) == 0;
  engine::LogWarning("[Sandbox] The town that was kept no longer fits ({}). A new one begins; the old one lies in {}.",
                     why, isMoved ? aside : sources_.Kept);
  if (!isMoved) sources_.Kept.clear();  // so that the old town is not overwritten
}

void World::InFile(const std::string& name, const std::function<void()>& action) const {
  try {
    action();
  } catch (const std::exception& error) {
    bool isChanged = !sources_.Situation.empty() && patches_.front().contains(name);
    throw std::runtime_error(fmt::format(
        "{}.json{}: {}", name, isChanged ? " or situations/" + sources_.Situation + ".json" : "", error.what()));
  }
}

void World::Check(const std::string& name, const char* record, const Json& json) const {
  InFile(name, [&] { MakeRecord(TypeNamed(record), json); });
}

void World::Keep() {
  unkeptSince_.reset();
  if (sources_.Kept.empty() || State == kept_) return;
  Json kept(State);
  kept.update({{kKeptAt, Now()}, {kKeptBy, kVersion}});
  for (const char* player : {"Player", "Neighbour"}) ForgetLessons(Design, kept[player]);
  try {
    engine::Files::Write(sources_.Kept, kept.dump(-1, ' ', false, Json::error_handler_t::replace));
    kept_ = State;
  } catch (const std::runtime_error& error) {
    unkeptSince_ = Now();
    if (!std::exchange(hasComplained_, true)) {
      engine::LogWarning("The town cannot be saved yet, and the game goes on. {}", error.what());
    }
  }
}

void World::KeepTheRest(bool isAtTheEnd) {
  constexpr double kSecondsBetweenTries = 5;
  if (!unkeptSince_) return;
  if (isAtTheEnd || std::abs((Now() - *unkeptSince_).TotalSeconds()) >= kSecondsBetweenTries) Keep();
}

Player* World::FindPlayer(std::int64_t avatarId) {
  for (Player& player : Players) {
    if (player.Id() == avatarId) return &player;
  }
  return nullptr;
}

Json* World::FindTown(std::int64_t townId) {
  if (townId == kNpcTown) return &State["NpcTown"];
  for (Json& guild : State["Society"]["Guilds"]) {
    if (townId == GuildTown(guild["AssociationId"])) return &guild["Town"];
  }
  if (Player* owner = FindPlayer(townId)) return owner->HasAvatar() ? &owner->Town : nullptr;
  std::string key = KeyOf(*this, townId);
  if (key.empty()) return nullptr;
  // The towns of the townsfolk begin as copies of the neighbour's.
  Json& town = State["Society"]["Towns"][key];
  if (town.is_null()) (town = Read("NeighbourTown")).erase("TownName");
  return &town;
}

Json World::ShowTown(std::int64_t townId, const Player& visitor) {
  Json town = *FindTown(townId);
  if (townId == kNpcTown) {
    // Wares that the visitor has bought are sold out only for them, because clients show every visitor as the buyer.
    for (const Json& slot : List(visitor.Account, "BoughtFromTownsfolk")) {
      if (Json* ware = Find(town["NpcTownRoadShopItemList"], "SlotNo", slot)) ware->at("SellingState") = "SoldOut";
    }
  }
  bool isGuilds = townId < kNpcTown;
  std::string me = KeyOf(*this, visitor), key = isGuilds ? me : KeyOf(*this, townId);
  if (key.empty()) return town;
  const Player* owner = PlayerOf(*this, key);
  Json& resident = town["Resident"] = Person(*this, key);
  for (auto field : {"BoomPoint", "IsOnline"}) resident.erase(field);  // only a guild shows these of its members
  resident["ShardName"] = Operators["ShardName"];
  resident["FollowerCount"] = CountFollowers(*this, key);
  resident.update(LookOf(*this, key));
  resident.update(ProfileOf(*this, key));
  if (isGuilds) return town;
  town["AvatarRelation"] = RelationOf(*this, me, key);
  town["Relation"] = owner == &visitor ? "MyTown" : HasAdded(*this, me, key) ? "FriendTown" : "OtherTown";
  return town;
}

std::optional<std::string> World::FindImage(std::string_view name) const {
  auto image = engine::Files::Read(engine::Files::Join(sources_.Folder + "/images", name));
  if (image || sources_.DrawnImages.empty()) return image;
  return engine::Files::Read(engine::Files::Join(sources_.DrawnImages, name));
}

Json World::Read(const std::string& name) const {
  Json json = SoundOf(name);
  SetDates(json, Now());
  return json;
}

const Json& World::SoundOf(const std::string& name) const {
  auto text = engine::Files::Read(sources_.Folder + "/" + name + ".json");
  auto known = files_.find(name);
  if (known == files_.end()) {
    known = files_.emplace(name, KnownFile{text, MakeSound(name, text)}).first;
  } else if (text != known->second.Text) {
    known->second.Text = text;
    try {
      known->second.Sound = MakeSound(name, text);
    } catch (const std::exception& error) {
      engine::LogWarning("[Sandbox] Until this is mended, the world goes on with {} as it was. {}", name, error.what());
    }
  }
  return known->second.Sound;
}

Json World::MakeSound(const std::string& name, const std::optional<std::string>& text) const {
  Json json = ParseJson(sources_.Folder + "/" + name + ".json", text);
  InFile(name, [&] {
    std::string usualFile = UsualFor(name);
    const Json usual = usualFile.empty() ? Json::object() : SoundOf(usualFile);
    if (!usual.empty()) {
      Json own = std::exchange(json, usual);
      Patch(json, own);
    }
    for (const Json& patch : patches_) {
      if (patch.contains(name)) Patch(json, patch[name]);
      AddMissing(json, usual);
    }
    Json dated = json;
    SetDates(dated, Now());
    if (const char* record = RecordIn(name)) MakeRecord(TypeNamed(record), dated);
    if (name == "Events") RequireKeys(json);
    if (name == "Visitor" || name.starts_with("guests/")) RequireScript(json);
    if (name == "Company") RequireCompany(json);
  });
  return json;
}

std::int32_t World::BundleVersion() const {
  return std::stoi(Operators.at("EntryMeta").at("BundleVersion").get<std::string>());
}

}  // namespace sandbox
