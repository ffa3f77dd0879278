/*
 * Checks the English quest guide against the quest tables. For the three steps of each main, side
 * and event quest, the text must exist exactly when the step has an action, must name the thing
 * that the action refers to, and must not spell out a number other than the step's count. It reads
 * the JSON tables straight from the assets, so a wrong text shows up without playing the quest.
 */
#include "engine/platform/files/Files.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <regex>

namespace {

using nlohmann::json;

// Tests run in the project's main folder.
json Table(const std::string& name) {
  // The last two arguments make the parser throw on malformed text and skip comments in the
  // tables.
  return json::parse(engine::Files::Read("assets/data/" + name + ".json").value(), nullptr, true, true);
}

// Returns a pattern for the singular and the plural of the name, for example "loaf" and "loaves" for "Lake loaf".
std::regex AnyNumberOf(const std::string& name) {
  std::string noun = name.substr(name.rfind(' ') + 1);
  // "Lake loaf" gives "loa(f|ves)", while a noun without a final f just gets an optional s.
  std::string stem = noun.ends_with('f') ? noun.substr(0, noun.size() - 1) + "(f|ves)" : noun + "s?";
  return std::regex("\\b" + stem + "\\b", std::regex::icase);
}

// The text of a task must name what the quest really counts.
TEST(QuestTexts, EachTaskOnTheListIsTheOneThatCounts) {
  const json guides = Table("en/QuestGuide"), ways = Table("QuestShortCut");
  // The index of a word is its value, so two empty entries hold the places of 0 and 1, and the
  // search below starts at 2.
  const std::vector<std::string> numbers = {"", "", "two", "three", "four", "five", "six", "seven", "eight", "nine"};
  for (const char* kind : {"MainQuest", "SideQuest", "EventQuest"}) {
    const json quests = Table(kind);
    for (auto& [id, quest] : quests.items()) {
      for (std::string step : {"1", "2", "3"}) {
        // The text of the first step has no number in its key: "Desc", then "Desc2" and "Desc3".
        std::string text = guides.at(id).value(step == "1" ? "Desc" : "Desc" + step, "");
        std::string action = quest.value("Action" + step, "");
        SCOPED_TRACE(kind + (" " + id) + ", " + action + ": \"" + text + "\"");
        EXPECT_EQ(text.empty(), action.empty());
        std::string thing = action.empty() ? "" : ways.at(action).value("IconType", "");
        int ref = quest.value("Action" + step + "Param1", 0), count = quest.value("Action" + step + "Param2", 0);
        if (ref != 0 && !thing.empty()) {
          std::string name = Table("en/" + thing).at(std::to_string(ref)).at("ExtName");
          EXPECT_TRUE(std::regex_search(text, AnyNumberOf(name))) << "wants: " << name;
        }
        if (action == "FieldPointPossess") {
          EXPECT_TRUE(text.ends_with("prosperity to " + std::to_string(count))) << "the counter with the tree";
        }
        for (int number = 2; number < std::ssize(numbers); number++) {
          // With a count of 3, "three" passes and "four" fails.
          if (std::regex_search(text, std::regex("\\b" + numbers[number] + "\\b"))) EXPECT_EQ(number, count);
        }
      }
    }
  }
}

}  // namespace
