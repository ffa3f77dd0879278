#include "tools/asset-packer/stand-ins/Filler.h"

#include "engine/platform/files/Files.h"
#include "tests/support/TemporaryFolder.h"

#include <gmock/gmock.h>

namespace standins {
namespace {

Figure Crate(const Row& row) {
  Figure crate{.Name = row.Name};
  crate.Shape.Box({row.Area().Width, 1, row.Area().Depth}, {}, kWood);
  return crate;
}

TEST(Filler, MakesOnlyWhatNobodyHasDrawn) {
  TemporaryFolder folder;
  engine::Files::Write(folder.Path() + "/Box.json", R"({
    "1": {"Name": "Drawn"}, "2": {"Name": "Missing"}, "3": {"Name": "Drawn", "BundleNumber": 4}, "4": {"Name": ""}})");
  std::vector<packer::Source> sources = {{.Name = "prop",
                                          .Files = {{"Assets/Abs/prop/drawn.prefab", "template", "real"},
                                                    {"Assets/Abs/prop/Icons/Missing.jpg", "texture", "real"}}}};
  Filler filler(sources, folder.Path());
  constexpr Models kModels[] = {{"Box", "Name", "Prop", Crate}, {"NoSuchTable", "Name", "Prop", Crate}};
  filler.AddModels(kModels);
  filler.Finish();

  std::vector<std::string> made;
  for (const packer::Source& source : sources) {
    for (const engine::ArchiveFile& file : source.Files) {
      if (file.Bytes != "real" && file.Kind != "mesh") made.push_back(source.Name + ": " + file.Name);
    }
  }
  EXPECT_THAT(made, testing::UnorderedElementsAre(
                        "prop: Assets/Abs/prop/Icons/Drawn.png", "prop: Assets/Abs/prop/Missing.prefab",
                        "prop_4: Assets/Abs/prop_004/Drawn.prefab", "prop_4: Assets/Abs/prop_004/Icons/Drawn.png"));
}

TEST(Filler, TellsOfAnotherFormThanTheGameTakes) {
  TemporaryFolder folder;
  engine::Files::Write(folder.Path() + "/Box.json", R"({"1": {"Name": "Bell"}, "2": {"Name": "Lamp"}})");
  std::vector<packer::Source> sources = {{.Name = "prop",
                                          .Files = {{"Assets/Abs/prop/bell.jpg", "texture", "real"},
                                                    {"Assets/Abs/prop/Icons/Lamp.gif", "data", "real"},
                                                    {"Assets/Abs/prop/Read me.txt", "text", "real"}}}};
  Filler filler(sources, folder.Path());
  constexpr Models kModels[] = {{"Box", "Name", "Prop", Crate}};
  filler.AddModels(kModels);
  using testing::HasSubstr;
  EXPECT_THAT([&] { filler.Finish(); },
              testing::ThrowsMessage<std::runtime_error>(
                  AllOf(HasSubstr("assets/prop/bell.jpg: the game wants a .prefab of this name"),
                        HasSubstr("assets/prop/Icons/Lamp.gif: the game wants a .png of this name"))));
}

}  // namespace
}  // namespace standins
