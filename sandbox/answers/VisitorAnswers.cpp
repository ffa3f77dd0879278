#include "sandbox/Answers.h"

#include <fmt/format.h>

namespace sandbox {
namespace {

constexpr std::int64_t kFirstVisitor = 1000000000077770000;
constexpr int kVisitorsAbreast = 8;
constexpr double kSecondsBetweenVisitors = 0.2;

// Makes the script's words those of one visitor, who keeps a little apart from the others.
void Cast(Json& json, int visitor) {
  if (json == "$id") json = kFirstVisitor + visitor;
  if (json == "$name") json = visitor == 0 ? "Tansy" : fmt::format("Tansy {}", visitor + 1);
  if (!json.is_structured()) return;
  for (auto& [field, value] : json.items()) {
    Cast(value, visitor);
    if (field != "CurPos" && field != "TarPos") continue;
    value = {{"X", value["X"].get<double>() + visitor % kVisitorsAbreast * 0.8},
             {"Y", value["Y"].get<double>() + visitor / kVisitorsAbreast * 0.8}};
  }
}

}  // namespace

// Once a town is on the screen, as many visitors come as Operators.json says, and do what Visitor.json says.
void AddVisitorAnswers(Answers& answers) {
  answers.On("TownLoadFinishedReq", [](Act& act) {
    int visitors = Number(act.World.Operators, "Visitors");
    const Json script = visitors > 0 ? act.World.Read("Visitor") : Json();
    for (int visitor = 0; visitor < visitors; visitor++) {
      double seconds = visitor * kSecondsBetweenVisitors;
      for (Json step : script) {
        Cast(step, visitor);
        act.NotifyAfter(seconds += step.at("After").get<double>(), step.at("Send"), step.at("Fields"));
      }
    }
  });
}

}  // namespace sandbox
