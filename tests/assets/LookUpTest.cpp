/*
 * Checks that the names and numbers in the design tables, and those that the program itself uses,
 * lead to assets that can be loaded. The fixture goes through a client's start: it points the
 * loader at a sandbox, fetches the meta file, switches to downloads, fetches the archives and then
 * loads the tables. The tests walk through table rows or fixed lists and ask for each asset by
 * type, number or name. Two more tests use the same loaded data to try names, chat texts and the
 * town of the townsfolk. Loader, entry data and tables are shared by the whole process, so what a
 * test leaves in them matters to the next.
 */
#include "engine/animation/AnimationClip.h"
#include "engine/audio/AudioClip.h"
#include "engine/render/materials/Material.h"
#include "engine/render/materials/Texture.h"
#include "engine/render/shapes/Mesh.h"
#include "engine/scene/Scene.h"
#include "engine/scene/Template.h"
#include "game/core/GameManager.h"
#include "game/core/assets/AssetBundleLoader.h"
#include "game/core/assets/ResourceHelper.h"
#include "game/core/config/EntryMetaInfo.h"
#include "game/data/chat/ChatFilter.h"
#include "game/data/chat/NameRules.h"
#include "game/data/town/NpcTown.h"
#include "game/design/BlueprintStorage.h"
#include "schema/wire/TownBag.h"
#include "tests/assets/AssetsTest.h"
#include "tests/support/RunUntil.h"
#include "tests/support/game/DesignTables.h"

#include <vector>

namespace {

using engine::Template;
using engine::Texture;
using nlohmann::json;
using Icon = std::shared_ptr<Texture>;
using Type = E_BUNDLE_TYPE;
using namespace ResourceHelper;

// Loads assets as the client does: from downloaded archives, by type, number and name.
class LookUpTest : public AssetsTest {
 protected:
  // The order counts: the loader has to know its address before it can fetch the meta file, and
  // both downloads must have ended before the tables are loaded. Run waits for each download, so
  // no step starts while the one before is still going.
  LookUpTest() {
    GameManager::EntryMeta->BundleVersion = "1005201";
    loader_.SetAssetBundleUrls({sandbox_->AssetUrl()});
    Run(loader_.DownloadMetaFile("Meta.json"));
    loader_.SwitchToDownloadMode();
    Run(loader_.DownloadAssetBundles(AssetBundleBuildType::Full, nullptr));
    BlueprintStorage::Instance().Load();
  }
  ~LookUpTest() override {
    DesignTables();  // empties the tables for the next test
    *GameManager::EntryMeta = {};
  }

  // A texture alone proves nothing, since the picture for missing items is a texture too. The
  // names are compared, so an icon that bears the name of that picture fails just as a null one
  // does.
  static void ExpectOwnIcon(const Icon& icon, const std::string& of) {
    EXPECT_TRUE(icon && icon->Name() != GetMissingItemIconTexture()->Name()) << of;
  }
  // Each missing name is reported on its own, because EXPECT lets the loop go on.
  template <class Kind>
  static void ExpectIn(Type archive, const std::vector<const char*>& names) {
    for (const char* name : names) EXPECT_TRUE(Load<Kind>(archive, -1, name)) << name;
  }
  // Asks the engine's own resources, not the downloaded archives, so the names here are paths
  // without a type or number.
  template <class Kind>
  static void ExpectBuiltIn(const std::vector<const char*>& names) {
    for (const char* name : names) EXPECT_TRUE(engine::Resources::Load<Kind>(name)) << name;
  }

 private:
  // Drives a routine of the loader to its end. At each poll the comma operator first moves the
  // scene on by 0.1 and then asks whether the routine has stopped; without that step nothing would
  // carry the routine forward. The check fails when RunUntil gives up.
  void Run(engine::Routine routine) {
    engine::RoutineHandle running = loader_.StartRoutine(std::move(routine));
    EXPECT_TRUE(RunUntil([&] { return engine::Scenes::Run(0.1), !running.IsRunning(); }));
  }

  // Members are set up before the body of the constructor runs, so the sandbox has been started
  // when its address is read there. It is also destroyed after the body of the destructor.
  std::unique_ptr<Sandbox> sandbox_ = Sandbox::Start();
  AssetBundleLoader& loader_ = AssetBundleLoader::Instance();
};

TEST_F(LookUpTest, EveryItemHasAnIconByItsNumber) {
  // The getters are plain function pointers, so a table can be listed once for each getter that
  // serves it, as Equipment is.
  struct {
    const char* table;
    Icon (*get)(std::int32_t);
  } cases[] = {
      {"Stuff", GetStuffIconTextureById},         {"Artifact", GetFieldDecoIconTextureById},
      {"Furniture", GetFurnitureIconTextureById}, {"Ticket", GetTicketIconTextureById},
      {"Equipment", GetEquipmentIconTextureById}, {"Equipment", GetEquipmentIconTextureByIdNew},
  };
  for (auto& c : cases) {
    // The rows are kept in a variable because items() only refers to them. Their keys are the item
    // numbers, and stoi throws when a key does not begin with a number.
    json rows = Table(c.table);
    for (auto& [id, row] : rows.items()) ExpectOwnIcon(c.get(std::stoi(id)), c.table + (" " + id));
  }
}

TEST_F(LookUpTest, EveryRowHasThePictureThatItNames) {
  // The beginning and the ending are put around the value of the column. They are empty unless a
  // case gives them, so such a case asks for the bare value.
  struct {
    const char *table, *column;
    Icon (*get)(std::string_view);
    const char *beginning = "", *ending = "";
  } cases[] = {
      {"Coin", "Name", GetItemIconTextureByName},
      {"Crystal", "Name", GetItemIconTextureByName},
      {"Livestock", "Name", GetItemIconTextureByName},
      {"LemurGem", "Name", GetItemIconTextureByName},
      {"Fame", "FameIcon", GetItemIconTextureByName},
      {"Ticket", "Name", GetItemIconTextureByName},
      {"Ticket", "Type", GetItemIconTextureByName, "AD_"},
      {"FactorySkill", "Type", GetItemIconTextureByName, "", "_on"},
      {"FactorySkill", "Type", GetFactorySkillTexture},
      {"SkillV2", "Icon", GetSkillTexture},
      {"Achievement", "Name", GetAchievementTexture},
      {"QuestShortCut", "IconName", GetQuestInfoTexture},
      {"DailyMissionLine", "Action", GetMissionCenterTexture, "Daily"},
      {"TargetAction", "Name", GetActionButtonTexture},
      {"Town", "Name", GetMultiTownTexture},
      {"Npc", "Name", GetNpcIconTexture},
      {"Npc", "Name", GetDwellerIconTexture},
      {"Fish", "Name", GetFishIconTexture},
      {"Pet", "Name", GetPetIconTexture},
  };
  for (auto& c : cases) {
    for (const json& row : Table(c.table)) {
      std::string name = row.value(c.column, "");
      // A Ticket of the type Coin would ask for AD_Coin, a FactorySkill of the type Oven for
      // Oven_on. Rows without a value in the column are left out. In the label, the inner brackets
      // are needed, because two plain C strings cannot be added.
      if (!name.empty()) ExpectOwnIcon(c.get(c.beginning + name + c.ending), c.table + (" " + name));
    }
  }
  json emotions = Table("Emotion");
  for (auto& [id, row] : emotions.items()) ExpectOwnIcon(GetEmotionSprite(id), "Emotion " + id);
}

TEST_F(LookUpTest, EveryModelAndItsIconAreInTheArchiveThatItsRowNames) {
  // Each case joins an archive with the column that holds the model's name, for these tables do
  // not share one column. A row without that column makes at() throw, so it cannot slip through.
  struct {
    Type archive;
    const char* column;
    std::vector<const char*> tables;
  } cases[] = {
      {Type::BuildingExterior, "Name", {"House"}},
      {Type::BuildingExterior,
       "Exterior",
       {"Shop", "BeautyShop", "CraftShop", "Laboratory", "Aquarium", "Landmark", "WareHouse"}},
      {Type::Factory, "Name", {"FactorySkin"}},
      {Type::FieldDeco, "Exterior", {"Artifact", "Facility"}},
      {Type::Prop, "Name", {"Tree"}},
      {Type::Prop, "Exterior", {"Farm", "Ranch", "PetHouse"}},
      {Type::Animal, "Name", {"Pet", "Fish"}},
  };
  for (auto& c : cases) {
    for (const char* table : c.tables) {
      for (const json& row : Table(table)) {
        std::string name = row.at(c.column);
        // A row without a BundleNumber counts as number 0. The model and its icon are asked for
        // with the same number, so an icon packed into another archive than its model is not
        // accepted.
        int number = row.value("BundleNumber", 0);
        EXPECT_TRUE(LoadPrefab(c.archive, number, name)) << name;
        EXPECT_TRUE(Load<Texture>(c.archive, number, "Icons/" + name)) << name;
      }
    }
  }
}

TEST_F(LookUpTest, WhatTheProgramTakesFromTheArchivesIsThere) {
  // These names are not taken from a table, so a renamed asset is noticed only if it stands in one
  // of these lists.
  ExpectIn<Template>(Type::FX, {"FX_FocusGrid", "FX_MoveTarget", "FX_PositionIndicator", "FX_TargetFishingA01",
                                "FX_FishingSpot", "ICON_3D_QuestionMarkA01", "ICON_3D_ExclamationMarkA01"});
  ExpectIn<Template>(Type::UtilityObject, {"Town Camera", "Quality Controller", "Environment Controller",
                                           "Character Group", "UI Scene Transition", "Profile Camera",
                                           "Megaphone Camera", "Social Avatar Camera", "Ranker Camera", "Master Camera",
                                           "ElfPet Camera", "PropStore Camera", "Pet Camera", "StarSeedCollectEffect"});
  ExpectIn<Template>(Type::World, {"ground_alliance", "ground_deco_nft", "FieldSlot_nft"});
  ExpectIn<Template>(Type::CharacterEquipment, {"+Character"});
  ExpectIn<Template>(Type::Furniture, {"+Prop", "Stand_PreviewA01"});
  ExpectIn<engine::AudioClip>(
      Type::SoundMusic, {"2D-Alert-Prohibition.wav", "3D-Alert-Prohibition.wav", "BGM-Avatar.wav", "BGM-NFT-Land.wav",
                         "BGM-Outdoor-Day.wav", "BGM-Outdoor-Night.wav"});
  ExpectIn<Texture>(Type::GUITexItem,
                    {"AD_Coin", "AD_Dia", "AD_Heart", "AD_Exp", "Leaderboard_Ranking_01", "Leaderboard_Ranking_02",
                     "Leaderboard_Ranking_03", "Alliance_Reward_01", "Alliance_Reward_02", "Alliance_Reward_03",
                     "MultiMailBox", "ThemeShop01", "Roulette_icon_skin", "Undetermined_Icon_01"});
  EXPECT_TRUE(Load<Texture>(Type::GUITexItem, -10, "Crystal"));
  EXPECT_TRUE(GetMiscTexture("BlankProfile"));
  EXPECT_TRUE(GetMultiTownTexture("Ground1_1"));
  int tip = 0;
  EXPECT_TRUE(GetLoadingTipTexture(tip));
}

TEST_F(LookUpTest, NamesAreJudgedAsOthersWillReadThem) {
  using DataHelper::Blanks;
  // An empty fault means that the name is accepted. Codes in brackets and blanks at the ends do
  // not count: " [FF0000]Ada " is judged as Ada, even where no blanks are allowed. One blank
  // between words passes by default and fails with Blanks::None; two in a row fail in both.
  struct {
    const char *typed, *fault, *faultWithoutBlanks;
  } cases[] = {
      {"Ada", "", ""},
      {" [FF0000]Ada ", "", ""},
      {"Ada Reed", "", "Alert_NickNamePattern"},
      {"Ada  Reed", "Alert_NickNamePattern", "Alert_NickNamePattern"},
      {"   ", "Alert_InputNickname", "Alert_InputNickname"},
      {"[00ff00]Marlow", "Alert_InputNickname", "Alert_InputNickname"},
      {"[b][-]", "Alert_InputNickname", "Alert_InputNickname"},
      {"Stu[FF0000]pid", "Alert_Filter_Words", "Alert_Filter_Words"},
      {"stu[b]pid", "Alert_Filter_Words", "Alert_Filter_Words"},
  };
  for (auto& name : cases) {
    // Marlow is the name that the player has already. Typing it again, even with a colour code
    // before it, gives the same fault as typing nothing.
    EXPECT_EQ(DataHelper::FaultOfName(name.typed, "Marlow"), name.fault) << name.typed;
    EXPECT_EQ(DataHelper::FaultOfName(name.typed, "Marlow", Blanks::None), name.faultWithoutBlanks) << name.typed;
  }
  // The code is taken out before the filter looks, so it cannot split a word. The whole word then
  // becomes a single asterisk, and the blanks at the ends go.
  EXPECT_EQ(DataHelper::CleanText(" a stu[FF0000]pid hen "), "a * hen");
}

TEST_F(LookUpTest, TheChatFilterAndTheTownOfTheTownsfolkAreRead) {
  // The capital letter must not hide the word from the filter.
  EXPECT_EQ(DataHelper::ApplyFilter("Oh, Stupid hen", DataHelper::LoadChatFilter()), "Oh, * hen");
  Kivra::TownBag town;
  DataHelper::GetNpcTown(town);
  // The town must have exactly one house, but any number of shops and decorations above zero.
  EXPECT_EQ(town.House().size(), 1u);
  EXPECT_FALSE(town.ShopList().empty() || town.FieldDecoList().empty());
}

TEST_F(LookUpTest, WhatTheProgramTakesFromItsOwnAssetsIsThere) {
  // These assets are loaded by path from the program's own resources, so they have to be there
  // even before an archive has been downloaded.
  ExpectBuiltIn<Template>({"Prefabs/Game Main", "Prefabs/In-Game Tools", "Prefabs/Layout/DevConsole",
                           "AnimCurves/PopupExpandSlideV", "AnimCurves/PopupShrinkSlideV",
                           "AnimCurves/TooltipExpandScale", "AnimCurves/PopupExpandScale",
                           "AnimCurves/PopupShrinkScale"});
  ExpectBuiltIn<engine::AnimationClip>(
      {"Animations/SelectTarget_Focus", "Animations/SelectTarget_FocusSmall", "Animations/SelectTarget_FocusIndoor"});
  ExpectBuiltIn<engine::Material>({"Materials/SpriteDefault"});
  ExpectBuiltIn<engine::Mesh>({"Mesh/labelplane"});
  ExpectBuiltIn<Texture>({"Textures/Tab/Tag_Warehouse_SkinFragments"});
  ExpectBuiltIn<engine::AudioClip>({"SoundMusic/BGM-Title"});
}

}  // namespace
