/*
 * Checks how TableText turns JSON files into typed tables and how it words the mistakes in them.
 * Compile reads all given files into one TableText and compiles them together, which lets a
 * translation lie over the English rows. ErrorOf does the same with a single file called T.json
 * and returns the text of the TableError.
 */
#include "tools/table-compiler/TableText.h"

#include "schema/design/Constant.h"
#include "schema/design/Crop.h"
#include "schema/design/Guild.h"
#include "schema/text/Interface.h"
#include "schema/text/Item.h"

#include <gtest/gtest.h>

#include <vector>

using namespace Kivra::Blueprint;

namespace {

// The cast is unchecked. It holds because the record type passed to TableText is that of the same
// Table.
template <class Table>
std::shared_ptr<Table> Compile(std::vector<std::pair<std::string, std::string>> files) {
  TableText text;
  for (auto& [name, json] : files) text.Read(name, json);
  return std::static_pointer_cast<Table>(text.Compile(Table::kRecordType));
}

// An empty result means that the text compiled without a TableError.
template <class Table>
std::string ErrorOf(const std::string& json) {
  try {
    Compile<Table>({{"T.json", json}});
    return "";
  } catch (const TableError& error) {
    return error.what();
  }
}

// The higher id stands first in the file, so a container sorted by id would put 50001 at the
// beginning and fail. The text also has a comment in it, which the reader must accept.
TEST(Tables, KeepTheOrderOfTheFile) {
  auto crops = Compile<CropTable>({{"Crop.json", R"({
    // The slow one comes first.
    "50007": {"Name": "Crop_Pumpkin", "SeedType": "Star", "CoolTime": 60},
    "50001": {"ID": 7, "SeedOutputCorrection": 1.5}
  })"}});
  ASSERT_EQ(crops->Records().size(), 2u);
  EXPECT_EQ(crops->Records().begin()->first, 50007);
  auto pumpkin = crops->Item(50007);
  EXPECT_EQ(pumpkin->ID(), 50007) << "the key is the record's first field as well";
  EXPECT_EQ(pumpkin->SeedType(), SeedType::Star);
  // A field that the file leaves out stays marked as not set, so it can be told from one that was
  // given its default value.
  EXPECT_FALSE(pumpkin->isset.FruitQty);
  EXPECT_EQ(crops->Item(50001)->ID(), 7) << "unless the entry says otherwise";
  EXPECT_EQ(crops->Item(50001)->SeedOutputCorrection(), 1.5f);
}

TEST(Tables, AreEmptyWithoutAFile) { EXPECT_FALSE(Compile<CropTable>({})->isset.Records); }

// The key is the name of an enum's member and becomes its value. The plain "50" fills the one
// field left beside the key, as if the row were {"Value": "50"}.
TEST(Tables, KnowTheNamesOfKeysAndTakePlainValues) {
  auto constants = Compile<ConstantTable>({{"Constant.json", R"({"GameFriendCountMax": "50"})"}});
  EXPECT_EQ(constants->Item(ConstantType::GameFriendCountMax)->Value(), "50");
  EXPECT_EQ(constants->Item(ConstantType::GameFriendCountMax)->ID(), ConstantType::GameFriendCountMax);
  EXPECT_EQ(Compile<L10N::UIStringTable>({{"UIString.json", R"({"10": "ten"})"}})->Item("10")->T(), "ten");
}

// Rows are merged field by field: goods 1 take their German name but keep the English description,
// and goods 2, which the German file lacks, stay whole. The second part shows that a plain German
// text also replaces the field of an English row written as an object.
TEST(Tables, ShowWhatIsNotTranslatedInEnglish) {
  auto goods = Compile<L10N::StuffTable>(
      {{"en/Stuff.json", R"({"1": {"ExtName": "Egg", "Desc": "Round."}, "2": {"ExtName": "Milk"}})"},
       {"de/Stuff.json", R"({"1": {"ExtName": "Ei"}})"}});
  EXPECT_EQ(goods->Item(1)->ExtName(), "Ei");
  EXPECT_EQ(goods->Item(1)->Desc(), "Round.");
  EXPECT_EQ(goods->Item(2)->ExtName(), "Milk");

  auto words = Compile<L10N::UIStringTable>(
      {{"en/UIString.json", R"({"Coin": {"T": "Coins"}})"}, {"de/UIString.json", R"({"Coin": "Münzen"})"}});
  EXPECT_EQ(words->Item("Coin")->T(), "Münzen");
}

TEST(Tables, TellWhereAMistakeIs) {
  struct {
    const char* json;
    const char* place;
    const char* reason;
  } cases[] = {
      {"{\n  \"1\": {\"Name\": \"a\",\n    \"Nmae\": \"b\"}\n}", "T.json:3: ", "Nmae"},
      {"{\n  \"1\": {\"CoolTime\": 70000}\n}", "T.json:2: ", "70000"},
      {"{\n  \"1\": {\"CoolTime\": \"soon\"}\n}", "T.json:2: ", "soon"},
      {"{\n  \"1\": {\"SeedType\": \"Sun\"}\n}", "T.json:2: ", "Sun"},
      {"{\n  \"one\": {}\n}", "T.json:2: ", "one"},
      {"{\n  \"1\": {},\n  \"1\": {}\n}", "T.json:3: ", "twice"},
      {"{\n  \"1\": {\"Name\": \"a\",\n  \"Name\": \"b\"}\n}", "T.json:3: ", "twice"},
      {"{\n  \"1\": 5\n}", "T.json:2: ", "more than one field"},
      {"{\n  \"1\": {\n}", "T.json:3: ", ""},
      {"[1]", "T.json:1: ", ""},
  };
  // The place has to be the very beginning of the message, while the reason may be anywhere in it.
  // An empty reason is found in every text, so for broken JSON only the place counts.
  for (auto& c : cases) {
    std::string error = ErrorOf<CropTable>(c.json);
    EXPECT_EQ(error.substr(0, std::string(c.place).size()), c.place) << c.json << "\n" << error;
    EXPECT_NE(error.find(c.reason), std::string::npos) << c.json << "\n" << error;
  }
  EXPECT_NE(ErrorOf<GuildConstantTable>("{\"GuildSize\": \"5\"}"), "");
  std::string both = ErrorOf<CropTable>("{\"1\": {\"a\": 1},\n\"2\": {\"b\": 1}}");
  EXPECT_NE(both.find("T.json:1: "), std::string::npos);
  EXPECT_NE(both.find("T.json:2: "), std::string::npos) << "every mistake is told at once";
}

}  // namespace
