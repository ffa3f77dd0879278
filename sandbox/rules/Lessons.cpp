#include "sandbox/rules/Lessons.h"

#include <algorithm>

namespace sandbox {
namespace {

bool IsInLine(const Json* row) { return row && Number(*row, "TutorialType") == 0; }

// Whether all lessons are over. A lesson of the main line that is not in the list is over if the list has a later one.
// Any other lesson that is not in it is over if it comes before the list's first one of the main line.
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
    // A lesson in the list may still be open, because the main line goes on without a lesson that waits.
    auto known = std::ranges::find(lessons, number, [](const Json& lesson) { return Number(lesson, "TutorialRef"); });
    if (known != lessons.end()) return known->value("State", Json()) == "Closed";
    return number < (IsInLine(&row) ? latest : first);
  });
}

}  // namespace

void ListLessons(Design& design, Json& bag) {
  if (bag.contains("Tutorials")) return;
  Json& lessons = bag["Tutorials"] = Json::array();
  // The latest lesson comes first, because the client only looks at the first one of the main line that it finds.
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
