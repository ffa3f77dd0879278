/*
 * Feeds good and broken JSON and XML to the parsers and checks the places they name. Broken JSON
 * gives a discarded value and an error text, while broken XML throws. Just the start of a message
 * is compared, up to the place or the depth complaint.
 */
#include "engine/platform/formats/Json.h"
#include "engine/platform/formats/Xml.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>
#include <pugixml.hpp>

namespace engine {
namespace {

TEST(Json, TellsWhereItIsBroken) {
  EXPECT_EQ(Json::Parse("{\"a\": [1, 2]}")["a"][1], 2);
  // 500 open brackets are allowed and the 501st is refused. In the last case the brackets inside
  // the string do not count, not even the one after the escaped quote: 1 + 499 are open, so the
  // error is the end of the text, at column 10 + 499 + 1 = 510.
  std::pair<std::string, std::string> cases[] = {
      {"{\"a\": 1,\n \"b\" 2}", "line 2, column 6: "},
      {"", "line 1, column 1: "},
      {"[1,]", "line 1, column 4: "},
      {"\"\xff\"", "line 1, column 2: "},
      {std::string(100000, '['), "line 1, column 501: nested too deeply"},
      {"[\"[[\\\"[\", " + std::string(499, '['), "line 1, column 510: "},
  };
  for (auto& [text, place] : cases) {
    std::string error;
    EXPECT_TRUE(Json::Parse(text, &error).is_discarded());
    EXPECT_EQ(error.substr(0, place.size()), place) << error;
  }
}

TEST(Xml, KnowsTheLinesOfItsElements) {
  XmlFile file(
      "<?xml version=\"1.0\"?>\n<!-- a comment\n of two lines -->\n<Farm>\n  <Plot\n   size='2'/>\n  "
      "<Plot>x</Plot>\n</Farm>\n",
      "Farm.xml");
  pugi::xml_node first = file.Root().first_child();
  EXPECT_EQ(file.Place(file.Root()), "Farm.xml:4");
  EXPECT_EQ(file.Line(first), 5);
  EXPECT_EQ(file.Line(first.next_sibling()), 7);
  EXPECT_EQ(file.Line(first.next_sibling().first_child()), 7);
  // Nodes and line numbers must survive the move.
  XmlFile moved = std::move(file);
  EXPECT_EQ(moved.Place(moved.Root().last_child()), "Farm.xml:7");
}

TEST(Xml, TellsWhereItIsBroken) {
  std::string deep;
  for (int i = 0; i < 100000; i++) deep += "<a>";
  for (int i = 0; i < 100000; i++) deep += "</a>";
  std::pair<std::string, std::string> cases[] = {
      {"<a>\n<b>\n</c>\n</a>", "x.xml:3: "}, {"", "x.xml:1: "}, {deep, "x.xml:1: nested too deeply"}};
  for (auto& [text, place] : cases) {
    try {
      XmlFile file(text, "x.xml");
      ADD_FAILURE() << place;
    } catch (const std::runtime_error& e) {
      EXPECT_EQ(std::string(e.what()).substr(0, place.size()), place) << e.what();
    }
  }
  EXPECT_THROW(XmlFile::Load("/no/such/file.xml"), std::runtime_error);
}

}  // namespace
}  // namespace engine
