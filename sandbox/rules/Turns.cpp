#include "sandbox/rules/Turns.h"

#include "engine/thrift/RecordType.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/Shares.h"

#include <algorithm>
#include <cstring>
#include <string>
#include <utility>
#include <vector>

using engine::thrift::Field;

namespace sandbox {
namespace {

// These events keep the player's progress in their own record, where each new turn resets these fields. Other events
// have a separate list for the progress.
constexpr std::pair<const char*, const char*> kPartsWithin[] = {
    {"BattleTicketInfo", R"({"Level": 1, "Exp": 0, "DayAccumulateExp": 0, "NormalPirzeList": [], "AdvancePirzeList": [],
                             "IsAdvance": false})"},
    {"GachaNewChangeList", R"({"Amount": 0})"},
    {"LimitedItemEventList", R"({"TotalBuyCount": 0})"},
};

// Returns the dates of an event, the earliest first: when it begins, when it ends, and until when its prizes can be
// fetched.
std::vector<engine::DateTime> DatesOf(const Json& thing) {
  std::vector<engine::DateTime> dates;
  for (const Json& field : thing) {
    if (IsDate(field)) dates.push_back(field);
  }
  std::ranges::sort(dates);
  return dates;
}

// Returns a field of AvatarBag, or nullptr if there is none.
const Field* FieldOfBag(const std::string& name) {
  const auto& fields = TypeNamed("AvatarBag").fields;
  auto field = std::ranges::find(fields, name, &Field::name);
  return field == fields.end() ? nullptr : &*field;
}

// Returns the field for a kind of event, or nullptr. A list of the player's progress is no kind of event, because it is
// updated together with its events.
const Field* FindKind(const std::string& name) {
  return name.starts_with("Avatar") && FieldOfBag(name.substr(6)) ? nullptr : FieldOfBag(name);
}

// Returns the name of the field that identifies the things of a list: always the first that is no date.
std::string KeyIn(const Field& list) {
  return std::ranges::find_if(list.type.Record().fields,
                              [](const Field& field) { return field.type.kind != engine::thrift::Kind::DateTime; })
      ->name;
}

// Begins the next turn of the event if the last one is over. Returns true if it did.
bool Turn(const std::string& name, Json& event, bool isHeld) {
  if (!BeginAnew(event, isHeld)) return false;
  for (auto [holder, part] : kPartsWithin) {
    if (name == holder) event.update(Json::parse(part));
  }
  return true;
}

// Lets visitors feed the fish in the players' aquariums again, because no client can ask for that.
void MakeFishHungry(World& world) {
  for (Player& owner : world.Players) {
    for (Json* aquarium : SortNamed("Aquarium").All(owner.Town)) {
      for (Json& tank : (*aquarium)["FishTankList"]) tank["HelperId"] = 0;
    }
  }
}

// Updates the events of one kind from the file, and the list of the player's progress in them, if there is one.
void TurnAll(Json& bag, const Field& kind, const Json& file) {
  const Field* parts = FieldOfBag(std::string("Avatar") + kind.name);
  std::string key = KeyIn(kind), keyOfPart = parts ? KeyIn(*parts) : "";
  Json none;
  Json& events = bag[kind.name];
  Json& mine = parts ? bag[parts->name] : none;
  for (const Json& inFile : file) {
    const Json id = inFile.at(key);
    if (!Find(events, key, id)) events.push_back(inFile);
    // The contents of packs and the prizes of goals are the same for all players, so changes in the file take effect at
    // once.
    for (const char* list : {"SlotList", "StepList"}) {
      if (inFile.contains(list)) (*Find(events, key, id))[list] = inFile[list];
    }
    if (DatesOf(inFile).empty()) continue;
    if (Turn(kind.name, *Find(events, key, id), Find(mine, keyOfPart, id))) Erase(mine, keyOfPart, id);
    // Every player takes part from the beginning, except in events that have to be bought first.
    if (parts && keyOfPart != "SaleItemRef" && !Find(mine, keyOfPart, id)) mine.push_back({{keyOfPart, id}});
  }
}

}  // namespace

Json Today() { return Json(Now()).get<std::string>().substr(0, std::strlen("2027-01-31")); }

bool NoteDay(Json& last) {
  const Json today = Today();
  return std::exchange(last, today) < today;
}

bool NoteMonth(Json& last) {
  const Json month = Today().get<std::string>().substr(0, std::strlen("2027-01"));
  return std::exchange(last, month) < month;
}

bool BeginAnew(Json& thing, bool isHeld) {
  std::vector<engine::DateTime> dates = DatesOf(thing);
  if (dates.empty() || (isHeld ? dates.back() : dates[dates.size() > 1]) > Now()) return false;
  engine::DateTime end = dates[dates.size() > 1];
  engine::TimeSpan turn = dates.size() > 1 ? end - dates[0] : engine::TimeSpan();
  if (turn == engine::TimeSpan()) turn = engine::TimeSpan::FromDays(7);
  MoveDates(thing, {turn.Ticks * ((Now() - end).Ticks / turn.Ticks + 1)});
  return true;
}

void RequireKeys(const Json& events) {
  for (auto& [name, list] : events.items()) {
    const Field* kind = FindKind(name);
    if (!kind || !list.is_array()) continue;
    for (const Json& event : list) event.at(KeyIn(*kind));
  }
}

void TurnEvents(World& world, Player& player) {
  for (const Json file = world.Read("Events"); auto& [name, events] : file.items()) {
    const Field* kind = FindKind(name);
    if (!kind) continue;
    // The patrons' rank is cleared when it ends during a visit. It then has no date by which it could come again.
    bool isCleared = !DatesOf(events).empty() && DatesOf(List(player.Bag, name)).empty();
    if (!player.Bag.contains(name) || isCleared) player.Bag[name] = events;
    if (events.is_array()) {
      TurnAll(player.Bag, *kind, events);
    } else if (!DatesOf(events).empty() && Turn(name, player.Bag[name], false)) {
      if (const Field* part = FieldOfBag("Avatar" + name)) player.Bag[part->name] = Json::object();
    }
  }
}

void CareForTowns(Servers& servers, Player& visitor) {
  World& world = servers.World;
  if (!NoteDay(world.State["Seasons"]["TownsCaredForAt"])) return;
  MakeFishHungry(world);
  Act act(servers, visitor, visitor.Id());
  for (Player& owner : world.Players) {
    if (!servers.Sessions.IsOnline(owner)) PayShares(act, owner.Id(), owner.Town);
  }
  auto renew = [&](std::int64_t townId, Json& town, const Json& next) {
    if (servers.Sessions.IsWatched(townId, &visitor)) return;
    PayShares(act, townId, town, true);
    town = next;
  };
  Player& neighbour = world.Players[1];
  if (!HasPerson(neighbour)) {
    Json next = world.Read("NeighbourTown");
    next["PondFishingContest"] = neighbour.Town["PondFishingContest"];  // the contest goes on, or has prizes to fetch
    renew(neighbour.Id(), neighbour.Town, next);
  }
  renew(World::kNpcTown, world.State["NpcTown"], world.Read("NpcTown"));
  for (Player& player : world.Players) player.Account.erase("BoughtFromTownsfolk");
  for (auto& [key, town] : world.State["Society"]["Towns"].items()) {
    renew(Person(world, key)["AvatarId"], town, nullptr);  // the town is made anew for its next visitor
  }
}

}  // namespace sandbox
