/*
 * Checks that a town which changed piece by piece through notifications looks like one that was
 * just loaded. Random entries of a table are filled in, written to a log and sent through the
 * sandbox servers, partly while the player is outdoors and partly while they are in the house. The
 * test then surveys the scene as lines of text, turns to page 2 and back, and surveys it again.
 * The log is printed if the two surveys differ, because the random choice cannot be told from the
 * code.
 */
#include "engine/math/Random.h"
#include "game/core/SceneTransitions.h"
#include "game/data/town/TownData.h"
#include "game/foundation/ServerTime.h"
#include "game/world/helpers/Identity.h"
#include "game/world/traits/TraitTimeTrigger.h"
#include "sandbox/Json.h"
#include "tests/game/world/things/StandingTown.h"

#include <fmt/format.h>
#include <gmock/gmock.h>

namespace {

using sandbox::Json;

// The changes that the servers report in this test. @when becomes a time that has passed, that comes soon or that is
// far away; @page and @turn become any page and direction.
constexpr struct {
  // The first text is the part of the message's name before "Change"; the second is one member of
  // a JSON object, without the braces around it.
  const char *notice, *changes;
} kNews[] = {
    {"Shop", R"("ShopChangeState": {"ShopNo": 1, "ShopRef": 303})"},
    {"Shop", R"("ShopChangeMove": {"ShopNo": 1, "Pos": {"X": 8, "Y": -8}, "Direction": @turn})"},
    {"WareHouse", R"("WareHouseChangeUpgrade": {"WareHouseNo": 1, "WareHouseRef": 103})"},
    {"WareHouse", R"("WareHouseChangeMove":
        {"WareHouseNo": 1, "TownRef": @page, "Pos": {"X": 2, "Y": -16}, "Direction": @turn})"},
    {"BeautyShop", R"("BeautyShopChangeState": {"BeautyShopRef": 333, "State": "WaitForBuild", "BuildAt": @when})"},
    {"House", R"("HouseChangeMove": {"TownRef": 1, "Pos": {"X": 0, "Y": -8}, "Direction": @turn})"},
    {"Factory", R"("FactoryChangeMove":
        {"FactoryNo": 1, "TownRef": @page, "Pos": {"X": -4, "Y": 6}, "Direction": @turn})"},
    {"Factory", R"("FactoryProductChangeAdd": {"FactoryNo": 1,
        "Product": {"ProductNo": 90, "ItemRef": 20119, "FinishAt": @when, "State": "WaitOrComplete"}})"},
    {"Facility", R"("FacilityChangeState": {"FacilityNo": 3, "State": "WaitForBuild", "BuildAt": @when})"},
    {"Ranch", R"("RanchChangeMove":
        {"RanchNo": 1, "TownRef": @page, "Pos": {"X": -5, "Y": 20}, "Direction": @turn})"},
    {"Ranch", R"("RanchChangeState": {"RanchNo": 1, "State": "WaitForBuild", "BuildAt": @when})"},
    {"Ranch", R"("RanchChangeState": {"RanchNo": 1, "State": "Normal"})"},
    {"Farm", R"("FarmChangeCropState": {"FarmNo": 1, "CropRef": 50003, "GrowAt": @when,
        "LuckyPowder": 1, "LuckyPowderCount": 2, "EffectLevel": 2})"},
    {"Farm", R"("FarmChangeCropState": {"FarmNo": 1})"},
    {"Farm", R"("FarmChangeCropState": {"FarmNo": 2, "CropRef": 50001, "GrowAt": @when, "HelperId": 7})"},
    {"Tree", R"("TreeChangeState": {"TreeNo": 1, "State": "Growing", "FruitAt": @when, "RemainCount": 3,
        "LuckyPowder": 1, "LuckyPowderCount": 3})"},
    {"Tree", R"("TreeChangeState": {"TreeNo": 1, "State": "Dead", "RemainCount": 3})"},
    {"NamePlate", R"("NamePlateChangeMove":
        {"NamePlateNo": 1, "TownRef": @page, "Pos": {"X": 5, "Y": 2}, "Direction": @turn})"},
};

class News : public StandingTown {
 protected:
  // The index is valid only if RandomRange leaves out its upper bound, and the list must not be
  // empty.
  template <class T>
  static T Any(std::initializer_list<T> choices) {
    return choices.begin()[engine::RandomRange(0, static_cast<int>(choices.size()))];
  }

  // Sends one random change as a list with a single element. For "Shop" the record is
  // ShopChangeNoti and its list is ShopChangeList; a factory's product also travels in
  // FactoryChangeNoti.
  void TellAnything() {
    const auto& news = kNews[engine::RandomRange(0, static_cast<int>(std::size(kNews)))];
    std::string text = fmt::format("{{{}}}", news.changes);
    // The offsets are in seconds: 4000 ago, 3 ahead and 25 hours ahead. Page 1 is listed twice, so
    // it has two places out of three. All three values are drawn in each call, even if the text
    // lacks their marks.
    const std::pair<std::string_view, std::string> choices[] = {
        {"@when", Json(ServerNow().AddSeconds(Any({-4000, 3, 90000}))).dump()},
        {"@page", Any({"1", "1", "2"})},
        {"@turn", Any({R"("South")", R"("East")", R"("North")", R"("West")"})}};
    // Replaces only the first place of each mark, which is enough while no entry of the table
    // holds the same mark twice.
    for (const auto& [mark, value] : choices) {
      if (auto place = text.find(mark); place != std::string::npos) text.replace(place, mark.size(), value);
    }
    told += text + "\n";
    std::string name = fmt::format("{}Change", news.notice);
    servers->Notify(
        *sandbox::MakeRecord(sandbox::TypeNamed(name + "Noti"), {{name + "List", Json::array({Json::parse(text)})}}));
    // Pauses of different length let the next change meet the last one at different stages.
    Pass(Any({0.0, 0.1, 1.0}));
  }

  // Goes down the tree and appends the names of the active parts. An inactive part hides all that
  // is below it. The two parts excepted here are named themselves, but what is below them is not.
  static void NameParts(const engine::SceneObject& part, std::string& names) {
    for (const auto* child : part.Children()) {
      if (!child->IsActiveSelf()) continue;
      names += " " + child->Name();
      if (child->Name() != "SKEL" && child->Name() != "NestPoint") NameParts(*child, names);  // birds come and go
    }
  }

  // Returns where each thing stands, its visible parts and the time of its next change, and a map of the cells that are
  // in the way.
  static std::vector<std::string> Survey() {
    std::vector<std::string> seen;
    for (auto* holder : Holders()) {
      auto type = holder->identity()->ID().Type();
      // Things of these two types are left out, so a difference in them cannot fail the test.
      if (type == IdentifierType::Livestock || type == IdentifierType::Shellfish) continue;
      auto* trigger = holder->GetComponent<TraitTimeTrigger>();
      // Positions are rounded to a tenth and angles to a whole degree, so that tiny differences do
      // not count. A thing without a trigger is due at 0.
      std::string line = fmt::format("{}/{} {} at {:.1f}/{:.1f} turned {:.0f} due {}:", static_cast<int>(type),
                                     holder->identity()->ID().No(), holder->modelName, holder->currentPosition.x,
                                     holder->currentPosition.y, holder->object->Angles().y,
                                     trigger ? trigger->GetEarlestTime().Ticks : 0);
      NameParts(*holder->object, line);
      seen.push_back(line);
    }
    // Draws 49 rows of 49 cells, with a dot where one can walk. Each row carries its number, so it
    // can only match the same row of the other survey.
    for (int y = -24; y <= 24; y++) {
      std::string row = fmt::format("row {}: ", y);
      for (int x = -24; x <= 24; x++) row += GridSystem::Instance().IsWalkable(true, x, y) ? '.' : '#';
      seen.push_back(row);
    }
    return seen;
  }

  // Waits for the page and for the normal state, since the page number alone does not tell that
  // the change is over.
  void TurnTo(int page) {
    SceneHelper::SwitchTown(page, nullptr);
    WaitUntil([=] { return Data().Town->TownRefID == page && State() == UIState::Normal; }, 60);
  }

  std::string told;
};

TEST_F(News, WhateverItIsTheTownLooksAsIfJustEntered) {
  situation = "Village";
  EnterAt({0, -2}, R"({"Town": {"AnimalList": []}, "Operators": {"Visitors": 0, "Guests": []}})");
  Skip(8 * 3600);  // everything has finished growing
  // Each visit sends 12 changes outdoors and 12 indoors, 48 in all.
  for (int visit = 0; visit < 2; visit++) {
    for (int i = 0; i < 12; i++) TellAnything();
    GoInto(Home());
    for (int i = 0; i < 12; i++) TellAnything();
    GoOut();
  }
  // This is longer than the 3 seconds of the changes that come soon, so these have fallen due
  // before the first survey. Those that are 25 hours ahead are still waiting in both.
  Pass(10);
  LoadEverything();
  Pass(5);
  auto before = Survey();
  TurnTo(2);
  TurnTo(1);
  LoadEverything();
  Pass(5);
  // The order of the lines does not count, as things that came later may be found in another
  // order.
  EXPECT_THAT(Survey(), testing::UnorderedElementsAreArray(before)) << told;
}

}  // namespace
