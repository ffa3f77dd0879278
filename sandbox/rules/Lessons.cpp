#include "sandbox/rules/Lessons.h"

#include <algorithm>

namespace sandbox {
namespace {

bool IsInLine(const Json* row) { return row && Number(*row, "TutorialType") == 0; }

// Those of the main line follow each other, so whoever is at one has been given all before it. Somebody who came in
// later on has those beside it behind them, too.
bool AreOver(Design& design, const Json& lessons) {
  int first = 0, latest = 0;
  for (const Json& lesson : lessons) {
    int number = Number(lesson, "TutorialRef");
    if (!IsInLine(design.Find("Tutorial", number))) continue;
    first = first == 0 ? number : std::min(first, number);
    latest = std::max(latest, number);
  }
  return std::ranges::all_of(design.Rows("Tutorial"), [&](const auto& entry) {
    const auto& [number, row] = entry;
    if (!row.value("Activation", false)) return true;
    // The main line may have gone on without one that waits.
    auto known = std::ranges::find(lessons, number, [](const Json& lesson) { return Number(lesson, "TutorialRef"); });
    if (known != lessons.end()) return known->value("State", Json()) == "Closed";
    return number < (IsInLine(&row) ? latest : first);
  });
}

}  // namespace

void ListLessons(Design& design, Json& bag) {
  if (bag.contains("Tutorials")) return;
  Json& lessons = bag["Tutorials"] = Json::array();
  // The latest comes first: of the main line, the client counts the first that it finds.
  for (auto& [number, row] : design.Rows("Tutorial")) {
    lessons.insert(lessons.begin(), Json{{"TutorialRef", number}, {"State", "Closed"}});
  }
}

bool IsNewcomer(const Json& bag) { return Number(bag["AvatarLevel"], "Level") <= 5; }

bool IsMainLineOver(Design& design, const Json& bag) {
  const auto& rows = design.Rows("Tutorial");
  auto last = std::find_if(rows.rbegin(), rows.rend(), [](const auto& entry) { return IsInLine(&entry.second); });
  const Json& lessons = List(bag, "Tutorials");
  return std::ranges::any_of(lessons, [&](const Json& lesson) {
    return Number(lesson, "TutorialRef") == last->first && lesson.value("State", "") == "Closed";
  });
}

void ForgetLessons(Design& design, Json& bag) {
  if (AreOver(design, List(bag, "Tutorials"))) bag.erase("Tutorials");
}

}  // namespace sandbox
