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
// For visitors who keep the player company: the most seconds between two arrivals, the most until all have arrived, and
// the fewest between what they say.
constexpr double kSecondsBetweenCompany = 3, kSecondsForAll = 60, kSecondsBetweenWords = 18;

struct Performer {
  std::int64_t Id;
  std::string Name;
  int Place = 0;  // among the performers with the same script, who keep a little apart
  Json Look;      // a PeerInfo, or null if the script has one
  int Line = 0;   // which of the lines the performer says
};

// Fills in the placeholders of the script for one performer. Lines of other speakers have the speaker's key, and get
// their name and look from the world. If the performer has several lines, one is chosen.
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

// Adds a visitor to the townsfolk, who can be visited from then on.
void Introduce(World& world, const Performer& who, const Json& info) {
  Json& person = world.State["Society"]["Folk"][who.Name];
  person["AvatarId"] = who.Id;
  for (auto field : {"Nickname", "LevelPoint", "FameRef", "Gender", "Outfit"}) person[field] = info.at(field);
}

// Adds the steps of a performer's script, which begins at `seconds`. Returns the second in which it ends.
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

// Returns the steps of all guests. First come the visitors, unless the world has company, and then the guests that
// Operators.json names, one by one.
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

// What visitors have said in one of their scripts: how many lines, and until when they are quiet there.
struct Talk {
  int Lines = 0;
  engine::DateTime QuietUntil;
};

// The visitors who are in a town for as long as somebody plays there.
struct Company {
  sandbox::Servers& Servers;
  std::int64_t TownId;
  int Done = 0;  // how many scripts were begun; each has its turn before one is repeated
  std::map<Json, Talk> Talks;
  engine::DateTime QuietUntil;
};

// Whether a thing of one of these kinds stands near `place`, so that nobody praises an oven that this town lacks or
// that was moved.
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

// Called when the visitor at this place of the company has nothing to do. Lets the visitor arrive, do one more thing,
// or leave to make room for the next one.
void KeepPlace(const std::shared_ptr<Company>& company, int place, int turn = 0, int done = 0) {
  World& world = company->Servers.World;
  Json* town = world.FindTown(company->TownId);
  if (!town) return;  // the guild that owned the town has just ended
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
  // Leaves out the words if it is too early for them. Townsfolk speak to the player only while no visitor does, so
  // there have to be pauses.
  auto isSpoken = [](const Guests::Step& step) { return step.Send == "ChatChangeNoti" || step.Send == "EmotionRoute"; };
  if (auto first = std::ranges::find_if(steps, isSpoken); first != steps.end()) {
    engine::DateTime date = Now().AddSeconds(first->After);
    Talk& talk = company->Talks[script];
    if (date < std::max(company->QuietUntil, talk.QuietUntil)) {
      std::erase_if(steps, isSpoken);
    } else {
      company->QuietUntil = date.AddSeconds(kSecondsBetweenWords);
      // This script then stays quiet until the others had their turn. With the general pause alone, the same few would
      // speak again and again.
      talk = {talk.Lines + 1, date.AddSeconds(kSecondsBetweenWords * count)};
    }
  }
  // The more visitors there are, the longer each of them stays. Otherwise there would be no end of greetings.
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

// Whether visitors have to stay away because the owner has not finished the main line of lessons. Lessons are given
// only at home, so the owner counts, and not the player who comes.
bool IsLeftInPeace(Act& act) {
  const Player* owner = act.World.FindPlayer(act.TownId);
  return owner && !IsMainLineOver(act.Design, owner->Bag);
}

}  // namespace

// Answers the request that a client sends once it shows a town. Visitors and guests then come, unless the owner still
// has lessons: first as many visitors as Operators.json says, with the script Visitor.json, then the guests that it
// names, with scripts in guests/. If the world has company, visitors are there all the time instead, as Company.json
// says.
void AddVisitorAnswers(Answers& answers) {
  // The company of each town. It is kept, so that visitors do not repeat themselves when a player comes back.
  auto companies = std::make_shared<std::map<std::int64_t, std::shared_ptr<Company>>>();
  answers.On("TownLoadFinishedReq", [companies](Act& act) {
    if (act.IsAtHome()) act.Bag.erase("ExpireBarn");  // tells only once what has spoiled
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
