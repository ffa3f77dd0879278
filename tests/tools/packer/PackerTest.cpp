/*
 * Checks how asset folders become archives and a manifest. ReadFolders turns the folders into
 * sources, and Write packs these into .ttrs files and lists them in Meta.json. The tests pack
 * small folders, sometimes twice in a row, and look at the archives, the manifest and the files
 * left in the output.
 */
#include "tools/asset-packer/Packer.h"

#include "engine/platform/files/Files.h"
#include "engine/platform/formats/Json.h"
#include "tests/support/TemporaryFolder.h"

#include <gtest/gtest.h>
#include <nlohmann/json.hpp>

#include <filesystem>

namespace packer {
namespace {

using engine::Archive;
namespace Files = engine::Files;

class PackerTest : public testing::Test {
 protected:
  void Pack() { Write(ReadFolders(assets_), output_); }
  // Reads the file anew at each call, so it shows the state after the latest Pack.
  nlohmann::json Manifest() const {
    return engine::Json::Parse(Files::Read(output_ + "/Meta.json").value()).at("AssetBundles");
  }

  TemporaryFolder folder_;
  std::string assets_ = folder_.Path() + "/assets", output_ = folder_.Path() + "/output";
};

TEST_F(PackerTest, PutsAssetsUnderTheNamesThatTheClientLooksFor) {
  Files::Write(assets_ + "/gamedata/Blueprints/Item.bytes", "items");
  Files::Write(assets_ + "/guitex_3/Misc/x.png", "picture");
  Pack();
  auto data = Archive::Open(output_ + "/gamedata.ttrs"), pictures = Archive::Open(output_ + "/guitex_3.ttrs");
  // The archive keeps the folder's name, while the paths inside follow the client's spelling:
  // gamedata becomes GameData, and guitex_3 becomes GUITex_003. A suffix of 0 is dropped, and one
  // that is no number stays as it is.
  const Archive::Entry* items = data->Find("Assets/Abs/GameData/Blueprints/Item.bytes", "text");
  ASSERT_TRUE(items);
  EXPECT_EQ(data->Read(*items), "items");
  EXPECT_TRUE(pictures->Find("Assets/Abs/GUITex_003/Misc/x.png", "texture"));
  EXPECT_EQ(AssetName("prop_0", "a"), "Assets/Abs/prop/a");
  EXPECT_EQ(AssetName("prop_old", "a"), "Assets/Abs/prop_old/a");
}

TEST_F(PackerTest, ListsTheVersionsOfItsArchives) {
  Files::Write(assets_ + "/prop/a", "1");
  std::vector<Source> sources = ReadFolders(assets_);
  // A second source of the same name goes into the same archive, which therefore has two entries.
  // "fx" is listed twice but counts once, so deps is 2.
  sources.push_back({.Name = "prop", .Files = {{"b", "", "made by a tool"}}, .Dependencies = {"fx", "world", "fx"}});
  Write(sources, output_);
  std::string bytes = Files::Read(output_ + "/prop.ttrs").value();
  auto version = engine::ArchiveVersion::Of(bytes);
  EXPECT_EQ(Manifest(),
            (nlohmann::json{
                {"prop.ttrs", {{"hash", version.Hash}, {"crc", version.Crc}, {"size", bytes.size()}, {"deps", 2}}}}));
  EXPECT_EQ(Archive::Open(output_ + "/prop.ttrs")->Entries().size(), 2u);
}

TEST_F(PackerTest, TouchesOnlyWhatChanged) {
  Files::Write(assets_ + "/prop/a", "1");
  Files::Write(assets_ + "/fx/a", "1");
  Files::Write(assets_ + "/world/a", "1");
  Pack();
  std::string hash = Manifest()["fx.ttrs"]["hash"];
  // Sets the time back to the clock's epoch. If the second Pack wrote this unchanged archive
  // again, the time would be a later one.
  std::filesystem::last_write_time(output_ + "/prop.ttrs", {});
  Files::Write(assets_ + "/fx/a", "2");
  Files::Remove(assets_ + "/world");
  Pack();
  EXPECT_EQ(std::filesystem::last_write_time(output_ + "/prop.ttrs"), std::filesystem::file_time_type());
  EXPECT_NE(Manifest()["fx.ttrs"]["hash"], hash);
  // The archive of the removed folder is gone, too.
  EXPECT_EQ(Files::List(output_), (std::vector<std::string>{"Meta.json", "fx.ttrs", "prop.ttrs"}));
  // A file directly in the assets folder belongs to no archive, so packing fails.
  Files::Write(assets_ + "/stray.txt", "");
  EXPECT_THROW(Pack(), std::runtime_error);
}

}  // namespace
}  // namespace packer
