#include "tools/asset-packer/stand-ins/Filler.h"

#include "engine/platform/files/Files.h"
#include "tests/support/TemporaryFolder.h"
#include "tools/asset-packer/stand-ins/Motifs.h"

#include <gmock/gmock.h>

namespace standins {
namespace {

using testing::HasSubstr;
namespace Files = engine::Files;

// The simplest model there can be: one box that is 1 high and takes its width and depth from the
// row's area.
Figure Crate(const Row& row) {
  Figure crate{.Name = row.Name};
  crate.Shape.Box({row.Area().Width, 1, row.Area().Depth}, {}, kWood);
  return crate;
}

class FillerTest : public testing::Test {
 protected:
  void Write(const std::string& file, const std::string& text) const { Files::Write(assets_ + "/" + file, text); }
  std::string Motifs() const { return GatherMotifs(assets_); }
  std::vector<std::string> Made() const {
    Filler filler(Motifs());
    // The second entry names a table that no test writes, so every call also shows that a missing
    // table does no harm.
    constexpr Models kModels[] = {{"Box", "Name", "Prop", Crate}, {"NoSuchTable", "Name", "Prop", Crate}};
    filler.AddModels(kModels);
    filler.Finish(folder_.Path() + "/made");
    std::vector<std::string> made = Files::List(folder_.Path() + "/made");
    // Meshes are left out, so the tests list only prefabs and icons.
    std::erase_if(made, [](const std::string& file) { return file.ends_with(".mesh"); });
    return made;
  }

  TemporaryFolder folder_;
  std::string assets_ = folder_.Path() + "/assets";
};

TEST_F(FillerTest, MakesOnlyWhatNobodyHasDrawn) {
  Write("data/Box.json", R"({
    "1": {"Name": "Drawn"}, "2": {"Name": "Missing"}, "3": {"Name": "Drawn", "BundleNumber": 4}, "4": {"Name": ""}})");
  Write("prop/drawn.prefab", "real");
  Write("prop/Icons/Missing.jpg", "real");
  // "Drawn" has a prefab, found despite its small initial, and gets only an icon. "Missing" has an
  // icon, for which a .jpg will do, and gets only a prefab. With BundleNumber 4 the folder is
  // prop_4, where nothing is drawn yet, so both are made.
  EXPECT_THAT(Made(), testing::ElementsAre("prop/Icons/Drawn.png", "prop/Missing.prefab", "prop_4/Drawn.prefab",
                                           "prop_4/Icons/Drawn.png"));
}

TEST_F(FillerTest, TellsOfAnotherFormThanTheGameTakes) {
  Write("data/Box.json", R"({"1": {"Name": "Bell"}, "2": {"Name": "Lamp"}})");
  Write("prop/bell.jpg", "real");
  Write("prop/Icons/Lamp.gif", "real");
  Write("prop/Read me.txt", "real");
  // Both files must be named in the same exception, so the search may not stop at the first.
  EXPECT_THAT([&] { Made(); }, testing::ThrowsMessage<std::runtime_error>(
                                   AllOf(HasSubstr("assets/prop/bell.jpg: the game wants a .prefab of this name"),
                                         HasSubstr("assets/prop/Icons/Lamp.gif: the game wants a .png of this name"))));
}

// The build draws the stand-ins anew when their motifs change, and only then.
TEST_F(FillerTest, AreKeptUntilWhatTheyAreDrawnFromChanges) {
  const struct {
    const char *file, *text;
    bool drawsAnew;
  } changes[] = {
      {"data/Box.json", R"({"1": {"Name": "Bell", "Price": 5}})", false},
      {"data/en/Box.json", R"({"1": "A bell of brass"})", false},
      {"prop/Lamp.prefab", "painted over", false},
      {"resources/UI/Bell.prefab", "a new screen", false},
      {"data/Box.json", R"({"1": {"Name": "Gong", "Price": 5}})", true},
      {"data/Box.json", R"({"1": {"Name": "Gong", "Price": 5, "Area": {"X": 3, "Y": 1}}})", true},
      {"pictures/Guild.txt", "GUITexItem/Emblem_01 Leaf", true},
      {"prop/Gong.prefab", "somebody has drawn it", true},
  };
  Write("data/Box.json", R"({"1": {"Name": "Bell", "Price": 4}})");
  Write("data/en/Box.json", R"({"1": "A bell"})");
  Write("pictures/Guild.txt", "GUITexItem/Emblem_01 Star");
  Write("prop/Lamp.prefab", "painted");
  // The changes build on one another, and each is compared with the state just before it. Thus the
  // price and the contents of drawn files do not count, but a name, an area, a picture's motif or
  // a newly drawn file does.
  for (const auto& change : changes) {
    std::string before = Motifs();
    Write(change.file, change.text);
    EXPECT_EQ(Motifs() != before, change.drawsAnew) << change.file << " " << change.text;
  }
  // Reading a column that is no motif throws, so that stand-ins cannot depend on it by mistake.
  Filler filler(Motifs());
  // The table does have a Price of 5 by now, but the motifs leave it out.
  EXPECT_THROW(filler.Rows("Box", "Name").at(0).Number("Price"), std::logic_error);
}

}  // namespace
}  // namespace standins
