#include "sandbox/Answers.h"
#include "sandbox/rules/Lands.h"
#include "sandbox/rules/LemurRound.h"
#include "sandbox/rules/Masters.h"
#include "sandbox/rules/News.h"
#include "sandbox/rules/People.h"
#include "sandbox/rules/PondContest.h"
#include "sandbox/rules/VisitorTalk.h"

#include <fmt/format.h>

namespace sandbox {
namespace {

constexpr std::int64_t kFirstGuest = 1000000000088880000;
constexpr int kVisitorsAbreast = 8;
constexpr double kSecondsBetweenVisitors = 0.2;

struct Performer {
  std::int64_t Id;
  std::string Name;
  int Place = 0;  // among those with the same script, who keep a little apart
};

// Makes the script's words those of one performer.
void Cast(Json& json, const Performer& who) {
  if (json == "$id") json = who.Id;
  if (json == "$name") json = who.Name;
  if (!json.is_structured()) return;
  for (auto& [field, value] : json.items()) {
    Cast(value, who);
    if (field != "CurPos" && field != "TarPos") continue;
    value = {{"X", value["X"].get<double>() + who.Place % kVisitorsAbreast * 0.8},
             {"Y", value["Y"].get<double>() + who.Place / kVisitorsAbreast * 0.8}};
  }
}

// Who has been here is known from then on, and can be visited.
void Introduce(Act& act, const Performer& who, const Json& look) {
  if (!KeyOf(act.World, who.Id).empty()) return;
  act.World.State["Society"]["Folk"][who.Name] = {{"AvatarId", who.Id},
                                                  {"Nickname", who.Name},
                                                  {"LevelPoint", Number(look, "LevelPoint")},
                                                  {"FameRef", Number(look, "FameRef")}};
}

void Perform(Act& act, Json script, const Performer& who) {
  if (act.TownId == who.Id) return;  // nobody visits their own town
  Cast(script, who);
  double seconds = who.Place * kSecondsBetweenVisitors;
  for (const Json& step : script) {
    seconds += step.at("After").get<double>();
    if (step["Fields"].contains("PeerInfo")) Introduce(act, who, step["Fields"]["PeerInfo"]);
    for (int time = 0; time < step.value("Times", 1); time++)
      act.NotifyAfter(seconds, step.at("Send"), step.at("Fields"));
  }
}

}  // namespace

// Once a town is on the screen, as many visitors come as Operators.json says, and do what Visitor.json says. The guests
// that it names come with them, each with a file of their own in guests/.
void AddVisitorAnswers(Answers& answers) {
  answers.On("TownLoadFinishedReq", [](Act& act) {
    PlanLemurRound(act);
    if (IsPondContestOn(act)) LetRivalsFish(act);
    LetMastersWork(act);
    PlanWeather(act);
    PlanNeighboursLandChange(act);
    PlanNews(act);
    PlanVisitorsProposal(act);
    int visitors = Number(act.World.Operators, "Visitors");
    if (visitors == 0) return;
    const Json script = act.World.Read("Visitor");
    for (int visitor = 0; visitor < visitors; visitor++) {
      Perform(act, script, {kFirstVisitor + visitor, VisitorNamed(visitor), visitor});
    }
    std::int64_t id = kFirstGuest;
    for (std::string name : List(act.World.Operators, "Guests")) {
      Perform(act, act.World.Read("guests/" + name), {id++, name});
    }
  });
}

}  // namespace sandbox
