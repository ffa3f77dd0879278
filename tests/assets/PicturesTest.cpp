/*
 * Checks that pictures named by design tables or by code can be found and, for icons, told apart.
 * Names are first gathered from table columns, from the game's own naming functions or from
 * templates on disk. They are then looked up either as textures in a showroom archive or as
 * sprites in an atlas. Icons are compared with each other within one call of ExpectIcons, so a
 * picture that occurs under two tables isn't reported.
 */
#include "engine/render/materials/Texture.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Atlas.h"
#include "engine/widgets/Sprite.h"
#include "game/design/EquipmentSocket.h"
#include "game/ui/framework/GUIUtil.h"
#include "tests/assets/AssetsTest.h"

#include <filesystem>
#include <map>
#include <set>

namespace {

using engine::Texture;

class PicturesTest : public AssetsTest {
 protected:
  // Expects that each icon exists, has a transparent background, and looks different from the others.
  void ExpectIcons(const char* archive, const std::set<std::string>& names) {
    // Without this, a misspelt column would give no names and the loop would pass without checking
    // anything.
    EXPECT_FALSE(names.empty());
    std::map<std::vector<std::uint8_t>, std::string> seen;
    for (const std::string& name : names) {
      auto icon = showroom.Archive(archive).Load<Texture>(name);
      // Ends this call but not the calling test, which goes on with its next table.
      ASSERT_TRUE(icon) << name;
      int covered = 0;
      // Alpha is the last of a pixel's four bytes, so the walk starts at 3. Pixels that are more
      // than half opaque count as covered.
      for (std::size_t i = 3; i < icon->Pixels().size(); i += 4) covered += icon->Pixels()[i] > 127;
      // An icon of 128 by 128 needs more than 16384 / 12 = 1365 covered pixels, so a blank or
      // nearly blank one fails.
      EXPECT_GT(covered, icon->Width * icon->Height / 12) << name;
      EXPECT_EQ(icon->PixelAt(0, 0).a, 0) << name;
      // If the pixels are already known, emplace changes nothing and returns the earlier entry,
      // whose name goes into the message.
      auto [other, isNew] = seen.emplace(icon->Pixels(), name);
      EXPECT_TRUE(isNew) << name << " looks like " << other->second;
    }
  }
};

TEST_F(PicturesTest, TheRowsOfATableHaveIconsThatAreToldApart) {
  // An icon is named after this column of its row or, if there is no column, after the row's key.
  struct {
    // The beginning is put straight before the name and needn't end with a slash: "Misson/Daily"
    // and the action "X" give "Misson/DailyX".
    const char *table, *column, *archive, *beginning;
  } cases[] = {
      {"Stuff", "Name", "guitexitem", ""},
      {"Ticket", "Name", "guitexitem", ""},
      {"Coin", "Name", "guitexitem", ""},
      {"Crystal", "Name", "guitexitem", ""},
      {"LemurGem", "Name", "guitexitem", ""},
      {"Fame", "FameIcon", "guitexitem", ""},
      {"Furniture", "Name", "furniture", "Icons/"},
      {"Emotion", nullptr, "guitex", "Emotion/"},
      {"TargetAction", "Name", "guitex", "ActionButton/"},
      {"Achievement", "Name", "guitex", "Achievement/"},
      {"QuestShortCut", "IconName", "guitex", "QuestInfo/"},
      {"DailyMissionLine", "Action", "guitex", "Misson/Daily"},
      {"SkillV2", "Icon", "guitex", "Skill/"},
      {"FactorySkill", "Type", "guitex", "FactorySkill/"},
  };
  for (auto& c : cases) {
    SCOPED_TRACE(c.table);
    std::set<std::string> names;
    // items() refers to the json that it is called on, so the table needs a name that lives as
    // long as the loop.
    nlohmann::json rows = Table(c.table);
    for (auto& [key, row] : rows.items()) {
      std::string name = c.column ? row.value(c.column, "") : key;
      // Rows without an icon are passed over. The set merges rows that share a name, which would
      // otherwise be reported as looking alike.
      if (!name.empty()) names.insert(c.beginning + name);
    }
    ExpectIcons(c.archive, names);
  }
}

TEST_F(PicturesTest, WhatTheProgramAsksForByNameIsThere) {
  ExpectIcons("guitexitem", {"Coin", "Crystal", "Heart", "Exp", "LuckPoint", "Notice_ads_Item", "StoreTab_01",
                             "Bonus_Icon", "LivestockProducts", "QuestInfo_001", "Gacha_Ticket", "AD_RouletteCoin",
                             "AD_EP", "Master_Rental_Ticket_R", "Master_Rental_Ticket_SR", "Master_Rental_Ticket_UR",
                             "Master_Rental_Ticket_MR", "Master_Rental_Ticket_LR"});
  // These are larger pictures that just have to exist. They may be opaque.
  for (const char* name : {"Misc/BlankProfile", "Achievement/Achie_Ic14", "CharacterBg/One", "CharacterBg/Two",
                           "CharacterBg/Three", "CharacterBg/FourandAll"}) {
    EXPECT_TRUE(showroom.Archive("guitex").Load<Texture>(name)) << name;
  }
  for (auto& town : Table("Town")) {
    EXPECT_TRUE(showroom.Archive("guitex_1").Load<Texture>("MultiTown/" + town.value("Name", "")));
  }
}

TEST_F(PicturesTest, TheMainAtlasHasTheSpritesThatCodeChooses) {
  std::vector<std::string> names = {"Loading2_01", "CrownNo1S", "CrownNo2S", "CrownNo3S", "GradeB", "GradeA", "GradeS"};
  for (auto& fame : Table("Fame")) {
    for (const char* size : {"_30", "_50"}) names.push_back(fame.value("FameIcon", "") + size);
  }
  // Rarities count from 1, so the table's size is itself the last valid one.
  for (int rarity = 1; rarity <= static_cast<int>(Table("MasterRarity").size()); rarity++) {
    names.insert(names.end(), {GUIUtil::GetMasterQualityFrame(rarity), GUIUtil::GetMasterQualitySpriteName(rarity),
                               GUIUtil::GetEquipmentQualitySpriteName(rarity)});
  }
  for (int element = 1; element <= 7; element++) names.push_back(GUIUtil::GetElementSpriteName(element));
  using enum EquipmentSocket;
  // The sockets are listed by hand. A new one is checked here after it has been added to this
  // list.
  for (EquipmentSocket socket : {Hair, Face, UpperBody, LowerBody, HeadAcc, BodyAcc, Foot, Body, Weapon}) {
    names.insert(names.end(),
                 {GUIUtil::GetEquipmentSocketSpriteName(socket), GUIUtil::GetEquipmentSocketSpriteName1(socket)});
  }
  auto atlas = engine::Resources::Load<engine::Atlas>("Atlases/AtlasMain");
  for (const std::string& name : names) EXPECT_TRUE(atlas->Find(name)) << name;
}

TEST_F(PicturesTest, EverySpriteOfATemplateIsInItsAtlas) {
  int count = 0;
  for (auto& file : std::filesystem::recursive_directory_iterator("assets/resources")) {
    // Passes over templates that lie directly in a folder named "Scenes".
    if (file.path().extension() != ".prefab" || file.path().parent_path().filename() == "Scenes") continue;
    // Resources are loaded by their path below the root without extension:
    // "assets/resources/A/B.prefab" becomes "A/B".
    std::string name = file.path().lexically_relative("assets/resources").replace_extension().string();
    auto loaded = engine::Resources::Load<engine::Template>(name);
    ASSERT_TRUE(loaded) << name;
    for (auto* sprite : loaded->Root().GetComponentsInChildren<engine::Sprite>(true)) {
      // A sprite with no atlas or no name asks for nothing, so it is neither checked nor counted.
      if (!sprite->atlas || sprite->spriteName->empty()) continue;
      EXPECT_TRUE(sprite->atlas->Find(*sprite->spriteName)) << name << " asks for " << sprite->spriteName;
      count++;
    }
  }
  // Fails if the walk found hardly any sprites, in which case the checks above would have proved
  // little.
  EXPECT_GT(count, 100);
}

}  // namespace
