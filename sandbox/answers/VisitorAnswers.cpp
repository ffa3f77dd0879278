#include "sandbox/Answers.h"
#include "sandbox/Operators.h"
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/LemurRound.h"
#include "sandbox/rules/Lessons.h"
#include "sandbox/rules/Masters.h"
#include "sandbox/rules/News.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/PondContest.h"
#include "sandbox/rules/VisitorTalk.h"

#include <algorithm>
#include <vector>

namespace sandbox {
namespace {

constexpr std::int64_t kFirstGuest = 1000000000088880000;
constexpr int kVisitorsAbreast = 8;
constexpr double kSecondsBetweenVisitors = 0.2, kSecondsAlone = 30;

struct Performer {
  std::int64_t Id;
  std::string Name;
  int Place = 0;  // among those with the same script, who keep a little apart
};

// Makes the script's words those of one performer. A line of somebody else names them by their key, and tells of them
// what the world knows.
void Cast(World& world, Json& json, const Performer& who) {
  if (json == "$id") json = who.Id;
  if (json == "$name") json = who.Name;
  if (!json.is_structured()) return;
  for (auto& [field, value] : json.items()) {
    Cast(world, value, who);
    if (value.is_object() && value.contains("$speaker")) {
      value.update(SpeakerOf(world, value["$speaker"]));
      value = As(field, value);
    }
    if (field != "CurPos" && field != "TarPos") continue;
    value = {{"X", value["X"].get<double>() + who.Place % kVisitorsAbreast * 0.8},
             {"Y", value["Y"].get<double>() + who.Place / kVisitorsAbreast * 0.8}};
  }
}

// Who has been here is known from then on as they were, and can be visited.
void Introduce(Act& act, const Performer& who, const Json& info) {
  Json& person = act.World.State["Society"]["Folk"][who.Name];
  person["AvatarId"] = who.Id;
  for (auto field : {"Nickname", "LevelPoint", "FameRef", "Gender", "Outfit"}) person[field] = info.at(field);
}

// Adds what one of them does from that second on. Gives the second in which they are done.
double Perform(Act& act, std::vector<Guests::Step>& steps, Json script, const Performer& who, double seconds) {
  if (act.TownId == who.Id) return seconds;  // nobody visits their own town
  Cast(act.World, script, who);
  for (const Json& step : script) {
    seconds += step.at("After").get<double>();
    if (step["Fields"].contains("PeerInfo")) Introduce(act, who, step["Fields"]["PeerInfo"]);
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
  for (int visitor = 0; visitor < visitors; visitor++) {
    Performer who{kFirstVisitor + visitor, VisitorNamed(visitor), visitor};
    last = std::max(last, Perform(act, steps, script, who, visitor * kSecondsBetweenVisitors));
  }
  std::int64_t id = kFirstGuest;
  for (std::string name : List(act.World.Operators, "Guests")) {
    double start = steps.empty() ? 0 : last + kSecondsAlone;
    last = Perform(act, steps, act.World.Read("guests/" + name), {id++, name}, start);
  }
  return steps;
}

// Lessons are given at home only, so it is whose town it is that counts, and not who comes.
bool IsLeftInPeace(Act& act) {
  const Player* owner = act.World.FindPlayer(act.TownId);
  return owner && !IsMainLineOver(act.Design, owner->Bag);
}

}  // namespace

// Once a town is on the screen, as many visitors come as Operators.json says, and do what Visitor.json says. The guests
// that it names come after them, each with a file of their own in guests/.
void AddVisitorAnswers(Answers& answers) {
  answers.On("TownLoadFinishedReq", [](Act& act) {
    PlanLemurRound(act);
    if (IsPondContestOn(act)) LetRivalsFish(act);
    LetMastersWork(act);
    PlanWeather(act);
    PlanNeighboursLandChange(act);
    PlanNews(act);
    std::vector<Guests::Step> guests;
    if (!IsLeftInPeace(act)) {
      PlanVisitorsProposal(act);
      guests = PlanGuests(act);
    }
    if (!act.Servers.Guests.Join(act)) act.Servers.Guests.Begin(act.TownId, guests);
  });
}

}  // namespace sandbox
