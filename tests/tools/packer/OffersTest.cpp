/*
 * Checks the pictures that DrawOffers makes for the offers in the game's events and tables. The
 * fixture supplies one item, its English name and an archive with two icons; each test adds offers
 * and calls Draw. The results are then listed or read from the output folder.
 */
#include "engine/platform/files/Archive.h"
#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Image.h"
#include "tests/support/TemporaryFolder.h"
#include "tools/asset-packer/stand-ins/StandIns.h"

#include <gmock/gmock.h>

namespace standins {
namespace {

namespace Files = engine::Files;
using testing::ElementsAre;
using testing::HasSubstr;

class Offers : public testing::Test {
 protected:
  Offers() {
    // The two icons differ in colour, so that pictures showing different contents can differ, too.
    std::string icon = engine::Image{1, 1, {200, 60, 60, 255}}.EncodePng(),
                egg = engine::Image{1, 1, {9, 9, 9, 255}}.EncodePng();
    Files::Write(tables_ + "/Stuff.json", R"({"7": {"Name": "Egg"}})");
    Files::Write(tables_ + "/en/Stuff.json", R"({"7": {"ExtName": "An egg"}})");
    Files::Write(archives_ + "/guitexitem.ttrs",
                 engine::PackArchive({{"Assets/Abs/GUITexItem/Heart.png", "texture", icon},
                                      {"Assets/Abs/GUITexItem/Egg.png", "texture", egg}}));
  }
  void Draw() const { DrawOffers(world_, tables_, archives_, output_); }
  // A picture that was not drawn reads as empty, so two missing ones would be equal and fail the
  // comparison below.
  std::string Drawn(const std::string& name) const { return Files::Read(output_ + "/offers/" + name).value_or(""); }

  // Has to stay the first member, because the paths below are made from it and members are
  // initialised in this order.
  TemporaryFolder folder_;
  std::string world_ = folder_.Path() + "/world", tables_ = folder_.Path() + "/tables",
              archives_ = folder_.Path() + "/archives", output_ = folder_.Path() + "/output";
};

TEST_F(Offers, EachGetsAPictureOfWhatItHolds) {
  Files::Write(world_ + "/images/offers/painted.png", "by hand");
  Files::Write(world_ + "/Events.json", R"({"Bags": [
      {"ImageUrl": "offers/hearts.png", "Title": "A bag", "Heart": 5},
      {"ImageUrl": "offers/more.png", "Title": "A bag", "SlotList": [{"Stuff": [{"ItemRef": 7, "Count": 5}]}]},
      {"ImageUrl": "offers/painted.png", "Heart": 5}, {"ImageUrl": "banners/other.png", "Heart": 5}]})");
  // The texts of an offer for a new level are found by the level, not by the offer's number.
  Files::Write(tables_ + "/LevelChanceShop.json", R"({"601": {"LevelChanceShopLv": 20, "Heart": 1}})");
  Files::Write(tables_ + "/en/LevelChanceShop.json", R"({"20": {"ImageUrl": "offers/level.png"}})");
  Draw();
  // Neither painted.png, which already exists among the world's images, nor the picture outside
  // offers/ is drawn. The level offer is found in two steps: row 601 has level 20, and the texts
  // under "20" name level.png.
  EXPECT_THAT(Files::List(output_), ElementsAre("offers/hearts.png", "offers/level.png", "offers/more.png"));
  // One shows a heart, the other the egg to which ItemRef 7 leads by way of the Stuff table.
  EXPECT_NE(Drawn("hearts.png"), Drawn("more.png"));
}

TEST_F(Offers, NoTwoShareAPicture) {
  // Both offers name the same file but hold 5 and 9 hearts, so one picture cannot serve both. The
  // error must give both titles.
  Files::Write(world_ + "/Events.json", R"([{"ImageUrl": "offers/bag.png", "Title": "One", "Heart": 5},
                                            {"ImageUrl": "offers/bag.png", "Title": "Two", "Heart": 9}])");
  try {
    Draw();
    FAIL() << "the second would be shown as the first";
  } catch (const std::runtime_error& error) {
    EXPECT_THAT(error.what(), HasSubstr("\"One\" and \"Two\""));
  }
}

}  // namespace
}  // namespace standins
