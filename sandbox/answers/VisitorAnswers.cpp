#include "sandbox/Answers.h"
#include "sandbox/Servers.h"
#include "sandbox/rules/Cells.h"
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/LemurRound.h"
#include "sandbox/rules/Lessons.h"
#include "sandbox/rules/Masters.h"
#include "sandbox/rules/News.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/PondContest.h"
#include "sandbox/rules/VisitorTalk.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <vector>

namespace sandbox {
namespace {

constexpr std::int64_t kFirstGuest = 1000000000088880000;
constexpr int kVisitorsAbreast = 8;
constexpr double kSecondsBetweenVisitors = 0.2, kSecondsAlone = 30;
// Those who keep the player company come one by one, a crowd within a minute.
constexpr double kSecondsBetweenCompany = 3, kSecondsForAll = 60, kSecondsBetweenWords = 18;

struct Performer {
  std::int64_t Id;
  std::string Name;
  int Place = 0;  // among those with the same script, who keep a little apart
  Json Look;      // a PeerInfo, unless the script has one
  int Line = 0;   // which of the lines they say
};

// Makes the script's words those of one performer. A line of somebody else names them by their key, and tells of them
// what the world knows; of several lines of their own they say one.
void Cast(World& world, Json& json, const Performer& who) {
  if (json == "$look") json = who.Look;
  if (json == "$id") json = who.Id;
  if (json == "$name") json = who.Name;
  if (!json.is_structured()) return;
  for (auto& [field, value] : json.items()) {
    if (value.is_object() && value.contains("$one")) value = value["$one"][who.Id % value["$one"].size()];
    if (value.is_object() && value.contains("$says")) {
      const Json &lines = value["$says"], line = {{"$speaker", who.Name}, {"Message", lines[who.Line % lines.size()]}};
      value = {{"ChatChangeList", Json::array({{{"ChatChangeGroupMessage", line}}})}};
    }
    Cast(world, value, who);
    if (value.is_object() && value.contains("$speaker")) {
      value.update(SpeakerOf(world, value["$speaker"]));
      value = As(field, value);
    }
    if (field != "CurPos" && field != "TarPos" && field != "ActeePos") continue;
    value = {{"X", value["X"].get<double>() + who.Place % kVisitorsAbreast * 0.8},
             {"Y", value["Y"].get<double>() + who.Place / kVisitorsAbreast * 0.8}};
  }
}

// Who has been here is known from then on as they were, and can be visited.
void Introduce(World& world, const Performer& who, const Json& info) {
  Json& person = world.State["Society"]["Folk"][who.Name];
  person["AvatarId"] = who.Id;
  for (auto field : {"Nickname", "LevelPoint", "FameRef", "Gender", "Outfit"}) person[field] = info.at(field);
}

// Adds what one of them does from that second on. Gives the second in which they are done.
double Perform(World& world, std::int64_t townId, std::vector<Guests::Step>& steps, Json script, const Performer& who,
               double seconds) {
  if (townId == who.Id) return seconds;  // nobody visits their own town
  Cast(world, script, who);
  for (const Json& step : script) {
    seconds += step.at("After").get<double>();
    if (step["Fields"].contains("PeerInfo")) Introduce(world, who, step["Fields"]["PeerInfo"]);
    for (int time = 0; time < step.value("Times", 1); time++) {
      steps.push_back({seconds, step.at("Send"), step.at("Fields")});
    }
  }
  return seconds;
}

// Those who have no names of their own come together, the others one by one.
std::vector<Guests::Step> PlanGuests(Act& act) {
  std::vector<Guests::Step> steps;
  int visitors = Number(act.World.Operators, "Visitors");
  if (visitors == 0) return steps;
  const Json script = act.World.Read("Visitor");
  double last = 0;
  for (int visitor = 0; visitor < visitors && !HasCompany(act.World); visitor++) {
    Performer who{kFirstVisitor + visitor, VisitorNamed(visitor), visitor};
    last = std::max(last, Perform(act.World, act.TownId, steps, script, who, visitor * kSecondsBetweenVisitors));
  }
  std::int64_t id = kFirstGuest;
  for (std::string name : List(act.World.Operators, "Guests")) {
    double start = steps.empty() ? 0 : last + kSecondsAlone;
    last = Perform(act.World, act.TownId, steps, act.World.Read("guests/" + name), {id++, name}, start);
  }
  return steps;
}

// What is said at one of the things to do.
struct Talk {
  int Lines = 0;
  engine::DateTime QuietUntil;
};

// Those who are in a town for as long as somebody plays there.
struct Company {
  sandbox::Servers& Servers;
  std::int64_t TownId;
  int Done = 0;  // so many things: each has its turn, and is not done again before all others
  std::map<Json, Talk> Talks;
  engine::DateTime QuietUntil;
};

// Nobody praises an oven that this town lacks, or that was moved.
bool IsThere(Json& town, const Json& kinds, const Json& place) {
  constexpr double kNear = 6;
  return std::ranges::any_of(kSorts, [&](const Sort& sort) {
    return std::ranges::any_of(sort.All(town), [&](const Json* thing) {
      auto isOne = [&](const std::string& ref) { return std::ranges::count(kinds, thing->value(ref, Json())) > 0; };
      auto distance = [&](const char* axis) { return Number(thing->at("Pos"), axis) - place[axis].get<double>(); };
      return (isOne(sort.Ref()) || isOne("CropRef")) && std::hypot(distance("X"), distance("Y")) < kNear;
    });
  });
}

// Whoever has this place in the company does some things, leaves, and makes room for somebody else.
void KeepPlace(const std::shared_ptr<Company>& company, int place, int turn = 0, int done = 0) {
  World& world = company->Servers.World;
  Json* town = world.FindTown(company->TownId);
  if (!town) return;  // the guild that had it has just ended
  const Json plan = world.Read("Company");
  const Json &looks = plan["Looks"], &ways = plan["Ways"];
  std::vector<Json> deeds = plan["Deeds"];
  std::erase_if(deeds, [&](const Json& deed) {
    const Json& way = deed[0];
    return way.contains("At") && !IsThere(*town, way["At"], way["Fields"]["TarPos"]);
  });
  int visitors = Number(world.Operators, "Visitors"), count = static_cast<int>(deeds.size());
  int visitor = place + turn * visitors % CountVisitors(world), round = company->Done / count;
  bool isLeaving = done > 5 + visitor % 4;
  Performer who{kFirstVisitor + visitor, VisitorNamed(visitor), 0, looks[visitor % looks.size()]};
  Json script = ways[visitor % ways.size()][isLeaving ? "Out" : "In"];
  if (done > 0 && !isLeaving) {
    script = deeds[company->Done++ % count];
    who.Place = round % (1 + visitors / count);
    who.Line = company->Talks[script].Lines;
  }

  std::vector<Guests::Step> steps;
  double seconds = Perform(world, company->TownId, steps, script, who, 0);
  // Not all have something to say: townsfolk speak to the player only while no visitor does.
  auto isSpoken = [](const Guests::Step& step) { return step.Send == "ChatChangeNoti" || step.Send == "EmotionRoute"; };
  if (auto first = std::ranges::find_if(steps, isSpoken); first != steps.end()) {
    engine::DateTime date = Now().AddSeconds(first->After);
    Talk& talk = company->Talks[script];
    if (date < std::max(company->QuietUntil, talk.QuietUntil)) {
      std::erase_if(steps, isSpoken);
    } else {
      company->QuietUntil = date.AddSeconds(kSecondsBetweenWords);
      // Then it is the others' turn, or the pauses would leave the word to the same few again and again.
      talk = {talk.Lines + 1, date.AddSeconds(kSecondsBetweenWords * count)};
    }
  }
  // In a crowd all stay longer, or there would be no end of greetings.
  if (done > 0) seconds += 8 + company->Done * 7 % 18 + visitors;
  company->Servers.Guests.GoOn(company->TownId, steps);
  company->Servers.Guests.After(company->TownId, seconds, [=] {
    isLeaving ? KeepPlace(company, place, turn + 1) : KeepPlace(company, place, turn, done + 1);
  });
}

void LetCompanyCome(Act& act, const std::shared_ptr<Company>& company) {
  int visitors = Number(act.World.Operators, "Visitors");
  double apart = std::min(kSecondsBetweenCompany, kSecondsForAll / visitors);
  for (int place = 0; place < visitors; place++) {
    act.Servers.Guests.After(act.TownId, (place + 1) * apart, [=] { KeepPlace(company, place); });
  }
}

// Lessons are given at home only, so it is whose town it is that counts, and not who comes.
bool IsLeftInPeace(Act& act) {
  const Player* owner = act.World.FindPlayer(act.TownId);
  return owner && !IsMainLineOver(act.Design, owner->Bag);
}

}  // namespace

// Once a town is on the screen, as many visitors come as Operators.json says, and do what Visitor.json says. The guests
// that it names come after them, each with a file of their own in guests/. Or there is company all the time, by
// Company.json.
void AddVisitorAnswers(Answers& answers) {
  // What has been said in a town is not said anew to whoever comes home.
  auto companies = std::make_shared<std::map<std::int64_t, std::shared_ptr<Company>>>();
  answers.On("TownLoadFinishedReq", [companies](Act& act) {
    if (act.IsAtHome()) act.Bag.erase("ExpireBarn");  // what has gone bad is told once
    PlanLemurRound(act);
    if (IsPondContestOn(act)) LetRivalsFish(act);
    LetMastersWork(act);
    PlanWeather(act);
    PlanHelpWithBoats(act);
    PlanNeighboursLandChange(act);
    PlanNews(act);
    bool isInPeace = IsLeftInPeace(act);
    std::vector<Guests::Step> guests;
    if (!isInPeace) {
      PlanVisitorsProposal(act);
      guests = PlanGuests(act);
    }
    if (act.Servers.Guests.Join(act)) return;
    act.Servers.Guests.Begin(act.TownId, guests);
    if (isInPeace || !HasCompany(act.World)) return;
    auto& company = (*companies)[act.TownId];
    if (!company) company = std::make_shared<Company>(act.Servers, act.TownId);
    LetCompanyCome(act, company);
  });
}

}  // namespace sandbox
