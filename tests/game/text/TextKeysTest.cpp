#include "engine/platform/files/Files.h"
#include "game/data/chat/ChatFilter.h"
#include "game/design/ParseNumber.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

namespace {

// Returns the text keys that follow `lead` as whole literals. After "Alert(" they may also be the second argument.
std::vector<std::string> KeysBehind(const std::string& text, std::string_view lead) {
  std::vector<std::string> keys;
  for (std::size_t at = text.find(lead); at != text.npos; at = text.find(lead, at + 1)) {
    std::size_t start = text.find_first_of("\"();", at + lead.size());
    if (start == text.npos || text[start] != '"') continue;
    std::string_view before(text.data() + at + lead.size(), start - at - lead.size());
    if (before.find(',') != before.npos && lead != "Alert(") continue;
    std::size_t end = text.find('"', start + 1);
    if (end > start + 1 && !text.substr(end, 3).ends_with(" +"))
      keys.push_back(text.substr(start + 1, end - start - 1));
  }
  return keys;
}

// Tests run in the project's main folder, so the paths begin there.
TEST(TextKeys, ThatCodeAndTemplatesNameAreInTheTables) {
  auto table = [](const std::string& name) {
    return nlohmann::json::parse(engine::Files::Read("assets/data/en/" + name + ".json").value(), nullptr, true, true);
  };
  nlohmann::json game = table("UIString"), application = table("AppUIString"), both = game;
  both.update(application);
  struct {
    std::string folder;
    std::string_view lead;
    const nlohmann::json& texts;
  } users[] = {{"game", "GetUIString(", both},
               {"game", "GetAppUIString(", application},
               {"game", "Alert(", both},
               {"assets/resources", " stringID=", both}};
  for (auto& user : users) {
    int count = 0;
    for (const std::string& file : engine::Files::List(user.folder)) {
      for (const std::string& key : KeysBehind(engine::Files::Read(user.folder + "/" + file).value(), user.lead)) {
        EXPECT_TRUE(user.texts.contains(key)) << file << " names " << key;
        count++;
      }
    }
    EXPECT_GT(count, 0) << user.lead;
  }
}

TEST(WhatPlayersWrite, IsTrimmedAndFilteredInAnyScript) {
  EXPECT_EQ(DataHelper::ApplyFilter("\u2003 ΚΑΚΟΣ à\u00A0\u3000", {"κακος"}), "* à");
  EXPECT_FALSE(DataHelper::CanUseName("ΚΑΚΟΣ", {"κακος"}));
  EXPECT_EQ(ParseNumber<int>("\u3000+12\u2009"), 12);
}

}  // namespace
